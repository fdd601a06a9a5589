/*
 * Fills the list of an area's sections and switches its rows between their two faces. Filling
 * builds new rows and resets the mode, while a click flips the mode and passes it on to the rows
 * that exist then.
 */
#include "quest/select/QuestSectionSelectWindow.h"
#include "framework/util/Util.h"
#include "ui/sound/SoundUISE.h"

namespace Game {
CLASS(QuestSectionSelectWindow)

void QuestSectionSelectWindow::OnBegin() {
    _buttonSwitchInfo->onClickAction =
        SoundUISE::With(SEID::DECIDE, {this, &QuestSectionSelectWindow::OnClickSwitchInfo});
}

void QuestSectionSelectWindow::SetQuestSectionList(const Atlas& bannerAtlas, const QuestAreaData& areaData,
    QUEST_TYPE questType, Action<const Shared<QuestSectionData>&> onClickCallback, Action<> areaBannerCallback) {
    _areaBanner->initContent(bannerAtlas, areaData, questType, std::move(areaBannerCallback), false);
    Kesh::Util::DestroyAllChildren(_content);
    for (auto& section : areaData.sectionList)
        if (section->status > 0)
            _sectionContentTemplate->Make<QuestSectionContent>(_content)->initContent(
                *section, questType, {this, [section, onClickCallback] { onClickCallback(section); }});
    // New rows haven't been turned yet, so the mode goes back to 0 with them.
    SetInfoMode(0);
}

void QuestSectionSelectWindow::SetInfoMode(int infoMode) {
    _infoMode = infoMode;
    // The label names the other face, the one a click leads to.
    _switchInfoText->text = infoMode == 1 ? "条件を見る" : "報酬を見る";
}

void QuestSectionSelectWindow::OnClickSwitchInfo() {
    constexpr float apart = 0.06f;
    SetInfoMode(1 - _infoMode);
    float delay = 0;
    // exchange hands out the old delay, so the rows start at 0, 0.06, 0.12 and so on.
    for (auto& row : _content->GetAllBelow<QuestSectionContent>())
        row->TurnToFrameType(_infoMode, std::exchange(delay, delay + apart));
}

} // namespace Game
