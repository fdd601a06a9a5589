/*
 * Keeps the index of an option and shows its text. Opening the list fills it with fresh copies of
 * the hidden row; a click on one closes the list and goes through SetValue, which tells the
 * listeners.
 */
#include "engine/ui/Dropdown.h"
#include "engine/input/Input.h"
#include "engine/ui/Button.h"

#include <algorithm>

CLASS(Dropdown)

void Dropdown::OnCreated() {
    Selectable::OnCreated();
    Refresh();
}

void Dropdown::SetValue(int value) {
    // Without options the upper bound stays at 0, as clamp needs bounds in order.
    value = std::clamp(value, 0, std::max(int(options.size()) - 1, 0));
    if (_value == value) return;
    _value = value;
    Refresh();
    // Index and label are already new when the handlers run.
    changed.Send(Chosen());
    onChange(value);
}

std::string Dropdown::Chosen() const {
    // A negative index, which a file may hold, becomes huge in the cast and so counts as no
    // option.
    return size_t(_value) < options.size() ? options[size_t(_value)] : "";
}

void Dropdown::Refresh() {
    if (label) label->text = Chosen();
}

void Dropdown::OnPointerClick(const PointerEvent&) {
    if (!IsInteractable() || !list) return;
    if (list->IsActiveSelf())
        list->SetActive(false);
    else
        Open();
}

void Dropdown::Open() {
    // The row is the pattern for the copies and has to stay.
    for (size_t i = 0; i < list->ChildCount(); ++i)
        if (list->Child(i) != row) list->Child(i)->Destroy();
    for (size_t i = 0; i < options.size(); ++i) {
        auto made = row->Clone(list);
        made->SetActive(true);
        if (auto text = made->GetBelow<Text>(true)) text->text = options[i];
        if (auto button = made->Get<Button>())
            button->onClick += Action(this, [this, i] {
                list->SetActive(false);
                SetValue(int(i));
            });
    }
    list->SetActive(true);
}

// A press anywhere else closes the list.
void Dropdown::OnFrame() {
    if (!list || !list->IsActiveSelf()) return;
    auto selected = Input::Selected();
    // The dropdown itself counts as inside, so that OnPointerClick can close the list on a second
    // click.
    if (selected != Object() && !(selected && selected->IsBelow(*list))) list->SetActive(false);
}
