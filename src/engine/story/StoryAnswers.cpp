/*
 * Makes a button for each answer and passes on the index of the one chosen, counted from 0.
 */
#include "engine/story/StoryAnswers.h"
#include "engine/text/Text.h"
#include "engine/ui/Button.h"
#include "engine/ui/StepAside.h"

CLASS(StoryAnswers)

void StoryAnswers::Ask(const std::vector<std::string>& answers, Action<size_t> chosen) {
    _chosen = std::move(chosen);
    for (size_t i = 0; i < _list->ChildCount(); ++i) _list->Child(i)->Destroy();
    std::vector<Ref<SceneObject>> buttons;
    for (size_t i = 0; i < answers.size(); ++i) {
        const auto button = _answer->Make<Button>(_list);
        button->Object()->GetBelow<Text>(true)->text = answers[i];
        button->onClick += {this, [this, i] { Choose(i); }};
        buttons.push_back(button->Object());
    }
    Object()->SetActive(true);
    // Back to its usual place first, as StepAside may have moved it for the last question.
    _window->SetAt(_place);
    StepAside(*_window, buttons);
}

void StoryAnswers::Choose(size_t answer) {
    // Hidden before the action runs: if that asks the next question, the window must stay shown.
    Object()->SetActive(false);
    std::exchange(_chosen, nullptr)(answer);
}
