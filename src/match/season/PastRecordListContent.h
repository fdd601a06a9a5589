#pragma once
#include "engine/draw/Image.h"
#include "engine/scene/LayoutFile.h"
#include "engine/text/Text.h"

namespace Game {

// A season or a cup that is over: when it was, and what the player reached there.
class PastRecordListContent : public Component {
public:
    FIELDS(Component, _itemCaptionText, _itemPeriodText, _itemRankText, _crest, _crestSprite)

    // `crest`: 0 for a cup, else the rank of a season.
    void SetItemContent(int crest, const std::string& caption, const std::string& start, const std::string& term,
        const std::string& result);

private:
    Ref<Text> _itemCaptionText, _itemPeriodText, _itemRankText;
    Ref<Image> _crest;
    std::vector<Shared<Sprite>> _crestSprite;
};

} // namespace Game
