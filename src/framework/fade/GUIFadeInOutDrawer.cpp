#include "framework/fade/GUIFadeInOutDrawer.h"
#include "engine/core/Screen.h"
#include "engine/ui/Gui.h"
#include "framework/util/Util.h"

namespace Kesh {
CLASS(GUIFadeInOutDrawer)

void GUIFadeInOutDrawer::OnCreated() {
    SetEnabled(false);
    Log::onOutput += {this, &GUIFadeInOutDrawer::OnOutput};
}

void GUIFadeInOutDrawer::OnDestroyed() {
    Log::onOutput -= {this, &GUIFadeInOutDrawer::OnOutput};
    waitTimer.Clear();
}

void GUIFadeInOutDrawer::OnOutput(Log::LogLevel level, const std::string&) {
    if (level == Log::LogLevel::Error) SetEnabled(false);
}

void GUIFadeInOutDrawer::SetFadeIn() {
    Begin(FadeType::FadeIn);
    FadeInOutDrawer::SetFadeIn();
}

void GUIFadeInOutDrawer::SetFadeOut() {
    Begin(FadeType::FadeOut);
    FadeInOutDrawer::SetFadeOut();
}

void GUIFadeInOutDrawer::Begin(FadeType type) {
    fadeProgressTime = type == nowFadeType() ? fadeTime : 0;
    workFlg = invokeAction = true;
    SetEnabled(true);
    waitTimer.Clear();
}

void GUIFadeInOutDrawer::Skip() {
    fadeProgressTime = fadeTime;
    invokeAction = false;
    waitTimer.Clear();
}

void GUIFadeInOutDrawer::OnGuiPass() {
    fadeProgressTime += Util::DeltaTime(mIgnoreTimeScale);
    float remaining = (fadeTime - fadeProgressTime) / fadeTime;
    if (!(remaining >= 0)) {
        workFlg = false;
        remaining = 0;
    }
    const bool in = nowFadeType() == FadeType::FadeIn;
    fadeColor.a = in ? remaining : 1 - remaining;
    if (fadeColor.a > 0) Gui::Fill({0, 0, Screen::Size().x, Screen::Size().y}, fadeColor);
    if (workFlg) return;
    if (in) SetEnabled(false);
    if (std::exchange(invokeAction, false)) waitTimer.Start(1, {this, [this](int) { OnEndFade(); }});
}

} // namespace Kesh
