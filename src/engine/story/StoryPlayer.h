#pragma once
#include "engine/story/StoryAnswers.h"
#include "engine/story/StoryFiles.h"
#include "engine/story/StoryLog.h"
#include "engine/story/StorySounds.h"
#include "engine/story/StoryStage.h"
#include "engine/story/StoryWindow.h"

#include <span>

// Tells the stories of a book. The player taps on, answers, looks back or leaves early:
//
//     player->book = book;
//     player->Start("Tutorial1");
//     co_await Until{[player] { return player->IsOver(); }};
class StoryPlayer : public Component {
public:
    FIELDS(Component, book, files, sounds, _stage, _window, _answers, _question, _skipAnswers, _log, _curtain, _open,
        _decide, _cancel)
    MESSAGES(Component, Next, OpenLog, CloseLog, AskSkip)

    Shared<StoryBook> book;
    Ref<StoryFiles> files;
    Ref<StorySounds> sounds;

    void Start(const std::string& label); // an empty one: where the book begins. What the book lacks is over at once.
    bool IsOver() const { return _isOver; }
    void Next(); // a tap: the whole line, then the next one
    void OpenLog();
    void CloseLog();
    void AskSkip();

private:
    using Step = StoryBook::Step;
    Routine Tell(Shared<StoryBook> told, const StoryBook::Story* story);
    Routine Perform(std::span<const Step> steps);
    void Do(const Step& step);
    void Say(const Step& step);
    void Ask(const std::vector<StoryBook::Answer>& answers);
    void End();

    Ref<StoryStage> _stage;
    Ref<StoryWindow> _window;
    Ref<StoryAnswers> _answers, _question;
    std::vector<std::string> _skipAnswers; // the first one leaves the story
    Ref<StoryLog> _log;
    Ref<Image> _curtain;
    Shared<SoundClip> _open, _decide, _cancel; // heard with the buttons
    Tween _opening;                            // of the curtain: the first word waits for it
    bool _isOver = false;
    bool _isRead = true; // the line that stands there
    size_t _answer = 0;
};
