/*
 * Turns the texts that arrive from the connection into calls on the battle. OnRecvData cuts them
 * into packets and queues them; StartPropRecvQueueTask empties the queue once per frame, and
 * PropRecvQueueTask looks up each command in a table of handlers. Some handlers work without a
 * scene and prepare the battle, answering through startAction; those made with OnField need a
 * scene that has started and otherwise drop the packet. Even the end of the connection goes
 * through the queue, so order is kept.
 */
#include "app/scene/Root.h"
#include "app/scene/SceneBaseTask.h"
#include "battle/scene/BattleScene.h"
#include "framework/data/JsonUtil.h"
#include "server/battle/GameSocketResults.h"
#include "server/masters/MasterDataManager.h"
#include "server/records/match/BaseMatchingData.h"
#include "server/save/UserSaveData.h"

namespace Game {

static constexpr int handSlots = 3;

// Packets that name their sender are told apart by this name, others by player_no.
static bool IsOwn(const std::string& uniqueName) {
    return uniqueName == UserSaveData::Get().userUniqueName;
}

// None for one that can't be in the game: names come from the other player.
static Shared<CardData> ReadCard(const std::string& name) {
    // Accepts suits 1 to 5, numbers 1 to 9 and the known special types. Suit 3 with number 9
    // passes, with number 10 it gives none, so callers have to check the result.
    const auto card = CardDeck::GetCardData(name);
    const int type = int(card->SpecialType());
    const bool isCard = card->suit >= 1 && card->suit <= 5 && card->no >= 1 && card->no <= 9;
    return isCard && type >= 0 && type <= int(SpecialCard::SpecialCardType::Release) ? card : nullptr;
}

// ---- the queue
// Several packets can come in one text. A brace in a player's name is none of theirs.
void BattleScene::OnRecvData(const std::string& text, Action<>) {
    // Walks through the text and remembers whether it is inside quotes. From {"a":1}{"b":2} it
    // cuts the first packet after its closing brace; the second is what remains after the loop.
    bool isQuoted = false;
    size_t from = 0;
    for (size_t i = 0; i < text.size(); ++i) {
        if (text[i] == '"')
            isQuoted = !isQuoted;
        else if (isQuoted && text[i] == '\\')
            ++i;
        else if (!isQuoted && text[i] == '}' && i > 0 && text.compare(i + 1, 1, "{") == 0) {
            // Cuts only where a closing brace is directly followed by an opening one. Nested
            // objects end in two closing braces or a comma and stay whole.
            recvQueue->push_back(text.substr(from, i + 1 - from));
            from = i + 1;
        }
    }
    // The rest is always queued, which is also how a text with a single packet gets in.
    recvQueue->push_back(text.substr(from));
}

Routine BattleScene::StartPropRecvQueueTask() {
    // Remembers the connection this routine was started for. When another takes its place, the
    // routine ends and can't empty the queue of the next battle.
    const auto battle = *clientSocket;
    while (*clientSocket == battle) {
        co_await NextFrame();
        // Asked again, because the connection may have changed during the frame that was waited
        // for.
        if (*clientSocket == battle) Guard(PropRecvQueueTask); // after a packet that fails the next frame goes on
    }
}

// ---- what each packet does
struct BattleScene::Handlers {
    // What came inside "json" is a move of its sender, whatever it says itself.
    using Handler = std::function<void(const std::string& text, std::optional<int> player)>;

