#include "engine/draw/Graphic.h"

void Graphic::SetAlpha(float alpha) {
    if (color->a != alpha) color.Change().a = alpha;
}
