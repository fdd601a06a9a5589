#pragma once
#include "battle/rules/card/CardData.h"
#include "engine/core/PerRun.h"
#include "engine/input/PointerHandlers.h"
#include "engine/motion/Tween.h"
#include "engine/time/Clock.h"

#include <array>

class Animator;
class AssetResourceManager;
class Image;
class Sprite;

namespace Game {

// One of the player's three hand cards. It follows the finger, and falls on the unit that the drag points at.
class CardDeck : public Component, public PressHandler, public DragHandler {
public:
    static constexpr std::string_view color_pre = "rbygp"; // the colours in the names of cards

    Shared<CardData> cardData = std::make_shared<CardData>();
    int deck_pos = 0; // 0 to 2

    // ---- draws
    void SetCard(bool start);
    // What a roll from 0 to 99999 gives the side, with its skills; their uses count down, but not at the start.
    static SpecialCard::SpecialCardType SpecialCardDrawCheck(int special, bool enemy, bool start);
    // The same for a card that the other player has drawn.
    static SpecialCard::SpecialCardType SpecialCardMarkCheck(const CardData& card, bool enemy, bool start);

    // ---- a card as a text: r_7_0 is a plain red 7
    static std::string GetCardName(const CardData& card); // empty for no card
    static Shared<CardData> GetCardData(const std::string& card_name);

    // ---- pictures
    static void Init(AssetResourceManager& assets);
    static void Release();
    static Shared<Sprite> GetCardImage(const CardData* card);
    static Shared<Sprite> GetSpecialCardImage(const CardData* card);
    static void SetCardImage(Ref<CardDeck> deck);

    // ---- the finger
    static constexpr float CARD_DRAW_Y_POSITION = -35; // from here on a line shows where the card would fall
    static constexpr float CARD_DROP_Y_POSITION = 30;  // and after so much of a way it falls
    bool isTap = false, isDrag = false, enableDrag = true;
    void ReleaseCard();
    void forceEndDrag(); // puts it back; it can't be dragged any more
    void UpdateProgressTime();
    bool isNoTap() const; // untouched for five seconds
    bool checkTouchCard() const { return isTap || !isNoTap(); }
    void moveTouchCard(bool flag); // a hint that cards want to be dragged

    void OnCreated() override;
    void OnAppFocus(bool focused) override;
    void OnPointerDown(const PointerEvent& event) override;
    void OnPointerUp(const PointerEvent& event) override;
    void OnDrag(const PointerEvent& event) override;
    bool DragsAtOnce() const override { return true; }

private:
    static constexpr std::chrono::milliseconds waitNoTapInterval{5000};

    Vector3 WorldPoint() const; // below the finger
    Vector2 PointInHand() const;
    bool IsBeyond(float way) const; // it has been dragged so far towards the field
    int NearestPlace() const;
    bool Drop();
    void ComeFrom(Vector2 place);
    void PutBack();
    void PlayCardAnim(bool isPlay, const std::string& stateName);

    static inline PerRun<std::array<std::array<Shared<Sprite>, 9>, 5>> card_list; // by colour and number
    static inline PerRun<std::array<Shared<Sprite>, 8>> special_list;

    Vector2 position;                          // of the finger, in the window
    Vector2 startLocalPosition, deltaPosition; // of the card when it was touched, and of the finger on it
    Vector3 startPosition;                     // of the finger then, in the world
    Vector2 defaultPosition;
    Clock::Time progress_time = Clock::Now(); // of the last touch
    Ref<Animator> cardAnim;
    std::string nowCardAnim; // empty while none but the hint runs
    Tween flight;            // back into the hand
};

} // namespace Game
