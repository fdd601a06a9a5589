/*
 * Fills the list with one row for each title id that UserDataManager holds. The old rows go first,
 * so filling it again adds no duplicates, and each row carries the caller's tap callback.
 */
#include "home/profile/UserTitleListView.h"
#include "framework/util/Util.h"
#include "server/player/ProfileResponses.h"
#include "server/requests/UserDataManager.h"

namespace Game {
CLASS(UserTitleListView)

void UserTitleListView::ClearAllContents() {
    Kesh::Util::DestroyAllChildren(_content);
}

void UserTitleListView::InitUserTitleList(const Action<const Ref<UserTitleListContent>&>& userTitleTapCallback) {
    ClearAllContents();
    for (int title : UserDataManager::Get()->userTitleListData->userTitleList) {
        const auto row = _userTitleListContentPrefab->Make<UserTitleListContent>(_content);
        row->SetItemContent(title);
        row->userTitleCallback = userTitleTapCallback;
    }
}

} // namespace Game
