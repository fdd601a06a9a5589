#pragma once
#include "app/scene/HomeSceneBase.h"
#include "units/list/UnitListView.h"

namespace Game {

// All units that there are. Each tells all about itself.
class HomeUnitAlbumScene : public HomeSceneBase {
public:
    FIELDS(HomeSceneBase, _albumUnitListView, _buttonReturn)

    void OnStart() override;

private:
    Ref<UnitListView> _albumUnitListView;
    Ref<PushZoomButton> _buttonReturn;
};

} // namespace Game
