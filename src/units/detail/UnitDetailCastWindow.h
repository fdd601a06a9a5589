#pragma once
#include "engine/text/Text.h"

namespace Game {
struct MasterCharacterCardData;

// Who speaks and who drew a unit. Lines without a value are left out.
class UnitDetailCastWindow : public Component {
public:
    FIELDS(Component, _cvHeadString, _illustHeadString, _urlHeadString, _headTextColor, _cvText, _illustText, _urlText,
        _messageTitleText, _messageText)

    void SetStatus(const MasterCharacterCardData& unitSpec, const std::string& message);

private:
    std::string _cvHeadString = "CV: ", _illustHeadString = "Illust: ", _urlHeadString = "URL: ";
    Color _headTextColor{1, 192 / 255.f, 0, 1};
    Ref<Text> _cvText, _illustText, _urlText, _messageTitleText, _messageText;
};

} // namespace Game
