/*
 * Declares a list that shows one kind of quest at a time and can be set again for another.
 */
#pragma once
#include "engine/scene/LayoutFile.h"
#include "quest/select/QuestAreaContent.h"

namespace Game {

// The areas of one kind of quest.
class QuestAreaSelectWindow : public Component {
public:
    FIELDS(Component, _questTypeHeader, _content, _areaContentTemplate)

    void SetQuestAreaList(const Atlas& bannerAtlas, const QuestListData::Areas& questAreaList, QUEST_TYPE questType,
        Action<const Shared<QuestAreaData>&> onClickCallback);

private:
    // The place is the value of QUEST_TYPE; only the header at that place is active.
    std::vector<Ref<SceneObject>> _questTypeHeader; // by kind
    Ref<SceneObject> _content;
    Shared<Template> _areaContentTemplate;
};

} // namespace Game
