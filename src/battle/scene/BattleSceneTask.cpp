/*
 * Leads a battle from the naming of its assets to its start, and out again. OnActive names what
 * does not depend on who fights. OnReady starts BattleScene in the way the mode asks for and
 * leaves the rest to the action it hands over. When all goes well that action ends in Load, by way
 * of LoadBehind if there is a match to wait for, and Load adds the assets of the two sides before
 * it calls the base class. DelayReadyEnd takes the voices and then reports readiness, to the
 * server in a network match.
 */
#include "battle/scene/BattleSceneTask.h"
#include "app/scene/Root.h"
#include "app/scene/SceneLoader.h"
#include "battle/rules/card/SpecialObject.h"
#include "battle/scene/BattleScene.h"
#include "battle/scene/BattleVoice.h"
#include "battle/scene/Typography.h"
#include "engine/files/Resources.h"
#include "framework/task/TaskTransitionInfo.h"
#include "match/entrance/MatchingWaitScene.h"

namespace Game {

// ---- assets
void BattleSceneTask::OnActive(Info) {
    auto& assets = *assetResourceManager;
    // Comes before the first name is added, so that the names of an earlier battle do not mix with
    // these.
    assets.Clear();
    assets.SetAssetCSV("/Archive/Table/battle_parts_list.csv.txt", "default");
    assets.SetAssetCSV("/Archive/Table/cards_list.csv.txt", "cards");
    AddEffects();
    AddPictures();
    SpecialObject::Load(assets);
    SpecialCard::Load(assets);
    Typography::Load(assets);
}

// Builds each path below /Archive/Battle from folder and file: ID_ATK_BOMB becomes
// /Archive/Battle/@Prefab/Effect_attack/effect_Bom01.prefab.
void BattleSceneTask::Add(const char* group, std::string_view folder, std::initializer_list<AssetName> names) {
    for (auto& [id, file] : names)
        assetResourceManager->AddAsset(id, Format("/Archive/Battle/{0}/{1}", folder, file), group);
}

void BattleSceneTask::AddEffects() {
    constexpr auto attacks = "@Prefab/Effect_attack", balls = "@Prefab/Effect_chara_collabo";
    Add("battle", attacks, {{"ID_ATK_BOMB", "effect_Bom01.prefab"}, {"ID_ATK_HAND", "Mc_hand_effect.prefab"}});
    Add("combination", attacks,
        {{"ID_ATK_COMBINATION", "lightarrow_collabo.prefab"},
            {"ID_ATK_COMBINATION_BOMB", "effect_Bom_collabo.prefab"}});
    Add("combination2", attacks,
        {{"ID_ATK_COMBINATION_OFFSET_0", "effect_lightbreak.prefab"},
            {"ID_ATK_COMBINATION_OFFSET_1", "effect_lightbreak_enemy.prefab"}});
    Add("default", balls,
        {{"ID_EFFECT_LIGHTBALL_01", "Particle_effect_lightball.prefab"},
            {"ID_EFFECT_LIGHTBALL_02", "Particle_effect_lightball_enemy.prefab"}});
    Add("anime_complete", "@Animation/UI/McComplete",
        {{"ID_ANIM_COMPLETE_01", "Mc_Complete.anim"}, {"ID_ANIM_COMPLETE_02", "Mc_Complete_suit.anim"},
            {"ID_ANIM_COMPLETE_03", "Mc_Complete_enemy.anim"}, {"ID_ANIM_COMPLETE_04", "Mc_Complete_suit_enemy.anim"}});
    Add("cutin", "@Prefab/Cutin", {{"ID_CUTIN_01", "Cutin_skill.prefab"}, {"ID_CUTIN_02", "Cutin_skill_enemy.prefab"}});
    // The id has two digits and the file one: 3 gives ID_CUTIN_03 from Cutin3.prefab and
    // ID_CUTIN_ENEMY_03 from Cutin3_enemy.prefab. ID_CUTIN_01 and ID_CUTIN_02 also stand in the
    // group "cutin" for other files, so only the group tells them apart.
    for (int members = 1; members <= 4; ++members)
        Add("opening", "@Prefab/Cutin",
            {{Format("ID_CUTIN_{0:00}", members), Format("Cutin{0}.prefab", members)},
                {Format("ID_CUTIN_ENEMY_{0:00}", members), Format("Cutin{0}_enemy.prefab", members)}});
}

void BattleSceneTask::AddPictures() {
    Add("effect", "@Atlas/hand",
        {{"ID_SPR_HND_01", "attack_3card.png"}, {"ID_SPR_HND_02", "attack_flash.png"},
            {"ID_SPR_HND_03", "attack_straight.png"}, {"ID_SPR_HND_04", "attack_straightflash.png"},
            {"ID_SPR_HND_05", "attack_special.png"}});
    for (int colour = 1; colour <= 6; ++colour) { // the sixth stands for any
        constexpr auto frames = "@Atlas/cara_frame";
        Add("makingskill", frames,
            {{Format("ID_MAKING_SKILL_{0:00}", colour), Format("makingskill_color{0}.png", colour)},
                {Format("ID_MAKING_SIGN_{0:00}", colour), Format("makingskill_sign{0}.png", colour)}});
        // Units have a frame in five colours: for 6 there is an ID_MAKING_SKILL_06 but no
        // ID_FLM_01_06.
        if (colour < 6)
            Add("frame", frames,
                {{Format("ID_FLM_01_{0:00}", colour), Format("monstar_flame1_{0}.png", colour)},
                    {Format("ID_EFLM_01_{0:00}", colour), Format("enemy_flame1_{0}.png", colour)}});
    }
}

// ---- the way into the battle
void BattleSceneTask::OnReady(Info info) {
    Resources::FreeUnused();
    // Kept because Load runs later, from an action that receives no more than a bool, and has to
    // pass the info on to the base class.
    taskTransitionInfo = info;
    // The info must carry the record that fits the mode, as each branch asks Param for another
    // type. What is neither a match against the computer nor a network match is taken for a quest.
    if (Root::Get()->battle_mode == Root::BATTLE_MODE::CPU_MATCHING)
        ConnectMatchingCpu(info->Param<MatchingCpuStartData>());
    else if (GameSocket::IsNetworkMatch())
        ConnectMatchingServer(info->Param<MatchingWaitSceneData>());
    else
        BattleScene::StartSoloMode(info->Param<QuestSendData>(), {this, [this](bool) { Load(); }});
}

void BattleSceneTask::ConnectMatchingCpu(Shared<MatchingCpuStartData> param) {
    // The waiting scene is looked up when the action runs, not when it is made. LoadBehind accepts
    // that there is none.
    BattleScene::StartCpuMode(std::move(param), {this, [this](bool) { LoadBehind(MatchingWaitScene::scene()); }});
}

void BattleSceneTask::ConnectMatchingServer(Shared<MatchingWaitSceneData> param) {
    const auto waiting = param->scene;
    // Leaves before BeginBattle, so no socket is made for a match that has been cancelled.
    if (waiting->cancelFlag) return ReadyEnd(); // the player has just left
    BattleScene::StartMachingMode(param, {this, [this, waiting](bool isMatched) { OnMatched(waiting, isMatched); }});
}

// Until the server has started both, an opponent can still be lost. The field may stand by then; nobody will see it.
void BattleSceneTask::OnMatched(const Ref<MatchingWaitScene>& waiting, bool isMatched) {
    // The waiting scene may have gone or been cancelled before the answer came; then there is
    // nothing to load and no dialog to show.
    if (!waiting || waiting->cancelFlag) return;
    if (isMatched) return LoadBehind(waiting);
    if (const auto field = GetScene()) field->Object()->Destroy();
    waiting->DisconnectedDialog({this, [this, waiting] {
                                     ReadyEnd();
                                     // From here on a late call of OnMatched returns at its first
                                     // line.
                                     waiting->cancelFlag = true;
                                     HomeSceneBase::BackScene();
                                 }});
    SceneLoader::Get().LoadCancel();
}

void BattleSceneTask::LoadBehind(const Ref<MatchingWaitScene>& waiting) {
    if (waiting) {
        waiting->LoadStart(BattleScene::user_name, BattleScene::enemy_name);
        // Bound before Load, so that the waiting scene can follow the progress from its beginning.
        // Without such a scene the load runs all the same.
        assetResourceManager->SetProgress({waiting, &MatchingWaitScene::Progress});
    }
    Load();
}

// Both sides are known now.
void BattleSceneTask::Load() {
    // SetVoice walks the units of both sides, so the opponent's list must be filled before this.
    // The names have to be complete by the time the base class takes over with the info kept in
    // OnReady.
    BattleScene::SetImageIdList(*assetResourceManager);
    BattleVoice::SetVoice(*assetResourceManager);
    BattleScene::SetStageBG(*assetResourceManager);
    BattleScene::SetStageBGM(*assetResourceManager);
    SceneBaseTask::OnReady(taskTransitionInfo);
}

// Between two players, the server starts both at once.
void BattleSceneTask::DelayReadyEnd() {
    // Fetches the clips by the ids that SetVoice gave them in Load, so it can't come earlier than
    // that.
    BattleVoice::LoadVoice(*assetResourceManager);
    if (GameSocket::IsNetworkMatch())
        (*BattleScene::clientSocket)->SendReady();
    else
        ReadyEnd();
}

void BattleSceneTask::OnExit(Info info) {
    // A battle may be given up before there is a field, which would do this at its end.
    if (!GetScene()) BattleScene::Forget();
    SceneBaseTask::OnExit(info);
    // The list of what it held stays: much of that is read ahead for the next battle.
    SceneLoader::Get().holder()->Clear();
    // Follows the clearing of the holder, since what is still held there would count as used.
    Resources::FreeUnused();
}

} // namespace Game