    // Reads the text into its packet type and corrects the fields that type has; a type without
    // player_no, damage or cure skips that step. Text that can't be read makes value() throw.
    template <class Packet> static Packet Read(const std::string& text, std::optional<int> player) {
        auto packet = Kesh::JsonUtil::FromJson<Packet>(text, true).value();
        if constexpr (requires { packet.player_no; })
            if (player) packet.player_no = *player;
        if constexpr (requires { packet.damage; }) packet.damage = ToDamage(packet.damage);
        if constexpr (requires { packet.cure; }) packet.cure = ToDamage(packet.cure);
        return packet;
    }
    // For packets that must work before there is a scene, or without one.
    template <class Packet> static Handler Always(void (*handle)(const Packet&)) {
        return [handle](auto& text, auto player) { handle(Read<Packet>(text, player)); };
    }
    // The packet is read first and the scene asked afterwards. If the scene is missing or not
    // built yet, the packet is dropped and not kept for later.
    template <class Packet> static Handler OnField(void (BattleScene::*handle)(const Packet&)) {
        return [handle](auto& text, auto player) {
            const auto packet = Read<Packet>(text, player);
            if (auto scene = GetScene(); scene && scene->isStart) ((*scene).*handle)(packet);
        };
    }
    // For commands that say everything by their name: the text isn't read at all.
    static Handler OnField(void (BattleScene::*handle)()) {
        return [handle](auto&, auto) {
            if (auto scene = GetScene(); scene && scene->isStart) ((*scene).*handle)();
        };
    }
    // Goes into battleResultData and not into the scene, so the result can be read without one.
    template <class Result> static void KeepResult(const Result& result) {
        (*GameSocket::battleResultData)->resultData = result;
    }

