#include "engine/ui/StepAside.h"
#include "engine/input/Input.h"
#include "engine/ui/LayoutPart.h"

#include <algorithm>
#include <cmath>

void StepAside(SceneObject& window, const std::vector<Ref<SceneObject>>& answers) {
    constexpr float thumb = 50; // units; it never hits one point twice
    const Vector3 shown = window.Scale();
    window.SetScale({1, 1, 1}); // it may still have to grow
    LayoutPart::Update();       // and is as high as its text
    struct Steps {
        float from, to;
    };
    std::vector<Steps> taken; // steps that end with an answer below the finger
    std::vector<float> steps = {0};
    for (auto& answer : answers) {
        if (!answer->IsActive()) continue;
        const Rect area = answer->Rectangle();
        const Vector2 finger = Input::PointOn(*answer, Input::PointerPosition()) - area.Center();
        const Vector2 room = area.Size() * 0.5f + Vector2(thumb, thumb);
        if (std::abs(finger.x) >= room.x) continue;
        taken.push_back({finger.y - room.y, finger.y + room.y});
        steps.insert(steps.end(), {taken.back().from, taken.back().to});
    }
    std::erase_if(steps, [&](float step) {
        return std::ranges::any_of(taken, [&](Steps each) { return each.from < step && step < each.to; });
    });

    const Rect screen = window.Parent()->Rectangle(), area = window.Rectangle();
    const float height = window.Position().y;
    const auto effort = [&](float step) { // rather further than over the edge
        const float above = height + step + area.Max().y - screen.Max().y;
        const float below = screen.Min().y - height - step - area.Min().y;
        return std::pair(std::max({above, below, 0.f}), std::abs(step));
    };
    window.SetPosition(Vector2(window.Position()) + Vector2(0, std::ranges::min(steps, {}, effort)));
    window.SetScale(shown);
}
