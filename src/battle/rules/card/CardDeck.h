#pragma once
#include "battle/rules/card/CardData.h"
#include "engine/core/Geometry.h"
#include "engine/core/PerRun.h"
#include "engine/scene/Component.h"
#include "engine/time/Clock.h"

class Animator;
class Sprite;

namespace Game {

// One of the player's three hand cards.
class CardDeck : public Component {
public:
    static constexpr std::string_view color_pre = "rbygp"; // the colours in the names of cards

    Shared<CardData> cardData;
    int deck_pos = 0; // 0 to 2

    // ---- draws
    void SetCard(bool start);
    static SpecialCard::SpecialCardType SpecialCardDrawCheck(int special, bool enemy, bool start);
    static SpecialCard::SpecialCardType SpecialCardMarkCheck(const CardData& card, bool enemy, bool start);

    // ---- a card as a text: r_7_0 is a plain red 7
    static std::string GetCardName(const CardData& card);
    static Shared<CardData> GetCardData(const std::string& card_name);

    // ---- pictures
    static void Init(AssetResourceManager& assets);
    static Shared<Sprite> GetCardImage(const CardData* card);
    static Shared<Sprite> GetSpecialCardImage(const CardData* card);
    static void SetCardImage(Ref<CardDeck> deck);

    // ---- the finger
    bool isTap = false, isDrag = false, enableDrag = true;
    void ReleaseCard();
    void forceEndDrag();
    void UpdateProgressTime();
    bool isNoTap() const; // untouched for five seconds
    bool checkTouchCard() const { return isTap || !isNoTap(); }
    void moveTouchCard(bool flag);
};

} // namespace Game
