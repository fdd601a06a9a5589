/*
 * Fills the window for a new rank with the country's background, its queen, both ranks and her
 * voice. AddAssets and SetDialog have to name the same image and the same voice, which is why they
 * share QueenOf and voiceType.
 */
#include "match/widgets/RankUpDialog.h"
#include "app/scene/HomeSceneBase.h"
#include "engine/files/Resources.h"
#include "framework/sound/SoundUtil.h"
#include "ui/sound/SoundUISE.h"

using Kesh::SoundUtil;

namespace Game {
CLASS(RankUpDialog)

static constexpr int voiceType = 6;

static int QueenOf(int countryId) {
    // Country 3 gives 23000.
    return countryId * 1000 + 20000;
}

void RankUpDialog::AddAssets(HomeSceneBaseTask& task, int countryId) {
    task.AddAssetUnitImage(QueenOf(countryId), CHARA_SIZE::L);
    task.AddAssetWitchVoice(countryId, voiceType);
}

void RankUpDialog::SetDialog(int beforeRank, int afterRank, int countryId) {
    const auto screen = HomeSceneBase::scene();
    // Countries count from 1. Unlike the ranks below, a country outside the list throws here, and
    // so does 0, since -1 becomes a huge index.
    _placeImage->sprite = Resources::Load<Sprite>(_countryBgSprite.at(size_t(countryId - 1)));
    _charaImage->sprite = screen->GetAssetSprite(
        GameResourceHelper::GetCharacterImageAssetID(QueenOf(countryId), CHARA_SIZE::L), "character");
    _beforeRankImage->sprite = AtOrNone(_rankFontSprite, beforeRank - 1);
    // The new rank is drawn by two images, which have to show the same sprite.
    for (const auto& image : {_afterRankImage, _afterRankLightImage})
        image->sprite = AtOrNone(_rankFontSprite, afterRank - 1);
    // Earlier voices end first, so that none speaks over the queen.
    SoundUtil::StopVoiceAll();
    SoundUtil::PlayVoice(screen->task()->LoadAssetWitchVoice(countryId, voiceType));
    _buttonScreen->onClickAction = SoundUISE::With(SEID::CANCEL, {this, [this] { CloseWindow(true); }});
}

} // namespace Game
