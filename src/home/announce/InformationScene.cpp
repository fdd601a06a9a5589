/*
 * Shows the announcements by tab and opens a chosen one in a window. OnStart wires the buttons and
 * opens the first tab; OnOpening records the newest news id and may open one announcement at once.
 * A tap and a wanted id both end in OpenDetailDialog, which works from a row of the list.
 */
#include "home/announce/InformationScene.h"
#include "home/announce/InformationSceneTask.h"
#include "server/records/home/HomeInfoData.h"
#include "server/requests/UserDataManager.h"
#include "server/save/SeenNews.h"
#include "ui/sound/SoundUISE.h"

namespace Game {
CLASS(InformationScene)
SCREEN(InformationSceneTask)

void InformationScene::OnStart() {
    _backButtonAction = SoundUISE::With(SEID::CANCEL, &HomeSceneBase::BackScene);
    _buttonReturn->onClickAction = _backButtonAction;
    _tabs->onChange = {this, &InformationScene::ShowTab};
    _tabs->Open(1);
}

void InformationScene::OnOpening() {
    // Stays 0 when no message counts as news, and 0 is then what is remembered.
    int newest = 0;
    for (auto& message : UserDataManager::Get()->homeInfoData->announceMessageList)
        if (message.IsNews()) newest = std::max(newest, message.announce_message_id);
    SeenNews::Remember(&UserLocalSetting::prev_announce_id, newest);
    // The id is taken out and replaced by 0, so the same stack entry does not open the window a
    // second time.
    const int wanted = std::exchange(GetNowSceneStackData<InformationSceneStack>()->_openMessageId, 0);
    if (wanted >= 1) OpenDetailDialogFromId(wanted);
}

void InformationScene::ShowTab(int tab) {
    _informationListView->InitInformationList(UserDataManager::Get()->homeInfoData->announceMessageList, tab,
        {this, &InformationScene::OpenDetailDialog}, _pictures);
}

void InformationScene::OpenDetailDialogFromId(int announceMessageId) {
    if (const auto row = _informationListView->FindInformationContent(announceMessageId)) OpenDetailDialog(row);
}

void InformationScene::OpenDetailDialog(const Ref<InformationListContent>& row) {
    const AnnounceMessageList& message = row->dataAnnounceMessage;
    const Shared<Template>* layouts[] = {&_detailDialog1, &_detailDialog2, &_detailDialog3};
    // Layout less 1 is a valid index here because rows are made for listed kinds alone, whose
    // layout is 1 to 3.
    const auto dialog = MakeDialog<InformationListContent>(*layouts[AnnounceKind(message.announce_kind).layout - 1]);
    dialog->SetInformationContent(message);
    if (dialog->imageBanner()) StartRoutine(_pictures.Show(dialog->imageBanner(), message.banner_image_url));
    dialog->OpenWindow({0, 0}, nullptr);
}

} // namespace Game
