#pragma once
#include "engine/scene/LayoutFile.h"
#include "engine/story/StoryFigure.h"

// Where a story plays: a place, and who stands there. Who speaks steps forward into the light.
class StoryStage : public Component {
public:
    FIELDS(Component, _place, _nextPlace, _people, _figure, _front, _back, _shaking)
    using Spot = StoryBook::Spot;

    void SetPlace(Shared<Sprite> place);                        // the last one fades into it
    void Stand(const std::string& who, Spot spot, Color light); // comes in or walks there; who stood there leaves
    void Leave(const std::string& who);                         // nobody named: all
    Ref<StoryFigure> Find(const std::string& who) const;        // none when he isn't there
    void Speak(const std::string& who);                         // who isn't there is only heard
    void Shake();

private:
    void Arrange();
    void Remove(const Ref<StoryFigure>& figure);

    Ref<Image> _place, _nextPlace;
    Ref<SceneObject> _people;                    // they stand in here
    Shared<Template> _figure;                    // each of them
    std::vector<Ref<SceneObject>> _front, _back; // where they stand, by spots
    Ref<Animator> _shaking;
    std::vector<Ref<StoryFigure>> _figures;
    std::string _speaker;
};
