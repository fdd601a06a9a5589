#pragma once
#include "engine/motion/Tween.h"
#include "engine/text/Text.h"

namespace Game {

// A number in the text beside it that runs to its next value: _gold->SetNumber(84300);
class CountText : public Component {
public:
    FIELDS(Component, format, seconds)

    static constexpr float usualSeconds = 0.5f; // that a number takes
    std::string format = "{0:#,0}";
    float seconds = usualSeconds;

    void SetNumber(int64_t number); // the first one is there at once

private:
    void Show(int64_t number);

    std::optional<int64_t> _number; // to which it runs
    int64_t _shown = 0;
};

} // namespace Game
