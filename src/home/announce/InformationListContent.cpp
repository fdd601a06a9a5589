/*
 * Fills an announcement's texts and icon and wires its buttons, either as a row of the list or as
 * a window. _isDetail decides which: a row hands itself to detailButtonCallback, a window closes
 * itself.
 */
#include "home/announce/InformationListContent.h"
#include "engine/data/TextTools.h"
#include "ui/sound/SoundUISE.h"

namespace Game {
CLASS(InformationListContent)

AnnounceKind::AnnounceKind(int announce_kind) {
    // Kinds 1 to 9 and 11 to 19 are each read as three icons by three layouts. Kind 15 has place
    // 4, so icon EVENT, tab 3 and layout 2; kind 5 differs only in its tab, 1. Other kinds keep
    // tab 0 and layout 0.
    const bool isNew = announce_kind >= 1 && announce_kind <= 9;
    if (!isNew && (announce_kind < 11 || announce_kind > 19)) return;
    const int place = announce_kind - (isNew ? 1 : 11);
    icon = Icon(place / 3);
    tab = isNew ? 1 : 2 + place / 3;
    layout = 1 + place % 3;
}

void InformationListContent::SetInformationContent(const AnnounceMessageList& data) {
    dataAnnounceMessage = data;
    constexpr size_t previewLength = 50; // characters in the row; the window has what follows
    _textTitle->text = data.message_title;
    _textDate->text = data.start_datetime.substr(0, 10);
    const std::string& message = data.announce_message;
    _textBody->text = std::string(_isDetail ? TextTools::Cut(message, previewLength)
                                            : TextTools::Trim(TextTools::Cut(message, 0, previewLength)));
    const auto icon = AnnounceKind(data.announce_kind).icon;
    _objIconGacha->SetActive(icon == AnnounceKind::Icon::GACHA);
    _objIconEvent->SetActive(icon == AnnounceKind::Icon::EVENT);
    _objIconOther->SetActive(icon == AnnounceKind::Icon::OTHER);
}

void InformationListContent::OnBegin() {
    // A row returns before ZoomDialog::OnBegin, so the dialog's own start is left to windows.
    if (!_isDetail) {
        _buttonDetail->onClickAction =
            SoundUISE::With(SEID::DECIDE, {this, [this] { detailButtonCallback(Ref<InformationListContent>(this)); }});
        return;
    }
    _buttonReturn->onClickAction = SoundUISE::With(SEID::CANCEL, {this, [this] { CloseWindow(false); }});
    ZoomDialog::OnBegin();
}

} // namespace Game
