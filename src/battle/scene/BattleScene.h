#pragma once
#include "app/scene/SceneBase.h"
#include "battle/rules/card/CardDeck.h"
#include "battle/rules/unit/BattleCharacter.h"
#include "battle/rules/unit/EnemyLogic.h"
#include "battle/rules/unit/HpInfo.h"
#include "server/masters/MasterCharacterCardData.h"
#include "server/records/quest/QuestSendData.h"

#include <array>
#include <deque>

class Canvas;

namespace Game {
class BattleCardGround;
class DummyLine;
class MenuDialog;
struct MatchingCpuStartData;
struct MatchingWaitSceneData;

// One battle, from its set-up to its result. Both sides' moves arrive as packets in one queue and are handled in their
// order, so that both players see the same battle.
//
// What the next wave of a quest goes on with, and what the rules and skills ask for, is static.
class BattleScene : public SceneBase {
public:
    FIELDS(SceneBase, BgCanvas, CutinCanvas, UICanvas, SkillCanvas, UserObject, EnemyObject, CardGround, Winner, Loser,
        Draw, BattleEnd, ConnectError)

    enum class WINNER_STATE : int { NON, USER, ENEMY, DRAW, WAIT };
    class CutinSound;

    static constexpr int places = 5; // of each side

    // ---- the battle, for rules and skills
    static inline PerRun<Clock::Time> dateTimeNow;                   // of this frame; all timers of a battle read it
    static Ref<BattleScene> GetScene();                              // none while no battle is shown
    static std::vector<Ref<DeckCharacter>> GetCharacter(bool enemy); // by position, none for an empty place
    static SkillBase::StateList& GetSkillState(bool enemy) { return enemy ? *enemy_skill_state : *user_skill_state; }
    static Ref<DeckCharacter> Unit(int pos, bool enemy); // none also for a position that is no place

    static inline PerRun<Shared<GameSocket>> clientSocket;
    static inline PerRun<Event<const std::string&>> onPacket; // after each one: both players hold the same now
    static inline PerRun<Shared<EnemyLogic>> enemyLogic;
    static inline PerRun<int> player_no;
    static inline PerRun<SkillBase::StateList> user_skill_state, enemy_skill_state;
    static inline PerRun<UnitList> unit_list, enemy_unit_list;
    static inline PerRun<std::vector<int>> unit_image_list;
    static inline PerRun<std::vector<Ref<BattleCharacter>>> character_list;
    static inline PerRun<std::vector<Ref<EnemyCharacter>>> enemy_list;

    static inline PerRun<std::string> user_name{"自分の名前"}, user_title, enemy_name{"対戦者"}, enemy_title;
    static inline PerRun<int> user_hp_max{3000}, enemy_hp_max{3000}, unit_leader, enemy_leader;
    static inline PerRun<int> user_assist_atk, user_assist_hp, enemy_assist_atk, enemy_assist_hp;
    static inline PerRun<int> stage_id{1}, stage_bgm{1};
    static inline PerRun<bool> tutorial_flag;

    // ---- what goes on from wave to wave
    static inline PerRun<Shared<QuestSendData>> questData;
    static inline PerRun<Shared<MatchingCpuStartData>> startData;
    static inline PerRun<int> now_wave, now_remain, now_damage, skill_count, totalTime;

    // ---- the start, in one of three ways; `end` learns whether there is an opponent
    static void StartSoloMode(Shared<QuestSendData> data, Action<bool> end);
    static void StartCpuMode(Shared<MatchingCpuStartData> data, Action<bool> end);
    static void StartMachingMode(Shared<MatchingWaitSceneData> data, Action<bool> end);
    static void Disconnect();
    static void Forget(); // hangs up, and leaves nothing that could get into another battle

    // ---- assets, registered before the scene opens
    static void SetImageIdList(AssetResourceManager& assets);
    static void SetStageBG(AssetResourceManager& assets);
    static void SetStageBGM(AssetResourceManager& assets);

    // ---- the scene
    void OnCreated() override;
    void OnStart() override;
    void OnOpening() override;
    bool AwaitsOthers() const override;
    void OnFrame() override;
    void OnDestroyed() override;

    // ---- hand cards and field
    void DrawDeck(Ref<CardDeck> deck, bool start);
    void SetCard(Shared<CardData> card, int pos);
    void GuideDeck(int pos); // -1: none
    void EndCardDrag();
    void InitMenuDialog(Ref<SceneObject> obj);

