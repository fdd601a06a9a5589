#pragma once
#include "framework/fade/FadeInOutDrawer.h"
#include "framework/frame/WaitTimerFrame.h"
#include "framework/log/Log.h"

namespace Kesh {

// Draws its colour in the GUI pass: over everything, dialogs too, and without taking touches.
class GUIFadeInOutDrawer : public FadeInOutDrawer {
public:
    bool mIgnoreTimeScale = true;
    void SetColor(float r, float g, float b) { fadeColor = {r, g, b, fadeColor.a}; }

    void SetFadeIn() override;
    void SetFadeOut() override;
    void Skip() override;
    void SkipAndInvoke() { fadeProgressTime = fadeTime; }

    void OnCreated() override;
    void OnGuiPass() override;
    void OnDestroyed() override;

private:
    void Begin(FadeType type);
    void OnOutput(Log::LogLevel level, const std::string& text);

    Color fadeColor{1, 1, 1, 1};
    float fadeProgressTime = 0;
    WaitTimerFrame waitTimer;
    bool workFlg = false, invokeAction = false; // a fade runs; its end is still to be told
};

} // namespace Kesh
