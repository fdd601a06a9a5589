/*
 * Shuffles the tips once on creation, then fades them in and out one by one without end.
 */
#include "app/loading/TipsWindow.h"
#include "engine/text/Text.h"
#include "engine/time/Random.h"
#include "framework/util/Util.h"

CLASS(TipsWindow)

void TipsWindow::OnCreated() {
    text = Kesh::Util::FindAndGetComponent<Text>(Object(), "Text");
    // Works on a copy, so tips_list stays whole. Each draw removes its entry, so none comes twice
    // in a round.
    for (auto rest = tips_list; !rest.empty();) {
        const auto tip = rest.begin() + Random::Range(0, int(rest.size()));
        disp_list.push_back(*tip);
        rest.erase(tip);
    }
}

void TipsWindow::OnBegin() {
    text->SetAlpha(0);
    if (disp_list.empty()) return;
    seq = Sequence(this)
              .Call([this] { ShowNext(); })
              .Then([this] { return Tween::Alpha(text, 1, 1); })
              .Pause(tips_wait)
              .Then([this] { return Tween::Alpha(text, 0, 1); })
              .Repeat();
}

void TipsWindow::ShowNext() {
    // With three tips, a count of 3 gives index 0 again, and the same order repeats.
    text->text = disp_list[count++ % disp_list.size()];
}
