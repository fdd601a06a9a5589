/*
 * Fits litehtml's elements to the engine. Links record their boxes in the page layout each time
 * they are drawn, style elements gather their text and hand it over without comments, and cells
 * bound their spans.
 */
#include "engine/web/PageElements.h"

#include <algorithm>
#include <cstdlib>

Rect PlaceOf(const litehtml::position& place) {
    auto sane = [](int length) { return float(std::clamp(length, -100'000, 1'000'000)); };
    return {sane(place.x), sane(place.y), sane(place.width), sane(place.height)};
}

std::string WithoutComments(std::string style) {
    for (size_t at = 0; (at = style.find("/*", at)) != style.npos;) {
        const size_t end = style.find("*/", at + 2);
        style.replace(at, end == style.npos ? end : end + 2 - at, " ");
    }
    return style;
}

bool StyleElement::appendChild(const ptr& child) {
    child->get_text(_text);
    return true;
}

void StyleElement::parse_attributes() {
    // The text must have been gathered by appendChild before this runs.
    get_document()->add_stylesheet(WithoutComments(_text).c_str(), nullptr, get_attr("media"));
}

void LinkElement::draw_background(litehtml::uint_ptr target, int x, int y, const litehtml::position* clip) {
    el_anchor::draw_background(target, x, y, clip);
    litehtml::position::vector boxes;
    if (get_display() == litehtml::display_inline) {
        // An inline link can have several boxes, and each becomes a place of the same link.
        get_inline_boxes(boxes);
    } else {
        boxes.push_back(m_pos);
        boxes.back() += m_padding;
        boxes.back() += m_borders;
    }
    PageLayout::Link link{_address, {}};
    for (litehtml::position& box : boxes) {
        box.x += x;
        box.y += y;
        link.places.push_back(PlaceOf(box));
    }
    _layout.links.push_back(std::move(link));
}

const char* CellElement::get_attr(const char* name, const char* otherwise) const {
    const char* value = el_td::get_attr(name, otherwise);
    const std::string_view attribute = name;
    const bool isSpan = attribute == "colspan" || attribute == "rowspan";
    if (!isSpan || !value) return value;
    const long span = std::strtol(value, nullptr, 10); // the library's own way to read it makes large ones negative
    // "250" becomes "100", while "0" and words become "1".
    return span > 100 ? "100" : span < 1 ? "1" : value;
}
