#pragma once
#include "engine/scene/SceneObject.h"
#include "engine/text/Text.h"

namespace Game {

// How many units the player has, of how many there is room for or of all there are; behind it how many a filter leaves.
class UnitListCounter : public Component {
public:
    FIELDS(Component, titleText, _possessionNumText, _filteredNumText)

    enum class COUNTER_TYPE : int { POSSESSION, ALBUM };

    void SetCounterType(COUNTER_TYPE counterType);
    void SetPossessionCount(int nowNum, int maxNum);
    void SetFilteredCount(int filteredNum);
    void SetFilteredCount(int nowNum, int maxNum);
    void SetFilteredCountEnable(bool enable);

private:
    Ref<Text> titleText, _possessionNumText, _filteredNumText;
};

// How many units are chosen, and how many can be.
class UnitSelectCounter : public Component {
public:
    FIELDS(Component, _counterNumText)

    void SetSelectedCount(int nowNum, int maxNum);

private:
    Ref<Text> _counterNumText;
};

} // namespace Game
