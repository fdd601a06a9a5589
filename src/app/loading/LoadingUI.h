#pragma once
#include "engine/motion/Sequence.h"
#include "engine/scene/SceneObject.h"
#include "ui/small/MyWidgets.h"

class Image;

// A loading screen with a message and a gauge. It comes and goes through black.
class LoadingUI : public Component {
public:
    using LoadingUI_Slider = Game::MySlider;
    FIELDS(Component, fadeTime, gaugeLight)

    // Out of a built-in template, above all scenes. The caller destroys it.
    static Ref<LoadingUI> Make(std::string_view path);
    static Ref<LoadingUI> MakeLoadingUI() { return Make("UI/Dialog/LoadingDialog"); }

    void FadeIn(Action<> endaction);
    void FadeOut(Action<> endaction);
    void ShowPanel(bool flag); // with the background
    void ShowGauge(bool flag); // the panel alone
    void ProgressVisible(bool flg);
    float progress() const { return uiSlider->value(); } // 0 to 1
    void progress(float value);
    void SetProgressUpdateFunction(std::function<float()> func); // asked in every frame while the gauge is shown

    float fadeTime = 0.2f;       // seconds until all is black, and again until it is gone
    Ref<SceneObject> gaugeLight; // stands where the gauge ends; may be none

    void OnCreated() override;
    void OnFrame() override;

private:
    void Fade(bool shown, Action<> endaction);

    Ref<LoadingUI_Slider> uiSlider;
    Ref<Image> fade;
    Ref<SceneObject> panel, LoadingBG;
    std::function<float()> progressUpdateFunction;
    Sequence fading;
};
