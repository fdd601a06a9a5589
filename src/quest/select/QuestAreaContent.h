#pragma once
#include "engine/core/PerRun.h"
#include "engine/draw/Image.h"
#include "framework/net/WebPictures.h"
#include "server/records/quest/QuestListData.h"
#include "server/records/quest/QuestType.h"
#include "ui/button/PushZoomButton.h"

class Atlas;

namespace Game {

// The banner of an area. Its picture comes from the server, or out of the game's own banners.
class QuestAreaContent : public Component {
public:
    FIELDS(Component, _button, _bannerImage, _newIcon)

    void initContent(const Atlas& bannerAtlas, const QuestAreaData& areaData, QUEST_TYPE questType, Action<> callback,
        bool isNewIcon);
    void initTopEventContent(
        const Atlas& bannerAtlas, const QuestAreaData& areaData, Action<> callback); // the large one
    const Ref<PushZoomButton>& GetButton() const { return _button; }

private:
    void Show(const std::string& url, const Shared<Sprite>& banner);

    Ref<PushZoomButton> _button;
    Ref<Image> _bannerImage;
    Ref<SceneObject> _newIcon;

    static inline PerRun<Kesh::WebPictures> _pictures; // of all banners
};

} // namespace Game
