/*
 * Draws the parts of a layout and finds the link under a finger. Show replaces the layout and
 * takes its size, so that the list around it knows the length. A press lights up the nearest link,
 * and a click hands its address to onLink.
 */
#include "engine/web/WebPage.h"
#include "engine/input/Input.h"

#include <algorithm>
#include <cmath>

CLASS(WebPage)

static constexpr int newTexts = 8; // a frame
static constexpr float reach = 28; // units around a link

void WebPage::Show(Shared<PageLayout> layout) {
    _layout = std::move(layout);
    // The lit boxes were made for the places of the old layout.
    LightUp(nullptr);
    Object()->SetSize(_layout ? _layout->size : Vector2());
}

void WebPage::Draw(Painter& painter) {
    if (!_layout) return;
    const float scale = painter.Scale();
    int room = newTexts;
    for (const auto& part : _layout->parts) {
        if (!painter.Shows(part->Pixels(scale))) continue;
        // Only visible texts that aren't built yet use up room: 20 of them take three frames, with
        // 8, 8 and 4.
        if (!part->IsReady(scale) && room-- <= 0) {
            Changes::drawing = true; // the rest comes with the next frames
            // Stops instead of skipping, so that no later part is seen before those beneath it.
            break;
        }
        part->Draw(painter);
    }
    for (const auto& box : _light) box->Draw(painter);
}

// ---- links

// A finger need not hit a line of letters: the nearest link counts.
const PageLayout::Link* WebPage::LinkAt(Vector2 screenPoint) const {
    if (!_layout) return nullptr;
    const Vector2 point = Input::PointOn(*Object(), screenPoint);
    const Rect whole = Object()->Rectangle();
    // The object's y goes upwards, the page's downwards: in a rectangle from 0 to 1000, a point at
    // 900 is 100 down the page.
    const Vector2 onPage{point.x - whole.x, whole.Max().y - point.y};
    const PageLayout::Link* found = nullptr;
    float nearest = reach;
    for (const auto& link : _layout->links) {
        for (const Rect& place : link.places) {
            // 0 between the two edges, so a point inside a place has no distance at all.
            const float x = std::max({place.x - onPage.x, onPage.x - place.Max().x, 0.f});
            const float y = std::max({place.y - onPage.y, onPage.y - place.Max().y, 0.f});
            if (std::hypot(x, y) >= nearest) continue;
            nearest = std::hypot(x, y);
            found = &link;
        }
    }
    return found;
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
        // The place must be exactly that of the box. Of several, the one drawn last decides.
        for (const auto& part : _layout->parts)
            if (auto* box = dynamic_cast<const BoxPart*>(part.get()); box && box->place == place) radius = box->radius;
        _light.push_back(std::make_unique<BoxPart>(place, Color{1, 1, 1, 0.18f}, radius));
    }
}
