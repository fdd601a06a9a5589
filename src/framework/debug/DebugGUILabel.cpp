/*
 * Draws a box and then the text over it, both in the same rectangle.
 */
#include "framework/debug/DebugGUILabel.h"
#include "engine/scene/ClassInfo.h"
#include "engine/ui/Gui.h"
#include "framework/debug/DebugComment.h"

namespace Kesh {
CLASS(DebugGUILabel)
CLASS(DebugComment)

void DebugGUILabel::OnGuiPass() {
    Gui::Box(CalcDrawRect());
    Gui::Label(CalcDrawRect(), text);
}

} // namespace Kesh
