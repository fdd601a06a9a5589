#pragma once
#include "app/scene/SceneBase.h"
#include "battle/rules/card/CardDeck.h"
#include "battle/rules/unit/BattleCharacter.h"
#include "battle/rules/unit/EnemyLogic.h"
#include "battle/rules/unit/HpInfo.h"
#include "quest/records/QuestSendData.h"
#include "server/masters/MasterCharacterCardData.h"

#include <mutex>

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
    enum class WINNER_STATE : int { NON, USER, ENEMY, DRAW, WAIT };

    // A chain of units that attack together, while it is open.
    struct ComboWait {
        int combo_num = 0, damage = 0;
        Clock::Time combo_timer = *dateTimeNow; // when the last one joined
        int combo_timer_delta = 0;
        std::vector<int> monster_list; // their positions; empty when no chain is open
        ATTRIBUTE attribute{};
    };

    // ---- the battle, for rules and skills
    static inline PerRun<Clock::Time> dateTimeNow{Clock::Now()};     // of this frame; all timers of a battle read it
    static Ref<BattleScene> GetScene();                              // none while no battle is shown
    static std::vector<Ref<DeckCharacter>> GetCharacter(bool enemy); // by position, none for an empty place
    static SkillBase::StateList& GetSkillState(bool enemy) { return enemy ? *enemy_skill_state : *user_skill_state; }
    static Ref<DeckCharacter> Unit(int pos, bool enemy); // none also for a position that is no place

    static inline PerRun<Shared<GameSocket>> clientSocket;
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

    // ---- assets, registered before the scene opens
    static void SetImageIdList(AssetResourceManager& assets);
    static void SetStageBG(AssetResourceManager& assets);
    static void SetStageBGM(AssetResourceManager& assets);

    // ---- the scene
    void OnCreated() override;
    void OnStart() override;
    void OnOpening() override;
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

    // ---- chains
    int CheckCombo(int pos, bool enemy) const;
    ATTRIBUTE GetAttribute(int pos, bool enemy) const;
    void CombinationAttackChance(int pos, bool flag, bool enemy);
    ComboWait comboWait, enemyComboWait;

    // ---- results
    void DispWinnerDialog();
    void DispLoserDialog();
    void DispDrawDialog();
    void ExitGame(bool toBack);

    void CutinSkillAnime(int slot, int suit, bool enemy, Action<> end);

    // ---- waits; they end with the battle
    void WaitSecond(float sec, Action<> end);
    void WaitAnime(Ref<Animator> animator, Action<> end);
    void WaitSound(int serial, Action<> end);

    // ---- parts of the scene
    Ref<SceneObject> UserObject, EnemyObject, UICanvas;
    std::vector<Ref<SceneObject>> CardBaseList;
    std::vector<Ref<CardDeck>> deck_list;
    Ref<HpInfo> UserHp, EnemyHp;
    Ref<BattleCardGround> battleCardGround;
    Ref<DummyLine> dummyLine;
    Vector3 setCardPos;                 // where the last card was let go
    std::vector<int> deck_special_list; // the hand slots that a skill may still change

private:
    // ---- the queue: any thread adds to it, the main thread handles it once a frame
    static void OnRecvData(const std::string& text, Action<> completion);
    static void OnConnectionClosed();
    static void PropRecvQueueTask();
    static inline PerRun<std::vector<std::string>> recvQueue;
    static inline std::recursive_mutex recvQueueLock;
    static inline PerRun<Action<bool>> startAction; // until the start is settled
    static inline PerRun<bool> is_connection_error;
};

} // namespace Game
