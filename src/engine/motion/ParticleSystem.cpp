/*
 * Draws particles without storing any. OnEnabled picks a seed and OnFrame only moves the time on;
 * Draw then works out which numbers were born within the longest life, and DrawOne finds the whole
 * way of each from seed, number and age. The same number must therefore draw the same values in
 * every frame, or the particle would jump.
 */
#include "engine/motion/ParticleSystem.h"
#include "engine/scene/SceneObject.h"
#include "engine/time/Clock.h"
#include "engine/time/Random.h"

#include <algorithm>
#include <cmath>
#include <numbers>

CLASS(ParticleSystem)

void ParticleSystem::OnEnabled() {
    _time = 0;
    _until = seconds;
    _seed = Random::Branch(); // the battle's own draws have a fixed order
    _startedIn = Clock::FrameNumber();
}

void ParticleSystem::OnFrame() {
    if (!IsPlaying()) return;
    if (_startedIn != Clock::FrameNumber()) _time += Clock::FrameSeconds();
    // The end of the current round: at 5 seconds with rounds of 2 it is (2 + 1) * 2 = 6. Once
    // loops is off it stays there, so the round is finished.
    if (loops && seconds > 0) _until = (std::floor(_time / seconds) + 1) * seconds;
    Changes::drawing = true;
}

bool ParticleSystem::IsPlaying() const {
    // The last one may be born just before _until and live for the longest life.
    return IsActiveAndEnabled() && _time < _until + life.y;
}

namespace {
// Each particle has a small generator of its own, so that its way can be worked out at any moment.
struct Draws {
    uint64_t state;
    float operator()(Vector2 range) {
        uint64_t mixed = state += 0x9e3779b97f4a7c15;
        mixed = (mixed ^ mixed >> 30) * 0xbf58476d1ce4e5b9;
        mixed = (mixed ^ mixed >> 27) * 0x94d049bb133111eb;
        // The shift leaves 24 bits, as many as a float holds exactly, so the factor runs from 0 to
        // just below 1.
        return range.x + (range.y - range.x) * float((mixed ^ mixed >> 31) >> 40) * 0x1p-24f;
    }
};

float Mix(float a, float b, float part) {
    return a + (b - a) * part;
}
Color Mix(const Color& a, const Color& b, float part) {
    return {Mix(a.r, b.r, part), Mix(a.g, b.g, part), Mix(a.b, b.b, part), Mix(a.a, b.a, part)};
}
template <class T> T Over(const std::vector<T>& steps, float part) {
    if (steps.size() < 2) return steps.empty() ? T{1} : steps[0];
    float place = part * float(steps.size() - 1);
    // With three steps and part 0.75 the place is 1.5, halfway between steps 1 and 2. The limit
    // keeps index + 1 inside when rounding brings the place to the last step.
    auto index = std::min(size_t(place), steps.size() - 2);
    return Mix(steps[index], steps[index + 1], place - float(index));
}
} // namespace

void ParticleSystem::Draw(Painter& painter) {
    if (!picture) return;
    // The picture is prepared once at the greatest width that can occur, and DrawOne scales it for
    // each particle.
    float widest = size.y * startSize * painter.Scale();
    if (!sizes.empty()) widest *= *std::ranges::max_element(sizes);
    int width = std::max(1, int(std::lround(widest)));
    int height = std::max(1, int(std::lround(widest * float(picture->Height()) / float(picture->Width()))));
    const Picture& shown = _shown.InSize(picture->Pixels(), width, height);
    if (adds) painter.SetBlend(Blend::add);

    // In a wide window they are as close together as in the column.
    const float wider = Object()->BesideColumn() > 0 ? Object()->Size().x / Object()->Room().x : 1;
    const double often = rate * wider;
    const auto atOnce = uint64_t(std::lround(float(burst) * wider));
    double oldest = std::max(0.0, _time - life.y);
    // Number n is born at n / often: with 20 a second, a longest life of 1 and the time at 3,
    // numbers 40 to 60 are tried. They are doubled to stay even.
    if (rate > 0)
        for (double number = std::ceil(oldest * often); number <= _time * often && number < _until * often; ++number)
            DrawOne(painter, shown, uint64_t(number) * 2, number / often);
    // Odd numbers, so that no particle of a burst shares its draws with one of the steady stream.
    if (burst > 0 && seconds > 0)
        for (double round = std::ceil(oldest / seconds); round * seconds <= _time && round * seconds < _until; ++round)
            for (uint64_t i = 0; i < atOnce; ++i)
                DrawOne(painter, shown, (uint64_t(round) * atOnce + i) * 2 + 1, round * seconds);
}

void ParticleSystem::DrawOne(Painter& painter, const Picture& shown, uint64_t number, double born) const {
    // The order of the draws below belongs to the look: one more in between changes all that
    // follow.
    Draws draw{_seed ^ number * 0xd1342543de82ef95};
    auto age = float(_time - born);
    float part = age / draw(life);
    if (part >= 1) return;
    Color tint = Over(colors, part);
    tint = {tint.r * color->r, tint.g * color->g, tint.b * color->b, tint.a * color->a};
    Vector2 from(draw({0, painter.Size().x}), draw({0, painter.Size().y}));
    float angle = draw({direction - spread / 2, direction + spread / 2}) * std::numbers::pi_v<float> / 180;
    // Speed times age plus half the pull times age squared: a pull of -300 has moved it by -600
    // after 2 seconds.
    Vector2 way = Vector2(std::cos(angle), std::sin(angle)) * (draw(speed) * age) + pull * (age * age / 2);
    float width = draw(size) * startSize * Over(sizes, part) * painter.Scale();
    float scale = width / float(shown.Width());
    // Up is positive in the way but negative for the painter.
    Vector2 middle(from.x + way.x * painter.Scale(), from.y - way.y * painter.Scale());
    painter.Place(shown, {scale, 0, 0, scale, middle.x - width / 2, middle.y - scale * float(shown.Height()) / 2},
        painter.Tint(tint));
}
