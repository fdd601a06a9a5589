// What the device keeps, and who can read it.
#include "engine/storage/KeyValueStore.h"
#include "engine/storage/SaveFile.h"
#include "framework/sound/SoundUtil.h"
#include "harness/ClientTest.h"
#include "harness/FullDisk.h"
#include "server/save/UserSaveData.h"

#include <mutex>

using namespace Game;
using Kesh::SoundUtil;

// Both members refer to the one live save, so "setting = {}" in a test clears what the game itself
// uses and not a copy.
struct Save : TestGame {
    UserSaveData& save = UserSaveData::Get();
    UserLocalSetting& setting = save.userLocalSetting;
};

TEST_F(Save, ANewDeviceHasNoAccountAndItsOwnVolumes) {
    // Nothing is stored yet, so loading has to leave the volume that is already set.
    SoundUtil::SetBgmVolume(0.25f);
    save.LoadUserData();
    EXPECT_FALSE(save.HasAccount());
    EXPECT_EQ(setting.rankMatchStartId, 10000);
    EXPECT_EQ(SoundUtil::bgmVolume(), 0.25f);
}

TEST_F(Save, SettingsComeBackAsTheyWere) {
    setting.albumUnitFilter.onlyLvOneFilter = true;
    setting.sellUnitSortType = SortType::UNIT_COST;
    setting.currentDeckType = DECK_TYPE::CUP_MATCH;
    // Above what the sound takes: the setting comes back as 1.5, while SoundUtil is held to 1.
    setting.se_volume = 1.5f;
    save.SaveSettingData();
    const std::string text = KeyValueStore::Read("SETTING");
    EXPECT_TRUE(text.starts_with(R"({"currentQuestDeckIdx":0,"currentRankMatchDeckIdx":0,)")) << text;
    EXPECT_TRUE(text.ends_with(R"("cupMatchResultId":0,"assistDeckIntroFlag":0})")) << text;

    // Clears the memory, so that what is compared below must come from the store.
    setting = {};
    save.LoadSettingData();
    EXPECT_EQ(ToJson(setting), text);
    EXPECT_EQ(setting.se_volume, 1.5f);
    EXPECT_EQ(SoundUtil::seVolume(), 1);
}

TEST_F(Save, WhoBeginsAnewKeepsHisSettings) {
    setting.se_volume = 0.5f;
    save.KeepChanges();
    // The store is empty now, while the setting is still in memory. Loading must not reset it, and
    // after the second KeepChanges the store must hold it again, although its value is the same as
    // at the first.
    KeyValueStore::DeleteAll();
    save.LoadUserData();
    save.KeepChanges();
    setting = {};
    save.LoadSettingData();
    EXPECT_EQ(setting.se_volume, 0.5f);
}

TEST_F(Save, AnotherAccountHasItsOwnDecksAndNews) {
    setting.currentQuestDeckIdx = 2;
    setting.rankMatchResultId = 10002;
    setting.se_volume = 0.5f;
    save.KeepChanges();
    save.SaveUserLoginData();
    // Deck indexes and result ids belong to an account and go back to 0 here. The volume belongs
    // to the device and stays.
    save.LoadUserData(); // as the login does
    EXPECT_EQ(setting.currentQuestDeckIdx, 0);
    EXPECT_EQ(setting.rankMatchResultId, 0);
    EXPECT_EQ(setting.se_volume, 0.5f);
}

// Nobody changes anything else, and then the power fails.
TEST_F(Save, ASettingIsKeptAsSoonAsTheDiskHasRoomAgain) {
    const TestFolder folder;
    UserSaveData::Open(folder.path);
    const auto isKept = [&] {
        return SaveFile::Read(folder.path / "save.db")["SETTING"].find(R"("se_volume":0.5)") != std::string::npos;
    };
    {
        const FullDisk disk;
        setting.se_volume = 0.5f;
        Expect("can't be written"); // once, not in each frame
        save.KeepChanges();
        for (int second = 0; second < 200; ++second) Step(1, 1);
    }
    EXPECT_FALSE(isKept());
    // Nothing calls KeepChanges again, so the steps alone have to repeat the write that failed,
    // within 61 of them.
    for (int second = 0; second < 61; ++second) Step(1, 1);
    EXPECT_TRUE(isKept());
}

TEST_F(Save, OldAndDamagedSettingsAreTaken) {
    // The text below lacks this field. That it goes back to 0 shows that loading starts from the
    // defaults and not from what is in memory.
    setting.prev_announce_id = 3;
    KeyValueStore::Write("SETTING", R"({"rankMatchResultId":5,"pushNotification":false})");
    save.LoadSettingData();
    EXPECT_EQ(setting.rankMatchResultId, 5);
    EXPECT_FALSE(setting.pushNotification);
    EXPECT_EQ(setting.prev_announce_id, 0);
    EXPECT_TRUE(setting.supporterSortOrder);

    // Cut off before the value: this is reported, and the field becomes 0 instead of keeping the 5
    // of the last load.
    KeyValueStore::Write("SETTING", R"({"rankMatchResultId":)");
    Expect("rankMatchResultId");
    save.LoadSettingData();
    EXPECT_EQ(setting.rankMatchResultId, 0);
}

