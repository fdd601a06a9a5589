/*
 * Builds the packets of a battle as JSON texts and moves them either over a web socket or straight
 * back to the receiver. The connection's handlers only put news into an inbox; Deliver empties it
 * on the caller's side and calls back for opening, messages and closing. Outside a network match,
 * moves skip socket and inbox and reach the same receive callback at once, so both kinds of battle
 * are handled by one receiver. Connect must come before anything can be sent to the server.
 */
#include "server/battle/GameSocket.h"
#include "app/scene/Root.h"
#include "engine/net/WebSocket.h"
#include "framework/data/JsonUtil.h"
#include "server/battle/GameSocketResults.h"
#include "server/cipher/LumoAes.h"
#include "server/requests/UserDataManager.h"
#include "server/save/UserSaveData.h"

#include <mutex>

namespace Game {

bool GameSocket::IsNetworkMatch() {
    // Asks first whether Root is there, so this can be called before it exists and then gives
    // false.
    return Root::isInitialized() && Root::Get()->battle_mode == Root::BATTLE_MODE::NETWORK_MATCHING;
}

// ---- the connection
struct GameSocket::Inbox {
    enum class Kind { open, message, close };
    struct News {
        Kind kind;
        std::string text;
    };

    // Called from the connection's handlers, so it only stores the news under the lock and calls
    // nobody back.
    void Add(Kind kind, std::string text = "") {
        std::lock_guard guard(lock);
        news.push_back({kind, std::move(text)});
    }
    // Swaps the list for an empty one under the lock. The callbacks then run without holding it,
    // and news that arrives meanwhile waits for the next Deliver.
    std::vector<News> TakeAll() {
        std::lock_guard guard(lock);
        return std::exchange(news, {});
    }

