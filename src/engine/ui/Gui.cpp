#include "engine/ui/Gui.h"
#include "engine/draw/Canvas.h"
#include "engine/draw/Mask.h"
#include "engine/scene/Scenes.h"
#include "engine/text/Text.h"
#include "engine/ui/Button.h"
#include "engine/ui/ScrollView.h"

#include <cmath>
#include <limits>

// Ordinary objects on a canvas of their own show it. Each frame takes them up again in the same order, so that nothing
// is made or drawn anew as long as the same things are asked for.
namespace {
constexpr float textSize = 18; // pixels
constexpr Color boxColor{0.1f, 0.07f, 0.2f, 0.94f}, buttonColor{0.43f, 0.34f, 0.79f, 1};
constexpr Color offColor{0.35f, 0.33f, 0.42f, 1}, barColor{1, 0.85f, 0.5f, 1}, clear{0, 0, 0, 0};

class GuiButton : public Button {
public:
    bool wasClicked = false;
    void OnCreated() override {
        onClick += {this, [this] { wasClicked = true; }};
    }
};
CLASS(GuiButton)

class GuiScrollView : public ScrollView {
public:
    float scrolled = 0; // as the component knows it
};
CLASS(GuiScrollView)

struct Level { // the window, or a scroll view in it
    Ref<SceneObject> parent;
    size_t used = 0; // of its children, in this frame
};
std::vector<Level> levels;
Ref<SceneObject> top;

Ref<SceneObject> MakeFilling(const char* name, const Ref<SceneObject>& parent) {
    auto object = SceneObject::Make(name, parent);
    object->FillParent();
    return object;
}

// In units of the canvas. What is no number counts as 0, for it would spoil all that is laid out with it.
Vector2 Units(Vector2 pixels) {
    auto units = [](float value) { return std::isfinite(value) ? value / Canvas::Scale() : 0; };
    return {units(pixels.x), units(pixels.y)};
}

void Put(const Ref<SceneObject>& object, const Rect& place) {
    const float left = -object->Parent()->BesideColumn() / 2; // of the window; objects count from its column
    object->SetAt(Vector2(left, 0) + Units({place.x, -place.y}));
    object->SetSizeDelta(Units(place.Size()));
}

void OpenTop() {
    if (!top) {
        top = SceneObject::Make("Gui");
        top->Persist();
        top->Add<Canvas>()->order = std::numeric_limits<int>::max();
    }
    levels = {{top}};
}

// The object that showed such a thing in the last frame, or a new one.
template <class Make> Ref<SceneObject> Next(const char* kind, const Rect& place, Make&& make) {
    if (levels.empty()) OpenTop();
    auto& [parent, used] = levels.back();
    for (; used < parent->ChildCount(); ++used) {
        auto child = parent->Child(used);
        if (child && child->Name() == kind) break;
        if (child) child->Destroy();
    }
    if (used == parent->ChildCount()) {
        auto made = SceneObject::Make(kind, parent);
        made->SetAnchors({0, 1}, {0, 1});
        made->SetPivot({0, 1});
        make(made);
    }
    auto object = parent->Child(used++);
    object->SetActive(true);
    Put(object, place);
    return object;
}

void CloseLevel() {
    auto& [parent, used] = levels.back();
    for (; used < parent->ChildCount(); ++used)
        if (auto child = parent->Child(used)) child->SetActive(false);
    levels.pop_back();
}

Ref<SceneObject> ShowItem(const char* kind, const Rect& place, const std::string& text, Color color) {
    auto object = Next(kind, place, [&](const Ref<SceneObject>& made) {
        made->Add<Image>()->takesTouches = false;
        auto label = MakeFilling("Text", made)->Add<Text>();
        label->richText = label->takesTouches = false;
    });
    object->GetGraphic()->color = color;
    auto label = object->Child(0)->Get<Text>();
    label->text = text;
    label->size = textSize / Canvas::Scale();
    return object;
}
} // namespace

void Gui::Box(const Rect& place, const std::string& text) {
    ShowItem("Box", place, text, boxColor);
}

void Gui::Fill(const Rect& place, Color color) {
    ShowItem("Box", place, {}, color);
}

void Gui::Label(const Rect& place, const std::string& text) {
    auto label = ShowItem("Label", place, text, clear)->Child(0)->Get<Text>();
    label->align = TextAlign::left;
    label->vertical = VerticalAlign::top;
}

float Gui::LabelHeight(const std::string& text, float width) {
    static TextLayout layout;
    layout.Set(text, {.size = textSize, .isRich = false});
    return layout.PreferredSize(width).y;
}

bool Gui::Button(const Rect& place, const std::string& text, bool isEnabled) {
    auto object = ShowItem("Button", place, text, isEnabled ? buttonColor : offColor);
    object->GetGraphic()->takesTouches = true;
    auto button = object->GetOrAdd<GuiButton>();
    if (button->IsInteractable() != isEnabled) button->SetInteractable(isEnabled);
    return std::exchange(button->wasClicked, false);
}

Vector2 Gui::BeginScrollView(const Rect& place, Vector2 scrolled, Vector2 contentSize) {
    auto object = Next("ScrollView", place, [](const Ref<SceneObject>& made) {
        made->Add<Image>()->color = clear;
        auto view = MakeFilling("View", made);
        view->Add<Mask>();
        auto content = SceneObject::Make("Content", view);
        content->SetAnchors({0, 1}, {0, 1});
        content->SetPivot({0, 1});
        content->SetAt({});
        auto bar = MakeFilling("Bar", made);
        bar->SetAnchors({1, 0}, {1, 1});
        bar->SetPivot({1, 0.5f});
        bar->Add<Image>()->color = boxColor;
        auto knob = MakeFilling("Knob", bar);
        knob->Add<Image>()->color = barColor;
        auto slider = bar->Add<Slider>();
        slider->isUpright = true;
        slider->knob = knob;
        auto scroll = made->Add<GuiScrollView>();
        scroll->content = content;
        scroll->bar = slider;
    });
    auto scroll = object->Get<GuiScrollView>();
    const float range = std::max(0.f, contentSize.y - place.height); // 0 also when one is no number
    scroll->content->SetSizeDelta(Units(contentSize));
    scroll->bar->Object()->SetSizeDelta(Units({scrollBarWidth, 0}));
    if (!std::isfinite(scrolled.y)) scrolled.y = 0;
    if (scrolled.y != scroll->scrolled) scroll->SetVerticalPosition(range > 0 ? 1 - scrolled.y / range : 1);
    scroll->scrolled = (1 - scroll->VerticalPosition()) * range;
    levels.push_back({scroll->content});
    return {scrolled.x, scroll->scrolled};
}

void Gui::EndScrollView() {
    if (levels.size() > 1) CloseLevel();
}

void Gui::Pass() {
    if (top) OpenTop();
    Scenes::GuiPass([] { // one that failed has left its scroll view open
        while (levels.size() > 1) CloseLevel();
    });
    while (!levels.empty()) CloseLevel();
}
