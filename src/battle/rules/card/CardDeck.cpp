/*
 * Draws random hand cards, turns cards into short names and back, and finds their pictures. The
 * sprites lie in two tables shared by all cards: Init fills them from the assets, the image
 * methods read them, and Release empties them. Colours and numbers count from 1, table slots from
 * 0.
 */
#include "battle/rules/card/CardDeck.h"
#include "engine/draw/Image.h"
#include "engine/time/Random.h"
#include "framework/asset/AssetResourceManager.h"
#include "framework/util/Split.h"

using Kesh::Util;

namespace Game {

void CardDeck::SetCard(bool start) {
    cardData = std::make_shared<CardData>();
    cardData->suit = Random::Range(1, 6);
    cardData->no = Random::Range(1, 10);
    const auto type = SpecialCardDrawCheck(Random::Range(0, 100000), false, start);
    cardData->specialCardParam = std::make_shared<SpecialCard::SpecialCardParam>(type);
}

// ---- names
std::string CardDeck::GetCardName(const CardData& card) {
    if (card.suit < 1) return {};
    return Format("{0}_{1}_{2}", color_pre.at(card.suit - 1), card.no, card.SpecialType());
}

Shared<CardData> CardDeck::GetCardData(const std::string& card_name) {
    const auto parts = Kesh::Split(card_name, '_');
    const auto number = [&](size_t part) { return part < parts.size() ? Util::StringToIntDef(parts[part], 0) : 0; };
    auto card = std::make_shared<CardData>();
    // "g_9_2" gives suit 4, number 9 and type 2. The length is checked because find returns 0 for
    // an empty text, which would pass for red.
    if (parts[0].size() == 1) card->suit = int(color_pre.find(parts[0]) + 1); // 0 for an unknown letter
    card->no = number(1);
    if (parts.size() > 2)
        card->specialCardParam =
            std::make_shared<SpecialCard::SpecialCardParam>(SpecialCard::SpecialCardType(number(2)));
    return card;
}

// ---- pictures
void CardDeck::Init(AssetResourceManager& assets) {
    for (size_t suit = 0; suit < card_list->size(); ++suit)
        for (int no = 1; no <= 9; ++no)
            (*card_list)[suit][no - 1] = assets.GetAsset<Sprite>(Format("ID_{0}_{1:00}", "RBYGP"[suit], no), "cards");
    for (int no = 1; no <= 8; ++no)
        (*special_list)[no - 1] = assets.GetAsset<Sprite>(Format("ID_S_{0:00}", no), "cards");
}

void CardDeck::Release() {
    *card_list = {};
    *special_list = {};
}

Shared<Sprite> CardDeck::GetCardImage(const CardData* card) {
    // A card with a colour must have a number from 1 to 9, or at() throws.
    return card && card->suit > 0 ? card_list->at(card->suit - 1).at(card->no - 1) : nullptr;
}

Shared<Sprite> CardDeck::GetSpecialCardImage(const CardData* card) {
    // Types and pictures are numbered differently: type 3 takes picture 7 and type 7 takes picture
    // 8. Type 0 has no picture and is caught below, before 1 is subtracted.
    static constexpr int marks[] = {0, 1, 2, 7, 4, 5, 6, 8}; // by type
    const int type = card && card->suit > 0 ? int(card->SpecialType()) : 0;
    return type > 0 && type < int(std::size(marks)) ? (*special_list)[marks[type] - 1] : nullptr;
}

void CardDeck::SetCardImage(Ref<CardDeck> deck) {
    const auto image = Util::GetComponent<Image>(deck->Object());
    image->color = Color();
    image->sprite = GetCardImage(deck->cardData.get());
    const auto mark = Util::FindAndGetComponent<Image>(deck->Object(), "SkillMark1");
    mark->sprite = GetSpecialCardImage(deck->cardData.get());
    mark->Object()->SetActive(bool(mark->sprite));
}

} // namespace Game
