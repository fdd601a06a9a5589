#pragma once
#include "engine/core/Action.h"
#include "engine/draw/Graphic.h"
#include "engine/input/PointerHandlers.h"
#include "engine/web/PageLayout.h"

// Shows a laid-out web page in its whole length: it stands in a list that scrolls.
class WebPage : public Graphic, public PressHandler {
public:
    FIELDS(Graphic)
    Event<const std::string&> onLink; // a link was tapped, with its address

    void Show(Shared<PageLayout> layout); // none: nothing
    const Shared<PageLayout>& Layout() const { return _layout; }

    void Draw(Painter& painter) override;
    void OnPointerDown(const PointerEvent& event) override;
    void OnPointerUp(const PointerEvent&) override { LightUp(nullptr); }
    void OnPointerClick(const PointerEvent& event) override;

private:
    const PageLayout::Link* LinkAt(Vector2 screenPoint) const;
    void LightUp(const PageLayout::Link* link);

    Shared<PageLayout> _layout;
    std::vector<std::unique_ptr<BoxPart>> _light; // on the link that is pressed
};
