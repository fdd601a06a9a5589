/*
 * Loads the player's units, the album and the episodes, and sends what he does with his units.
 * Lists come in pages. Marking a favourite or a lock changes the loaded units in place, found by
 * the ids in the reply. Selling, strengthening and evolving go through SendForGold, which takes
 * over the new amount of gold and nothing else.
 */
#include "server/player/AlbumListData.h"
#include "server/player/EpisodeListData.h"
#include "server/player/UnitResponses.h"
#include "server/requests/UserDataManager.h"

#include <algorithm>

namespace Game {

Routine UserDataManager::RequestUserCharacterListData(Action<bool> completedCallback) {
    return FetchPages(characterListData, &UserCharacterListData::characterList,
        &UserCharacterListResponse::charcard_list, "/charcard/list", completedCallback);
}

Routine UserDataManager::RequestAlbumListData(Action<bool> completedCallback) {
    return FetchPages(albumListData, &AlbumListData::albumList, &CharacterAlbumResponse::charcard_album_list,
        "/charcard/album", completedCallback);
}

Routine UserDataManager::RequestEpisodeListData(Action<bool> completedCallback) {
    return FetchPages(episodeListData, &EpisodeListData::episodeList, &CharacterEpisodeResponse::charcard_episode_list,
        "/charcard/episode", completedCallback);
}

// The reply holds ids as text. "123" looks up unit 123, while "abc" can't be read and looks up 0.
// Callers must be ready for a null result, as the unit may not be in the loaded list.
static Shared<UserCharacterCardData> FindUnit(const UserDataManager& player, const std::string& id) {
    return player.GetUserCharacterData(TextTools::ToNumber<int64_t>(id).value_or(0));
}

Routine UserDataManager::RequestCharacterFavorite(int64_t userCharaId, ServerApiCallback completedCallback) {
    return Change<UserCharacterFavoriteResponse>(
        {.apiName = "/charcard/favorite", .query = {"user_character_card_id", userCharaId}, .needsLogin = true},
        completedCallback, [this](auto& reply) {
            // The old favourite is cleared before the new one is set. When both ids name the same
            // unit, it is still the favourite at the end; the other order would leave it unmarked.
            if (auto before = FindUnit(*this, reply.data.user_character_card_id_before)) before->favorite = false;
            if (auto unit = FindUnit(*this, reply.data.user_character_card_id)) {
                unit->favorite = true;
                // Done only for a unit that was found, so the profile doesn't point to one that
                // the list lacks.
                userInfoData.Set(&UserInfoData::favoriteCharacterCardId, unit->userCharacterId);
            }
        });
}

Routine UserDataManager::RequestCharacterLock(int64_t userCharaId, bool isLock, ServerApiCallback completedCallback) {
    return Change<UserCharacterLockResponse>(
        {.apiName = "/charcard/lock",
            .query = ServerApiQuery("user_character_card_id", userCharaId)("is_lock", isLock),
            .needsLogin = true},
        completedCallback, [this](auto& reply) {
            // The state comes from the reply and not from isLock, so the unit shows what the
            // server decided.
            if (auto unit = FindUnit(*this, reply.data.user_character_card_id))
                unit->lockUnit = reply.data.is_lock == 1;
        });
}

// Defined here and not in a header, which is enough because its callers below make the instances
// they need.
template <class Reply>
Routine UserDataManager::SendForGold(ServerRequest request, ServerApiCallback completedCallback) {
    return Change<Reply>(std::move(request), std::move(completedCallback), [this](auto& reply) {
        // A reply without user_gold leaves the known amount as it is, rather than setting it to
        // nothing.
        if (reply.data.user_gold) userInfoData.Set(&UserInfoData::userGold, *reply.data.user_gold);
    });
}

// The handler touches only the gold. Sold units stay in characterListData until that list is
// loaded again.
Routine UserDataManager::RequestCharacterSell(Ids sellCharaList, ServerApiCallback completedCallback) {
    return SendForGold<UserCharacterSellResponse>(
        {"/charcard/sell", ServerApiQuery().List("card_count", "text_data", sellCharaList)}, completedCallback);
}

Routine UserDataManager::RequestCharacterStrengthenComposition(
    int64_t baseCharaId, Ids materialCharaList, ServerApiCallback completedCallback) {
    return SendForGold<UserCharacterStrengthenCompositionResponse>(
        {"/charcard/strengthen/composition",
            ServerApiQuery("user_character_card_id", baseCharaId).List("card_count", "text_data", materialCharaList)},
        completedCallback);
}

// Materials may name the same item several times, and the server is told each item once with its
// number. For {7, 3, 7} items becomes {7, 3}, and the query gets item_count 2, item_id0 7 with
// item_num0 2, and item_id1 3 with item_num1 1.
Routine UserDataManager::RequestCharacterStrengthenSkill(int64_t baseCharaId, Ids materialCharaList,
    std::vector<int> materialItemList, ServerApiCallback completedCallback) {
    std::vector<int> items; // each once, in the order of their first use
    for (int item : materialItemList)
        if (!std::ranges::count(items, item)) items.push_back(item);

    ServerApiQuery query("user_character_card_id", baseCharaId);
    // Counts the different items, not all that are used, since it must match the number of pairs
    // added below. With no items it is 0 and no pair follows.
    query.List("card_count", "text_data", materialCharaList)("item_count", items.size());
    for (size_t i = 0; i < items.size(); ++i) {
        const std::string number = std::to_string(i);
        // The number comes from the full materialItemList, because items holds each one just once.
        query("item_id" + number, items[i])("item_num" + number, std::ranges::count(materialItemList, items[i]));
    }
    return SendForGold<UserCharacterStrengthenSkillResponse>({"/charcard/strengthen/skill", query}, completedCallback);
}

// Names only the unit itself; no materials are passed.
Routine UserDataManager::RequestCharacterStrengthenEvolution(int64_t baseCharaId, ServerApiCallback completedCallback) {
    return SendForGold<UserCharacterStrengthenEvolutionResponse>(
        {"/charcard/strengthen/evolution", {"user_character_card_id", baseCharaId}}, completedCallback);
}

} // namespace Game
