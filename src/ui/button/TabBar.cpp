/*
 * Makes the children of its object work as tabs: a press goes through OnPress to Open, which sets
 * the faces and reports the tab.
 */
#include "ui/button/TabBar.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Toggle.h"
#include "ui/button/PushZoomButton.h"
#include "ui/sound/SoundUISE.h"

namespace Game {
CLASS(TabBar)

void TabBar::OnCreated() {
    // Each child needs a PushZoomButton; the first one, i = 0, becomes tab 1.
    for (size_t i = 0; i < Object()->ChildCount(); ++i)
        Object()->Child(i)->Get<PushZoomButton>()->onClickAction = {this, [this, i] { OnPress(int(i) + 1); }};
}

void TabBar::OnPress(int tab) {
    // Only presses are filtered and heard; a direct call of Open does its work even for the open
    // tab.
    if (tab == _openTab && !_reopens) return;
    SoundUISE::PlaySe(SEID::TAB_CHANGE);
    Open(tab);
}

void TabBar::Open(int tab) {
    // Set before onChange runs, so the callback can already ask OpenTab.
    _openTab = tab;
    for (size_t i = 0; i < Object()->ChildCount(); ++i)
        Object()->Child(i)->Find("Face")->Get<Toggle>()->SetOn(int(i) + 1 == tab);
    ScrollView::ShowTops(*Object()->Parent());
    onChange(tab);
}

} // namespace Game
