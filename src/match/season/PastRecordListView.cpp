/*
 * Rebuilds the list of past seasons or past cups. Both Init methods clear the rows and show the
 * notice for an empty list, and the first row that Add makes hides it again, so it stays when
 * there was nothing to add.
 */
#include "match/season/PastRecordListView.h"
#include "engine/data/Format.h"
#include "framework/util/Util.h"
#include "server/masters/MasterClassSettingData.h"

namespace Game {
CLASS(PastRecordListView)

static std::string PlaceText(int ranking) {
    return ranking < 1 ? "不参加" : Format("{0}位", ranking);
}

void PastRecordListView::ClearAllContents() {
    Kesh::Util::DestroyAllChildren(_content);
    _noRecord->SetActive(true);
}

template <class Record>
void PastRecordListView::Add(const Record& record, int crest, const std::string& name, const std::string& result) {
    // Works for seasons and cups alike because both records have a startDate and a termDate.
    _recordListContent->Make<PastRecordListContent>(_content)->SetItemContent(
        crest, name, record.startDate, record.termDate, result);
    _noRecord->SetActive(false);
}

void PastRecordListView::InitClassRecordList(const std::vector<Shared<ClassMatchHistoryData>>& seasons) {
    ClearAllContents();
    for (auto& season : seasons) {
        const int rank = season->classRank;
        // Rank 1 is told by place, as "5位"; the others by the short names of rank and group with a
        // slash between.
        const std::string result = rank == 1 ? PlaceText(season->ranking)
                                             : MasterClassSettingData::GetClassRankName(rank, true) + "/" +
                                                   MasterClassSettingData::GetClassGroupName(season->classGroup, true);
        Add(*season, rank, season->classMatchName, result);
    }
}

void PastRecordListView::InitCupRecordList(const std::vector<Shared<CupMatchHistoryData>>& cups) {
    // Cups with a ranking of 0 get no row, so the notice stays if there are no others.
    ClearAllContents();
    for (auto& cup : cups)
        if (cup->ranking != 0) Add(*cup, 0, cup->cupMatchName, PlaceText(cup->ranking));
}

} // namespace Game
