#pragma once
#include "engine/draw/Image.h"
#include "engine/draw/PreparedPicture.h"

// Sparks and lights that come out of the rectangle of its object, from when it is shown on. Pairs of numbers are the
// least and the most that a particle gets.
class ParticleSystem : public Graphic {
public:
    FIELDS(Graphic, picture, rate, burst, seconds, loops, life, speed, direction, spread, pull, size, startSize, sizes,
        colors, adds)

    Shared<Sprite> picture;
    float rate = 20;           // new ones in a second
    int burst = 0;             // more of them at the beginning
    float seconds = 1;         // so long new ones come
    bool loops = true;         // and then again; when code ends it, the running round is the last one
    Vector2 life{1, 1};        // in seconds
    Vector2 speed{100, 100};   // in units a second
    float direction = 90;      // in degrees; 90 is up
    float spread = 360;        // about the direction
    Vector2 pull;              // what a second adds to the speed: [0, -300] lets them fall
    Vector2 size{32, 32};      // their width
    float startSize = 1;       // multiplies it
    std::vector<float> sizes;  // over a life, evenly spaced, as parts of its size
    std::vector<Color> colors; // the same for the colour
    bool adds = true;          // light: it brightens what lies below

    ParticleSystem() { takesTouches = false; }
    bool IsPlaying() const; // until the last one is gone

    void OnEnabled() override;
    void OnFrame() override;
    void Draw(Painter& painter) override;

private:
    void DrawOne(Painter& painter, const Picture& shown, uint64_t number, double born) const;

    double _time = 0, _until = 0; // since it was shown; when the last new ones come
    uint64_t _seed = 0, _startedIn = 0;
    PreparedPicture _shown;
};
