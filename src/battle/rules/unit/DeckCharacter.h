#pragma once
#include "battle/rules/card/CardData.h"
#include "battle/rules/unit/UnitPictures.h"
#include "battle/skills/SkillBase.h"
#include "engine/scene/Component.h"
#include "engine/time/Clock.h"
#include "server/battle/GameSocketUserCardData.h"

#include <map>

class Image;
class SceneObject;

namespace Game {

// A unit on the field with its magic circle: the cards that the players drop on it. Three that belong together make it
// attack. Both sides play by the same rules; BattleCharacter is the player's form, EnemyCharacter the opponent's.
class DeckCharacter : public Component {
public:
    FIELDS(Component, IconMonster, Effect_mc, Combinations4Base, McParts, MonsterIcon)
    class SkillGauge;

    Ref<SceneObject> IconMonster, Effect_mc, Combinations4Base, McParts, MagicCircleMat, Effect_circle;
    Ref<Image> MonsterIcon;

    std::map<int, Shared<CardData>> hand_list; // the circle: slots 1 to 3, 4 with a fourth card
    int now_type = 3;                          // cards of the circle: 4 once a hand of four has begun
    int set_pos = 0;                           // 0 to 4
    int character_id = 0;                      // its picture; 0 for an empty place
    Shared<GameSocket::UserCardData> unitData; // none for an empty place
    bool leader = false;
    const bool set_enemy;                          // on the opponent's side
    const MasterCharacterCardData* spec = nullptr; // null for an empty place
    UnitStatus status;
    int attack = 0; // with the deck's assistance
    SkillBase::SkillList skill_list;
    SpecialCard::ParamList specialParamList; // of the cards in the circle
    SpecialCard::StateList specialStateList; // what lies on the position
    Ref<SkillGauge> spGauge;
    struct Factors { // of its attack
        double up = 1, down = 1;
        bool operator==(const Factors&) const = default;
    };
    struct {
        Factors worth;           // when it was last painted
        Clock::Time keptUntil{}; // whatever changes: an attack is on its way
    } aura;

    explicit DeckCharacter(bool enemy) : set_enemy(enemy) {}
    virtual void SetDeckCard(Shared<GameSocket::UserCardData> data, int pos, bool leader, int assist_atk);
    void OnCreated() override;

    // ---- the circle
    void SetCard(Shared<CardData> card);   // dropped on the unit
    void CheckHand(Shared<CardData> card); // arrives in the circle
    void ClearHand();
    CardList Cards() const;                         // in their order
    int CheckHandPoint(const CardData& card) const; // how well a card would serve the unit, from -2 to 4
    static int CardDist(int c1, int c2, int dir);   // on the ring of nine; `dir` 0: the shorter way
    static int DistCard(int c, int dist);

    // ---- what is seen of it
    virtual void ShowSkillHand() {} // the cards that fire a skill; only the player sees any
    static inline PerRun<UnitPictures> pictures;
    static void Initialize(const AssetResourceManager& assets);
    static void Release(); // with the battle
    void SetMagicCircleAnime();
    void AttackAnime(Action<> end, Action<> next);

protected:
    // What cards have in common. It chooses how a complete circle attacks, how one glows that waits for its last card,
    // and what its hand is called.
    struct Pattern {
        bool flash = true, same = true, straight = true; // one colour, one number, a run
        bool IsAny() const { return flash || same || straight; }
        int Kind() const { return same ? 1 : straight ? 3 : 2; }
        int Reach() const { return flash ? (same ? 4 : straight ? 5 : 2) : same ? 1 : 3; }
        int Label() const { return same ? 0 : flash ? (straight ? 3 : 1) : straight ? 2 : 4; }
    };
    static Pattern PatternOf(const CardList& cards);
    int CheckSkill(Shared<CardData> card) const; // cards of the skill's hand that goes on with this one; 0 without any
    CardList CheckSkillHint() const;
    void CheckSpecialCard();

    // Of the cards that would go on with the circle. Only the player sees any.
    virtual void ShowHints(const Pattern&) {}
    virtual void ClearHint() {}

    // Parts of the look by their paths; none, and nothing to be seen, for a unit without one.
    Ref<SceneObject> Part(std::string_view path) const;
    void Show(std::string_view path, bool flag) const;
    void Write(std::string_view path, std::string text) const;
    void Paint(std::string_view path, const Shared<Sprite>& sprite) const;
    void Play(const Ref<SceneObject>& part, std::string_view state, Action<> end) const;

private:
    void Put(Shared<CardData> card, int anime, Action<> end = nullptr);
    void Join(Shared<CardData> card, const Pattern& pattern, int skillHand);
    Action<> ReachOf(const Pattern& pattern);
    void BeginFour(Shared<CardData> card, const Pattern& pattern);
    void Complete(Shared<CardData> card, bool skill);
    void Restart(Shared<CardData> card);
    void SetMagicalCircle(int suit, int kind, bool skill); // the circle is complete
    double CircleFactor(const CardList& cards) const;

    void SetSkills();
    void SetLook();
    void SetCharacter(int character);
    int Colour() const; // from 0
    void ShowEmptyPlace() const;
    void ShowCompletion(int suit, int kind);
    void SetParts(int pos, const CardData& card);
    void SetPartsAnime(int kind, Action<> end);
    void SetMagicCircleMatAnime(int type);
    void SetEffectAnime(int kind, Action<> end);
    void SetReachAnime(int kind);
    void SetEffectCircle(bool flag);
    void SetHandAnime(int hand, Action<> end);
};

} // namespace Game
