/*
 * Gives GameSocket's operations their bodies and UserCardData its link to the master data. The
 * socket's operations keep no state: those that send return at once, those that make a packet or
 * ask for the state give back an empty or zero value, and no action passed in is called.
 * UserCardData goes by a master id and a level, from which GetMasterCharacterData and GetStatus
 * look up the rest.
 */
#include "battle/scene/protocol/GameSocket.h"
#include "battle/scene/protocol/GameSocketResults.h"
#include "battle/scene/protocol/GameSocketUserCardData.h"
#include "engine/net/WebSocket.h"
#include "server/masters/MasterDataManager.h"

// What is declared and not written yet. Whoever writes an operation takes its line out.
namespace Game {

// Neither callback is stored, so this object calls nothing back.
GameSocket::GameSocket(Receive recv_cb, Action<> error_cb) {}
GameSocket::~GameSocket() {}
auto GameSocket::Connect(const MatchingServerData& data, Action<> open) -> bool {
    return {};
}
void GameSocket::SendMessage(const std::string& text) {}
void GameSocket::SetRecvData(const std::string& text, Action<> completion) {}
void GameSocket::DisConnect() {}
auto GameSocket::IsConnected() const -> bool {
    return {};
}
auto GameSocket::GetState() const -> int {
    return {};
}
auto GameSocket::GetRecvCommand(const std::string& text) -> std::optional<std::string> {
    // `{}` is nullopt here, which a caller can tell from a command that is an empty string.
    return {};
}
void GameSocket::SendInitilize(const std::string& player_name, int max_hp) {}
void GameSocket::SendReady() {}
void GameSocket::SendHeartBeat() {}
void GameSocket::SendUnit(int unit1, int unit2, int unit3, int unit4, int unit5) {}
void GameSocket::SendGroundCard(int ground_id, const std::string& card_name) {}
void GameSocket::SendDamage(PacketDataDamage damageData, int player_no) {}
void GameSocket::SendDamage(int damage, int player_no, int attribute) {}
void GameSocket::SendCure(int damage) {}
void GameSocket::SendTimeUp() {}
void GameSocket::SendTimeSync(int remain) {}
void GameSocket::SendDelayStart() {}
void GameSocket::SendCombinationWait(int wait_time) {}
void GameSocket::SendSkill(int pos, int suit, int skill_no, std::vector<int> skill_param, int skill_up, int player_no) {
}
void GameSocket::SendAttack(int pos, int damage, int attack_type, std::vector<int> param, int player_no) {}
void GameSocket::SendAddCombination(int pos, int damage, int effect_up, int effect_down, int player_no) {}
void GameSocket::SendCombination(std::vector<int> attack_list, int damage, int player_no, int wait) {}
void GameSocket::SendDeckCard(int deck_id, const std::string& card_name, int player_no) {}
void GameSocket::SendJson(const std::string& json, int player_no) {}
auto GameSocket::CreatePacketLogin(int max_hp) const -> std::string {
    return {};
}
auto GameSocket::CreatePacketInitilize(const std::string& player_name, int max_hp) -> std::string {
    return {};
}
auto GameSocket::CreatePacketUnit(int unit1, int unit2, int unit3, int unit4, int unit5) -> std::string {
    return {};
}
auto GameSocket::CreatePacketGroundCard(int ground_id, const std::string& card_name, int player_no) -> std::string {
    return {};
}
auto GameSocket::CreatePacketDamage(const PacketDataDamage& damageData, int player_no) -> std::string {
    return {};
}
auto GameSocket::CreatePacketJson(const std::string& json, int player_no) -> std::string {
    return {};
}
void GameSocket::SendMove(const std::string& inner, int player_no) {}
void GameSocket::BattleResultData::SetCondition(const Shared<QuestSendData>& questData) {}
// UserDataInit makes the tutorial's units this way, such as 1001107 at level 60, with no owned
// card behind them.
GameSocket::UserCardData::UserCardData(int master_id, int level) : unitMasterId(master_id), unitLv(level) {}
GameSocket::UserCardData::UserCardData(const UserCharacterCardData& owned) {}
GameSocket::UserCardData::UserCardData(const EnemyCardList& card) {}
auto GameSocket::UserCardData::GetStatus() const -> UnitStatus {
    // The id must be one that the master data knows, as the pointer is followed directly. For
    // owned cards UserDataInit sees to this by putting null in place of an unknown one.
    return GetMasterCharacterData()->GetUnitStatus(unitLv);
}
auto GameSocket::UserCardData::GetMasterCharacterData() const -> const MasterCharacterCardData* {
    // Looked up anew on each call, so the answer follows unitMasterId if that changes. Callers
    // have to allow for null, as ForEachKind and PlayCharaVoice do.
    return MasterDataManager::GetMasterCharacterData(unitMasterId);
}

} // namespace Game
