#include "harness/Finger.h"
#include "engine/data/Format.h"
#include "engine/draw/Canvas.h"
#include "engine/draw/Mask.h"
#include "engine/input/Input.h"
#include "engine/scene/Scenes.h"
#include "engine/text/Text.h"
#include "engine/ui/ScrollView.h"
#include "server/requests/UserDataManager.h"

#include <algorithm>
#include <cmath>
#include <fstream>
#include <gtest/gtest.h>

// Of the last row of a list, a finger reaches only what the list shows.
static Rect Common(const Rect& a, const Rect& b) {
    const Vector2 min(std::max(a.x, b.x), std::max(a.y, b.y));
    return {min.x, min.y, std::min(a.Max().x, b.Max().x) - min.x, std::min(a.Max().y, b.Max().y) - min.y};
}

void Finger::LookAtDecks() {
    _decks.clear();
    const auto player = Game::UserDataManager::Get();
    if (!player) return;
    for (auto* kind :
        {&player->deckListData->classMatchDeck, &player->deckListData->cupMatchDeck, &player->deckListData->questDeck})
        for (auto& deck : *kind) _decks.emplace_back(deck, *deck);
}

void Finger::Look() {
    if (_source && !_source->IsActive()) _source = nullptr; // a window that opens again may ask something else
    for (auto& event : Input::Events()) {
        if (const auto* key = std::get_if<KeyInput>(&event); key && key->down) Forget();
        const auto* pointer = std::get_if<PointerInput>(&event);
        if (!pointer || pointer->phase == PointerInput::Phase::move) continue;
        const bool isDown = pointer->phase == PointerInput::Phase::down;
        const auto button = isDown ? Input::Selected() : nullptr;
        if (!button || !Canvas::Above(*button)) {
            constexpr float thumb = 50; // units
            const Vector2 way = pointer->position - _place;
            if (std::hypot(way.x, way.y) > thumb * Canvas::Scale()) Forget(); // the player has tapped elsewhere
            continue;
        }
        _place = pointer->position;
        const auto canvas = Canvas::Above(*button);
        const auto areaOf = [&](const SceneObject& object) {
            const auto corner = [&](Vector2 at) { return Vector2(canvas->Object()->ToLocal(object.ToWorld(at))); };
            const Vector2 min = corner(object.Rectangle().Min()), size = corner(object.Rectangle().Max()) - min;
            return Rect{min.x, min.y, size.x, size.y};
        };
        Rect area = areaOf(*button);
        if (const auto mask = button->GetAbove<Mask>()) area = Common(area, areaOf(*mask->Object()));
        const auto text = button->GetBelow<Text>();
        const Press press{
            text ? *text->text : button->Path(), Scenes::Of(*button), canvas->ToLocal(pointer->position), area};
        // What is pressed again has led nowhere. A list may have made its rows anew since then.
        const auto list = button->GetAbove<ScrollView>();
        const Ref<SceneObject> source = list ? list->Object() : button;
        if (source != std::exchange(_source, source) || press.button != _last.button || press.area != _last.area)
            _before = std::exchange(_last, press);
    }
    if (std::ranges::any_of(_decks, [](auto& deck) { return *deck.first != deck.second; }))
        Judge("a deck", _before, _last);
}

// Calls with which the server writes something down that is no choice of the player's, or one that was looked at
// before.
static bool IsHarmless(const std::string& call) {
    static const char* const endings[] = {
        "/list", "/info", "/history", // only reads: the server marks what was seen, and closes seasons
        "/deck/set",                  // keeps the deck, of which each change was looked at
        "/present/get",               // what waits for him is his, and costs nothing
        "/tutorial/save",             // remembers how far the story has come
        "/quest/end",                 // counts a battle that is over
    };
    return call.starts_with("/debug/") || std::ranges::any_of(endings, [&](auto* end) { return call.ends_with(end); });
}

// The screen stays free during these calls: the battle is over, a search can be left, and the deck shows its new name.
static bool GoesOnMeanwhile(const std::string& call) {
    return call.ends_with("/end") || call.ends_with("/matching") || call == "/deck/name";
}

void Finger::Asks(const std::string& call) {
    const bool isKnown = Game::UserDataManager::Get()->isLogin(); // the title has its own way
    _asked[call] = {_before, _last, !isKnown || Game::ServerApiManager::IsSceneBlocked()};
}

void Finger::HasChanged(const std::string& call) {
    const bool isTutorial = Game::UserDataManager::Get()->userLoginData->tutorialNo != 0;
    if (isTutorial && call == "/quest/start") return; // the story leads into this fight
    if (IsHarmless(call)) return;
    const Asked& asked = _asked[call];
    Judge(call, asked.before, asked.last);
    if (!GoesOnMeanwhile(call) && !asked.last.button.empty())
        EXPECT_TRUE(asked.isHeld) << call << " changes something: without Change, he may ask once more";
}

void Finger::Judge(const std::string& what, const Press& before, const Press& last) {
    if (last.button.empty() || before.button.empty()) return;
    const Rect &answer = last.area, &lead = before.area;
    // A window steps aside from the point that was tapped, also one of scene 0, which lies over all screens. A new
    // screen doesn't: the finger may lie anywhere on the button that led there.
    const bool isNewScreen = last.scene != before.scene && last.scene != 0 && before.scene != 0;
    const bool isBelow = !isNewScreen ? answer.Contains(before.place)
                                      : answer.Min().x < lead.Max().x && lead.Min().x < answer.Max().x &&
                                            answer.Min().y < lead.Max().y && lead.Min().y < answer.Max().y;
    const auto where = [](const Press& press) {
        const Rect& area = press.area;
        return Format("{0}\t{1:0}..{2:0}, {3:0}..{4:0}", press.button, area.x, area.Max().x, area.y, area.Max().y);
    };
    const std::string line = what + "\t" + where(before) + "\t" + where(last);
    if (const char* file = std::getenv("CHANGES"))
        EXPECT_TRUE((std::ofstream(file, std::ios::app) << line << "\n").flush()) << file << " can't be written";
    EXPECT_FALSE(isBelow) << "who taps on changes " << line;
}
