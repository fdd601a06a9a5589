#pragma once
#include <string>

enum class CHARA_SIZE : int { NONE, S, M, L }; // S is the icon, L the picture of the detail screen

struct CharaTextConst {
    enum class TextType : int { CHARA_PROFILE, ILLUST_MESSAGE };
    static std::string GetSuffix(TextType type) { return type == TextType::CHARA_PROFILE ? "_01" : "_02"; }
};

// The ids under which screens register what belongs to a unit, and the paths of the files.
class GameResourceHelper {
public:
    using TextType = CharaTextConst::TextType;
    static std::string GetCharacterImageAssetID(int imageId, CHARA_SIZE size);
    static std::string GetCharacterImageAssetPath(int imageId, CHARA_SIZE size);
    static std::string GetCharacterTextAssetID(int imageId, TextType textType);
    static std::string GetCharacterTextAssetPath(int charaId, TextType textType);
    static std::string GetVoiceAssetID(int voiceId, int typeId, int variationId);
    static std::string GetVoiceAssetPath(int voiceId, int typeId, int variationId);

    // Of the one who speaks for a region of the country.
    static std::string GetWitchVoiceAssetID(int regionId, int typeId);
    static std::string GetWitchVoiceAssetPath(int regionId, int typeId);
};
