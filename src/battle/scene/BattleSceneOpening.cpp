/*
 * Leads from two sides that are ready to the first move. OnOpening deals the hand and reports it;
 * RecvGameDelayStart counts the reports and, at the second, calls StartPlay, which runs the
 * opening and starts the clock when its animation has ended. Meanwhile ShowField brings in the
 * field as a routine of its own, and timers end the effects and let input through. Since a player
 * can leave during all this, the steps that would begin or free the game ask winnerState again.
 */
#include "app/scene/Root.h"
#include "app/scene/SceneBaseTask.h"
#include "battle/rules/card/BattleCardGround.h"
#include "battle/rules/card/SpecialObject.h"
#include "battle/scene/BattleScene.h"
#include "battle/scene/BattleVoice.h"
#include "engine/data/TextTools.h"
#include "engine/draw/Canvas.h"
#include "engine/draw/CanvasGroup.h"
#include "engine/draw/Image.h"
#include "engine/files/Resources.h"
#include "engine/motion/Animator.h"
#include "engine/text/Text.h"
#include "framework/util/Util.h"
#include "server/masters/MasterDataManager.h"
#include "server/records/match/BaseMatchingData.h"
#include "server/save/UntoldMatch.h"
#include "ui/sound/SoundUISE.h"

using Kesh::Util;

