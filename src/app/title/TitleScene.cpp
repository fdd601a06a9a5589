/*
 * Holds the class entry of a scene without code of its own.
 */
#include "app/title/TitleScene.h"

CLASS(TitleScene)
