#pragma once
#include "engine/motion/Tween.h"
#include "framework/fade/FadeInOutDrawer.h"
#include "framework/log/Log.h"

class Image;

namespace Kesh {

// Draws its colour over every scene, on the background camera's canvas, and takes the touches meanwhile.
class CanvasFadeInOutDrawer : public FadeInOutDrawer {
public:
    static Ref<CanvasFadeInOutDrawer> MakeDrawer();
    void SetColor(float r, float g, float b);

    void SetFadeIn() override;
    void SetFadeOut() override;
    void Skip() override;

    void OnCreated() override;
    void OnDestroyed() override;

private:
    void Fade(FadeType type);
    void OnEndTween();
    void OnSkipTween();
    void OnOutput(Log::LogLevel level, const std::string& text);

    Color fadeColor{1, 1, 1, 1};
    Ref<Image> image;
    Tween tween;
};

} // namespace Kesh
