/*
 * Has ListMaker draw an enabled graphic ahead of time; an equal alpha changes nothing.
 */
#include "engine/draw/Graphic.h"
#include "engine/draw/ListMaker.h"
#include "engine/draw/TouchArea.h"

CLASS(TouchArea)

void Graphic::Prepare() {
    if (IsEnabled()) ListMaker::Prepare(*this);
}

void Graphic::SetAlpha(float alpha) {
    if (color->a != alpha) color.Change().a = alpha;
}
