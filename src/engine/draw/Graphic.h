#pragma once
#include "engine/draw/Material.h"
#include "engine/draw/Painter.h"
#include "engine/draw/Shown.h"
#include "engine/scene/ClassInfo.h"

// A component that can be seen or touched: it fills the rectangle of its object. An object has one at most.
//
// To make one, derive this, keep what is seen in Shown<> fields, and override Draw. It is called only when something in
// the frame changed, so keep what is costly to work out.
class Graphic : public Component {
public:
    FIELDS(Component, color, takesTouches, material)

    Shown<Color> color;
    bool takesTouches = true; // also when nothing of it is seen
    Shown<Shared<Material>> material;

    void SetAlpha(float alpha);

    virtual void Draw(Painter& painter) = 0;
    // What its content takes when a line may be so long; layouts ask for it.
    virtual Vector2 PreferredSize(float width) { return {}; }

    Graphic* AsGraphic() override { return this; }
    void Prepare() override;

private:
    friend class ListMaker;
    float _preparedScale = 0; // what its pictures and glyphs are made for
    float _lastScale = 0;     // at which it was drawn
};
