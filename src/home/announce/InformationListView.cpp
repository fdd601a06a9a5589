/*
 * Builds the rows of one tab from the full list of announcements and looks up a row by its id.
 * Each build destroys the old rows first, so a lookup finds announcements of the tab built last.
 */
#include "home/announce/InformationListView.h"
#include "framework/util/Util.h"

namespace Game {
CLASS(InformationListView)

void InformationListView::InitInformationList(const std::vector<AnnounceMessageList>& announceMessageList,
    int currentTab, Action<const Ref<InformationListContent>&> detailButtonCallback, Kesh::WebPictures& pictures) {
    ClearAllContents();
    const Shared<Template>* layouts[] = {
        &_informationListContentPrefab_1, &_informationListContentPrefab_2, &_informationListContentPrefab_3};
    bool isEmpty = true;
    for (auto& message : announceMessageList) {
        const AnnounceKind kind(message.announce_kind);
        // Tab 0 is refused even if currentTab is 0, because such kinds also have layout 0, which
        // would reach before the start of layouts below.
        if (kind.tab == 0 || kind.tab != currentTab) continue;
        isEmpty = false;
        const auto row = (*layouts[kind.layout - 1])->Make<InformationListContent>(_content);
        row->SetInformationContent(message);
        row->detailButtonCallback = detailButtonCallback;
        if (row->imageBanner()) StartRoutine(pictures.Show(row->imageBanner(), message.banner_image_url));
    }
    // Shown when no message passed the tab test, even if other tabs have some.
    _noItemWindow->SetActive(isEmpty);
}

void InformationListView::ClearAllContents() {
    Kesh::Util::DestroyAllChildren(_content);
}

Ref<InformationListContent> InformationListView::FindInformationContent(int announceMessageId) const {
    for (auto& row : _content->GetAllBelow<InformationListContent>())
        if (row->dataAnnounceMessage.announce_message_id == announceMessageId) return row;
    return nullptr;
}

} // namespace Game
