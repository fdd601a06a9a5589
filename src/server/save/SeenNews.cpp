#include "server/save/SeenNews.h"
#include "engine/core/PerRun.h"
#include "server/save/UserSaveData.h"

#include <algorithm>

namespace Game {

static PerRun<std::vector<std::pair<SeenNews::Kind, int>>> sought;

// What the server never answers for must not keep the player from his home: it is due again at the next start.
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
