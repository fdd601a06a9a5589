/*
 * Sets up an area's banner in its ordinary or its large form. Both set the button and the sign for
 * new areas, then pass a web address and a sprite from the atlas to the one picture loader that
 * all banners share.
 */
#include "quest/select/QuestAreaContent.h"
#include "engine/data/Format.h"
#include "engine/draw/Atlas.h"

namespace Game {
CLASS(QuestAreaContent)

void QuestAreaContent::initContent(
    const Atlas& bannerAtlas, const QuestAreaData& areaData, QUEST_TYPE questType, Action<> callback, bool isNewIcon) {
    // Indexed by the enum's value, so the order must match QUEST_TYPE. Area 12 of the second kind
    // asks for bnr_event_12.
    constexpr const char* names[] = {"bnr_main_{0}", "bnr_event_{0}", "bnr_daily_{0}"}; // by the kind of quest
    _button->onClickAction = std::move(callback);
    _newIcon->SetActive(isNewIcon);
    Show(areaData.titleImageUrl, bannerAtlas.Find(Format(names[size_t(questType)], areaData.questId)));
}

void QuestAreaContent::initTopEventContent(const Atlas& bannerAtlas, const QuestAreaData& areaData, Action<> callback) {
    _button->onClickAction = std::move(callback);
    _newIcon->SetActive(false);
    // Without a large picture of its own the area falls back on the address of its title picture.
    Show(areaData.topImageUrl.empty() ? areaData.titleImageUrl : areaData.topImageUrl,
        bannerAtlas.Find(Format("bnr_eventquest_top_{0}", areaData.questId)));
}

void QuestAreaContent::Show(const std::string& url, const Shared<Sprite>& banner) {
    StartRoutine(_pictures->Show(_bannerImage, url, banner));
}

} // namespace Game
