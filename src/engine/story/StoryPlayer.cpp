/*
 * Tells one story of a book as a coroutine. Start finds the story and runs Tell, which fades the
 * curtain and lets Perform walk the steps, while Do carries out each one on the stage, the window
 * and the sounds. Perform waits by polling state that the player's input changes: Next raises
 * _isRead, and the answer's callback sets _answer. The last step and a confirmed skip both finish
 * through End, which clears the words and sounds away and sets _isOver.
 */
#include "engine/story/StoryPlayer.h"
#include "engine/core/Report.h"

CLASS(StoryPlayer)

using Kind = StoryBook::Kind;
static constexpr float curtainSeconds = 0.5f;

void StoryPlayer::Start(const std::string& label) {
    StopRoutines();
    _log->Clear();
    const auto* story = book ? book->Find(label) : nullptr;
    _isOver = !story;
    if (!story) return Report::Warning("there is no story \"" + label + "\"");
    StartRoutine(Tell(book, story));
}

// `told` is never read, but a coroutine keeps its parameters: the book that `story` points into
// lives as long as the telling, even if `book` is exchanged.
Routine StoryPlayer::Tell(Shared<StoryBook> told, const StoryBook::Story* story) {
    _curtain->SetAlpha(1);
    _opening = Tween::Alpha(_curtain, 0, curtainSeconds);
    co_await Perform(story->steps);
    End();
}

// The last picture stays until something covers it.
void StoryPlayer::End() {
    _window->SetShown(false);
    _answers->Object()->SetActive(false); // he may have left at a question
    sounds->PlayVoice(nullptr);
    sounds->EndMusic();
    _isOver = true;
}

Routine StoryPlayer::Perform(std::span<const Step> steps) {
    for (const Step& step : steps) {
        // Steps before the first words, such as the place and the music, already run behind the
        // curtain.
        if (step.kind == Kind::say) co_await Until{[this] { return !_opening.IsRunning(); }};
        Do(step);
        if (step.kind == Kind::wait) co_await Seconds(step.seconds);
        if (step.kind == Kind::say) {
            const Step* next = &step == &steps.back() ? nullptr : &step + 1;
            const bool isQuestion = next && next->kind == Kind::choice;
            // A line before a choice needs no tap: once it is typed out, the answers appear while
            // it still stands there. After any other line, Next has to set _isRead.
            co_await Until{[this, isQuestion] { return isQuestion ? !_window->IsTyping() : _isRead; }};
        }
        if (step.kind == Kind::choice) {
            co_await Until{[this] { return !_answers->IsAsking(); }};
            // The steps of the chosen answer run as a story of their own, choices included; then
            // the loop goes on behind the choice.
            co_await Perform(step.answers.at(_answer).steps);
        }
    }
}

void StoryPlayer::Do(const Step& step) {
    // Gives the figure the picture of this step. It returns none for somebody who isn't on the
    // stage, so the callers check before they gesture.
    const auto show = [&] {
        const auto figure = _stage->Find(step.who);
        if (figure) figure->Show(files->Get<Sprite>(step.file));
        return figure;
    };
    switch (step.kind) {
    case Kind::place: return _stage->SetPlace(files->Get<Sprite>(step.file));
    case Kind::music: return sounds->PlayMusic(files->Get<SoundClip>(step.file));
    case Kind::sound: return sounds->PlayEffect(files->Get<SoundClip>(step.file));
    case Kind::wait: return _window->SetShown(false); // a pause is silence
    case Kind::shake: return _stage->Shake();
    case Kind::stand:
        // Stand comes before show, which finds only figures that are already on the stage.
        _stage->Stand(step.who, step.spot, book->Who(step.who).color);
        show();
        return;
    case Kind::out: return _stage->Leave(step.who);
    case Kind::look:
        if (const auto figure = show()) figure->Gesture(step.mood);
        return;
    case Kind::say:
        _stage->Speak(step.who);
        if (const auto figure = show()) figure->Gesture(step.mood);
        return Say(step);
    case Kind::choice: return Ask(step.answers);
    case Kind::none: return;
    }
}

void StoryPlayer::Say(const Step& step) {
    const auto& who = book->Who(step.who);
    // Perform looks at this right after Do, so a tap on the line before must not count for this
    // one.
    _isRead = false;
    _window->Say(step.who, files->Get<Sprite>(who.plate), step.words);
    _log->Add(step.who, who.color, step.words);
    sounds->PlayVoice(files->Get<SoundClip>(step.voice));
}

void StoryPlayer::Ask(const std::vector<StoryBook::Answer>& answers) {
    _window->HideArrow();
    std::vector<std::string> words;
    for (auto& answer : answers) words.push_back(answer.words);
    _answers->Ask(words, Action(this, [this, words](size_t answer) {
        _answer = answer;
        _log->AddAnswer(words.at(answer));
        sounds->PlayEffect(_decide);
    }));
}

void StoryPlayer::Next() {
    // The first tap completes the line, and only a further one marks it as read. While a question
    // is open, a tap on the completed line does nothing.
    if (_window->IsTyping()) return _window->Finish();
    if (_answers->IsAsking()) return;
    _isRead = true;
    sounds->PlayVoice(nullptr);
}

void StoryPlayer::OpenLog() {
    sounds->PlayEffect(_open);
    _log->Open();
}

void StoryPlayer::CloseLog() {
    sounds->PlayEffect(_cancel);
    _log->Close();
}

void StoryPlayer::AskSkip() {
    sounds->PlayEffect(_open);
    _question->Ask(_skipAnswers, Action(this, [this](size_t answer) {
        sounds->PlayEffect(answer == 0 ? _decide : _cancel);
        if (answer > 0) return;
        // End doesn't stop the telling, so without this Perform would go on with its next step.
        StopRoutines();
        _curtain->color = _question->Object()->Get<Image>()->color; // it stays as dark until something covers it
        End();
    }));
}
