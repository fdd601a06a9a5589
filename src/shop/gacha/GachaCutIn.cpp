#include "shop/gacha/GachaCutIn.h"
#include "app/scene/HomeSceneBase.h"
#include "engine/data/AtOrFirst.h"
#include "framework/sound/SoundUtil.h"
#include "ui/sound/SoundUISE.h"

using Kesh::SoundUtil;

namespace Game {
CLASS(GachaCutIn)

Color GachaCutIn::LightOf(RARITY rarity) const {
    return AtOrFirst(_rarityColors, int(rarity) - 1);
}

void GachaCutIn::ShowLight(float seconds) {
    for (size_t i = 0; i < _lights.size(); ++i)
        Tween::Tint(
            _lights[i], _promised == RARITY::UR ? _allColors.at(i % _allColors.size()) : LightOf(_promised), seconds);
}

void GachaCutIn::PlayCutIn(const std::vector<GachaUnit>& drawn) {
    const GachaUnit& best = GachaUnit::BestOf(drawn);
    const auto* master = best.unit->GetMasterCharacterData();
    _bestRarity = best.Rarity();
    _bestVoiceId = master ? master->voiceId : 0;
    if (_best) _best->SetChara(best, LightOf(_bestRarity));
    const size_t room = _charaContainers.size(), bestAt = size_t(&best - drawn.data());
    for (size_t i = 0; i < room; ++i) {
        const auto& place = _charaContainers[i];
        place->Object()->SetActive(i < drawn.size());
        if (i >= drawn.size()) continue;
        // When there are more units than places, the last place is for the best one, if it has no other.
        const GachaUnit& each = drawn[i + 1 == room ? std::max(i, bestAt) : i];
        place->SetChara(each, LightOf(each.Rarity()));
        // The best unit is shown in person at the end. Until then its icon stays closed, and so does that of a second
        // one of its kind.
        if (_best && each.unit->unitMasterId == best.unit->unitMasterId) place->StayClosed();
    }
    ShowLight(0);
}

void GachaCutIn::Promise() {
    if (_promised >= _bestRarity) return;
    _promised = RARITY(int(_promised) + 1);
    ShowLight(0.15f);
    Tween::Punch(_heart, {0.35f, 0.35f, 0}, 0.3f, 1, 0);
    SoundUISE::PlaySe(_promised >= RARITY::SSR ? SEID::SE_050 : SEID::SE_051);
}

void GachaCutIn::HoldBreath() {
    if (_musicVolume) return;
    _musicVolume = SoundUtil::bgmVolume();
    SoundUtil::SetBgmVolume(0);
}

void GachaCutIn::Breathe() {
    if (_musicVolume) SoundUtil::SetBgmVolume(*std::exchange(_musicVolume, std::nullopt));
}

void GachaCutIn::Open() {
    const auto& place = _charaContainers.at(_opened++);
    if (place->Object()->IsActive())
        SoundUISE::PlaySe(place->IsClosed() ? SEID::SE_057 : SEID::SE_041);
    else
        _timeline->JumpTo(_allOpen); // there are no more
}

void GachaCutIn::Reveal() {
    if (_bestVoiceId <= 0) return;
    SoundUtil::StopVoiceAll();
    SoundUtil::PlayVoice(HomeSceneBase::scene()->task()->LoadAssetVoice(_bestVoiceId, voiceType, 0));
}

void GachaCutIn::PlaySe(const std::string& id) {
    SoundUISE::PlaySe(id);
}

} // namespace Game
