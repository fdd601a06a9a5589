/*
 * Registers three swipe buttons, which differ in axis and sign.
 */
#include "ui/button/FlickInputs.h"

namespace Game {
CLASS(InfoAreaFlickInput)
CLASS(SelectCountryFlickInput)
CLASS(SelectGachaFlickInput)
} // namespace Game
