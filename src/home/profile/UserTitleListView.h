/*
 * A list component that makes one row per title from a template and passes the tapped row to
 * whoever filled it.
 */
#pragma once
#include "engine/scene/LayoutFile.h"
#include "home/profile/UserTitleListContent.h"

namespace Game {

class UserTitleListView : public Component {
public:
    FIELDS(Component, _content, _userTitleListContentPrefab)

    void InitUserTitleList(const Action<const Ref<UserTitleListContent>&>& userTitleTapCallback);
    void ClearAllContents();

private:
    Ref<SceneObject> _content;
    Shared<Template> _userTitleListContentPrefab;
};

} // namespace Game