namespace Game {

static constexpr int passiveTexts = 4;

// ---- both sides get ready
void BattleScene::OnOpening() {
    if (winnerState != WINNER_STATE::NON) return; // the other player has left already
    // CardInit has dealt once already. This deals afresh and sends the three cards again.
    for (auto& card : deck_list) DrawDeck(card, true);
    // Done before the report goes out, because play may start as soon as both reports are counted.
    SkillBase::PassiveSkill();
    (*clientSocket)->SendDelayStart();
}

// Visits the player's units first, then the opponent's, and leaves out empty places.
static void ForEachUnit(const std::function<void(DeckCharacter& unit)>& call) {
    for (bool enemy : {false, true})
        for (auto& unit : BattleScene::GetCharacter(enemy))
            if (unit) call(*unit);
}

// The opponent may still be loading.
bool BattleScene::AwaitsOthers() const {
    // Waiting makes sense only between the building of the field and the second report, and only
    // while there is a connection that could still bring it.
    return isStart && waitStart < 2 && *clientSocket && (*clientSocket)->IsConnected();
}

void BattleScene::RecvGameDelayStart(const GameSocket::ClientDataBase&) {
    // Compares with exactly 2, so a further packet can't start play again. In a network match the
    // count goes from 0 to 1 and returns, then to 2 and starts; a third packet makes it 3 and
    // returns.
    if (++waitStart != 2 || winnerState != WINNER_STATE::NON) return;
    ForEachUnit([](auto& unit) { SkillBase::SkillSpChargeUpCheck(unit.set_pos, unit.set_enemy); });
    StartPlay();
}

// ---- the leaders meet, then play begins
void BattleScene::StartPlay() {
    // What is passed here runs after the opening's animation. Everything below it in this method
    // runs at once, while the opening is still beginning.
    SetOpening({this, [this] {
                    ForEachUnit([](auto& unit) { SkillBase::SkillStartPassiveCheck(unit.set_pos, unit.set_enemy); });
                    BattleVoice::PlayWitchVoice(3);
                    DispTimeRemain(now_remain);
                }});
    ForEachUnit([](auto& unit) { unit.SetMagicCircleAnime(); });
    battleCardGround->CircleEffect(true);
    WaitSecond(3, {this, [this] { battleCardGround->CircleEffect(false); }});
    battleCardGround->ArrowEffect(false);
    // The arrows are off for two and a half seconds, the circles are lit for three. Both are over
    // before SetOpening lets input through.
    WaitSecond(2.5f, {this, [this] { battleCardGround->ArrowEffect(true); }});
    for (auto& card : deck_list) card->UpdateProgressTime();
    ForEachUnit([](auto& unit) { SpecialObject::SetAura2(unit.set_pos, unit.set_enemy); });
    StartBGM(1);
    BattleVoice::PlayLeaderVoice(PlaceOfLeader(false));
}

void BattleScene::SetOpening(Action<> end) {
    // Seconds until the player may touch the field. This runs beside the animation; the end action
    // waits for the animation and not for this time.
    constexpr float untilInput = 5.5f;
    UICanvas->Get<CanvasGroup>()->alpha = 1;
    const auto opening = Util::FindAndGetComponent<Animator>(UICanvas, "PlayStart");
    opening->Object()->SetActive(true);
    opening->Play("PlayStart");
    const auto line = Util::Find(opening->Object(), "Split"), sparks = Util::Find(line, "Sparks");
    // Multiplies the angle that is there now, so it must happen once per opening object. With room
    // for 900 and a size of 1000, 20 degrees become 18.
    sparks->SetAngles(sparks->Angles() * (line->Room().x / line->Size().x)); // a wide window makes the line flatter
    NotInputFieldObj->SetActive(true);
    // If the battle was decided in the meantime, the cover stays on.
    WaitSecond(untilInput, {this, [this] { NotInputFieldObj->SetActive(winnerState != WINNER_STATE::NON); }});
    for (auto& card : deck_list) card->Object()->SetActive(true); // the other hand shows as it is dealt
    for (bool enemy : {false, true}) {
        SetOpeningPlayer(enemy);
        SetOpeningMember(enemy);
    }
    StartRoutine(ShowField());

    WaitAnime(opening, Action(this, [this, opening, end] {
        // Comes before the check, so the large pictures are released even when somebody has left.
        FreeOpening(opening->Object());
        if (winnerState != WINNER_STATE::NON) return; // somebody has left meanwhile
        // StartPlay did this before the opening; it is repeated now that the opening has taken its
        // time.
        for (auto& card : deck_list) card->UpdateProgressTime();
        // The computer begins no sooner than the player can. In a network match there is no such
        // opponent to start.
        if (!GameSocket::IsNetworkMatch()) (*enemyLogic)->PlayStart();
        // The match is noted as lost in advance, so one that breaks off halfway is not left
        // without a result.
        if (Root::Get()->battle_mode == Root::BATTLE_MODE::CPU_MATCHING) // until it has its end
            UntoldMatch::Keep((*startData)->matchType, UntoldMatch::lost, UntoldMatch::byHp, true);
        end();
    }));
}

// Its pictures are large, and nobody needs them any more.
void BattleScene::FreeOpening(const Ref<SceneObject>& opening) {
    // The pictures are reached through the opening, so they are freed before it is destroyed.
    // After that, neither ID_BG_USER nor ID_BG_ENEMY should be shown from here.
    for (const char* ground : {"Start_user/Ground", "Start_enemy/Ground"})
        if (const Shared<Sprite> picture = Util::FindAndGetComponent<Image>(opening, ground)->sprite)
            Resources::Free(*picture);
    opening->Destroy();
    WaitSecond(0.1f, Resources::FreeUnused);
}

// Behind the leaders, the field comes in.
Routine BattleScene::ShowField() {
    // Lets three frames pass, so that the opening is on the screen before the field appears behind
    // it.
    for (int frame = 0; frame < 3; ++frame) co_await NextFrame();
    for (const char* ground : {"UI_BgDeco_user", "UI_BgDeco_enemy"}) Util::Find(Object(), ground)->SetActive(true);
    for (auto& side : {CardGround, EnemyObject}) {
        side->SetActive(true);
        side->Get<Animator>()->SetEnabled(true);
    }
    for (const char* name : {"BattleHeader", "BattleFooter"}) {
        const auto strip = Util::FindAndGetComponent<Animator>(UICanvas, name);
        strip->SetEnabled(true);
        // Header and footer both play the state called Footer_start.
        strip->Play("Footer_start");
    }
}

// ---- who meets
static std::vector<std::string> PassiveSkills(const DeckCharacter& unit) {
    // Type 2 marks the passive skills. Ids that the tables don't know are passed over.
    std::vector<std::string> names;
    for (int id : unit.spec->skillId)
        if (auto* skill = MasterDataManager::GetSkillData(id); skill && skill->skillType == 2)
            names.push_back(skill->skillName);
    // Shortens but never fills up: six names become four, two remain two. The member windows rely
    // on the true count.
    names.resize(std::min<size_t>(names.size(), passiveTexts));
    return names;
}

static void Write(const Ref<SceneObject>& panel, std::string_view name, std::string text) {
    Util::FindAndGetComponent<Text>(panel, name)->text = std::move(text);
}

// A long name goes on in the second line.
static void WriteLeaderSkill(const Ref<SceneObject>& panel, const MasterSkillData* skill) {
    constexpr size_t line = 11;
    // The whole box disappears for a leader without such a skill, and the return keeps the null
    // from being read.
    Util::Find(panel, "LeaderSkillEffect")->Parent()->SetActive(skill != nullptr);
    if (!skill) return;
    // With a name of 15 characters, 11 go in the first line and 4 in the second. A name of up to
    // 11 leaves the second one empty.
    Write(panel, "LeaderSkillEffect", std::string(TextTools::Cut(skill->skillName, 0, line)));
    Write(panel, "LeaderSkillEffect2", std::string(TextTools::Cut(skill->skillName, line)));
}

void BattleScene::SetOpeningPlayer(bool enemy) {
    const auto panel = Util::Find(UICanvas, enemy ? "PlayStart/Start_enemy" : "PlayStart/Start_user");
    Write(panel, "Text", enemy ? enemy_name : user_name);
    Write(panel, enemy ? "Text_sub" : "PlayerTitleText", enemy ? enemy_title : user_title);
    // Name and title are written before this, so a side without units still shows who plays.
    const auto unit = Unit(PlaceOfLeader(enemy), enemy);
    if (!unit) return;
    WriteLeaderSkill(panel, MasterDataManager::GetSkillData(unit->spec->leaderSkillId));
    auto names = PassiveSkills(*unit);
    // Fills up to four with empty names, so the loop can set each line and hide those without a
    // text.
    names.resize(passiveTexts);
    for (int i = 0; i < passiveTexts; ++i) {
        const std::string text = Format("Text_passive{0}", i + 1);
        Util::Find(panel, text)->SetActive(!names[size_t(i)].empty());
        Write(panel, text, names[size_t(i)]);
    }
    Util::FindAndGetComponent<Image>(panel, "Ground")->sprite =
        Assets().GetAsset<Sprite>(enemy ? "ID_BG_ENEMY" : "ID_BG_USER", "bg_stage");
    const auto figure = Util::FindAndGetComponent<Image>(panel, "Chara_up");
    figure->sprite = LargePicture(*unit);
    // The windows of the others stand at the edge: in a high window, they cover less of the player's leader.
    constexpr float lowest = 1280;
    // The shift is a share of the figure's height. In a canvas 1600 high, a figure of 1000 gets
    // (1600 - 1280) / 2 / 1000 = 0.16. Below 1280 the sign turns and the figure shifts the other
    // way.
    if (!enemy) figure->face -= (Canvas::Size().y - lowest) / 2 / figure->Object()->Size().y;
}

// The others show themselves one after the other, each with a sound.
class BattleScene::CutinSound : public Component {
public:
    // The sound belongs to the window that carries this component, so the opening needs no timer
    // for it.
    void OnCreated() override { SoundUISE::PlaySe("ID_SE_027"); }
};
CLASS(BattleScene::CutinSound)

void BattleScene::SetOpeningMember(bool enemy) {
    std::vector<Ref<DeckCharacter>> members;
    const int leader = PlaceOfLeader(enemy);
    for (int pos = 0; pos < places; ++pos)
        if (auto unit = Unit(pos, enemy); unit && pos != leader) members.push_back(unit);
    // There is no layout for zero members, and a leader who is alone needs none.
    if (members.empty()) return;

    // The layout is chosen by the number of members. Three members take ID_CUTIN_03, which must
    // have the windows CutinMask1 to CutinMask3.
    const std::string id = Format(enemy ? "ID_CUTIN_ENEMY_{0:00}" : "ID_CUTIN_{0:00}", members.size());
    const auto panel = Assets().Instantiate<SceneObject>(id, "opening");
    Util::AddChildKeepLocalParam(Util::Find(UICanvas, enemy ? "PlayStart/Cutin_enemy" : "PlayStart/Cutin"), panel);
    for (size_t i = 0; i < members.size(); ++i) {
        const auto window = Util::Find(panel, Format("CutinMask{0}", i + 1));
        Util::FindAndGetComponent<Image>(window, "CharaImage")->sprite = LargePicture(*members[i]);
        // Goes through all five colours, so the one that fits is switched on and the others off,
        // whatever the layout had set.
        for (int colour = 1; colour <= 5; ++colour)
            Util::Find(window, Format("Colour{0}", colour))->SetActive(colour == int(members[i]->spec->attribute));
        const auto names = PassiveSkills(*members[i]);
        for (size_t line = 0; line < passiveTexts; ++line) {
            const auto text = Util::FindAndGetComponent<Text>(window, Format("Text_passive{0}", line + 1));
            text->Object()->SetActive(line < names.size());
            if (line < names.size()) text->text = names[line];
        }
        window->Add<CutinSound>();
    }
}

} // namespace Game
