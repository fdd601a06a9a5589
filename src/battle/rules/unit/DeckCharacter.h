#pragma once
#include "battle/rules/card/CardData.h"
#include "battle/scene/protocol/GameSocketUserCardData.h"
#include "battle/skills/SkillBase.h"
#include "engine/scene/Component.h"

#include <map>

class Animator;
class Clip;
class Image;
class SceneObject;
class Sprite;

namespace Game {

// A unit on the field with its magic circle: the cards that the players drop on it. Three that belong together make it
// attack. BattleCharacter is the player's form, EnemyCharacter the opponent's.
class DeckCharacter : public Component {
public:
    class SkillGauge;
    class StateIcon;
    class CharacterParts;

    Ref<SceneObject> IconMonster, Effect_mc, Combinations4Base, McParts, MagicCircleMat, Effect_circle;
    Ref<Image> MonsterIcon;

    std::map<int, Shared<CardData>> hand_list; // the circle: slots 1 to 3, 4 with a fourth card
    int set_pos = 0;                           // 0 to 4
    int character_id = 0;                      // its picture; 0 for an empty place
    Shared<GameSocket::UserCardData> unitData; // none for an empty place
    bool leader = false;
    bool set_enemy = false;                        // on the opponent's side
    const MasterCharacterCardData* spec = nullptr; // null for an empty place
    UnitStatus status;
    int attack = 0; // with the deck's assistance
    SkillBase::SkillList skill_list;
    SpecialCard::ParamList specialParamList; // of the cards in the circle
    SpecialCard::StateList specialStateList; // what lies on the position
    Ref<SkillGauge> spGauge;
    Ref<StateIcon> stateIcon;

    // ---- what each side does in its own way
    virtual void SetCharacter(int character);
    virtual void SetDeckCard(Shared<GameSocket::UserCardData> data, int pos, bool leader, int assist_atk) = 0;
    virtual void AttackAnime(Action<> end, Action<> next);
    virtual void SetCard(Shared<CardData> card) = 0;   // dropped on the unit
    virtual void CheckHand(Shared<CardData> card) = 0; // arrives in the circle
    virtual void ClearHand();

    // ---- the circle
    static int CardDist(int c1, int c2, int dir); // on the ring of nine; `dir` 0: the shorter way
    static int DistCard(int c, int dist);
    CardList Cards() const; // of the circle, in their order
    int CheckSkill(Shared<CardData> card) const;
    CardList CheckSkillHint() const;
    void CheckSpecialCard();

    // ---- what is seen of it
    static void Initialize(AssetResourceManager& assets); // the pictures and clips that all units share
    void SetAnime(Ref<SceneObject> parts, int no, Action<> end);
    void SetPartsAnime(int kind, Action<> end);
    void SetMagicCircleMatAnime(int type, Action<> end);
    void SetEffectAnime(int kind, Action<> end);
    void SetReachAnime(int kind, Action<> end);
    void SetMagicCircleAnime();
    void SetEffectCircle(bool flag);

    void OnCreated() override;

protected:
    // What both sides' SetDeckCard begins with.
    void SetUnit(Shared<GameSocket::UserCardData> data, int pos, bool isLeader, int assist_atk, bool enemy);
};

} // namespace Game
