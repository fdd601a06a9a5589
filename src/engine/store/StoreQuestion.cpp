/*
 * Builds the dialog from its template and leads both buttons and the back key to Answer, which
 * closes it and passes the choice on.
 */
#include "engine/store/StoreQuestion.h"
#include "engine/files/Resources.h"
#include "engine/input/Input.h"
#include "engine/scene/LayoutFile.h"
#include "engine/ui/StepAside.h"

CLASS(StoreQuestion)

Ref<StoreQuestion> StoreQuestion::Ask(const StoreProduct& product, Action<bool> answer) {
    auto question = Resources::Load<Template>("Store/Question")->Make<StoreQuestion>();
    question->Object()->Persist();
    question->_title->text = product.title;
    question->_price->text = product.price;
    question->_answer = std::move(answer);
    question->_yes->onClick += {question, [question] { question->Answer(true); }};
    question->_no->onClick += {question, [question] { question->Answer(false); }};
    StepAside(*question->_window, {question->_yes->Object(), question->_no->Object()});
    return question;
}

void StoreQuestion::OnFrame() {
    if (Input::IsBackKeyPressed()) Answer(false);
}

void StoreQuestion::Answer(bool yes) {
    Object()->Destroy();
    // The action is taken out of the member before it runs, so it stays whole even if it starts
    // another purchase that removes this question.
    std::exchange(_answer, nullptr)(yes);
}
