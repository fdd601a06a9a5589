/*
 * Builds a row for each supporter and keeps the rows in the order that the sort controller asks
 * for. The saved sort type and order are restored with the list, and a later change is saved
 * before the rows are sorted again. _supporterContentList mirrors the children of _content, so
 * both are emptied and filled together.
 */
#include "units/picker/SupporterListWindow.h"
#include "engine/ui/ScrollView.h"
#include "framework/util/Util.h"
#include "server/save/UserSaveData.h"
#include "ui/sound/SoundUISE.h"

namespace Game {
CLASS(SupporterListWindow)

void SupporterListWindow::SetSupporterListFromQuestSupporterSelect(
    const Supporters& supporterList, Action<const Shared<SupporterData>&> tapCallback, Action<> refreshCallBack) {
    Kesh::Util::DestroyAllChildren(_content);
    _supporterContentList.clear();
    for (auto& supporter : supporterList) {
        const auto row = _supporterListContentPrefab->Make<SupporterListContent>(_content);
        // The lambda holds copies of the callback and the supporter, since the parameters may be
        // gone by the time of a tap.
        row->InitContent(supporter, {this, [tapCallback, supporter] { tapCallback(supporter); }});
        _supporterContentList.push_back(row);
    }
    _buttonRefresh->onClickAction = SoundUISE::With(SEID::DECIDE, std::move(refreshCallBack));

    using enum SortType;
    const auto& setting = UserSaveData::GetUserLocalSetting();
    _sortController->SetSortElementList(
        {{"ユーザーLv.順", PLAYER_LV}, {"Lv.順", UNIT_LV_NOW}, {"HP順", UNIT_HP}, {"ATK順", UNIT_ATK},
            {"レアリティ順", UNIT_RARITY}, {"所属国順", UNIT_ATTRIBUTE}},
        setting.supporterSortType, setting.supporterSortOrder);
    _sortController->sortChangedCallback = {this, &SupporterListWindow::OnSortChanged};
    SortExecute();
}

void SupporterListWindow::OnSortChanged() {
    auto& setting = UserSaveData::GetUserLocalSetting();
    setting.supporterSortType = _sortController->currentSortType();
    setting.supporterSortOrder = _sortController->sortOrder();
    SortExecute();
}

void SupporterListWindow::SortExecute() {
    // The two ids break ties, so units of equal HP still stand in a fixed order.
    SupporterListContent::SortBySortTypeList(_supporterContentList, _sortController->sortOrder(),
        {_sortController->currentSortType(), SortType::UNIT_ALBUM_ID, SortType::UNIT_SPEC_ID});
    // Each row in turn becomes the last child, so after the loop the children stand in the order
    // of the list.
    for (auto& row : _supporterContentList) row->Object()->SetLast();
    ScrollView::ShowTops(*Object());
}

} // namespace Game
