/*
 * Fills the credits of a unit, each line made of a coloured head and a value, and hides those
 * without a value. The message and its title appear or vanish together.
 */
#include "units/detail/UnitDetailCastWindow.h"
#include "engine/data/Format.h"
#include "engine/data/TextTools.h"
#include "engine/scene/SceneObject.h"
#include "server/masters/MasterCharacterCardData.h"

namespace Game {
CLASS(UnitDetailCastWindow)

void UnitDetailCastWindow::SetStatus(const MasterCharacterCardData& unitSpec, const std::string& message) {
    const auto show = [this](const Ref<Text>& line, const std::string& head, const std::string& value) {
        line->text = Format("<color=#{0}>{1}</color>{2}", TextTools::ToHex(_headTextColor), head, value);
        // The value is tested and not the finished text, which is never empty because of the head
        // and its colour tag.
        line->Object()->SetActive(!value.empty());
    };
    show(_cvText, _cvHeadString, unitSpec.voiceActorName);
    show(_illustText, _illustHeadString, unitSpec.illustratorName);
    show(_urlText, _urlHeadString, unitSpec.illustratorUrl);
    _messageText->text = message;
    _messageText->Object()->SetActive(!message.empty());
    _messageTitleText->Object()->SetActive(!message.empty());
}

} // namespace Game