    static const std::map<std::string, Handler, std::less<>> all;
    // Each name here needs an entry in the table as well, because RecvJson looks it up with at,
    // which throws otherwise. "json" is left out, so one such packet can't hold another.
    static bool IsMove(std::string_view command) {
        static constexpr std::string_view moves[] = {
            "skill", "attack", "add_combination", "combination", "combination_wait", "deck", "delay_start"};
        return std::ranges::count(moves, command) > 0;
    }
    // Does the move at once. At the end of the queue it would come after cards that were played later.
    static void RecvJson(const GameSocket::RecvDataJson& packet) {
        const auto command = GameSocket::GetRecvCommand(packet.json);
        if (command && IsMove(*command)) all.at (*command)(packet.json, IsOwn(packet.user_unique_name) ? 0 : -1);
    }
};

// Commands that are missing in this table do nothing here, but PropRecvQueueTask still hands their
// text to onPacket.
const std::map<std::string, BattleScene::Handlers::Handler, std::less<>> BattleScene::Handlers::all = {
    {"json", Always(RecvJson)},
    // the way into the battle
    {"unit", Always(RecvUnit)},
    {"match", Always(RecvMatch)},
    {"matching", Always(RecvMatching)},
    {"heartbeat", [](auto&, auto) { (*clientSocket)->SendHeartBeat(); }},
    {"disconnect", Always(RecvDisconnect)},
    {"start",
        [](auto&, auto) {
            // From here on the start can't fail any more. With the action gone, a later disconnect
            // leads to the scene's error dialog.
            startAction = nullptr;
            if (auto scene = GetScene()) scene->task->ReadyEnd();
        }},
    {"delay_start", OnField(&BattleScene::RecvGameDelayStart)},
    // moves
    {"deck", OnField(&BattleScene::RecvDeckCard)},
    {"ground", OnField(&BattleScene::RecvGroundCard)},
    {"damage", OnField(&BattleScene::UserDamage)},
    {"skill", OnField(&BattleScene::RecvSkill)},
    {"attack", OnField(&BattleScene::RecvAttack)},
    {"add_combination", OnField(&BattleScene::RecvAddCombination)},
    {"combination", OnField(&BattleScene::RecvCombination)},
    {"combination_wait", OnField(&BattleScene::RecvCombinationWait)},
    // time and end
    {"time_sync", OnField(&BattleScene::RecvTimeSync)},
    {"timeup", OnField(&BattleScene::RecvTimeUp)},
    {"win", OnField(&BattleScene::DispWinnerDialog)},
    {"lose", OnField(&BattleScene::DispLoserDialog)},
    {"end", OnField(&BattleScene::RecvGameEnd)},
    {"result_classmatch", Always(KeepResult<GameSocket::ClassResultData>)},
    {"result_cupmatch", Always(KeepResult<GameSocket::CupResultData>)},
    {"result_rewardmatch", Always(KeepResult<GameSocket::RewardResultData>)},
};

void BattleScene::PropRecvQueueTask() {
    (*clientSocket)->Deliver();
    // The connection is asked each time round, because a handler may end the battle while packets
    // are still waiting.
    while (!recvQueue->empty() && *clientSocket) {
        // Taken out before it is handled. If the handler throws, the packet doesn't come again in
        // the next frame, and RecvDisconnect can clear the queue while its own text is still in
        // use.
        const std::string text = std::move(recvQueue->front());
        recvQueue->pop_front();
        const auto command = GameSocket::GetRecvCommand(text);
        const auto handler = Handlers::all.find(command.value_or(""));
        if (handler != Handlers::all.end()) handler->second(text, std::nullopt);
        (*onPacket)(text);
    }
}

// ---- the connection
// Its end has a place among the packets: what came before it may have decided the battle.
void BattleScene::OnConnectionClosed() {
    recvQueue->push_back(R"({"command": "disconnect"})");
}

// The connection is lost, or the opponent has left before the start. Further packets say nothing new.
void BattleScene::RecvDisconnect(const GameSocket::ClientDataBase&) {
    (*clientSocket)->DisConnect();
    recvQueue->clear();
    // Still on the way into the battle: whoever waits for the start gets false. The action is
    // emptied before it is called, so it can't be answered twice.
    if (*startAction) return std::exchange(*startAction, nullptr)(false);
    if (auto scene = GetScene(); scene && scene->isStart) scene->DispConnectErrorDialog();
}

// ---- the opponent
void BattleScene::RecvMatch(const GameSocket::SendDataMatching& packet) {
    player_no = packet.player_no;
    // Starts as zeros, so missing or empty places are sent as 0. With three units the last two
    // numbers stay 0, and units beyond the array are left out.
    std::array<int, places> images{};
    for (size_t i = 0; i < std::min(unit_list->size(), images.size()); ++i)
        if (auto& unit = unit_list->at(i)) images[i] = unit->GetMasterCharacterData()->imageId;
    (*clientSocket)->SendUnit(images[0], images[1], images[2], images[3], images[4]);
}

// A place without a unit has the number 0. One that the tables lack can't fight either.
static bool IsKnown(int unit) {
    return MasterDataManager::GetMasterCharacterData(unit) != nullptr;
}

void BattleScene::RecvMatching(const GameSocket::MatchingData& packet) {
    enemy_name = packet.user_name;
    enemy_title = MasterDataManager::GetUserTitleName(packet.user_title_id);
    enemy_hp_max = packet.max_hp;
    enemy_unit_list->clear();
    // A unit that isn't known becomes an empty entry. Skipping it would move the following units
    // up and make the leader's place wrong.
    for (auto& card : packet.enemy_card_list)
        enemy_unit_list->push_back(
            IsKnown(card.character_card_id) ? std::make_shared<GameSocket::UserCardData>(card) : nullptr);
    // The packet counts places from 1, the lists from 0: leader 3 is index 2. A 0 becomes -1, for
    // which PlaceOfLeader finds a substitute.
    enemy_leader = packet.leader_id - 1;
    enemy_assist_hp = packet.assist_hp;
    enemy_assist_atk = packet.assist_atk;
    stage_bgm = packet.bgm_region;
    stage_id = packet.background_region;
    (*startAction)(true); // it can still fail, until the server starts both
}

// The computer's deck, at the levels of its units.
void BattleScene::TakeOpponent(const QuestEnemyDeckData& deck) {
    // Only appends, so RecvUnit empties the list beforehand. The entry is made before the check,
    // which keeps a place for units that are not known.
    for (auto& card : deck.enemyCardList) {
        auto& unit = enemy_unit_list->emplace_back();
        if (!IsKnown(card.masterCharacterId)) continue;
        unit = std::make_shared<GameSocket::UserCardData>(card.masterCharacterId, card.characterLevel);
        unit->skillLv = card.skillLevel;
    }
    enemy_leader = deck.leaderId - 1;
    enemy_name = deck.questDeckName;
    enemy_assist_atk = deck.assistAtk;
    enemy_assist_hp = deck.assistHp;
    (*enemyLogic)->SetWaitTime(deck.cpuSpeed);
}

static void TakeUsualOpponent() {
    // Pairs of unit and level, for a battle that brings no quest or match data.
    static constexpr std::pair<int, int> units[] = {{1019, 15}, {1024, 20}, {4011, 15}, {3013, 15}, {5024, 20}};
    for (auto [id, level] : units)
        BattleScene::enemy_unit_list->push_back(std::make_shared<GameSocket::UserCardData>(id, level));
    BattleScene::stage_id = 1;
}

void BattleScene::RecvUnit(const GameSocket::PacketDataUnit&) {
    enemy_unit_list->clear();
    // The usual opponent sets neither leader nor assist, so values from an earlier battle must not
    // remain.
    enemy_leader = 0, enemy_assist_atk = 0, enemy_assist_hp = 0;
    const auto mode = Root::Get()->battle_mode;
    if (mode == Root::BATTLE_MODE::SOLO_AUTO && *questData) {
        auto& quest = *(*questData)->questStartData;
        enemy_title = "";
        // One deck per wave, counted from 0: with three decks, waves 0 to 2 find one. After the
        // last, the opponent's list stays empty.
        if (now_wave < quest.enemyDeckCount) TakeOpponent(quest.enemyDeckList.at(size_t(*now_wave)));
        stage_id = (*questData)->questSectionData->questRegion;
        stage_bgm = *stage_id;
    } else if (mode == Root::BATTLE_MODE::CPU_MATCHING && *startData) {
        auto& match = **startData;
        if (match.enemyDeckCount > 0) TakeOpponent(match.enemyDeckList.at(0));
        enemy_title = MasterDataManager::GetUserTitleName(match.userTitleId);
        stage_id = match.backgroundRegion;
        stage_bgm = match.bgmRegion;
    } else {
        TakeUsualOpponent();
    }
    // Unlike in RecvMatching, the action is removed as it is called, since no server has to
    // confirm this start.
    std::exchange(*startAction, nullptr)(true);
}

// ---- moves of the hand and the field
void BattleScene::RecvDeckCard(const GameSocket::PacketDataDeckCard& packet) {
    const auto card = ReadCard(packet.card_name);
    // The player's own cards are shown already and are passed over. The check of deck_id keeps
    // SetDeckCard within its three places.
    if (packet.player_no == player_no || !card || packet.deck_id < 0 || packet.deck_id >= handSlots) return;
    SetDeckCard(*card, packet.deck_id);
    // The last argument tells whether play is still to begin, that is, fewer than two reports have
    // been counted.
    if (GameSocket::IsNetworkMatch()) CardDeck::SpecialCardMarkCheck(*card, true, waitStart < 2);
}

void BattleScene::RecvGroundCard(const GameSocket::RecvGroundCardData& packet) {
    const auto card = ReadCard(packet.card_name);
    // The server sends the player's own cards back too, and this is where they reach the unit. The
    // sender's name decides which side the place belongs to.
    const auto unit = Unit(packet.ground_id, !IsOwn(packet.user_unique_name));
    if (card && unit) unit->SetCard(card);
}

// ---- the end, as the battle server sees it
void BattleScene::RecvGameEnd(const GameSocket::RecvEndData& packet) {
    enum { byHp = 1, opponentGone = 2, byTime = 3 };
    if (packet.win_reason == opponentGone) {
        Winner->Find("OpponentGone")->SetActive(true); // no hit and no clock tells why it is over
        return DispWinnerDialog();
    }
    // Other reasons leave the battle as it is.
    if (packet.win_reason != byHp && packet.win_reason != byTime) return;
    // An end by HP or time without a winner's name is a draw, so this has to come before the names
    // are compared.
    if (packet.winner_unique_name.empty()) return DispDrawDialog();
    IsOwn(packet.winner_unique_name) ? DispWinnerDialog() : DispLoserDialog();
}

} // namespace Game
