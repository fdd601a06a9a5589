#include "server/save/UserSaveData.h"
#include "engine/storage/KeyValueStore.h"
#include "framework/data/JsonUtil.h"
#include "framework/sound/SoundUtil.h"
#include "server/records/units/DeckData.h"
#include "server/save/UnseenStamps.h"
#include "server/save/UntoldMatch.h"

using Kesh::JsonUtil;
using Kesh::SoundUtil;

namespace Game {

static constexpr const char *UuidKey = "UUID", *NameKey = "USER_UNIQUE_NAME", *SettingKey = "SETTING",
                            *NewUserKey = "NEW_USER_NAME";

PerRun<UserSaveData> UserSaveData::_instance;

void UserSaveData::Open(const std::string& folder) {
    KeyValueStore::Open(folder, {UuidKey, NameKey});
}

void UserSaveData::LoadUserData() {
    LoadUserLoginData();
    LoadSettingData();
}

void UserSaveData::LoadUserLoginData() {
    uuid = KeyValueStore::Read(UuidKey);
    userUniqueName = KeyValueStore::Read(NameKey);
    newUserName = KeyValueStore::Read(NewUserKey);
}

void UserSaveData::LoadSettingData() {
    const std::string text = KeyValueStore::Read(SettingKey);
    _savedSetting = {};
    if (text.empty()) return; // a new player keeps the settings that are in use
    userLocalSetting = _savedSetting = JsonUtil::FromJson<UserLocalSetting>(text, false).value_or(UserLocalSetting());
    SoundUtil::SetBgmVolume(userLocalSetting.bgm_volume);
    SoundUtil::SetSeVolume(userLocalSetting.se_volume);
    SoundUtil::SetVoiceVolume(userLocalSetting.voice_volume);
}

void UserSaveData::SaveUserLoginData() {
    KeyValueStore::Write(UuidKey, uuid);
    KeyValueStore::Write(NameKey, userUniqueName);
    KeyValueStore::Write(NewUserKey, newUserName);
    UnseenStamps::Forget(); // those of another account
    UntoldMatch::Forget();
    static_cast<AccountSetting&>(userLocalSetting) = {};
    KeepChanges();
    KeyValueStore::Flush();
}

void UserSaveData::ForgetAccount() {
    KeyValueStore::Alone([this] {
        if (KeyValueStore::Read(UuidKey) == uuid) KeyValueStore::DeleteAll();
        LoadUserLoginData();
    });
}

void UserSaveData::KeepNewUserName(const std::string& name) {
    newUserName = name;
    KeyValueStore::Alone([&] {
        if (KeyValueStore::Read(UuidKey) != uuid) return;
        KeyValueStore::Write(NewUserKey, name);
        KeyValueStore::Flush();
    });
}

bool UserSaveData::HasAccount() {
    LoadUserLoginData();
    return !uuid.empty() && !userUniqueName.empty();
}

void UserSaveData::SaveSettingData() {
    _savedSetting = userLocalSetting;
    KeyValueStore::Write(SettingKey, ToJson(userLocalSetting));
    KeyValueStore::Flush();
}

void UserSaveData::KeepChanges() {
    if (userLocalSetting != _savedSetting) SaveSettingData();
}

} // namespace Game
