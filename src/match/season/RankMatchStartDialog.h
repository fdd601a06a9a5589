#pragma once
#include "engine/draw/Image.h"
#include "engine/text/Text.h"
#include "framework/net/WebPictures.h"
#include "ui/button/PushZoomButton.h"
#include "ui/dialog/CommonDialogBase.h"

namespace Game {

// A new season has begun, and this is where the player starts. It opens when all that it shows is there.
class RankMatchStartDialog : public CommonDialogBase {
public:
    FIELDS(CommonDialogBase, _titleBanner, _rankText, _classText, _buttonClose, _bannerLoadTimeout)

    void SetRankMatch(int rankMatchId, std::string bannerUrl);
    using CommonDialogBase::OpenWindow;
    void OpenWindow(Vector2 targetPos) override;

private:
    Routine OpenRoutine(Vector2 targetPos);

    Ref<Image> _titleBanner;
    Ref<Text> _rankText, _classText;
    Ref<PushZoomButton> _buttonClose;
    float _bannerLoadTimeout = 5; // seconds; then it opens without the picture
    int _classMatchId = 0;
    std::string _bannerUrl;
    Kesh::WebPictures _pictures;
};

} // namespace Game
