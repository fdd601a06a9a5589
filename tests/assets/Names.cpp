/*
 * Checks the IDs and paths built from a unit's number, size, text type or voice, each against the
 * full expected string.
 */
#include "app/media/GameResourceHelper.h"

#include <gtest/gtest.h>

using Helper = GameResourceHelper;
using TextType = CharaTextConst::TextType;

TEST(GameResourceHelper, NamesTheFilesOfAUnit) {
    // Unit numbers are filled up to five digits, so 12 gives 00012, while 123456 keeps its six.
    // The size is a capital in the ID and small in the path, and NONE adds nothing. A witch's
    // voice 7 is 07 in the ID but 007 in the path.
    std::pair<std::string, const char*> cases[] = {
        {Helper::GetCharacterImageAssetID(12, CHARA_SIZE::S), "ID_CHR_00012_S"},
        {Helper::GetCharacterImageAssetID(123456, CHARA_SIZE::M), "ID_CHR_123456_M"},
        {Helper::GetCharacterImageAssetID(12, CHARA_SIZE::NONE), "ID_CHR_00012"},
        {Helper::GetCharacterImageAssetPath(12, CHARA_SIZE::L), "/Archive/CharaCard/chara00012/image/image00012_l.png"},
        {Helper::GetCharacterTextAssetID(12, TextType::ILLUST_MESSAGE), "ID_CHR_00012__02"},
        {Helper::GetCharacterTextAssetPath(12, TextType::CHARA_PROFILE),
            "/Archive/CharaCard/chara00012/text/00012_01.txt"},
        {Helper::GetVoiceAssetID(305, 4, 2), "ID_VOICE_00305_04_2"},
        {Helper::GetVoiceAssetPath(305, 4, 2), "/Archive/CharaCard/chara00305/voice/00305_04_2.wav"},
        {Helper::GetWitchVoiceAssetID(3, 7), "ID_VOICE_23000_07"},
        {Helper::GetWitchVoiceAssetPath(3, 7), "/Archive/CharaCard/chara23000/voice/n23000_007.wav"},
    };
    for (auto& [name, expected] : cases) EXPECT_EQ(name, expected);
}