    // ---- HP
    void SetDamage(int damage, bool enemy, GameSocket::DamageAttribute attribute); // below 0 heals
    void AddDamage(int pos, int damage, bool enemy);

    // ---- results
    void DispWinnerDialog();
    void DispLoserDialog();
    void DispDrawDialog();
    void ExitGame(bool toBack);
    WINNER_STATE winnerState = WINNER_STATE::NON;

    void CutinSkillAnime(int slot, int suit, bool enemy, Action<> end);
    static void ShowInColour(const Ref<SceneObject>& effect, int colour); // it has a child for each; 0 is for none

    // ---- waits; they end with the battle
    void WaitSecond(float sec, Action<> end);
    void WaitAnime(Ref<Animator> animator, Action<> end);
    void WaitSound(int serial, Action<> end);
    static Until CouldBeRead(const Ref<SceneObject>& last); // before another one takes its place

    // ---- parts of the scene
    Ref<SceneObject> UserObject, EnemyObject, UICanvas, SkillCanvas;
    std::vector<Ref<SceneObject>> CardBaseList;
    std::vector<Ref<CardDeck>> deck_list;
    Ref<HpInfo> UserHp, EnemyHp;
    Ref<BattleCardGround> battleCardGround;
    Ref<DummyLine> dummyLine;
    Vector3 setCardPos;                 // where the last card was let go
    std::vector<int> deck_special_list; // the hand slots that a skill may still change

private:
    using Attribute = GameSocket::DamageAttribute;
    template <class T> using BothSides = std::array<T, 2>; // the player's and the opponent's: effects[enemy]

    // ---- the start and the packets
    struct Handlers;
    static void BeginBattle(Action<bool> end);
    static void BeginFirstWave();
    static void BeginAlone();
    static void UserDataInit();
    static void TakeOpponent(const QuestEnemyDeckData& deck);
    static void OnRecvData(const std::string& text, Action<> completion);
    static void OnConnectionClosed();
    static Routine StartPropRecvQueueTask();
    static void PropRecvQueueTask();
    static inline PerRun<std::deque<std::string>> recvQueue; // the oldest first
    static inline PerRun<Action<bool>> startAction;          // until the start is settled

    static void RecvUnit(const GameSocket::PacketDataUnit&);
    static void RecvDisconnect(const GameSocket::ClientDataBase&);
    static void RecvMatch(const GameSocket::SendDataMatching& packet);
    static void RecvMatching(const GameSocket::MatchingData& packet);
    void RecvDeckCard(const GameSocket::PacketDataDeckCard& packet);
    void RecvGroundCard(const GameSocket::RecvGroundCardData& packet);
    void RecvGameEnd(const GameSocket::RecvEndData& packet);
    void RecvGameDelayStart(const GameSocket::ClientDataBase&);
    void RecvTimeSync(const GameSocket::SendDataTimeSync& packet);
    void RecvTimeUp(const GameSocket::ClientDataBase&);
    void RecvSkill(const GameSocket::SendDataSkill& packet);
    void RecvAttack(const GameSocket::SendDataAttack& packet);
    void RecvAddCombination(const GameSocket::SendDataAddCombination& packet);
    void RecvCombination(const GameSocket::SendDataCombination& packet);
    void RecvCombinationWait(const GameSocket::SendDataCombinationWait& packet);
    void UserDamage(const GameSocket::RecvDamageData& packet);

    // ---- the field
    void CardInit();
    void SetUnits();
    void SetHp();
    void SetEffects();
    void PlayerInfo(const Ref<SceneObject>& parent, bool enemy);
    void SetCardImage(const CardData& card, int pos);
    void SetDeckCard(const CardData& card, int pos);
    void StartBGM(int no); // 1 of the stage, 2 for a victory, 3 for all else
    AssetResourceManager& Assets() const;
    static int PlaceOfLeader(bool enemy); // -1 without any unit
    static Shared<Sprite> LargePicture(const DeckCharacter& unit);

    // ---- the menu
    void SetMenu();
    void OpenMenu();
    void CloseMenu();
    void GiveUp();

    // ---- the opening
    void StartPlay();
    void SetOpening(Action<> end);
    void SetOpeningPlayer(bool enemy);
    void SetOpeningMember(bool enemy);
    void FreeOpening(const Ref<SceneObject>& opening);
    Routine ShowField();

