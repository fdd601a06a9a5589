#include "framework/fade/CanvasFadeInOutDrawer.h"
#include "engine/draw/Canvas.h"
#include "engine/draw/Image.h"
#include "framework/camera/BGCamera.h"
#include "framework/util/Util.h"

namespace Kesh {
CLASS(CanvasFadeInOutDrawer)

Ref<CanvasFadeInOutDrawer> CanvasFadeInOutDrawer::MakeDrawer() {
    return SceneObject::Make(ClassInfo::FullNameOf(typeid(CanvasFadeInOutDrawer)))->Add<CanvasFadeInOutDrawer>();
}

void CanvasFadeInOutDrawer::OnCreated() {
    image = Object()->GetOrAdd<Image>();
    image->takesTouches = true;
    auto canvas = BGCamera::GetCanvas()->Object();
    Util::AddChildKeepLocalParam(canvas, Object());
    Util::SetLayerRecursive(Object(), canvas->Layer());
    Object()->FillParent();
    image->SetEnabled(false);
    Log::onOutput += {this, &CanvasFadeInOutDrawer::OnOutput};
}

void CanvasFadeInOutDrawer::OnDestroyed() {
    Log::onOutput -= {this, &CanvasFadeInOutDrawer::OnOutput};
}

// An error has its box, which must be seen and touched.
void CanvasFadeInOutDrawer::OnOutput(Log::LogLevel level, const std::string&) {
    if (level == Log::LogLevel::Error) image->SetEnabled(false);
}

void CanvasFadeInOutDrawer::SetColor(float r, float g, float b) {
    fadeColor = {r, g, b, 1};
    image->color = fadeColor;
}

void CanvasFadeInOutDrawer::SetFadeIn() {
    Fade(FadeType::FadeIn);
}

void CanvasFadeInOutDrawer::SetFadeOut() {
    Fade(FadeType::FadeOut);
}

// It begins from the other state in full, and takes no time when the screen is as it shall be.
void CanvasFadeInOutDrawer::Fade(FadeType type) {
    const bool out = type == FadeType::FadeOut;
    const float seconds = type == nowFadeType() ? 0 : fadeTime;
    tween.Kill(); // its end would uncover what this one covers
    image->SetEnabled(true);
    image->color = fadeColor;
    image->SetAlpha(out ? 0 : 1);
    tween = Tween::Alpha(image, out ? 1 : 0, seconds)
                .SetEase(out ? Ease::sineIn : Ease::sineOut)
                .OnComplete({this, &CanvasFadeInOutDrawer::OnEndTween});
    out ? FadeInOutDrawer::SetFadeOut() : FadeInOutDrawer::SetFadeIn();
}

void CanvasFadeInOutDrawer::OnEndTween() {
    if (nowFadeType() == FadeType::FadeIn) image->SetEnabled(false);
    OnEndFade();
}

void CanvasFadeInOutDrawer::OnSkipTween() {
    image->SetEnabled(nowFadeType() == FadeType::FadeOut);
}

void CanvasFadeInOutDrawer::Skip() {
    tween.OnComplete({this, &CanvasFadeInOutDrawer::OnSkipTween}).Complete();
}

} // namespace Kesh
