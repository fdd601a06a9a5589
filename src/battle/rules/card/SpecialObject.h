#pragma once
#include "battle/rules/card/SpecialCard.h"
#include "engine/core/PerRun.h"
#include "engine/scene/SceneObject.h"

#include <array>
#include <set>

class Sprite;

namespace Game {

// Numbers that pop up in one place. Each takes the first step aside that no other one has.
struct PopupRow {
    std::set<int> taken;

    int Enter() {
        int place = 0;
        while (!taken.insert(place).second) ++place;
        return place;
    }
    void Leave(int place) { taken.erase(place); }
};

// What special cards and skills show on the field: bombs, walls, locks, auras, icons and numbers. `anime` is a step of
// an effect, below 1 hides it; `end` is called when it has played. While no battle is shown, all of it does nothing.
class SpecialObject {
public:
    using SpecialCardType = SpecialCard::SpecialCardType;

    // ---- for the battle
    static void Load(AssetResourceManager& assets);       // names what it needs; before the makers below
    static void Initialize(AssetResourceManager& assets); // when the scene stands
    static void Release();
    static Shared<Sprite> GetStateImage(SpecialCardType type);
    static Shared<Sprite> CardMarkGet(SpecialCardType cardtype);
    static Ref<SceneObject> Make(const std::string& id, const std::string& group, const Ref<SceneObject>& parent);

    // ---- for each place, also an empty one
    static void SetBombObj(Ref<SceneObject> obj, int no, bool enemy);
    static void SetLockCard(Ref<SceneObject> obj, int no, bool enemy);
    static void SetWallObj(Ref<SceneObject> obj, int no, bool enemy);
    static void SetTrapObj(Ref<SceneObject> obj, int no, bool enemy);
    static void SetLockCharacter(Ref<SceneObject> obj, int no, bool enemy);
    static void SetRefresh(Ref<SceneObject> obj, int no, bool enemy);
    static Vector3 BombPlace(bool enemy) { return enemy ? Vector3(5, -277) : Vector3(0, 191); } // where one comes up

    // ---- at a unit
    static void SetStateIcon(int pos, bool enemy);
    static void SetAura(int pos, double up, double down, bool enemy, bool trigger); // for a moment
    static void SetAura2(int pos, bool enemy); // from the unit's factors as they are
    static void RenewAuras();                  // each frame, so that none outlasts what it stands for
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

private:
    static void SetEffectCount(const Ref<SceneObject>& obj, int no); // a small number on it; none below 1

    static int PlayOnce(const Ref<SceneObject>& popup, PopupRow& row, Action<> end);
    static void PopUpAtBar(bool enemy, size_t kind, std::string_view text, int number, Action<> end);

    static inline PerRun<std::array<PopupRow, 2>> hits, bars; // by side
    static inline PerRun<Ref<AssetResourceManager>> battleAssets;
    static inline PerRun<std::vector<Shared<Sprite>>> icon_list, mark_list, aura_list;
    static inline PerRun<std::vector<Ref<SceneObject>>> user_gauge_list, enemy_gauge_list;
    static inline PerRun<std::array<Ref<SceneObject>, 2>> effect_obj; // the numbers of damage, copied for each hit
};

} // namespace Game
