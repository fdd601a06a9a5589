/*
 * A dialog that lists players in the order given and closes on one button; RankFinalResultScene
 * fills it before opening it.
 */
#pragma once
#include "engine/scene/LayoutFile.h"
#include "server/records/match/RankingDataResponse.h"
#include "ui/button/PushZoomButton.h"
#include "ui/dialog/CommonDialogBase.h"

namespace Game {

// The whole ranking of a season or a cup.
class RankFinalResultListDialog : public CommonDialogBase {
public:
    FIELDS(CommonDialogBase, _rankerListContent, _rankFinalResultListContentSrc, _buttonOk)

    void SetRankingList(const std::vector<RankingDataResponse>& rankingList);
    void OnBegin() override;

private:
    Ref<SceneObject> _rankerListContent;
    // Its root needs a RankFinalResultListContent, as each row is made and filled as one.
    Shared<Template> _rankFinalResultListContentSrc;
    Ref<PushZoomButton> _buttonOk;
};

} // namespace Game
