#pragma once
#include "units/list/SortController.h"
#include "units/picker/SupporterListContent.h"

namespace Game {

// The players who would lend a unit for a quest. It only shows and sorts them; who opens it fetches the list, and
// learns of the choice.
class SupporterListWindow : public Component {
public:
    FIELDS(Component, _content, _buttonRefresh, _supporterListContentPrefab, _sortController)
    using Supporters = std::vector<Shared<SupporterData>>;

    // In the place of those that are shown.
    void SetSupporterListFromQuestSupporterSelect(
        const Supporters& supporterList, Action<const Shared<SupporterData>&> tapCallback, Action<> refreshCallBack);

private:
    void SortExecute();
    void OnSortChanged();

    Ref<SceneObject> _content;
    Ref<PushZoomButton> _buttonRefresh;
    Shared<Template> _supporterListContentPrefab;
    Ref<SortController> _sortController;
    std::vector<Ref<SupporterListContent>> _supporterContentList;
};

} // namespace Game
