/*
 * Runs a loading screen that comes and goes behind a black image. The image turns opaque, the
 * panel and background are switched while it hides them, and it turns clear again. Make hangs the
 * object into the background camera's canvas, OnCreated finds the parts by their names, and
 * OnFrame moves the gauge with the function that was set.
 */
#include "app/loading/LoadingUI.h"
#include "engine/draw/Canvas.h"
#include "engine/draw/Image.h"
#include "framework/camera/BGCamera.h"
#include "framework/util/Util.h"

using Kesh::Util;

CLASS(LoadingUI)

Ref<LoadingUI> LoadingUI::Make(std::string_view path) {
    const auto object = Util::ResourceInstantiate<SceneObject>(path);
    const auto canvas = BGCamera::GetCanvas()->Object();
    object->SetActive(true);
    Util::AddChildKeepLocalParam(canvas, object);
    Util::SetLayerRecursive(object, canvas->Layer());
    return Util::AddComponentIfNotExist<LoadingUI>(object);
}

void LoadingUI::OnCreated() {
    uiSlider = Util::FindAndAddComponentIfNotExist<LoadingUI_Slider>(Object(), "Slider");
    progress(0);
    ProgressVisible(false);
    panel = Util::Find(Object(), "Panel", false);
    // The panel and the background may be missing in a template, so ShowGauge and ShowPanel check
    // for them.
    LoadingBG = Util::Find(Object(), "LoadingBG", false);
    fade = Util::FindAndGetComponent<Image>(Object(), "fade");
    fade->color = Color{0, 0, 0, 0};
    fade->Object()->SetActive(true);
    ShowPanel(false);
    Tween::Punch(Util::Find(panel, "Message"), {0.1f, 0.1f, 0}, 1);
}

void LoadingUI::OnFrame() {
    // While the gauge is hidden the function is not asked, and the value stays as it was.
    if (progressUpdateFunction && uiSlider->Object()->IsActive()) progress(progressUpdateFunction());
}

// ---- it comes and goes
void LoadingUI::FadeIn(Action<> endaction) {
    // Hidden until the image is black, or the panel would pop up over the old screen.
    ShowPanel(false);
    Fade(true, std::move(endaction));
}

void LoadingUI::FadeOut(Action<> endaction) {
    Fade(false, std::move(endaction));
}

void LoadingUI::Fade(bool shown, Action<> endaction) {
    fade->Object()->SetActive(true);
    fade->color = Color{0, 0, 0, 0};
    // An earlier fade has to end first, since both would change the same image.
    fading.Kill();
    // With a fadeTime of 0.2 the panel switches after 0.2 seconds, and endaction runs after about
    // 0.4.
    fading = Sequence(this)
                 .Then([this] { return Tween::Alpha(fade, 1, fadeTime); })
                 .Call([this, shown] { ShowPanel(shown); })
                 .Then([this] { return Tween::Alpha(fade, 0, fadeTime); })
                 .Call([this, endaction] {
                     fade->Object()->SetActive(false);
                     endaction();
                 })
                 .Play();
}

// ---- what it shows
void LoadingUI::ShowPanel(bool flag) {
    ShowGauge(flag);
    if (LoadingBG) LoadingBG->SetActive(flag);
}

void LoadingUI::ShowGauge(bool flag) {
    if (panel) panel->SetActive(flag);
}

void LoadingUI::ProgressVisible(bool flg) {
    uiSlider->Object()->SetActive(flg);
}

void LoadingUI::progress(float value) {
    uiSlider->value(value);
    // Both anchors get the same point, so at 0.25 the light stands a quarter of the way along and
    // at half height.
    if (gaugeLight) gaugeLight->SetAnchors({uiSlider->value(), 0.5f}, {uiSlider->value(), 0.5f});
}

void LoadingUI::SetProgressUpdateFunction(std::function<float()> func) {
    progressUpdateFunction = std::move(func);
}
