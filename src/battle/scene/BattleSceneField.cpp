/*
 * Registers the pictures and music of a battle and then builds its field. SetImageIdList,
 * SetStageBG and SetStageBGM work on the bare unit lists and file assets under ids; OnStart and
 * the methods it calls later fetch them by the same ids and fill units, HP gauges, menu and
 * effects. Much of what is built stays hidden or has its animator switched off until the opening.
 * The methods at the end move hand cards: they show them at once and tell the socket, which
 * decides in a network match when a unit really gets its card.
 */
#include "app/media/BgmManager.h"
#include "app/scene/Root.h"
#include "app/scene/SceneBaseTask.h"
#include "battle/rules/card/BattleCardGround.h"
#include "battle/rules/card/DummyLine.h"
#include "battle/rules/card/SpecialObject.h"
#include "battle/scene/BattleScene.h"
#include "engine/draw/Canvas.h"
#include "engine/draw/Image.h"
#include "engine/files/Resources.h"
#include "engine/input/Input.h"
#include "engine/motion/Animator.h"
#include "engine/motion/TweenPlayer.h"
#include "engine/text/Text.h"
#include "framework/sound/SoundUtil.h"
#include "framework/util/Touchable.h"
#include "framework/util/Util.h"
#include "ui/button/PushZoomButton.h"

using Kesh::Util;

