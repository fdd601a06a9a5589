#pragma once
#include "engine/scene/Component.h"

namespace Kesh {

// The box that tells the player of an error, over everything else, until "OK" is pressed or another scene opens.
class ErrorMessageDrawer : public Component {
public:
    static void ShowErrorMessage(const std::string& text); // the first box stays as it is
    static void HideErrorMessage();

    static inline Ref<ErrorMessageDrawer> currentDrawer;
    static inline Event<> onClosed; // by the player, or with its scene
    Action<> onButton;

    void SetText(const std::string& text);
    const std::string& Text() const { return mText; }

    void OnGuiPass() override;
    void OnDestroyed() override;

private:
    struct Line {
        std::string text;
        float height = 0;
    };
    void UpdateParam(Vector2 boxSize);

    std::string mText = "Message Text";
    std::vector<Line> splitMessage;
    bool paramUpdateFlg = false;
    float lineMaxWidth = 0;
    Rect scrollViewRect;
    Vector2 scrollPosition;
};

} // namespace Kesh
