#pragma once
#include "app/scene/HomeSceneBaseTask.h"

namespace Game {
struct MasterCharacterCardData;

// The hub of all screens outside the battle. A player who returns there sees everything as the server has it now.
class HomeTopSceneTask : public HomeSceneBaseTask {
public:
    HomeTopSceneTask() : HomeSceneBaseTask("HomeTopScene") {}

    static const MasterCharacterCardData* FavoriteUnit(); // null when the player has none

    Routine OnReadyServerRequest(Info info) override;
    void OnReadyServerRequestFinish(Info info) override;
    void OnClosing(Info info) override;

private:
    void AddFavoriteUnit();
    void AddAssetTopUnitImage(int imageId) { AddAssetUnitImage(imageId, CHARA_SIZE::L); }
};

} // namespace Game
