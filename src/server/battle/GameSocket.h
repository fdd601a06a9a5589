#pragma once
#include "engine/core/Action.h"
#include "engine/core/PerRun.h"
#include "engine/core/Shared.h"

#include <memory>
#include <optional>
#include <string>
#include <vector>

class WebSocket;

namespace Game {

// The one stream of packets that a battle is played by. In a match between two players it goes over the battle server;
// in every other battle each packet comes straight back, and the computer's moves take the same way.
//
// `player_no` is 0 for the own side and -1 for the opponent's.
class GameSocket {
public:
    // ---- the packets and records, in the headers beside this one
    struct ClientDataBase;
    struct LoginData;
    struct LoginJsonData;
    struct SendDataInitPlayer;
    struct PacketDataUnit;
    struct PacketDataGroundCard;
    struct RecvGroundCardData;
    struct PacketDataDamage;
    struct RecvDamageData;
    struct PacketDataDeckCard;
    struct SendDataTimeSync;
    struct SendDataJson;
    struct RecvDataJson;
    struct SendDataSkill;
    struct SendDataAttack;
    struct SendDataAddCombination;
    struct SendDataCombination;
    struct SendDataCombinationWait;
    struct EnemyCardList;
    struct MatchingData;
    struct SendDataMatching;
    struct RecvEndData;
    struct ErrorResponseData;
    struct UserCardData;
    struct BattleConditionData;
    struct BattleResultData;
    struct ItemTypeList;
    struct DeckFriendlyList;
    struct ClassResultData;
    struct CupResultData;
    struct RewardResultData;

    enum class BattleState : int { NONE, WIN, LOSE, DRAW };

    // Why HP change. Skills look at these bits.
    enum class DamageAttribute : int {
        NONE = 0,
        ADD_DAMAGE = 1,
        COMBO = 2,
        POISON = 4,
        BOMB = 8,
        TRAP = 16,
        DRAIN = 32,
        CURE = 64,
        OTHER = 128
    };

    // Where a match is fought.
    struct MatchingServerData {
        std::string battleMatchingId, globalHostName;
        int portNo = 0;
        std::string pathName; // the address that is connected
    };

    // The result of the last battle; a new connection begins a new one.
    static inline PerRun<Shared<BattleResultData>> battleResultData;

    static bool IsNetworkMatch(); // between two players; every other battle runs on this device alone

    using Receive = Action<const std::string&, Action<>>;
    GameSocket(Receive recv_cb, Action<> error_cb);
    ~GameSocket();

    // ---- the connection
    bool Connect(const MatchingServerData& data, Action<> open);
    void Deliver(); // calls back for all that the connection told since the last time: once a frame, before the packets
    void SendMessage(const std::string& text);                                // nothing while it is not open
    void SetRecvData(const std::string& text, Action<> completion = nullptr); // as if it had been received
    void DisConnect();
    bool IsConnected() const;
    int GetState() const; // 0 connecting, 1 open, 2 closing, 3 closed
    // The command of a packet: empty for one that the server refused, none for one that is no packet.
    static std::optional<std::string> GetRecvCommand(const std::string& text);

    // ---- what is sent
    void SendInitilize(const std::string& player_name, int max_hp);
    void SendReady();
    void SendHeartBeat();
    void SendUnit(int unit1, int unit2, int unit3, int unit4, int unit5);
    void SendGroundCard(int ground_id, const std::string& card_name);
    void SendDamage(PacketDataDamage damageData, int player_no);
    void SendDamage(int damage, int player_no, int attribute);
    void SendCure(int damage);
    void SendTimeUp();
    void SendTimeSync(int remain);
    void SendDelayStart();
    void SendCombinationWait(int wait_time);
    void SendSkill(int pos, int suit, int skill_no, std::vector<int> skill_param, int skill_up, int player_no);
    void SendAttack(int pos, int damage, int attack_type, std::vector<int> param, int player_no);
    void SendAddCombination(int pos, int damage, int effect_up, int effect_down, int player_no);
    void SendCombination(std::vector<int> attack_list, int damage, int player_no, int wait);
    void SendDeckCard(int deck_id, const std::string& card_name, int player_no);
    void SendJson(const std::string& json, int player_no);

    // ---- packets as texts
    std::string CreatePacketLogin(int max_hp) const;
    static std::string CreatePacketInitilize(const std::string& player_name, int max_hp);
    static std::string CreatePacketUnit(int unit1, int unit2, int unit3, int unit4, int unit5);
    static std::string CreatePacketGroundCard(int ground_id, const std::string& card_name, int player_no);
    static std::string CreatePacketDamage(const PacketDataDamage& damageData, int player_no);
    static std::string CreatePacketJson(const std::string& json, int player_no);

private:
    struct Inbox;
    void SendMove(const std::string& inner, int player_no);

    std::unique_ptr<WebSocket> _webSocket; // none but in a match between two players
    std::shared_ptr<Inbox> _inbox;         // the connection's own thread fills it
    std::optional<MatchingServerData> serverData;
    Receive OnRecvData;
    Action<> OnErrorDisConnectCallBack, OnOpenCallback;
};

constexpr bool operator&(int attribute, GameSocket::DamageAttribute bit) {
    return (attribute & int(bit)) != 0;
}

} // namespace Game
