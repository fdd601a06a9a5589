/*
 * Shows the values, experience, friendship and skills of a unit, own or not. Values come from the
 * master data at the unit's level, and the skill windows are made anew from a template at each
 * call. Friendship is taken from the player's own unit if there is one, else from the album.
 */
#include "units/detail/UnitDetailStatusWindow.h"
#include "engine/data/Format.h"
#include "server/player/AlbumListData.h"
#include "server/records/units/UnitIconStatus.h"
#include "server/requests/UserDataManager.h"

namespace Game {
CLASS(UnitDetailStatusWindow)

void UnitDetailStatusWindow::SetStatus(const MasterCharacterCardData& masterChara, const UnitIconStatus& unit) {
    const UnitStatus values = masterChara.GetUnitStatus(unit.lvNow);
    _lvNumText->text = Format("{0}<size=24><color=#C9BDF0>/{1}</color></size>", unit.lvNow, masterChara.maxLv);
    _hpNumText->text = Format("{0:#,0}", values.hpMax);
    _atkNumText->text = Format("{0:#,0}", values.atk);
    _costNumText->text = std::to_string(masterChara.cost);
    ShowExperience(masterChara, unit);
    ShowFriendship(masterChara, unit);

    // The same view can be given another unit, so the windows of the former one must go before new
    // ones are added.
    for (auto& row : skillWindowList) row->Object()->Destroy();
    skillWindowList.clear();
    size_t place = 0;
    for (const int skillId : masterChara.skillId) {
        // Only used slots are counted, and place picks both the title and the level. For the ids
        // 5, 0, 7 the last gets place 1 and the second level. at() throws if skillLv is shorter
        // than that.
        if (skillId <= 0) continue;
        AddSkill(int(place), skillId, unit.skillLv.at(place));
        ++place;
    }
    if (masterChara.leaderSkillId > 0) AddSkill(-1, masterChara.leaderSkillId, 1); // it has no others
}

void UnitDetailStatusWindow::AddSkill(int idx, int skillId, int skillLv) {
    skillWindowList.push_back(_skillWindowTemplate->Make<UnitDetailSkillWindow>(Object()));
    skillWindowList.back()->SetSkill(idx, skillId, skillLv);
}

void UnitDetailStatusWindow::ShowExperience(const MasterCharacterCardData& masterChara, const UnitIconStatus& unit) {
    const bool canGrow = unit.lvNow < masterChara.maxLv;
    _nextExpLayout->SetActive(canGrow);
    _nextExpMax->SetActive(!canGrow);
    // Experience is a running total. A negative one is replaced by the total at which the present
    // level begins.
    const int exp = unit.exp < 0 ? MasterCharacterCardData::GetNeedExpFromUnitLv(unit.lvNow) : unit.exp;
    _expGauge->SetGaugeRatio(masterChara.GetExperienceRatio(exp));
    // If the next level needs 1,500 and the unit has 1,200, this shows 300. At the top level the
    // line is hidden by its layout.
    _nextExpNumText->text = Format("{0:#,0}", MasterCharacterCardData::GetNeedExpFromUnitLv(unit.lvNow + 1) - exp);
}

// An own unit knows it by itself, even in a form that is too new for the album. None for one that was never met.
static std::optional<CharacterAlbumList> FriendshipWith(const UnitIconStatus& unit) {
    if (const auto own = unit.GetUserCharacterData())
        return CharacterAlbumList{own->unitMasterId, own->friendlyLv, own->friendlyExp, own->friendlyExpNext};
    const auto& album = UserDataManager::Get()->albumListData->albumList;
    const auto met = std::ranges::find(album, unit.masterCharacterId, &CharacterAlbumList::character_card_id);
    return met == album.end() ? std::nullopt : std::optional(*met);
}

void UnitDetailStatusWindow::ShowFriendship(const MasterCharacterCardData& masterChara, const UnitIconStatus& unit) {
    const auto known = FriendshipWith(unit);
    const bool isFriend = masterChara.unitType == UNIT_TYPE::NORMAL_UNIT && known;
    _friendlyElement->SetActive(isFriend);
    if (!isFriend) return;

    const int level = known->friendly_level, next = known->friendly_experience_next;
    // The next value is what is still missing, so the whole step is the sum: 30 gained and 70
    // missing give 0.3. Below 1 nothing is missing, and the fixed 1 also avoids dividing 0 by 0.
    const float reached = next >= 1 ? float(known->friendly_experience) / float(next + known->friendly_experience) : 1;
    // One gauge per level. At level 2 the gauges 0 and 1 are full, gauge 2 shows the part reached,
    // and later ones are empty.
    for (int i = 0; i < int(_friendlyGauge.size()); ++i)
        _friendlyGauge[size_t(i)]->SetGaugeRatio(i < level ? 1 : i > level ? 0 : reached);
    // The number of gauges is the top level, so a longer list in the scene raises it.
    const bool canGrow = level < int(_friendlyGauge.size());
    _nextFriendlyLayout->SetActive(canGrow);
    _nextFriendlyMax->SetActive(!canGrow);
    _nextFriendlyNumText->text = Format("{0:#,0}", next);
}

} // namespace Game
