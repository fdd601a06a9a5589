#include "framework/log/ErrorMessageDrawer.h"
#include "engine/core/Screen.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/Gui.h"
#include "framework/util/Split.h"

namespace Kesh {
CLASS(ErrorMessageDrawer)

static constexpr float textTop = 50; // below the button

void ErrorMessageDrawer::ShowErrorMessage(const std::string& text) {
    if (currentDrawer) return;
    currentDrawer = SceneObject::Make("ErrorMessageDrawer")->Add<ErrorMessageDrawer>();
    currentDrawer->onButton = HideErrorMessage;
    currentDrawer->SetText(text);
}

void ErrorMessageDrawer::HideErrorMessage() {
    if (currentDrawer) currentDrawer->Object()->Destroy();
    currentDrawer = nullptr;
}

void ErrorMessageDrawer::OnDestroyed() {
    onClosed();
}

void ErrorMessageDrawer::SetText(const std::string& text) {
    mText = text;
    splitMessage.clear();
    for (auto line : Split(mText, '\n')) splitMessage.push_back({std::string(line)});
    paramUpdateFlg = true;
}

void ErrorMessageDrawer::UpdateParam(Vector2 boxSize) {
    paramUpdateFlg = false;
    lineMaxWidth = boxSize.x - Gui::scrollBarWidth;
    scrollViewRect = {0, 0, boxSize.x, textTop};
    for (auto& line : splitMessage) {
        line.height = Gui::LabelHeight(line.text, lineMaxWidth);
        scrollViewRect.height += line.height;
    }
}

void ErrorMessageDrawer::OnGuiPass() {
    const Vector2 screen = Screen::Size();
    const Rect box{screen.x * 0.05f, screen.y * 0.05f, screen.x * 0.9f, screen.y * 0.9f};
    if (paramUpdateFlg || box.width != scrollViewRect.width) UpdateParam(box.Size());

    Gui::Box(box);
    scrollPosition = Gui::BeginScrollView(box, scrollPosition, scrollViewRect.Size());
    const float width = float(int(box.width * 0.2f));
    const bool isPressed = Gui::Button({(box.width - width) * 0.5f, 10, width, 30}, "OK");
    float y = textTop;
    for (auto& line : splitMessage) {
        Gui::Label({0, y, lineMaxWidth, line.height}, line.text);
        y += line.height;
    }
    Gui::EndScrollView();
    if (isPressed) onButton();
}

} // namespace Kesh
