#pragma once
#include "engine/draw/Image.h"
#include "engine/text/Text.h"
#include "server/records/home/HomeInfoData.h"
#include "ui/button/PushZoomButton.h"
#include "ui/dialog/ZoomWindow.h"

namespace Game {

// Where an announcement stands, by its kind.
struct AnnounceKind {
    enum class Icon : int { GACHA, EVENT, OTHER };

    explicit AnnounceKind(int announce_kind);
    int tab = 0;    // from 1; 0 is not listed
    int layout = 0; // 1: words alone, 2: with a strip, 3: with a small picture
    Icon icon{};
};

// An announcement: its beginning as a row of the list, or the rest of it in a window.
class InformationListContent : public ZoomDialog<bool> {
public:
    FIELDS(ZoomWindow, _textTitle, _textBody, _textDate, _objIconGacha, _objIconEvent, _objIconOther, _buttonDetail,
        _isDetail, _imageBanner, _buttonReturn)

    Action<const Ref<InformationListContent>&> detailButtonCallback;
    AnnounceMessageList dataAnnounceMessage;

    void SetInformationContent(const AnnounceMessageList& data);
    const Ref<Image>& imageBanner() const { return _imageBanner; } // none where words stand alone

    void OnBegin() override;

private:
    Ref<Text> _textTitle, _textBody, _textDate;
    Ref<SceneObject> _objIconGacha, _objIconEvent, _objIconOther;
    Ref<PushZoomButton> _buttonDetail, _buttonReturn;
    bool _isDetail = false;
    Ref<Image> _imageBanner;
};

} // namespace Game