TEST_F(Save, TheCurrentDeckIsTheOneOfItsKind) {
    auto player = UserDataManager::Get();
    auto& decks = *player->deckListData;
    for (auto* list : {&decks.classMatchDeck, &decks.questDeck})
        for (int number : {1, 2, 3}) {
            list->push_back(std::make_shared<DeckData>());
            // Class match decks get 1 to 3 and quest decks 11 to 13, so the number alone tells the
            // list and the place.
            list->back()->deckNo = number + (list == &decks.questDeck ? 10 : 0);
        }
    setting.currentRankMatchDeckIdx = 1;
    setting.currentQuestDeckIdx = 2;
    // Index 1 gives class match deck 2, index 2 gives quest deck 13, and NONE is taken as the
    // quest kind.
    for (auto [kind, number] : {std::pair(DECK_TYPE::CLASS_MATCH, 2), {DECK_TYPE::QUEST, 13}, {DECK_TYPE::NONE, 13}}) {
        setting.currentDeckType = kind;
        EXPECT_EQ(player->GetCurrentDeck()->deckNo, number);
    }
    // Past the end of the three decks, so the first one, 11, stands in.
    setting.currentQuestDeckIdx = 7; // of another account
    EXPECT_EQ(player->GetCurrentDeck()->deckNo, 11);
    setting.currentDeckType = DECK_TYPE::CUP_MATCH;
    Expect("There is no deck");
    EXPECT_EQ(player->GetCurrentDeck(), nullptr);
}

// A whole run with all that is secret in it: nothing of that stands in a log line, in the box that shows errors, or in
// a file that others can read.
TEST_F(ClientTest, NobodyElseLearnsASecret) {
    std::string lines;
    std::mutex lock;
    Report::Listener others;
    // Listen hands back the listener that it replaces. Passing the text on to that one keeps it
    // informed while this test collects.
    others = Report::Listen([&](Severity severity, const std::string& text) {
        std::lock_guard guard(lock);
        lines += text + "\n";
        others(severity, text);
    });
    Enter();
    auto player = UserDataManager::Get();
    std::vector<std::string> secrets = {player->_uuid, UserDataManager::GetSessionKey(),
        UserDataManager::GetCommonKey(), "UkVDRUlQVDE+", "U0lHTkFUVVJF", "TRANSACTION", "UNREADABLE", "ELSEWHERE"};
    Run(player->RequestAllUserData(nullptr));
    Run(player->RequestPassCode({this, [&](bool, const std::string& text) { secrets.push_back(text); }}));
    Run(player->RequestPayment_Android_Execute(0, "stone_5", "UkVDRUlQVDE+", "U0lHTkFUVVJF", 600, nullptr));
    Run(player->RequestPayment_iOS_Execute(0, "stone_5", "TRANSACTION", "UkVDRUlQVDE+", 600, nullptr));
    server.Change(R"({"next": {"/user/passcode": {"body": "{\"client_code\":\"0\",\"data\":\"UNREADABLE\"}"}}})");
    auto running = player->StartRoutine(player->RequestPassCode(nullptr));
    Answer("Yes");
    ASSERT_TRUE(WaitUntil([&] { return running.IsOver(); }));
    Run(player->RequestSessionRefresh());
    // The key from before the refresh is in the list already; the one in use after it must stay
    // hidden too.
    secrets.push_back(UserDataManager::GetSessionKey());
    Run(player->RequestUserCreate("ELSEWHERE", nullptr));
    // Puts the former listener back before lines and lock go out of scope, as the lambda refers to
    // both.
    Report::Listen(others);

    // Without this, a log that stayed empty would pass all the searches below.
    EXPECT_NE(lines.find("/user/passcode"), lines.npos);
    int files = 0;
    for (const std::string& secret : secrets) {
        // A short text could stand in a log line by chance, and a request that brought no secret
        // would be noticed here as well.
        ASSERT_GT(secret.size(), 7u);
        EXPECT_EQ(lines.find(secret), lines.npos) << secret;
        for (auto& file : std::filesystem::recursive_directory_iterator(folder.path)) {
            using std::filesystem::perms;
            if (!file.is_regular_file()) continue;
            ++files;
            // One permission for the group or for others makes a file open. A secret may stand in
            // a file that has none of them.
            const bool isOpen = (file.status().permissions() & (perms::group_all | perms::others_all)) != perms::none;
            EXPECT_FALSE(isOpen && ReadFile(file.path()).find(secret) != std::string::npos) << file.path() << secret;
        }
    }
    EXPECT_GT(files, 0);
}
