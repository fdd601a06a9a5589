/*
 * Lists the enabled components; the one enabled last decides, and when it goes the one before it
 * holds again.
 */
#include "engine/input/DragThreshold.h"
#include "engine/scene/ClassInfo.h"

CLASS(DragThreshold)

static std::vector<Ref<DragThreshold>> shown;

void DragThreshold::OnEnabled() {
    shown.push_back(this);
}
void DragThreshold::OnDisabled() {
    std::erase(shown, Ref(this));
}

float DragThreshold::Pixels() {
    for (size_t i = shown.size(); i-- > 0;)
        if (shown[i]) return shown[i]->pixels;
    // The default of a fresh component.
    return DragThreshold().pixels;
}
