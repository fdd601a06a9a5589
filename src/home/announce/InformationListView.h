/*
 * Declares the list that shows one tab's announcements as rows, made from one of three templates,
 * and passes taps on them to the caller's callback.
 */
#pragma once
#include "engine/scene/LayoutFile.h"
#include "framework/net/WebPictures.h"
#include "home/announce/InformationListContent.h"

namespace Game {

// The announcements of one tab.
class InformationListView : public Component {
public:
    FIELDS(Component, _content, _noItemWindow, _informationListContentPrefab_1, _informationListContentPrefab_2,
        _informationListContentPrefab_3)

    void InitInformationList(const std::vector<AnnounceMessageList>& announceMessageList, int currentTab,
        Action<const Ref<InformationListContent>&> detailButtonCallback, Kesh::WebPictures& pictures);
    void ClearAllContents();
    Ref<InformationListContent> FindInformationContent(int announceMessageId) const; // none when it is not shown

private:
    Ref<SceneObject> _content, _noItemWindow;
    // Numbered as AnnounceKind::layout is, from 1; the array made of them in InitInformationList
    // starts at 0.
    Shared<Template> _informationListContentPrefab_1, _informationListContentPrefab_2, _informationListContentPrefab_3;
};

} // namespace Game
