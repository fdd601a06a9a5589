#pragma once
#include "engine/core/PerRun.h"
#include "server/save/UserLocalSetting.h"

namespace Game {

// All that the device itself keeps: which account is its own, and the player's settings.
class UserSaveData {
public:
    static void Open(const std::string& folder); // of the device, once, at the start

    static UserSaveData& Get() { return *_instance; } // empty until something is loaded
    static UserLocalSetting& GetUserLocalSetting() { return Get().userLocalSetting; }

    void LoadUserData();
    void LoadUserLoginData();
    void LoadSettingData();   // the sound takes its volumes from it
    void SaveUserLoginData(); // of another account than before
    void SaveSettingData();
    void KeepChanges(); // of the settings, in each frame: a screen that changes one needn't save it

    // Another window may begin an account or take one over at any moment, so these look at what the device has now.
    bool HasAccount();
    void ForgetAccount(); // and all else that the device keeps, unless it has another account by now
    void KeepNewUserName(const std::string& name); // unless it has another account by now

    std::string uuid, userUniqueName; // together they are the way into the account
    std::string newUserName;          // what its player has called himself, until the server knows it
    UserLocalSetting userLocalSetting;

private:
    UserLocalSetting _savedSetting;
    static PerRun<UserSaveData> _instance;
};

} // namespace Game
