/*
 * Moves, tints and fades a figure with tweens that run side by side.
 */
#include "engine/story/StoryFigure.h"
#include "engine/motion/Tween.h"

CLASS(StoryFigure)

static constexpr float stepSeconds = 0.2f, walkSeconds = 0.3f;

void StoryFigure::SetColor(Color color) {
    // Alpha 0 keeps the light unseen until MoveTo fades it in.
    _light->color = {color.r, color.g, color.b, 0};
}

void StoryFigure::Show(Shared<Sprite> picture) {
    // Without a picture the last face stays.
    if (picture) _picture->sprite = std::move(picture);
}

void StoryFigure::Gesture(const std::string& mood) {
    _gestures->Play(mood);
}

void StoryFigure::MoveTo(const SceneObject& place, Light light) {
    constexpr float lightAlpha = 0.5f;
    Tween::MoveAt(Object(), place.At(), stepSeconds);
    Tween::Scale(Object(), place.Scale(), stepSeconds);
    Tween::Tint(_picture, light == Light::shade ? inShade : Color(), stepSeconds);
    Tween::Alpha(_light, light == Light::stage ? lightAlpha : 0, stepSeconds);
}

// Only fades the figure in, beside its place: with the place at x 100 and from at -50 it appears
// at 50. MoveTo brings it to the place itself.
void StoryFigure::Enter(const SceneObject& place, float from) {
    Object()->SetAt(place.At() + Vector2(from, 0));
    Object()->SetScale(place.Scale());
    const auto group = Object()->GetOrAdd<CanvasGroup>();
    group->alpha = 0;
    Tween::Alpha(group, 1, walkSeconds);
}

void StoryFigure::Leave(float to) {
    Tween::MoveAt(Object(), Object()->At() + Vector2(to, 0), walkSeconds);
    // Destroyed only when the fade is over, which takes as long as the walk.
    Tween::Alpha(Object()->GetOrAdd<CanvasGroup>(), 0, walkSeconds).OnComplete({this, [this] { Object()->Destroy(); }});
}
