/*
 * Two endless motions: a texture offset that grows by the time of each frame, and a swing about
 * the y axis computed from the game time.
 */
#include "ui/small/AutoUVScroll.h"
#include "engine/time/Clock.h"

#include <cmath>

namespace Game {
CLASS(AutoUVScroll)
CLASS(RotatePingPong)

void AutoUVScroll::OnBegin() {
    auto* graphic = Object()->GetGraphic();
    if (!graphic) throw FatalError(Object()->Path() + ": there is no picture that could scroll");
    // A copy, so that nothing else drawn with the same material scrolls along.
    _material = *graphic->material ? graphic->material->get()->Copy() : std::make_shared<Material>();
    graphic->material = _material;
    baseUV = _material->Offset("_MainTex");
}

void AutoUVScroll::OnFrame() {
    if (!_material) return;
    baseUV = baseUV + scrollSpeed * Clock::FrameSeconds();
    // Whole pictures are dropped, so the offset stays small and precise; with a negative speed it
    // runs between 0 and -1.
    baseUV = {std::fmod(baseUV.x, 1.0f), std::fmod(baseUV.y, 1.0f)};
    _material->SetOffset("_MainTex", baseUV);
}

void RotatePingPong::OnBegin() {
    const float angle = Object()->WorldAngles().y;
    _startAngle = angle - Rotation;
    _endAngle = angle + Rotation;
}

void RotatePingPong::OnFrame() {
    const double range = _endAngle - _startAngle;
    const double way = std::fmod(Clock::GameSeconds() * Speed, 2 * range);
    // With Rotation 20 and Speed 5, `range` is 40. After 10 seconds `way` is 50, which gives 40 -
    // |50 - 40| = 30 degrees past the start angle, on the way back.
    Object()->SetAngles({0, _startAngle + float(range - std::abs(way - range)), 0});
}

} // namespace Game
