#pragma once
#include "engine/text/Text.h"
#include "server/records/units/SupporterData.h"
#include "units/icon/UnitIcon.h"

namespace Game {

// Another player, and the unit that can be borrowed.
class SupporterListContent : public Component {
public:
    FIELDS(Component, _frameImage, _signImage, _frameSprites, _signSprites, _unitIcon, _friendIcon, _rankNumText,
        _playerNameText, _unitNameText, _lvNumText, _lvMaxText, _hpNumText, _atkNumText)

    void InitContent(const Shared<SupporterData>& supporter, Action<> tapCallback);
    const Shared<SupporterData>& GetSupporterData() const { return _supporterData; }

    // By the first value, then by the next one where that is equal. `order`: ascending.
    static void SortBySortTypeList(
        std::vector<Ref<SupporterListContent>>& rows, bool order, const std::vector<SortType>& sortTypeList);

private:
    static int CompareBySortTypeList(
        const SupporterListContent& a, const SupporterListContent& b, const std::vector<SortType>& sortTypeList);

    Ref<Image> _frameImage, _signImage;
    std::vector<Shared<Sprite>> _frameSprites, _signSprites; // by the unit's colour
    Ref<UnitIcon> _unitIcon;
    Ref<SceneObject> _friendIcon;
    Ref<Text> _rankNumText, _playerNameText, _unitNameText, _lvNumText, _lvMaxText, _hpNumText, _atkNumText;
    Shared<SupporterData> _supporterData;
};

} // namespace Game
