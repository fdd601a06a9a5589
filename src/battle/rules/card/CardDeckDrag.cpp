/*
 * Moves a hand card with the finger and decides on release whether it is played or returns.
 * OnPointerDown records where finger and card were, OnDrag moves the card and its guides, and
 * ReleaseCard ends the touch, be it by a lifted finger or by lost focus. isTap says that a touch
 * is running, isDrag that it has gone beyond a tap. The animator is shared by the hint and the
 * named animations, and nowCardAnim tells them apart.
 */
#include "battle/rules/card/BattleCardGround.h"
#include "battle/rules/card/CardDeck.h"
#include "battle/rules/card/DummyLine.h"
#include "battle/scene/BattleScene.h"
#include "engine/draw/Canvas.h"
#include "engine/draw/Image.h"
#include "engine/input/DragThreshold.h"
#include "engine/motion/Animator.h"
#include "framework/util/Util.h"

using Kesh::Util;

namespace Game {
CLASS(CardDeck)

void CardDeck::OnCreated() {
    // Pictures lying on the card would otherwise catch the finger in its place.
    for (auto& image : Object()->GetAllBelow<Image>(true)) image->takesTouches = image->Object() == Object();
    cardAnim = Util::GetComponent<Animator>(Object());
    defaultPosition = Object()->At();
}

// ---- where things are
Vector3 CardDeck::WorldPoint() const {
    const auto canvas = Canvas::Above(*Object());
    return canvas->Object()->ToWorld(canvas->ToLocal(position));
}

Vector2 CardDeck::PointInHand() const {
    return Object()->Parent()->ToLocal(WorldPoint());
}

bool CardDeck::IsBeyond(float way) const {
    // y shrinks on the way down: a card that began at 10 and is now at -25 has gone 35.
    return startLocalPosition.y - Object()->At().y >= way; // the field lies below the hand
}

int CardDeck::NearestPlace() const {
    // Measured from the finger, not from the card, so it still holds after PutBack has moved the
    // card.
    return BattleScene::GetScene()->battleCardGround->GetCardDistance(startPosition, WorldPoint()).at(0).cardGroundID;
}

static void ShowGuides(int card, int place) {
    const auto scene = BattleScene::GetScene();
    // -1 stands for no card or no place.
    scene->dummyLine->DispCardGuide(card);
    scene->dummyLine->DispLineGuide(card, place);
    scene->GuideDeck(place);
}

// ---- touches
void CardDeck::OnPointerDown(const PointerEvent& event) {
    if (!enableDrag) return;
    moveTouchCard(false);
    // The hint and the flight have to end before the card's place is read below, because PutBack
    // later returns the card to that place.
    flight.Complete();
    UpdateProgressTime();
    isTap = true;
    isDrag = false;
    position = event.position;
    startPosition = WorldPoint();
    startLocalPosition = Object()->At();
    // Keeps the card from jumping under the finger. A card at (100, 0) touched at (110, 5) gives
    // (10, 5); with the finger at (110, -45) it lies at (100, -50).
    deltaPosition = PointInHand() - startLocalPosition;
    ShowGuides(deck_pos, -1);
    Object()->SetScale({1.5f, 1.5f, 1});
    Object()->SetLast();
    Object()->Get<Image>()->SetAlpha(0.4f);
}

// The card follows from the first pixel on. Only what goes further than a tap may is a drag.
void CardDeck::OnDrag(const PointerEvent& event) {
    if (!enableDrag || !isTap) return;
    // Once set, it stays set for this touch, even when the finger comes back to where it began.
    isDrag |= event.IsFurtherThan(DragThreshold::Pixels());
    position = event.position;
    Object()->SetAt(PointInHand() - deltaPosition);
    ShowGuides(deck_pos, IsBeyond(-CARD_DRAW_Y_POSITION) ? NearestPlace() : -1);
}

void CardDeck::OnPointerUp(const PointerEvent& event) {
    if (isTap) position = event.position;
    ReleaseCard();
}

void CardDeck::OnAppFocus(bool focused) {
    if (!focused && isDrag) ReleaseCard();
}

void CardDeck::ReleaseCard() {
    ShowGuides(-1, -1);
    // A second release, such as a lifted finger after lost focus, ends here and can't play a card
    // twice.
    if (!std::exchange(isTap, false)) return;
    UpdateProgressTime();
    // Place and distance are taken before PutBack, which sets the card to its start and so makes
    // the distance 0.
    const Vector2 letGoAt = Object()->At();
    const bool falls = IsBeyond(CARD_DROP_Y_POSITION);
    PutBack();
    // A mere tap ends here with the card in its place, and so does a card that was played. Any
    // other drag flies back from where it was let go.
    if (!std::exchange(isDrag, false) || (falls && Drop())) return;
    ComeFrom(letGoAt);
    PlayCardAnim(true, "return_move");
}

// The player can take the card while it is still on its way.
void CardDeck::ComeFrom(Vector2 place) {
    Object()->SetAt(place);
    flight = Tween::MoveAt(Object(), startLocalPosition, 0.2f);
}

void CardDeck::PutBack() {
    Object()->SetAt(startLocalPosition);
    Object()->SetScale({1, 1, 1});
    Object()->Get<Image>()->color = Color();
}

// Plays the card where it was let go. False when that place takes none.
bool CardDeck::Drop() {
    const auto scene = BattleScene::GetScene();
    const int place = NearestPlace();
    if (!scene->dummyLine->IsOpen(place)) return false;
    scene->setCardPos = WorldPoint();
    // The field gets a CardData of its own, but specialCardParam still points to the same object
    // as the hand's card.
    scene->SetCard(std::make_shared<CardData>(*cardData), place);
    scene->DrawDeck(this, false);
    ComeFrom(startLocalPosition + Vector2(0, 60)); // the next one
    return true;
}

void CardDeck::forceEndDrag() {
    // With isDrag cleared, losing the focus releases nothing any more.
    enableDrag = isDrag = false;
    if (!std::exchange(isTap, false)) return;
    ShowGuides(-1, -1);
    PutBack();
}

// ---- movements of its own
void CardDeck::PlayCardAnim(bool isPlay, const std::string& stateName) {
    nowCardAnim = stateName;
    Object()->Get<Image>()->takesTouches = !isPlay;
    if (isPlay) {
        cardAnim->Play(stateName);
        cardAnim->SetEnabled(true);
        // Touches are off from here until this callback switches them on again.
        BattleScene::GetScene()->WaitAnime(cardAnim, {this, [this] { PlayCardAnim(false, ""); }});
        return;
    }
    cardAnim->SetEnabled(false);
    Object()->SetAngles({});
    Object()->SetScale({1, 1, 1});
    // A running flight is already bringing the card to its place, and setting it here would make
    // it jump.
    if (!flight.IsRunning()) Object()->SetAt(defaultPosition);
}

void CardDeck::UpdateProgressTime() {
    progress_time = BattleScene::dateTimeNow;
}

bool CardDeck::isNoTap() const {
    // Uses the battle's time, as UpdateProgressTime does, so both sides of the difference come
    // from one clock.
    return *BattleScene::dateTimeNow - progress_time >= waitNoTapInterval;
}

void CardDeck::moveTouchCard(bool flag) {
    // The hint bypasses PlayCardAnim, so nowCardAnim stays empty and the card still takes touches.
    // That empty name lets the branch below stop the hint without cutting off a named animation.
    if (flag && !cardAnim->IsEnabled()) {
        cardAnim->Play("not_move");
        cardAnim->SetEnabled(true);
    } else if (!flag && cardAnim->IsEnabled() && nowCardAnim.empty()) {
        PlayCardAnim(false, "");
    }
}

} // namespace Game
