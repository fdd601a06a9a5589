#pragma once
#include "engine/text/Text.h"
#include "engine/ui/Selectable.h"

// One of several options; a click opens the list of them. What lies behind it in the tree covers the list.
class Dropdown : public Selectable {
public:
    template <class Visitor> void VisitFields(Visitor&& visit) {
        Selectable::VisitFields(visit);
        visit(std::string_view("value"), _value);
        FOR_EACH(VISIT_FIELD, options, label, list, row, changed)
    }
    std::vector<std::string> options;
    Ref<Text> label;
    Ref<SceneObject> list; // saved hidden, with a layout
    Ref<SceneObject> row;  // in the list, saved hidden: a button with a text on it or below it
    MessageCall changed;   // with the new option's text, at every real change, also by code
    Event<int> onChange;

    int Value() const { return _value; } // index of the option
    void SetValue(int value);
    void Refresh(); // shows the options as they are now

    void OnCreated() override;
    void OnFrame() override;
    void OnPointerClick(const PointerEvent&) override;

private:
    std::string Chosen() const; // empty when there is no such option
    void Open();
    int _value = 0;
};
