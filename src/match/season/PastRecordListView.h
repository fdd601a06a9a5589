/*
 * Shows one row per past season or cup, or a notice when there is none; each Init call replaces
 * the rows of the one before.
 */
#pragma once
#include "match/season/PastRecordListContent.h"
#include "server/records/match/ClassMatchData.h"
#include "server/records/match/CupMatchData.h"

namespace Game {

// The past seasons or the past cups of the player.
class PastRecordListView : public Component {
public:
    FIELDS(Component, _content, _recordListContent, _noRecord)

    void InitClassRecordList(const std::vector<Shared<ClassMatchHistoryData>>& seasons);
    void InitCupRecordList(const std::vector<Shared<CupMatchHistoryData>>& cups);

private:
    // Defined in the .cpp file, so it can be used just there.
    template <class Record>
    void Add(const Record& record, int crest, const std::string& name, const std::string& result);
    void ClearAllContents();

    // Clearing destroys all children of _content, so nothing lasting may be put under it.
    Ref<SceneObject> _content, _noRecord;
    Shared<Template> _recordListContent;
};

} // namespace Game