namespace Game {

AssetResourceManager& BattleScene::Assets() const {
    return *task->assetResourceManager;
}

// A leader whom the server doesn't name is the first unit there is.
int BattleScene::PlaceOfLeader(bool enemy) {
    // The index can point at an empty place or, when the packet's leader_id was 0, be -1. Both
    // fall through to the search below.
    const int leader = enemy ? enemy_leader : unit_leader;
    if (Unit(leader, enemy)) return leader;
    for (int pos = 0; pos < places; ++pos)
        if (Unit(pos, enemy)) return pos;
    // -1 stands for a side without a single unit, so whoever uses the result as a place has to
    // check the unit found there.
    return -1;
}

Shared<Sprite> BattleScene::LargePicture(const DeckCharacter& unit) {
    return DeckCharacter::pictures->character_l_list[unit.character_id];
}

// ---- before the scene opens
void BattleScene::SetImageIdList(AssetResourceManager& assets) {
    // The list is filled anew for the units that meet now; without the clear, images of earlier
    // units would be registered again.
    unit_image_list->clear();
    for (auto* side : {&*unit_list, &*enemy_unit_list})
        for (auto& unit : *side) {
            if (!unit) continue;
            const int image = unit->GetMasterCharacterData()->imageId;
            // Several units on either side may share an image. It is listed once, so its four
            // assets are added once.
            if (!std::ranges::count(*unit_image_list, image)) unit_image_list->push_back(image);
        }
    // Image 7 gives the path /Archive/CharaCard/chara00007/image/image00007 and the id ID_CHR_07.
    // The id has at least two digits, so image 1019 becomes ID_CHR_1019.
    for (int image : *unit_image_list) {
        const std::string path = Format("/Archive/CharaCard/chara{0:00000}/image/image{0:00000}", image);
        const std::string id = Format("ID_CHR_{0:00}", image);
        assets.AddAsset(id + "_S", path + "_s.png", "character");
        // For image 5 the middle size lies under another file name. The id stays ID_CHR_05_M, so
        // code that asks for it needs no exception.
        assets.AddAsset(id + "_M", path + (image == 5 ? "_m_dammy.png" : "_m.png"), "character");
        assets.AddAsset(id + "_L", path + "_l.png", "character");
        assets.AddAsset(id + "_C", path + "_c.png", "character");
    }
}

// Regions that are none of the five countries count as the first.
static int Region(int id) {
    return id >= 1 && id <= 5 ? id : 1;
}

// Reads the bare list, because the units of the scene are not made until SetUnits. The leader's
// country is taken if the place is filled, else that of the first unit, and 1 for a side with
// none.
static int CountryOfLeader(const UnitList& units, int leader) {
    const bool isThere = leader >= 0 && size_t(leader) < units.size() && units[size_t(leader)];
    const auto first = std::ranges::find_if(units, [](auto& unit) { return bool(unit); });
    const auto unit = isThere ? units[size_t(leader)] : first == units.end() ? nullptr : *first;
    return unit ? Region(int(unit->GetMasterCharacterData()->attribute)) : 1;
}

void BattleScene::SetStageBG(AssetResourceManager& assets) {
    // The corrected number is stored back, so later readers of stage_id get it too. A stage 3
    // loads bg_stage03.jpg, while 0 or 8 becomes 1 and loads bg_stage01.jpg.
    stage_id = Region(stage_id);
    assets.AddAsset("ID_BG_01", Format("/Archive/Battle/@Atlas/stage_bg/bg_stage0{0}.jpg", *stage_id), "bg_stage");
    // The countries of those who meet. A wide window has pictures of its own: the others would be stretched too far.
    const auto opening = "/Archive/Battle/@Atlas/opening/{0}{1}.png";
    // A square window counts as high. In a window of 1920 by 1080, a player whose leader has
    // country 3 gets wideBelow3.png; in one of 1080 by 1920 it is below3.png.
    const bool isWide = Canvas::Size().x > Canvas::Size().y;
    assets.AddAsset("ID_BG_USER",
        Format(opening, isWide ? "wideBelow" : "below", CountryOfLeader(*unit_list, unit_leader)), "bg_stage");
    assets.AddAsset("ID_BG_ENEMY",
        Format(opening, isWide ? "wideAbove" : "above", CountryOfLeader(*enemy_unit_list, enemy_leader)), "bg_stage");
}

// The loop's order fixes the ids: ID_BGM_001 is the music of the stage, 002 victory and 003
// defeat, which is how StartBGM finds them. The stage files begin two numbers higher than the
// regions, so region 4 plays bgm_006.
void BattleScene::SetStageBGM(AssetResourceManager& assets) {
    constexpr int victory = 14, defeat = 15;
    int id = 0;
    for (int music : {Region(stage_bgm) + 2, victory, defeat})
        assets.AddAsset(
            Format("ID_BGM_00{0}", ++id), Format("/Archive/Sound/BGM/bgm_{0:000}/bgm_{0:000}.wav", music), "bgm");
}

// ---- the field is built
void BattleScene::OnStart() {
    // The order matters. SetUnits has to fill the lists of units before SetHp and SetEffects ask
    // for leaders and for places that are taken.
    CardInit();
    SetUnits();
    // Stretched over the whole canvas. SetOpening shows it while the player should not touch the
    // field yet and hides it again, unless the battle is already decided.
    NotInputFieldObj = SceneObject::Make("NotInputFieldObj", UICanvas);
    NotInputFieldObj->Add<Kesh::Touchable>();
    NotInputFieldObj->FillParent();
    SetHp();
    SetMenu();
    SetEffects();
    SpecialObject::Initialize(Assets());
    Util::FindAndGetComponent<Image>(BgCanvas, "Bg_main")->sprite = Assets().GetAsset<Sprite>("ID_BG_01", "bg_stage");
    // Has to be read before the next line, or the saved setting would be the one made here.
    saveMultiTouch = Input::IsMultiTouch();
    Input::SetMultiTouch(false);
    // RecvGameDelayStart starts play when this count reaches 2. From 0 that takes two packets,
    // from 1 a single one.
    waitStart = GameSocket::IsNetworkMatch() ? 0 : 1; // the computer is ready
    // Opens the way for packets: the OnField handlers drop what comes before. It is therefore set
    // last, when everything they touch exists.
    isStart = true;
}

void BattleScene::CardInit() {
    CardDeck::Init(Assets());
    const auto hand = Util::Find(UICanvas, "CardDeck"), otherHand = Util::Find(UICanvas, "CardDeck_enemy");
    for (int pos = 0; pos < 3; ++pos) {
        const std::string name = Format("CardDeckBase{0}", pos + 1);
        auto card = deck_list.emplace_back(Util::Find(hand, name)->Add<CardDeck>());
        // Set before DrawDeck, which sends this position along with the card.
        card->deck_pos = pos;
        DrawDeck(card, true);
        // Hidden until SetOpening shows the hand. The opponent's places below stay hidden until
        // SetDeckCard puts a picture there.
        card->Object()->SetActive(false);
        enemy_deck_list.push_back(Util::FindAndGetComponent<Image>(otherHand, name));
        enemy_deck_list.back()->Object()->SetActive(false);
    }
    battleCardGround = Util::FindAndAddComponentIfNotExist<BattleCardGround>(UICanvas, "CardSet");
    for (int slot = 1; slot <= places; ++slot)
        guide_list.push_back(Util::Find(UICanvas, Format("CardSetBase{0}/Guide_effect", slot)));
}

template <class Unit>
static void SetUnit(const Ref<SceneObject>& side, std::string_view name, const UnitList& units, int no, int leader,
    int assist_atk, std::vector<Ref<Unit>>& list) {
    // The type of unit tells the side, so callers can't pass a side that doesn't fit the list.
    const bool enemy = std::is_same_v<Unit, EnemyCharacter>;
    const auto data = AtOrNone(units, no);
    const auto unit = Util::FindAndGetComponent<Unit>(side, Format(name, no + 1));
    unit->SetDeckCard(data, no, no == leader, assist_atk);
    // An empty place gets an entry as well, so that the index in the list remains the number of
    // the place. The object itself is set up in both cases.
    list.push_back(data ? unit : nullptr);
    SpecialObject::SetBombObj(unit->Object(), no, enemy);
    SpecialObject::SetLockCard(unit->Object(), no, enemy);
    SpecialObject::SetWallObj(unit->Object(), no, enemy);
    SpecialObject::SetTrapObj(unit->Object(), no, enemy);
    SpecialObject::SetLockCharacter(unit->Object(), no, enemy);
    SpecialObject::SetRefresh(unit->Object(), no, enemy);
}

void BattleScene::SetUnits() {
    DeckCharacter::Initialize(Assets());
    // SetUnit only appends. Without clearing, a second field would put its units behind those of
    // the first, and place numbers would no longer fit.
    character_list->clear();
    enemy_list->clear();
    for (int no = 0; no < places; ++no)
        SetUnit(CardGround, "CardMonster{0}", *unit_list, no, unit_leader, user_assist_atk, *character_list);
    for (int no = 0; no < places; ++no)
        SetUnit(EnemyObject, "EnemyMonster{0}", *enemy_unit_list, no, enemy_leader, enemy_assist_atk, *enemy_list);
    SpecialObject::SetPurifyEffect(false, false);
    SpecialObject::SetPurifyEffect(true, false);
    (*enemyLogic)->Init();

    dummyLine = UICanvas->Add<DummyLine>();
    dummyLine->Init();
    // onoff_list and CardBaseList both get an entry for every place, filled or not, and can be
    // indexed by place. A circle shows only where the player has a unit.
    for (int no = 0; no < places; ++no) {
        const bool isOpen = bool(Unit(no, false));
        dummyLine->onoff_list.push_back(isOpen);
        CardBaseList.push_back(Util::Find(UICanvas, Format("CardSetBase{0}", no + 1)));
        CardBaseList.back()->SetActive(isOpen);
    }
}

// ---- HP and menu
void BattleScene::SetHp() {
    floors = {Util::Find(BgCanvas, "Effect_floorgauge_user"), Util::Find(BgCanvas, "Effect_floorgauge_enemy")};
    user_hp_max = SkillBase::CalcMaxHp(*unit_list, user_assist_hp);
    // Both maxima are worked out here from units and assist. For the opponent this replaces the
    // number that RecvMatching stored.
    enemy_hp_max = SkillBase::CalcMaxHp(*enemy_unit_list, enemy_assist_hp);
    const auto gauge = Util::Find(UICanvas, "Gauge");
    EnemyHp = Util::FindAndAddComponentIfNotExist<HpInfo>(gauge, "EnemyInfo");
    EnemyHp->InitHpInfo(enemy_hp_max, enemy_hp_max);
    PlayerInfo(EnemyHp->Object(), true);
    UserHp = Util::FindAndAddComponentIfNotExist<HpInfo>(gauge, "UserInfo");
    // The player enters with what earlier damage has left, while the opponent above starts full.
    // With a maximum of 5000 and now_damage 1200, the gauge begins at 3800.
    UserHp->InitHpInfo(user_hp_max, user_hp_max - now_damage);
    PlayerInfo(UserHp->Object(), false);
    DispHpAdvance(); // the last wave may have cost some
}

void BattleScene::PlayerInfo(const Ref<SceneObject>& parent, bool enemy) {
    Util::FindAndGetComponent<Text>(parent, "User_name/Text_name")->text = enemy ? *enemy_name : *user_name;
    // Without a unit at the leader's place the icon stays as it was laid out.
    if (const auto leader = Unit(enemy ? enemy_leader : unit_leader, enemy))
        Util::FindAndGetComponent<Image>(parent, "User_icon")->sprite =
            DeckCharacter::pictures->character_s_list[leader->spec->imageId];
}

// Only a quest can be given up.
void BattleScene::SetMenu() {
    // The tutorial can run in the same mode, so its flag is asked too. Button and background go
    // together.
    const bool isQuest = Root::Get()->battle_mode == Root::BATTLE_MODE::SOLO_AUTO && !*tutorial_flag;
    const auto button = Util::FindAndGetComponent<PushZoomButton>(UICanvas, "UICanvas/ReturnMenu");
    button->onClickAction = {this, &BattleScene::OpenMenu};
    button->Object()->SetActive(isQuest);
    Util::Find(UICanvas, "BattleHeader/ReturnMenu_bg")->SetActive(isQuest);
}

void BattleScene::StartBGM(int no) {
    // The old music is stopped and let go before FreeUnused, which can release only what nobody
    // holds any longer. The new clip is fetched after that.
    Kesh::SoundUtil::StopBGM();
    BgmManager::Clear();
    Resources::FreeUnused();
    Kesh::SoundUtil::PlayBGM(Assets().GetAsset<SoundClip>(Format("ID_BGM_00{0}", no), "bgm"), true);
}

// ---- effects that stand ready
void BattleScene::SetEffects() {
    EnemyObject->Get<Animator>()->SetController(
        Assets().GetAssetPath<AnimatorController>("/Archive/Battle/@Animation/UI/Attack_effect/hit_enemy.controller"));
    CardGround->Get<Animator>()->SetController(Assets().GetAssetPath<AnimatorController>(
        "/Archive/Battle/@Animation/UI/Attack_effect/hit_monstercard.controller"));
    for (auto& side : {EnemyObject, CardGround}) {
        // Hiding alone would not do: ShowField first shows these objects and then switches their
        // animators on. The header and footer below stay visible and have just the animator off.
        side->Get<Animator>()->SetEnabled(false);
        side->SetActive(false); // until the opening
    }
    for (const char* strip : {"BattleHeader", "BattleFooter"})
        Util::FindAndGetComponent<Animator>(UICanvas, strip)->SetEnabled(false);

    // Degrees by place for the player's side; the opponent's are mirrored. Place 0 leans by -26 on
    // the player's side and by 26 on the other.
    static constexpr float angles[places] = {-26, -14, 0, 14, 26}; // the lights meet where they hit
    for (bool enemy : {false, true}) {
        for (int pos = 0; pos < places; ++pos) {
            // The entry is made before the check, so an empty place keeps an empty arrow. The
            // player's arrows come first, and that of enemy place 2 is at places + 2.
            auto& arrow = effect_attack_list.emplace_back();
            const auto unit = Unit(pos, enemy);
            if (!unit) continue;
            const auto point = SceneObject::Make("attack_point", unit->Object());
            point->SetPosition({0, enemy ? -100.f : 100.f, 0});
            point->SetAngles({0, 0, enemy ? -angles[pos] : angles[pos]});
            const auto made =
                Assets().InstantiatePath<SceneObject>("/Archive/Battle/@Prefab/Effect_attack/lightarrow.prefab");
            // The arrow takes position and angle from its point, so its own animation can run
            // without knowing the place.
            Util::AddChildIdentity(point, made);
            made->SetActive(false);
            ShowInColour(made, int(unit->spec->attribute));
            arrow = made->Get<Animator>();
            // The player's arrows keep the controller of the prefab.
            if (enemy)
                arrow->SetController(Assets().GetAssetPath<AnimatorController>(
                    "/Archive/Battle/@Animation/EnemyAttack/lightarrow.controller"));
        }
        // Indexed by side: false is the player's, true the opponent's.
        combination_bom[enemy] =
            Assets().Instantiate<SceneObject>(enemy ? "ID_EFFECT_LIGHTBALL_02" : "ID_EFFECT_LIGHTBALL_01", "default");
        Util::AddChildIdentity(enemy ? EnemyObject : UserObject, combination_bom[enemy]);
        combination_bom[enemy]->SetActive(false);
    }
}

// ---- hand cards
void BattleScene::DrawDeck(Ref<CardDeck> deck, bool start) {
    // Goes first, since the picture and the name that is sent are both taken from the card the
    // deck then holds.
    deck->SetCard(start);
    CardDeck::SetCardImage(deck);
    (*clientSocket)->SendDeckCard(deck->deck_pos, CardDeck::GetCardName(*deck->cardData), 0);
}

// Between two players the card counts when the server has passed it on.
void BattleScene::SetCard(Shared<CardData> card, int pos) {
    // The picture flies at once, even before the server answers. In a network match the unit gets
    // its card later, in RecvGroundCard, when the packet comes back.
    SetCardImage(*card, pos);
    const auto unit = Unit(pos, false);
    if (!unit) return;
    if (GameSocket::IsNetworkMatch())
        (*clientSocket)->SendGroundCard(pos, CardDeck::GetCardName(*card));
    else
        unit->SetCard(std::move(card));
}

// The card flies from where it was let go to its circle.
void BattleScene::SetCardImage(const CardData& card, int pos) {
    const auto base = CardBaseList.at(size_t(pos));
    const auto image = Util::FindAndGetComponent<Image>(base, "CardList");
    const auto object = image->Object();
    const auto animator = base->Get<Animator>();
    animator->SetEnabled(true);
    animator->Play("CardSet");
    image->color = Color();
    image->sprite = CardDeck::GetCardImage(&card);
    object->SetScale({1, 1, 1});
    object->SetActive(true);
    for (auto& tween : object->GetAll<TweenPlayer>()) {
        // setCardPos is a world position, while the object is placed relative to its parent. Let
        // go at x 300 over a parent at 120, the card starts at 180. It must be there before the
        // tween plays.
        if (tween->kind == TweenPlayer::Kind::move) object->SetPosition(setCardPos - object->Parent()->WorldPosition());
        tween->Play();
    }
}

void BattleScene::SetDeckCard(const CardData& card, int pos) {
    // A position outside the hand throws here, so RecvDeckCard checks it beforehand.
    const auto& place = enemy_deck_list.at(size_t(pos));
    place->sprite = CardDeck::GetCardImage(&card);
    place->Object()->SetActive(bool(place->sprite));
}

void BattleScene::GuideDeck(int pos) {
    // Switches all guides in one go. A position that is no slot, such as -1, turns every guide
    // off.
    for (int slot = 0; slot < int(guide_list.size()); ++slot) guide_list[size_t(slot)]->SetActive(slot == pos);
}

// A card that is held goes back to the hand, and none can be taken any more.
void BattleScene::EndCardDrag() {
    for (auto& card : deck_list) card->forceEndDrag();
}

} // namespace Game
