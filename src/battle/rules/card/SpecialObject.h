#pragma once
#include "battle/rules/card/SpecialCard.h"

class SceneObject;
class Sprite;

namespace Game {

// What special cards and skills show on the field: bombs, walls, locks, auras, icons and numbers. `anime` is a step of
// an effect, below 1 hides it; `end` is called when it has played.
class SpecialObject {
public:
    using SpecialCardType = SpecialCard::SpecialCardType;

    // ---- for the battle
    static void Load(AssetResourceManager& assets);
    static void Initialize(AssetResourceManager& assets);
    static void Release();
    static Shared<Sprite> GetStateImage(SpecialCardType type);
    static Shared<Sprite> CardMarkGet(SpecialCardType cardtype);

    // ---- for each place, also an empty one
    static void SetBombObj(Ref<SceneObject> obj, int no, bool enemy);
    static void SetLockCard(Ref<SceneObject> obj, int no, bool enemy);
    static void SetWallObj(Ref<SceneObject> obj, int no, bool enemy);
    static void SetTrapObj(Ref<SceneObject> obj, int no, bool enemy);
    static void SetLockCharacter(Ref<SceneObject> obj, int no, bool enemy);
    static void SetRefresh(Ref<SceneObject> obj, int no, bool enemy);

    // ---- at a unit
    static void SetStateIcon(int pos, bool enemy);
    static void SetAura(int pos, double up, double down, bool enemy, bool trigger);
    static void SetAura2(int pos, bool enemy); // from the unit's factors as they are
    static void SetAmplification(int pos, double up, double down, bool enemy);
    static void LockCard(int pos, bool enemy, int anime, Action<> end);
    static void LockCharacter(int pos, bool enemy, int anime, Action<> end);
    static void SetMagicCircleChange(int pos, bool enemy, int color);
    static void SetSpGaugeEffect(int pos, bool enemy);
    static std::vector<int> GetEmphasis(int suit, bool enemy); // pairs of position and slot
    static int SetEmphasis(const std::vector<int>& param, int suit, bool enemy);

    // ---- at a side
    static void SetGaugeAnime(int damage, bool enemy, Action<> end, int type);
    static void SetGaugeState(SpecialCardType stype, bool flag, bool enemy, int count);
    static void SetEffectAttack(int damage, bool enemy);
    static void SetPurifyEffect(bool enemy, bool flag);
    static void SetProbabilityEffect(bool enemy, int type, bool updown, bool onoff);
};

} // namespace Game
