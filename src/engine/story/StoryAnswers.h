#pragma once
#include "engine/scene/LayoutFile.h"

// What the player can say, one button below the other. Its object is shown for as long as it asks. A tap anywhere else
// answers nothing.
class StoryAnswers : public Component {
public:
    FIELDS(Component, _window, _list, _answer)

    void Ask(const std::vector<std::string>& answers, Action<size_t> chosen);
    void Choose(size_t answer);
    bool IsAsking() const { return Object()->IsActiveSelf(); }

    void OnCreated() override { _place = _window->At(); }

private:
    Ref<SceneObject> _window; // steps aside from the finger, with the list in it
    Ref<SceneObject> _list;
    Shared<Template> _answer; // a button with a text in it
    Action<size_t> _chosen;
    Vector2 _place; // where the window stands otherwise
};
