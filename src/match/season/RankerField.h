#pragma once
#include "engine/draw/Atlas.h"
#include "engine/draw/Image.h"
#include "engine/text/Text.h"
#include "server/records/match/RankingDataResponse.h"

namespace Game {

// One of the three best of a season, with the unit that stands for them, before its country.
class RankerField : public Component {
public:
    FIELDS(Component, _bgImage, _charaImage, _rankStrip, _pointNumText, _regionSymbol, _userNameText, _countryBgSprite,
        _commonUIAtlas)

    void SetRankingData(const RankingDataResponse& rankData, const std::vector<Shared<Sprite>>& rankStripSpriteList);

private:
    void SetUnit(int unitMasterId);

    Ref<Image> _bgImage, _charaImage, _rankStrip, _regionSymbol;
    Ref<Text> _pointNumText, _userNameText;
    std::vector<std::string> _countryBgSprite; // by the unit's colour; the first one for none
    Shared<Atlas> _commonUIAtlas;
};

} // namespace Game
