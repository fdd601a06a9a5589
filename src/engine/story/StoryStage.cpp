/*
 * Shows the place of a story and the figures in it. Stand, Leave and Speak change who is there or
 * who speaks, and then call Arrange, which moves each figure to the front or back position of its
 * spot and sets its light. Remove takes a figure out of _figures as it leaves, so Find no longer
 * returns it.
 */
#include "engine/story/StoryStage.h"
#include "engine/motion/Tween.h"

#include <algorithm>

CLASS(StoryStage)

// Figures come and go at the side on which they stand.
static float Outward(StoryBook::Spot spot) {
    // A spot one below the middle gives -90, one above it 90, and the middle itself 0.
    return (float(spot) - float(StoryBook::Spot::middle)) * 90;
}

void StoryStage::SetPlace(Shared<Sprite> place) {
    constexpr float fadeSeconds = 0.8f;
    // The first place has nothing to fade from and is there at once.
    if (!_place->sprite) {
        _place->sprite = place;
        return;
    }
    _nextPlace->sprite = place;
    _nextPlace->SetAlpha(0);
    Tween::Alpha(_nextPlace, 1, fadeSeconds).SetEase(Ease::sineInOut).OnComplete(Action(this, [this, place] {
        _place->sprite = place;
        _nextPlace->SetAlpha(0);
    }));
}

Ref<StoryFigure> StoryStage::Find(const std::string& who) const {
    const auto found = std::ranges::find_if(_figures, [&](auto& figure) { return figure->who == who; });
    return found == _figures.end() ? nullptr : *found;
}

void StoryStage::Stand(const std::string& who, Spot spot, Color light) {
    // The loop runs over a copy, because Remove erases from _figures.
    for (auto& other : std::vector(_figures)) {
        // The middle is shared with nobody: who comes there sends all others off, and who stands
        // there leaves for any newcomer. Otherwise only the same spot is cleared.
        const bool isAlone = spot == Spot::middle || other->spot == Spot::middle;
        if (other->who != who && (isAlone || other->spot == spot)) Remove(other);
    }
    auto figure = Find(who);
    // Who is already there keeps his figure and colour, and Arrange walks him to the new spot.
    if (!figure) {
        figure = _figure->Make<StoryFigure>(_people);
        figure->who = who;
        figure->SetColor(light);
        figure->Enter(*_back.at(size_t(spot)), Outward(spot));
        _figures.push_back(figure);
    }
    figure->spot = spot;
    Arrange();
}

void StoryStage::Leave(const std::string& who) {
    for (auto& figure : std::vector(_figures))
        if (who.empty() || figure->who == who) Remove(figure);
    Arrange();
}

void StoryStage::Remove(const Ref<StoryFigure>& figure) {
    figure->Leave(Outward(figure->spot));
    std::erase(_figures, figure);
}

void StoryStage::Speak(const std::string& who) {
    _speaker = who;
    Arrange();
}

// As long as nobody speaks who can be seen, all stand in the same light.
void StoryStage::Arrange() {
    using Light = StoryFigure::Light;
    const Light others = Find(_speaker) ? Light::shade : Light::day;
    for (auto& figure : _figures) {
        const bool speaks = figure->who == _speaker;
        figure->MoveTo(*(speaks ? _front : _back).at(size_t(figure->spot)), speaks ? Light::stage : others);
        if (speaks) figure->Object()->SetLast();
    }
}

void StoryStage::Shake() {
    _shaking->Play("Shake");
}
