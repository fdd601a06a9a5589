/*
 * Runs a skill that a packet reports, and shows the cut-in picture of the unit that uses it.
 * RecvSkill calls the skill first, then the checks for charging and healing. CutinSkillAnime keeps
 * one cut-in for each side in cutin_skill_list and calls `end` when the animation is over.
 */
#include "app/scene/SceneBaseTask.h"
#include "battle/scene/BattleScene.h"
#include "battle/scene/Typography.h"
#include "engine/draw/Image.h"
#include "engine/motion/Animator.h"
#include "framework/util/Util.h"

using Kesh::Util;

namespace Game {

void BattleScene::RecvSkill(const GameSocket::SendDataSkill& packet) {
    const bool enemy = packet.player_no != player_no;
    if (!Unit(packet.pos, enemy)) return;
    SkillBase::SkillFunc(packet.pos, packet.suit, packet.skill_no, packet.skill_param, packet.skill_up > 0, enemy);
    SkillBase::SkillSpChargeCheck(packet.pos, enemy);
    SkillBase::SkillHealCheck(packet.pos, enemy);
}

// The unit in the colour of the circle that has fired its skill; 0 for none. A new one takes the place of the last.
void BattleScene::CutinSkillAnime(int slot, int suit, bool enemy, Action<> end) {
    const auto unit = Unit(slot, enemy);
    // Without a unit nothing is shown, and `end` isn't called.
    if (!unit) return;
    if (auto& last = cutin_skill_list[enemy]) last->Destroy();
    const auto cutin = Assets().Instantiate<SceneObject>(enemy ? "ID_CUTIN_02" : "ID_CUTIN_01", "cutin");
    Util::AddChildKeepLocalParam(CutinCanvas, cutin);
    cutin_skill_list[enemy] = cutin;
    for (int colour = 0; colour <= 5; ++colour)
        Util::Find(cutin, Format("CutinBase/CutinBase{0}", colour))->SetActive(colour == suit);
    const auto shadow = Util::FindAndGetComponent<Image>(cutin, "CutinMask1/Chara_up");
    shadow->sprite = DeckCharacter::pictures->character_c_list[unit->character_id];
    shadow->SetEnabled(cutin->BesideColumn() == 0); // a wide band would stretch it
    Util::FindAndGetComponent<Image>(cutin, "Camera_cutin/Chara_posing")->sprite = LargePicture(*unit);
    Typography::MoveOnto(Util::Find(cutin, "Words"), enemy);
    WaitAnime(cutin->Get<Animator>(), Action(this, [cutin, end] {
        // A newer cut-in of the same side may have destroyed this one before its time; `end` is
        // called all the same.
        if (cutin) cutin->Destroy();
        end();
    }));
}

} // namespace Game
