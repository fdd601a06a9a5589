#include "engine/ui/StepAside.h"
#include "engine/input/Input.h"
#include "engine/scene/Scenes.h"
#include "engine/ui/LayoutPart.h"

#include <algorithm>
#include <cmath>
#include <tuple>

CLASS(KeepClear)

namespace {
struct Steps { // steps upwards, between two that would be just enough
    float from, to;
    bool Has(float step) const { return from < step && step < to; }
};

// Adds the steps after which the answer still lies over that place; none when it never does.
void Add(std::vector<Steps>& steps, const Rect& answer, const Rect& place) {
    if (place.Min().x < answer.Max().x && answer.Min().x < place.Max().x)
        steps.push_back({place.Min().y - answer.Max().y, place.Max().y - answer.Min().y});
}
} // namespace

void StepAside(SceneObject& window, const std::vector<Ref<SceneObject>>& answers) {
    constexpr float thumb = 50; // units; two taps in one place are never at the same point
    const Vector3 shown = window.Scale();
    window.SetScale({1, 1, 1}); // it may still have to grow
    LayoutPart::Update();       // and is as high as its text
    std::vector<Steps> belowFinger, overClear;
    for (auto& answer : answers) {
        if (!answer->IsActive()) continue;
        const Rect area = answer->Rectangle();
        const Vector2 finger = Input::PointOn(*answer, Input::PointerPosition());
        if (answers.size() > 1) Add(belowFinger, area, {finger.x - thumb, finger.y - thumb, 2 * thumb, 2 * thumb});
        for (auto& part : Scenes::FindAll<KeepClear>()) {
            const Rect clear = part->Object()->Rectangle();
            const Vector2 corner = answer->ToLocal(part->Object()->ToWorld(clear.Min()));
            Add(overClear, area, {corner.x, corner.y, clear.width, clear.height});
        }
    }
    std::vector<float> steps = {0};
    for (auto* some : {&belowFinger, &overClear})
        for (auto& each : *some) steps.insert(steps.end(), {each.from, each.to});
    const auto isAmong = [](const std::vector<Steps>& some, float step) {
        return std::ranges::any_of(some, [step](const Steps& each) { return each.Has(step); });
    };
    std::erase_if(steps, [&](float step) { return isAmong(belowFinger, step); });

    const Rect screen = window.Parent()->Rectangle(), area = window.Rectangle();
    const float height = window.Position().y;
    // Best is a place inside the screen, then one beside what is to be kept clear, then the shortest way.
    const auto effort = [&](float step) {
        const float above = height + step + area.Max().y - screen.Max().y;
        const float below = screen.Min().y - height - step - area.Min().y;
        return std::tuple(std::max({above, below, 0.f}), isAmong(overClear, step), std::abs(step));
    };
    window.SetPosition(Vector2(window.Position()) + Vector2(0, std::ranges::min(steps, {}, effort)));
    window.SetScale(shown);
}
