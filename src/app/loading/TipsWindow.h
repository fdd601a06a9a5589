#pragma once
#include "engine/motion/Sequence.h"
#include "engine/scene/SceneObject.h"

class Text;

// Shows one tip after the other, in an order that is new each time.
class TipsWindow : public Component {
public:
    FIELDS(Component, tips_list, tips_wait)

    void OnCreated() override;
    void OnBegin() override;

private:
    void ShowNext();

    std::vector<std::string> tips_list;
    float tips_wait = 0; // seconds for which a tip can be read
    std::vector<std::string> disp_list;
    size_t count = 0; // tips that were shown
    Ref<Text> text;
    Sequence seq;
};
