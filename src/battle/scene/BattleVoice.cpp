/*
 * Names, fetches and plays the voice lines of a battle. SetVoice registers the lines for the units
 * of both sides, LoadVoice later fetches the same ids into voice_set and witch_voice, and the Play
 * methods find a clip there by its position. That position rests on one order, kind after kind and
 * line after line, which ForEachLine and the count tables lay down. A single counter, shared by
 * units and lines, makes them take turns.
 */
#include "battle/scene/BattleVoice.h"
#include "battle/scene/BattleScene.h"
#include "framework/asset/AssetResourceManager.h"
#include "framework/sound/SoundUtil.h"
#include "server/requests/UserDataManager.h"

#include <numeric>

namespace Game {

namespace {
// The values are the index into Counts and also the number in the clip's name, so they can't be
// reordered: attacks is 3, loses is 9. Numbers 0 and 1 have no lines.
enum Kind { leads = 2, attacks, isHurt, isHealed, firesSkill, combines, wins, loses, kinds };
using Counts = std::array<int, kinds>; // how many lines each kind has
// 16 lines in the first table, 21 in the second. A changed count alters both the names that are
// asked for and the positions of the clips after it, so the recorded files must agree with it.
constexpr Counts voice_num_list0{0, 0, 1, 3, 3, 1, 1, 1, 3, 3}, voice_num_list1{0, 0, 2, 4, 3, 1, 2, 1, 4, 4};
constexpr int firstWitchLine = 3, lastWitchLine = 5;

const Counts& CountsOf(const MasterCharacterCardData& master) {
    return master.evolutionLv == 0 ? voice_num_list0 : voice_num_list1;
}

// Passes over empty slots and cards without master data. A card that occurs twice, on one side or
// on both, is handed to `call` twice.
void ForEachKind(const std::function<void(const MasterCharacterCardData&)>& call) {
    for (auto* side : {&*BattleScene::unit_list, &*BattleScene::enemy_unit_list})
        for (auto& unit : *side)
            if (auto* master = unit ? unit->GetMasterCharacterData() : nullptr) call(*master);
}

void ForEachLine(const MasterCharacterCardData& master, const std::function<void(const std::string& name)>& call) {
    const auto& counts = CountsOf(master);
    for (int kind = 0; kind < kinds; ++kind)
        for (int line = 0; line < counts[size_t(kind)]; ++line)
            call(Format("{0:00000}_{1:00}_{2}", master.voiceId, kind, line));
}

int Play(const Shared<SoundClip>& clip) {
    const auto scene = BattleScene::GetScene();
    const bool isHeard = scene && !scene->isBeingLeft; // else it would speak into the next screen
    return clip && isHeard ? Kesh::SoundUtil::PlayVoice(clip) : -1;
}
} // namespace

// ---- the clips
void BattleVoice::SetVoice(AssetResourceManager& assets) {
    static constexpr int witches[] = {
        20001, 21000, 22000, 23000, 24000, 25000, 26000}; // by country; at first there is none
    const int region = UserDataManager::Get()->userInfoData->userRegion;
    const int witch = region >= 0 && region < int(std::size(witches)) ? witches[region] : witches[0];
    for (int line = firstWitchLine; line <= lastWitchLine && !BattleScene::tutorial_flag; ++line)
        assets.AddAsset(Format("ID_VOICE_00_0{0}", line),
            Format("/Archive/CharaCard/chara{0:00000}/voice/n{0:00000}_{1:000}.wav", witch, line), "voice");
    ForEachKind([&](auto& master) {
        const std::string folder = Format("/Archive/CharaCard/chara{0:00000}/voice/", master.voiceId);
        ForEachLine(master, [&](auto& name) { assets.AddAsset("ID_VOICE_" + name, folder + name + ".wav", "voice"); });
    });
}

void BattleVoice::LoadVoice(const AssetResourceManager& assets) {
    witch_voice->clear();
    voice_set->clear();
    for (int line = firstWitchLine; line <= lastWitchLine && !BattleScene::tutorial_flag; ++line)
        witch_voice->push_back(assets.GetAsset<SoundClip>(Format("ID_VOICE_00_0{0}", line), "voice"));
    ForEachKind([&](auto& master) {
        auto& clips = (*voice_set)[master.unitMasterId];
        // A card met for the second time has its clips already.
        if (clips.empty())
            ForEachLine(
                master, [&](auto& name) { clips.push_back(assets.GetAsset<SoundClip>("ID_VOICE_" + name, "voice")); });
    });
}

// ---- whose turn it is
int BattleVoice::Random(int min, int max) {
    // With the counter at 7, Random(0, 3) gives 1 and leaves 8. A range of one or none gives `min`
    // and does not move the counter; this also keeps the division from meeting a zero.
    return min + 1 >= max ? min : min + (*counter)++ % (max - min);
}

int BattleVoice::PlayCharaVoice(const Shared<GameSocket::UserCardData>& unit, int kind) {
    auto* master = unit ? unit->GetMasterCharacterData() : nullptr;
    // end() stands both for a unit without master data and for one whose clips were not loaded.
    const auto clips = master ? voice_set->find(master->unitMasterId) : voice_set->end();
    if (clips == voice_set->end()) return -1;
    const auto& counts = CountsOf(*master);
    const int line = BattleScene::tutorial_flag ? 0 : Random(0, counts.at(size_t(kind)));
    return Play(clips->second.at(size_t(std::accumulate(&counts[0], &counts[size_t(kind)], line))));
}

int BattleVoice::PlayOfAny(bool enemy, int kind) {
    std::vector<Shared<GameSocket::UserCardData>> units;
    for (auto& unit : BattleScene::GetCharacter(enemy))
        if (unit && unit->unitData) units.push_back(unit->unitData);
    return units.empty() ? -1 : PlayCharaVoice(units[size_t(Random(0, int(units.size())))], kind);
}

// ---- when they speak
static Shared<GameSocket::UserCardData> DataOf(int pos, bool enemy) {
    const auto unit = BattleScene::Unit(pos, enemy);
    return unit ? unit->unitData : nullptr;
}

int BattleVoice::PlayLeaderVoice(int slot) {
    return PlayCharaVoice(DataOf(slot, false), leads);
}
int BattleVoice::PlayAttackVoice(int pos, bool enemy, bool skill) {
    return PlayCharaVoice(DataOf(pos, enemy), skill ? firesSkill : attacks);
}
int BattleVoice::PlayDamageVoice(bool enemy) {
    return PlayOfAny(enemy, isHurt);
}
int BattleVoice::PlayHealVoice(bool enemy) {
    return PlayOfAny(enemy, isHealed);
}
int BattleVoice::PlayCombinationVoice(const std::vector<int>& slots, bool enemy) {
    // Random gives 0 for an empty list too, so emptiness is tested before the index is used.
    return slots.empty() ? -1 : PlayCharaVoice(DataOf(slots[size_t(Random(0, int(slots.size())))], enemy), combines);
}
int BattleVoice::PlayWinVoice() {
    return PlayOfAny(false, wins);
}
int BattleVoice::PlayLoseVoice() {
    return PlayOfAny(false, loses);
}
int BattleVoice::PlayWitchVoice(int line) {
    const int index = line - firstWitchLine;
    // In the tutorial the list is empty, so whatever the line, the answer is -1.
    return index >= 0 && index < int(witch_voice->size()) ? Play(witch_voice->at(size_t(index))) : -1;
}

} // namespace Game