    // ---- the clock
    void DispTimeRemain(int time); // starts it with so many seconds; -1 goes on
    void ShowTime(int seconds);
    void SetTimeClockHands(int remain, int duration);
    void TurnClockRing(int seconds);
    void DispWarning();
    void ShowWarning(bool enemy);
    void CheckHandHint();

    // ---- attacks
    void Attack(int pos, int damage, bool enemy, Attribute attribute, Action<> end);
    void AttackAnime(int pos, bool enemy, Action<> end);
    Ref<SceneObject> ShowEffect(const std::string& id, const std::string& group, bool enemy, float y);
    void ShowHit(const std::string& id, const std::string& group, int pos, bool enemy);
    void Hit(int pos, int damage, bool enemy, Attribute attribute);
    void ApplyDamage(int damage, bool enemy, Attribute attribute);
    void DispHpAdvance();

    // ---- chains
    struct ComboWait {
        std::vector<int> monster_list; // the positions of its units; empty when no chain is open
        ATTRIBUTE attribute{};
        int damage = 0;
        Clock::Time until = Clock::Time::max(); // others can join
    };
    BothSides<ComboWait> comboWait;
    BothSides<std::vector<int>> closed; // positions of chains that are not announced yet
    ATTRIBUTE GetAttribute(int pos, bool enemy) const;
    int CheckCombo(int pos, bool enemy) const;
    void AddComboList(int pos, int value, bool enemy); // a circle is complete
    void EndCombo(bool enemy);
    void DropChains();   // at the end of the battle: nobody joins or hits any more
    void PollingTimer(); // closes them when their time is up
    void SetComboNum();
    void SetComboRemain();
    void AttackChance();
    void CombinationAttackChance(bool enemy);
    void CombinationAttackWait(const std::vector<int>& slots, bool enemy, Action<> end);
    void CombinationAttack(const GameSocket::SendDataCombination& combination, bool success);
    void BreakCombination(const Ref<SceneObject>& arrow, bool enemy);

    // ---- the end
    struct LastHit {
        int damage = 0;
        Attribute attribute{};
    };
    BothSides<LastHit> lastHit;        // what took a side's last HP
    bool EndPlay(WINNER_STATE winner); // false when it has ended before
    void DispResult(const Ref<SceneObject>& panel, WINNER_STATE winner, GameSocket::BattleState state, int music);
    void ShowDecision(Action<> end);
    void ShowResult(const Ref<SceneObject>& panel, int music);
    void DispBattleEndDialog();
    void DispConnectErrorDialog();
    void RecordResult(GameSocket::BattleState state);
    Routine SendMatchingCpuResult();
    Routine ExitWhenCounted();

    Ref<SceneObject> BgCanvas, CutinCanvas, CardGround;
    Ref<SceneObject> Winner, Loser, Draw, BattleEnd, ConnectError;
    Ref<SceneObject> NotInputFieldObj; // blocks the field while it is shown
    std::vector<Ref<Image>> enemy_deck_list;
    std::vector<Ref<SceneObject>> guide_list;
    Ref<MenuDialog> menuDialog;

    std::vector<Ref<Animator>> effect_attack_list;       // the player's arrows, then the opponent's
    BothSides<Ref<SceneObject>> combination_bom, floors; // what lights up for a combination, and when HP are few
    BothSides<Ref<SceneObject>> cutin_skill_list;        // the one that plays
    BothSides<int> warning{};                            // how few: 0 to 3

    int waitStart = 0;      // signals that the opening can begin: it needs two
    bool isStart = false;   // the field stands
    bool wait_exit = false; // the result is on its way to the server
    bool saveMultiTouch = false;

    std::optional<Clock::Time> start_timer; // of the clock; none before it runs
    Clock::Time game_timer;                 // when it reaches 0
    int last_time = 0, dispTimeRemain = -1, dispComboRemain = -1;
    int time_limit = 300; // in which the clock's hand goes round

    struct Announced {
        GameSocket::SendDataCombination combination;
        bool isResolved = false; // it has clashed with another one
    };
    std::deque<Announced> announced; // what will hit, the oldest first
    int combination_wait = 2000;     // milliseconds from the announcement to the hit
};

} // namespace Game
