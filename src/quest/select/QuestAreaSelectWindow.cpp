/*
 * Rebuilds the list of areas for one kind of quest: lights the matching header, clears the old
 * banners and makes one for each open area.
 */
#include "quest/select/QuestAreaSelectWindow.h"
#include "framework/util/Util.h"

namespace Game {
CLASS(QuestAreaSelectWindow)

void QuestAreaSelectWindow::SetQuestAreaList(const Atlas& bannerAtlas, const QuestListData::Areas& questAreaList,
    QUEST_TYPE questType, Action<const Shared<QuestAreaData>&> onClickCallback) {
    for (size_t i = 0; i < _questTypeHeader.size(); ++i) _questTypeHeader[i]->SetActive(i == size_t(questType));
    Kesh::Util::DestroyAllChildren(_content);
    // Each button's action holds its own reference to the area it passes on.
    for (auto& area : questAreaList)
        if (area->isOpen())
            _areaContentTemplate->Make<QuestAreaContent>(_content)->initContent(bannerAtlas, *area, questType,
                {this, [area, onClickCallback] { onClickCallback(area); }}, area->isNew());
}

} // namespace Game
