#pragma once
#include "engine/draw/CanvasGroup.h"
#include "engine/draw/Image.h"
#include "engine/motion/Animator.h"
#include "engine/story/StoryBook.h"

// Somebody who stands in a story.
class StoryFigure : public Component {
public:
    FIELDS(Component, _picture, _light, _gestures, inShade)

    std::string who;
    StoryBook::Spot spot = StoryBook::Spot::left;
    Color inShade; // the light on those who listen

    void SetColor(Color color);            // of the light on who speaks
    void Show(Shared<Sprite> picture);     // another face
    void Gesture(const std::string& mood); // moves as the state of that name says

    enum class Light { shade, day, stage };
    void MoveTo(const SceneObject& place, Light light);
    void Enter(const SceneObject& place, float from); // out of so far beside it
    void Leave(float to);

private:
    Ref<Image> _picture, _light;
    Ref<Animator> _gestures;
};
