/*
 * Leafs through the countries in a ring and shows one at a time with its neighbours. The number of
 * the country runs from 1, while tables and sprite lists are read from 0. Buttons and flicks both
 * end in PageChange, which moves the number and has SetParam redraw the page and play the
 * greeting. The clips must have been added through AddVoices to the assets of the current scene's
 * task before a page is shown.
 */
#include "app/widgets/CountryPages.h"
#include "app/scene/HomeSceneBase.h"
#include "app/widgets/SelectCountryDetailDialog.h"
#include "engine/files/Resources.h"
#include "framework/sound/SoundUtil.h"
#include "server/records/home/CountryConst.h"
#include "ui/dialog/CommonConfirmDialog.h"
#include "ui/sound/SoundUISE.h"

using Kesh::SoundUtil;

namespace Game {
CLASS(CountryPages)

static constexpr int countries = int(CountryConst::Texts().size());
static constexpr const char *voiceId = "ID_VOICE_COUNTRY_{0}", *voiceGroup = "voice";

void CountryPages::AddVoices(AssetResourceManager& assets) {
    for (int region = 1; region <= countries; ++region)
        assets.AddAsset(Format(voiceId, region), Format("/Archive/Sound/VOICE/country_{0}.wav", region), voiceGroup);
}

void CountryPages::OnCreated() {
    _buttonDetail->onClickAction = SoundUISE::With(SEID::DECIDE, {this, &CountryPages::OpenSelectCountryDetailDialog});
    _buttonLeft->onClickAction = {this, [this] { PageChange(1); }};
    _buttonRight->onClickAction = {this, [this] { PageChange(-1); }};
    _flickInput->pageDragCallback = {this, &CountryPages::PageChange};
}

void CountryPages::Show(int region) {
    current_user_region = CountryConst::Shown(region);
    SetParam();
}

// A new player comes here from a story, and may still be tapping through it. So he is asked first.
void CountryPages::Ask(Action<> chosen) {
    const auto dialog =
        HomeSceneBase::MakeDialog<CommonConfirmDialog>(Resources::Load<Template>("UI/Dialog/CommonConfirmDialog"));
    // Asks with the name that is on the page, so a page has to be shown first. A no leaves the
    // page open and calls nobody.
    dialog->SetConfirmDialog("国の選択", *_countryName->text + "に決めますか？");
    dialog->OpenWindow(HomeSceneBase::DialogCenter(), {this, [chosen](bool yes) {
                                                           if (yes) chosen();
                                                       }});
}

void CountryPages::SetParam() {
    const size_t i = size_t(current_user_region - 1);
    _countryName->text = std::string(CountryConst::COUNTRY_NAME_TBL[i]);
    _queenName->text = "魔女王 " + std::string(CountryConst::QUEEN_NAME_TBL[i]);
    _imageCountry->sprite = ImageCountry.at(i);
    _imageQueen->sprite = ImageQueen.at(i);
    // The number of countries is added before 1 is taken away, since i is unsigned and 0 - 1 would
    // wrap to a huge value. With five countries, i = 0 gives (0 + 5 - 1) % 5 = 4, the last queen.
    _imageQueenLeft->sprite = ImageQueen.at((i + countries - 1) % countries);
    _imageQueenRight->sprite = ImageQueen.at((i + 1) % countries);
    _imageBG->sprite = ImageBG.at(i);
    _imageMazyoouBG->sprite = ImageMazyoouBG.at(i);
    // Quick leafing would otherwise let the greetings of several queens overlap.
    SoundUtil::StopVoiceAll();
    SoundUtil::PlayVoice(HomeSceneBase::scene()->task()->assetResourceManager->GetAsset<SoundClip>(
        Format(voiceId, current_user_region), voiceGroup));
}

void CountryPages::PageChange(int index) {
    SoundUISE::PlaySe(SEID::FLICK);
    // One step back is written as countries - 1 steps forward, which keeps the remainder from
    // going negative. With five countries, going back from 1 gives (0 + 4) % 5 + 1 = 5, and going
    // on from 5 gives (4 + 1) % 5 + 1 = 1.
    const int step = index == 1 ? countries - 1 : 1;
    current_user_region = (current_user_region - 1 + step) % countries + 1;
    SetParam();
}

void CountryPages::OpenSelectCountryDetailDialog() {
    const auto dialog = HomeSceneBase::MakeDialog<SelectCountryDetailDialog>(_selectCountryDetailDialog);
    dialog->SetParam(std::string(CountryConst::COUNTRY_DETAIL_TBL.at(size_t(current_user_region - 1))));
    dialog->OpenWindow(_buttonDetail->Object()->WorldPosition(), nullptr);
}

} // namespace Game
