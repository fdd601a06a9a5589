/*
 * Fills one row of the past records with a caption, a result, a crest and a period made from two
 * date texts.
 */
#include "match/season/PastRecordListContent.h"
#include "engine/data/Format.h"

namespace Game {
CLASS(PastRecordListContent)

// The second year is told when it is another one.
static std::string Period(const std::string& start, const std::string& term) {
    // Text that can't be parsed counts as year one, so the row is still made.
    const Clock::Time from = Clock::FromText(start).value_or(Clock::yearOne),
                      to = Clock::FromText(term).value_or(Clock::yearOne);
    // December to January names both years, April to May just the first.
    const bool isLong = Clock::Local(from).tm_year < Clock::Local(to).tm_year;
    return Format(isLong ? "期間:{0:yyyy年M月d日}～{1:yyyy年M月d日}" : "期間:{0:yyyy年M月d日}～{1:M月d日}", from, to);
}

void PastRecordListContent::SetItemContent(int crest, const std::string& caption, const std::string& start,
    const std::string& term, const std::string& result) {
    _itemCaptionText->text = caption;
    _itemPeriodText->text = Period(start, term);
    _itemRankText->text = result;
    _crest->sprite = AtOrNone(_crestSprite, crest);
}

} // namespace Game