    std::mutex lock;
    std::vector<News> news;
};

GameSocket::GameSocket(Receive recv_cb, Action<> error_cb)
    : OnRecvData(std::move(recv_cb)), OnErrorDisConnectCallBack(std::move(error_cb)) {
    // The record is static and shared by all sockets, so making a new socket replaces the result
    // of the battle before.
    battleResultData = std::make_shared<BattleResultData>();
}

// Defined here because the header only declares WebSocket, and unique_ptr needs the whole type to
// delete it.
GameSocket::~GameSocket() = default;

bool GameSocket::Connect(const MatchingServerData& data, Action<> open) {
    if (IsConnected()) _webSocket->Close();
    serverData = data;
    OnOpenCallback = std::move(open);
    // Each connection gets its own inbox, and its handlers keep that one alive. Late news of an
    // earlier connection, such as its close, lands in the old inbox, which Deliver no longer
    // reads.
    auto inbox = _inbox = std::make_shared<Inbox>();
    _webSocket = std::make_unique<WebSocket>(WebSocket::Handlers{.onOpen = [inbox] { inbox->Add(Inbox::Kind::open); },
        .onMessage = [inbox](const std::string& text) { inbox->Add(Inbox::Kind::message, text); },
        .onError = nullptr, // the close that follows says enough
        .onClose = [inbox] { inbox->Add(Inbox::Kind::close); }});
    _webSocket->Connect(data.pathName);
    // Says only that the attempt has begun; whether it opened or closed is told later through
    // Deliver.
    return true;
}

void GameSocket::Deliver() {
    if (!_inbox) return;
    // Goes through the news in the order it came. The list is already taken out, so a callback may
    // call Connect and replace the inbox without disturbing this loop.
    for (auto& [kind, text] : _inbox->TakeAll()) {
        if (kind == Inbox::Kind::open)
            OnOpenCallback();
        else if (kind == Inbox::Kind::message)
            SetRecvData(text);
        else
            OnErrorDisConnectCallBack();
    }
}

void GameSocket::SendMessage(const std::string& text) {
    if (IsConnected()) _webSocket->Send(text);
}

void GameSocket::SetRecvData(const std::string& text, Action<> completion) {
    // Runs the receiver before returning, so whoever sends a move in a local battle has it handled
    // within that call.
    OnRecvData(text, completion);
}

void GameSocket::DisConnect() {
    // Dropped before closing, so that a wanted close isn't reported as a lost connection. Connect
    // doesn't set it again.
    OnErrorDisConnectCallBack = nullptr;
    if (IsConnected()) _webSocket->Close();
}

bool GameSocket::IsConnected() const {
    return _webSocket && _webSocket->GetState() == WebSocket::State::open;
}

int GameSocket::GetState() const {
    // A socket that was never made counts as closed.
    return int(_webSocket ? _webSocket->GetState() : WebSocket::State::closed);
}

std::optional<std::string> GameSocket::GetRecvCommand(const std::string& text) {
    const auto packet = Kesh::JsonUtil::FromJson<ErrorResponseData>(text, true);
    if (!packet) return std::nullopt;
    // An empty result isn't a refusal, since ordinary packets carry none. A "damage" packet with
    // any result but "Ok" gives an empty command, while a refused "login" or "ready" keeps its
    // name, so the receiver can tell which step failed.
    const bool isRefused = !packet->result.empty() && packet->result != "Ok";
    const bool isAnswer = packet->command == "login" || packet->command == "ready";
    return isRefused && !isAnswer ? "" : packet->command;
}

// ---- packets as texts
template <class Packet> static std::string ToText(const Packet& packet, bool indented = true) {
    return Kesh::JsonUtil::ToJson(packet, indented, true).value_or("");
}

// The computer has no name.
static std::string NameOf(int player_no) {
    return player_no == 0 ? UserSaveData::Get().userUniqueName : "";
}

std::string GameSocket::CreatePacketLogin(int max_hp) const {
    Lumo::LumoAes cipher;
    cipher.SetKey(UserDataManager::GetCommonKey());
    // The match id and HP, both as text, are written without indentation and encrypted with the
    // common key; the session key goes beside them unencrypted.
    const LoginJsonData secret{serverData ? serverData->battleMatchingId : "", std::to_string(max_hp)};
    return ToText(LoginData{{"login"}, UserDataManager::GetSessionKey(), cipher.Encrypt(ToText(secret, false))});
}

std::string GameSocket::CreatePacketInitilize(const std::string& player_name, int max_hp) {
    return ToText(SendDataInitPlayer{{"init"}, player_name, max_hp});
}

std::string GameSocket::CreatePacketUnit(int unit1, int unit2, int unit3, int unit4, int unit5) {
    return ToText(PacketDataUnit{{"unit"}, unit1, unit2, unit3, unit4, unit5});
}

std::string GameSocket::CreatePacketGroundCard(int ground_id, const std::string& card_name, int player_no) {
    // In a match the packet goes out without a name. Locally no server can add one, so the form
    // that would be received is built here, with the sender's name in it.
    if (IsNetworkMatch()) return ToText(PacketDataGroundCard{{"ground"}, ground_id, card_name});
    return ToText(RecvGroundCardData{{"ground"}, NameOf(player_no), ground_id, card_name});
}

std::string GameSocket::CreatePacketDamage(const PacketDataDamage& damageData, int player_no) {
    PacketDataDamage packet = damageData;
    // Set on a copy, so it is right whatever command the caller's record held.
    packet.command = "damage";
    if (IsNetworkMatch()) return ToText(packet);
    return ToText(RecvDamageData{{"damage"}, NameOf(player_no), packet.ground_id, packet.damage, packet.cure,
        packet.suit_color, packet.complete_card_num, packet.card_hands, packet.cutin_id, packet.cutin_monsters});
}

std::string GameSocket::CreatePacketJson(const std::string& json, int player_no) {
    if (IsNetworkMatch()) return ToText(SendDataJson{{"json"}, json});
    return ToText(RecvDataJson{{"json"}, NameOf(player_no), json});
}

// ---- what only the battle server gets
void GameSocket::SendInitilize(const std::string& player_name, int max_hp) {
    // Connect stores serverData, so after it the login packet goes out and player_name isn't used.
    SendMessage(serverData ? CreatePacketLogin(max_hp) : CreatePacketInitilize(player_name, max_hp));
}

void GameSocket::SendReady() {
    SendMessage(ToText(ClientDataBase{"ready"}));
}

void GameSocket::SendHeartBeat() {
    SendMessage(ToText(ClientDataBase{"heartbeat"}));
}

void GameSocket::SendUnit(int unit1, int unit2, int unit3, int unit4, int unit5) {
    SendMessage(CreatePacketUnit(unit1, unit2, unit3, unit4, unit5));
}

void GameSocket::SendGroundCard(int ground_id, const std::string& card_name) {
    SendMessage(CreatePacketGroundCard(ground_id, card_name, 0));
}

void GameSocket::SendDamage(PacketDataDamage damageData, int player_no) {
    // Overwrites whatever count the caller gave; both shorter ways below pass through here as
    // well.
    damageData.complete_card_num = 1;
    SendMessage(CreatePacketDamage(damageData, player_no));
}

void GameSocket::SendDamage(int damage, int player_no, int attribute) {
    PacketDataDamage packet;
    packet.damage = damage;
    // The attribute bits travel in card_hands, where Skills look for them; the ground and cut-in
    // ids keep their default of -1.
    packet.card_hands = attribute;
    SendDamage(packet, player_no);
}

void GameSocket::SendCure(int damage) {
    PacketDataDamage packet;
    // The amount goes into cure and damage stays 0, so the receiver needn't deal with negative
    // damage.
    packet.cure = damage;
    packet.card_hands = int(DamageAttribute::CURE);
    SendDamage(packet, 0);
}

void GameSocket::SendTimeSync(int remain) {
    // Wrapped in a json packet like a move, but never looped back: a local battle has no second
    // clock to match.
    if (IsNetworkMatch()) SendJson(ToText(SendDataTimeSync{{"time_sync"}, remain}), 0);
}

void GameSocket::SendJson(const std::string& json, int player_no) {
    SendMessage(CreatePacketJson(json, player_no));
}

// ---- what comes straight back when there is no server
void GameSocket::SendTimeUp() {
    const std::string text = ToText(ClientDataBase{"timeup"});
    // Locally the packet is received at once, as if a server had announced the end of time.
    IsNetworkMatch() ? SendMessage(text) : SetRecvData(text);
}

// In a match the opponent's moves come from the opponent.
void GameSocket::SendMove(const std::string& inner, int player_no) {
    // The move is packed as text inside a json packet. For player_no -1, a local battle gets it
    // back with an empty name, the computer's; in a match nothing is sent, and only the own side's
    // moves go out.
    if (!IsNetworkMatch())
        SetRecvData(CreatePacketJson(inner, player_no));
    else if (player_no >= 0)
        SendMessage(CreatePacketJson(inner, 0));
}

void GameSocket::SendDelayStart() {
    SendMove(ToText(ClientDataBase{"delay_start"}), 0);
}

void GameSocket::SendCombinationWait(int wait_time) {
    SendMove(ToText(SendDataCombinationWait{{"combination_wait"}, wait_time}), 0);
}

void GameSocket::SendSkill(int pos, int suit, int skill_no, std::vector<int> skill_param, int skill_up, int player_no) {
    SendMove(
        ToText(SendDataSkill{{"skill"}, player_no, pos, suit, skill_no, std::move(skill_param), skill_up}), player_no);
}

void GameSocket::SendAttack(int pos, int damage, int attack_type, std::vector<int> param, int player_no) {
    const auto type = SendDataAttack::ATTACK_TYPE(attack_type);
    SendMove(ToText(SendDataAttack{{"attack"}, player_no, pos, damage, type, std::move(param)}), player_no);
}

void GameSocket::SendAddCombination(int pos, int damage, int effect_up, int effect_down, int player_no) {
    SendMove(
        ToText(SendDataAddCombination{{"add_combination"}, player_no, pos, damage, effect_up, effect_down}), player_no);
}

void GameSocket::SendCombination(std::vector<int> attack_list, int damage, int player_no, int wait) {
    SendMove(ToText(SendDataCombination{{"combination"}, player_no, std::move(attack_list), damage, wait}), player_no);
}

void GameSocket::SendDeckCard(int deck_id, const std::string& card_name, int player_no) {
    // The inner player_no is 0 for both sides here; whose card it is shows only in the name on the
    // outer packet.
    SendMove(ToText(PacketDataDeckCard{{"deck"}, 0, deck_id, card_name}), player_no);
}

} // namespace Game
