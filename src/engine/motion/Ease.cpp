/*
 * Turns the part of the time that has passed into the part of the way that is done.
 */
#include "engine/motion/Ease.h"

#include <cmath>
#include <numbers>

double engine::Eased(Ease ease, double part) {
    using std::numbers::pi;
    // Keeps the ends exact: expoIn alone would begin at 2^-10, about 0.001, and not at 0.
    if (part <= 0 || part >= 1) return part <= 0 ? 0 : 1;
    double rest = 1 - part;
    switch (ease) {
    case Ease::linear: return part;
    case Ease::sineIn: return 1 - std::cos(part * pi / 2);
    case Ease::sineOut: return std::sin(part * pi / 2);
    case Ease::sineInOut: return (1 - std::cos(part * pi)) / 2;
    case Ease::quadOut: return 1 - rest * rest;
    case Ease::quadInOut: return part < 0.5 ? 2 * part * part : 1 - 2 * rest * rest;
    case Ease::expoIn: return std::exp2(-10 * rest);
    }
    return part;
}
