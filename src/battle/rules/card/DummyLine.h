#pragma once
#include "engine/scene/SceneObject.h"

namespace Game {

// What guides a drag: a light at the card that is held, and a line from there to the place where it would fall. It
// stands on the battle's canvas.
class DummyLine : public Component {
public:
    std::vector<bool> onoff_list; // for each place of the player: it takes cards

    void Init();
    void DispCardGuide(int no);          // of that hand card alone; -1 for none
    void DispLineGuide(int pos, int no); // from hand card `pos` to place `no`, if that takes cards; -1 for none
    void SetOpen(int no, bool isOpen);   // no line leads to a closed place, also while a card is held over it
    bool IsOpen(int no) const { return no >= 0 && no < int(onoff_list.size()) && onoff_list[no]; }

private:
    std::vector<Ref<SceneObject>> CardGuideList, EffectGuideList; // by hand card
    std::vector<Ref<SceneObject>> LineGuideList;                  // five for each hand card
};

} // namespace Game
