#pragma once
#include "engine/core/Geometry.h"

#include <string>

// What a component shows over everything else from inside its OnGuiPass, frame by frame: nothing stays when it isn't
// asked for again. Places are pixels of the window, from its upper left corner and y downwards; inside a scroll view
// they count from the corner of its content.
class Gui {
public:
    static constexpr float scrollBarWidth = 16;

    static void Box(const Rect& place, const std::string& text = {});
    static void Fill(const Rect& place, Color color);
    static void Label(const Rect& place, const std::string& text);
    static float LabelHeight(const std::string& text, float width);
    static bool Button(const Rect& place, const std::string& text, bool isEnabled = true); // true when it was clicked

    // Returns how far it is scrolled now; hand that back in the next frame.
    static Vector2 BeginScrollView(const Rect& place, Vector2 scrolled, Vector2 contentSize);
    static void EndScrollView();

    static void Pass(); // called by the frame loop alone
};
