/*
 * Passes the three concrete flick inputs to the CLASS macro.
 */
#include "home/widgets/FlickInputs.h"

namespace Game {
CLASS(InfoAreaFlickInput)
CLASS(SelectCountryFlickInput)
CLASS(SelectGachaFlickInput)
} // namespace Game
