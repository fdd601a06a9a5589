/*
 * Types a line letter by letter. Say works out beforehand when each letter is due, OnFrame adds up
 * the time and moves _typed past the letters whose time has come, and Show cuts the text there.
 * The arrow appears once all letters stand.
 */
#include "engine/story/StoryWindow.h"
#include "engine/motion/Tween.h"
#include "engine/time/Clock.h"

CLASS(StoryWindow)

// How long the text waits after this letter: as long as so many letters take.
static float PauseAfter(std::string_view letter) {
    if (letter == "、") return 4;
    if (letter == "。" || letter == "!" || letter == "?") return 8;
    return letter == "…" ? 5 : 0;
}

void StoryWindow::Say(const std::string& who, Shared<Sprite> plate, std::string words) {
    _name->text = who;
    // Without a plate, the last one stays.
    if (plate) _plate->sprite = std::move(plate);
    _all = std::move(words);
    _ends.clear();
    _typed = 0;
    _time = 0;
    float time = 0;
    for (size_t begin = 0, end = 0; begin < _all.size(); begin = end) {
        do ++end;
        while (end < _all.size() && (_all[end] & 0xc0) == 0x80); // the rest of its bytes
        // A pause delays only the letter after it. At 0.028 seconds a letter, \"あ。い\" shows あ at
        // 0.028, 。 at 0.056 and い at 0.308, after a pause of 0.224.
        _ends.push_back({end, time += letterSeconds});
        time += letterSeconds * PauseAfter(std::string_view(_all).substr(begin, end - begin));
    }
    Show();
    SetShown(true);
}

void StoryWindow::Show() {
    _words->text = _all.substr(0, _typed == 0 ? 0 : _ends[_typed - 1].end);
    _arrow->SetActive(!IsTyping());
}

void StoryWindow::OnFrame() {
    if (!IsTyping()) return;
    _time += Clock::FrameSeconds();
    const size_t before = _typed;
    while (IsTyping() && _ends[_typed].time <= _time) ++_typed;
    if (_typed != before) Show();
}

void StoryWindow::Finish() {
    _typed = _ends.size();
    Show();
}

void StoryWindow::SetShown(bool isShown) {
    constexpr float fadeSeconds = 0.15f;
    // Fades only when the state changes, so a repeated call starts no second tween.
    if (std::exchange(_isShown, isShown) != isShown)
        Tween::Alpha(Object()->GetOrAdd<CanvasGroup>(), isShown ? 1 : 0, fadeSeconds);
}
