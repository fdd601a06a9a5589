#include "server/save/SeenNews.h"
#include "engine/core/PerRun.h"
#include "server/save/UserSaveData.h"

#include <algorithm>

namespace Game {

static PerRun<std::vector<std::pair<SeenNews::Kind, int>>> sought;

// When the server never answers, the screen of this news never comes. So after two tries it counts as seen until the
// next start: else the player would not come home.
bool SeenNews::IsDue(Kind kind, int id) {
    constexpr int enough = 2;
    return id > UserSaveData::GetUserLocalSetting().*kind && std::ranges::count(*sought, std::pair(kind, id)) < enough;
}

void SeenNews::Seek(Kind kind, int id) {
    sought->emplace_back(kind, id);
}

void SeenNews::Remember(Kind kind, int id) {
    int& newest = UserSaveData::GetUserLocalSetting().*kind;
    newest = std::max(newest, id);
}

void SeenNews::ForgetAfter(Kind kind, int id) {
    int& newest = UserSaveData::GetUserLocalSetting().*kind;
    newest = std::min(newest, id);
}

} // namespace Game
