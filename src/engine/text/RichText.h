#pragma once
#include "engine/core/Geometry.h"

#include <optional>
#include <string>
#include <string_view>
#include <vector>

// A text with its tags resolved: <color=red>, <color=#RRGGBB>, <color=#RRGGBBAA>, <size=30>, <b> and their closings,
// one inside another, in any letter case. What is no such tag, or has no partner, stays in the text.
struct RichText {
    struct Look {
        std::optional<Color> color; // without these two the text's own
        std::optional<float> size;
        bool bold = false;
        bool operator==(const Look&) const = default;
    };
    struct Part {
        size_t end = 0; // in the text; it begins where the one before ends
        Look look;
    };

    static RichText Parse(std::string_view source);
    static RichText Plain(std::string source);

    std::string text;
    std::vector<Part> parts; // at least one
};
