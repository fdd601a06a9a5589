/*
 * Builds the ids and file paths of pictures, texts and voices out of numbers. Ids and paths are
 * made separately, so a change to one pattern leaves the other as it is. Unit numbers are padded
 * to five digits.
 */
#include "app/media/GameResourceHelper.h"
#include "engine/data/Format.h"

// The file extension is part of the suffix for paths. NONE gives an empty suffix, and so a path
// without an extension.
static std::string ImageSuffix(CHARA_SIZE size, const char* small, const char* medium, const char* large) {
    switch (size) {
    case CHARA_SIZE::S: return small;
    case CHARA_SIZE::M: return medium;
    case CHARA_SIZE::L: return large;
    default: return "";
    }
}

std::string GameResourceHelper::GetCharacterImageAssetID(int imageId, CHARA_SIZE size) {
    // Image 42 in size S becomes ID_CHR_00042_S.
    return Format("ID_CHR_{0:00000}{1}", imageId, ImageSuffix(size, "_S", "_M", "_L"));
}
std::string GameResourceHelper::GetCharacterImageAssetPath(int imageId, CHARA_SIZE size) {
    return Format("/Archive/CharaCard/chara{0:00000}/image/image{0:00000}{1}", imageId,
        ImageSuffix(size, "_s.png", "_m.png", "_l.png"));
}

std::string GameResourceHelper::GetCharacterTextAssetID(int imageId, TextType textType) {
    // The suffix brings an underscore of its own, so the profile of 42 has two in its id:
    // ID_CHR_00042__01. The file name has one: 00042_01.txt.
    return Format("ID_CHR_{0:00000}_{1}", imageId, CharaTextConst::GetSuffix(textType));
}
std::string GameResourceHelper::GetCharacterTextAssetPath(int charaId, TextType textType) {
    return Format(
        "/Archive/CharaCard/chara{0:00000}/text/{0:00000}{1}.txt", charaId, CharaTextConst::GetSuffix(textType));
}

std::string GameResourceHelper::GetVoiceAssetID(int voiceId, int typeId, int variationId) {
    return Format("ID_VOICE_{0:00000}_{1:00}_{2}", voiceId, typeId, variationId);
}
std::string GameResourceHelper::GetVoiceAssetPath(int voiceId, int typeId, int variationId) {
    // Voice 42, type 3, variation 1 ends in chara00042/voice/00042_03_1.wav.
    return Format("/Archive/CharaCard/chara{0:00000}/voice/{0:00000}_{1:00}_{2}.wav", voiceId, typeId, variationId);
}

// Region 3 gives 23000, which then serves as the unit number in the id and the path.
static int WitchOf(int regionId) {
    return regionId * 1000 + 20000;
}
std::string GameResourceHelper::GetWitchVoiceAssetID(int regionId, int typeId) {
    return Format("ID_VOICE_{0:00000}_{1:00}", WitchOf(regionId), typeId);
}
std::string GameResourceHelper::GetWitchVoiceAssetPath(int regionId, int typeId) {
    // The type has three digits here but two in the id: type 5 of region 3 is n23000_005.wav,
    // under ID_VOICE_23000_05.
    return Format("/Archive/CharaCard/chara{0:00000}/voice/n{0:00000}_{1:000}.wav", WitchOf(regionId), typeId);
}
