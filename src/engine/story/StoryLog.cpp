/*
 * Keeps the lines as plain data and makes their rows in Open, so a line added while the log is
 * open shows at the next opening.
 */
#include "engine/story/StoryLog.h"
#include "engine/text/Text.h"

CLASS(StoryLog)

void StoryLog::Add(std::string who, Color color, std::string words) {
    _lines.push_back({std::move(who), color, std::move(words)});
}

void StoryLog::Open() {
    const auto list = _view->content;
    // Without this, the rows of the last opening would stand there twice.
    for (size_t i = 0; i < list->ChildCount(); ++i) list->Child(i)->Destroy();
    for (auto& [who, color, words] : _lines) {
        const auto row = _line->Make(list);
        const auto name = row->Find("Name")->Get<Text>();
        name->text = who;
        name->color = color;
        row->Find("Words")->Get<Text>()->text = words;
    }
    Object()->SetActive(true);
    _view->SetVerticalPosition(0);
}

void StoryLog::Close() {
    Object()->SetActive(false);
}
