#pragma once
#include "engine/scene/Component.h"

// Lies where the player touched last while the screens change, and a moment longer: who taps on still means the last
// screen, and the next one may sell something in the same place.
class LateTaps : public Component {
public:
    static void Catch(); // from now on
    void OnFrame() override;

private:
    float _sinceTap = 60, _seen = 0; // seconds since the last tap, and since the next screen stands there
};
