#pragma once
#include "engine/core/PerRun.h"
#include "server/save/UserLocalSetting.h"

namespace Game {

// All that the device itself keeps: which account is its own, and the player's settings.
class UserSaveData {
public:
    static UserSaveData& Get() { return *_instance; } // empty until something is loaded
    static UserLocalSetting& GetUserLocalSetting() { return Get().userLocalSetting; }

    void LoadUserData();
    void LoadUserLoginData();
    void LoadSettingData(); // the sound takes its volumes from it
    void SaveUserLoginData() const;
    void SaveSettingData();
    void KeepChanges(); // of the settings, in each frame: a screen that changes one needn't save it
    bool HasAccount() const { return !uuid.empty() && !userUniqueName.empty(); }

    std::string uuid, userUniqueName; // together they are the way into the account
    UserLocalSetting userLocalSetting;

private:
    UserLocalSetting _savedSetting;
    static PerRun<UserSaveData> _instance;
};

} // namespace Game
