#include "server/api/ServerApiManager.h"
#include "engine/scene/SceneObject.h"
#include "server/masters/MasterDataManager.h"
#include "server/requests/UserDataManager.h"

namespace Game {

CLASS(ServerApiManager)

Ref<ServerApiManager> ServerApiManager::Get() {
    if (!*_instance) {
        auto object = SceneObject::Make("ServerAPIManager");
        object->Persist();
        object->Add<ServerApiManager>();
        object->Add<MasterDataManager>();
        object->Add<UserDataManager>();
    }
    return *_instance;
}

} // namespace Game
