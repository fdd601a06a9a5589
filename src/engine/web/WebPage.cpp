#include "engine/web/WebPage.h"
#include "engine/input/Input.h"

#include <algorithm>

CLASS(WebPage)

static constexpr int newTexts = 8; // a frame

void WebPage::Show(Shared<PageLayout> layout) {
    _layout = std::move(layout);
    LightUp(nullptr);
    Object()->SetSize(_layout ? _layout->size : Vector2());
}

void WebPage::Draw(Painter& painter) {
    if (!_layout) return;
    const float scale = painter.Scale();
    int room = newTexts;
    for (const auto& part : _layout->parts) {
        const Rect& place = part->place;
        if (!painter.Shows({place.x * scale, place.y * scale, place.width * scale, place.height * scale})) continue;
        if (!part->IsReady(scale) && room-- <= 0) {
            Changes::drawing = true; // the rest comes with the next frames
            break;
        }
        part->Draw(painter);
    }
    for (const auto& box : _light) box->Draw(painter);
}

// ---- links

const PageLayout::Link* WebPage::LinkAt(Vector2 screenPoint) const {
    if (!_layout) return nullptr;
    const Vector2 point = Input::PointOn(*Object(), screenPoint);
    const Rect whole = Object()->Rectangle();
    const Vector2 onPage{point.x - whole.x, whole.Max().y - point.y};
    auto holds = [&](const Rect& place) { return place.Contains(onPage); };
    for (const auto& link : _layout->links)
        if (std::ranges::any_of(link.places, holds)) return &link;
    return nullptr;
}

void WebPage::OnPointerDown(const PointerEvent& event) {
    LightUp(LinkAt(event.position));
}

void WebPage::OnPointerClick(const PointerEvent& event) {
    if (auto* link = LinkAt(event.position)) onLink(std::string(link->address)); // the page may go meanwhile
}

// In the shape of the link's box, if it has one.
void WebPage::LightUp(const PageLayout::Link* link) {
    Changes::drawing = true;
    _light.clear();
    if (!link) return;
    for (const Rect& place : link->places) {
        float radius = 4;
        for (const auto& part : _layout->parts)
            if (auto* box = dynamic_cast<const BoxPart*>(part.get()); box && box->place == place) radius = box->radius;
        _light.push_back(std::make_unique<BoxPart>(place, Color{1, 1, 1, 0.18f}, radius));
    }
}
