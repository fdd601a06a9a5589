/*
 * Parses the bytes once as JSON, then tries the same root as each reply and builds the game's
 * record from it. Read catches the FatalError of one record, so a text that fails as one reply
 * still goes through all the others. For some records the finished object is used as well, since
 * odd values may do harm only then.
 */
#include "engine/core/Report.h"
#include "server/masters/MasterDataManager.h"
#include "server/records/home/HomeInfoData.h"
#include "server/records/home/MissionListData.h"
#include "server/records/home/PresentListData.h"
#include "server/records/match/ClassMatchData.h"
#include "server/records/match/CupMatchData.h"
#include "server/records/match/RewardMatchData.h"
#include "server/records/quest/QuestEndData.h"
#include "server/records/quest/QuestListData.h"
#include "server/records/quest/QuestStartData.h"
#include "server/records/shop/GachaRollListData.h"
#include "server/records/units/DeckData.h"
#include "server/records/units/SupporterData.h"
#include "server/requests/UserDataManager.h"

using namespace Game;

// Two steps can fail here: reading the Reply from the JSON and building the Record from it.
// Callers name Record themselves, which lets a generic lambda without captures turn into this
// function pointer; left out, the record is just built and dropped.
template <class Reply, class Record> static void Read(Value json, void (*use)(const Record&) = [](const Record&) {}) {
    try {
        use(Record(FromJson<Reply>(json)));
    } catch (const FatalError&) {
    }
}

// Any text becomes each record that the game keeps of the game server's replies, or a FatalError.
extern "C" int LLVMFuzzerTestOneInput(const uint8_t* data, size_t size) {
    // The comma puts the call into the initializer of a static, so the listener is set once per
    // process and not once per input.
    static const bool listens = (Report::Listen([](Severity, const std::string&) {}), true);
    static_cast<void>(listens);
    // Declared outside the try, because the root is taken from it afterwards.
    std::shared_ptr<const Document> document;
    try {
        document = Document::Parse({reinterpret_cast<const char*>(data), size});
    } catch (const FatalError&) {
        return 0;
    }
    const Value json = document->Root();
    Read<UserInfoResponse, UserInfoData>(json, [](auto& info) {
        // The current value may pass the maximum only if the reply itself said so: with a maximum
        // of 50 and 80 now, 80 is fine and 81 traps.
        if (info.GetNowAp() > std::max(info.userApMax, info.userApNow)) __builtin_trap();
        // Negated instead of written as < 0, so that a NaN would trap too.
        if (!(info.GetRestApRecoverSec() >= 0)) __builtin_trap();
        info.GetExperienceRatio();
        info.GetUserTitleName();
    });
    Read<CharacterCardListResponse, UserCharacterCardData>(json, [](auto& unit) { unit.GetStatus(); });
    Read<UserDeckListResponse, DeckListData>(json);
    // A supporter must also serve as the source of a card record.
    Read<FriendListDataResponse, SupporterData>(json, [](auto& friendly) { UserCharacterCardData unit(friendly); });
    Read<HomeInfoResponse, HomeInfoData>(json);
    Read<MissionDataResponse, MissionData>(json);
    // MissionData is built from two replies, missions and achievements, so both are tried.
    Read<AchievementDataResponse, MissionData>(json);
    Read<PresentDataResponse, PresentData>(json);
    Read<PresentGetResponse, PresentGetData>(json);
    Read<PresentHistoryResponse, PresentHistoryData>(json);
    Read<QuestListResponse, QuestListData>(json);
    Read<QuestStartResponse, QuestStartData>(json);
    Read<QuestEndResponse, QuestEndData>(json);
    Read<GachaRollResponse, GachaRollListData>(json);
    Read<ClassMatchDataResponse, ClassMatchData>(json);
    Read<ClassMatchInfoResponse, ClassMatchInfoData>(json);
    Read<ClassMatchRankingResponse, ClassMatchRankingData>(json);
    Read<ClassMatchHistoryDataResponse, ClassMatchHistoryData>(json);
    Read<CupMatchDataResponse, CupMatchData>(json);
    Read<CupMatchInfoResponse, CupMatchInfoData>(json);
    Read<CupMatchRankingResponse, CupMatchRankingData>(json);
    Read<CupMatchHistoryDataResponse, CupMatchHistoryData>(json);
    Read<RewardMatchListResponse, RewardMatchListData>(json);
    Read<RewardMatchInfoResponse, RewardMatchInfoData>(json);
    Read<MatchingCpuStartResponse, MatchingCpuStartData>(json);
    Read<MasterSettingResponse, MasterSettingData>(json);
    return 0;
}
