// How long players wait between two screens when everything is on this device: from the call to the open screen, at
// sixty frames a second, without the four fades. Each screen is entered from several others.
#include "../tests/harness/BattleStage.h"
#include "Playing.h"
#include "home/announce/InformationSceneTask.h"
#include "home/profile/HomeUnitSelectCountrySceneTask.h"
#include "home/profile/HomeUnitUserInfoSceneTask.h"
#include "home/rewards/SelectMissionSceneTask.h"
#include "match/entrance/HomeUnitSelectMatchTypeSceneTask.h"
#include "match/entrance/MatchEntranceSceneTask.h"
#include "match/season/RankFinalResultSceneTask.h"
#include "match/season/SelectPastRecordSceneTask.h"
#include "quest/select/QuestStageSelectSceneTask.h"
#include "quest/select/QuestSupporterSelectSceneTask.h"
#include "quest/story/AdvSceneTask.h"
#include "shop/gacha/HomeUnitSelectGachaSceneTask.h"
#include "shop/window/ShopEntranceSceneTask.h"
#include "units/deck/HomeDeckSettingSceneTask.h"
#include "units/detail/HomeUnitAlbumSceneTask.h"
#include "units/enhance/HomeUnitMenuSceneTask.h"

namespace fs = std::filesystem;
using namespace Game;

namespace {
constexpr double fades = 4 * 200; // to black and to the cover, and the same again

struct Place {
    const char* name;
    void (*open)();
};
template <class Task> void Open() {
    HomeSceneBase::NextScene<Task>();
}
template <class Task, class Stack, auto... values> void OpenWith() {
    HomeSceneBase::NextScene<Task>(std::make_shared<Stack>(values...));
}
void OpenBattle() {
    const std::vector<BattleStage::Member> units{
        {"イグラード", 50}, {"ポルカ", 40}, {"ミルカ", 40}, {"ホムラ", 40}, {"ガルド", 40}};
    BattleStage::Meet({"相手", units}, 1);
}

const Place places[] = {{"home", HomeSceneBase::BackToHomeScene}, {"news", Open<InformationSceneTask>},
    {"missions", Open<SelectMissionSceneTask>}, {"profile", Open<HomeUnitUserInfoSceneTask>},
    {"country", Open<HomeUnitSelectCountrySceneTask>}, {"units", Open<HomeUnitMenuSceneTask>},
    {"album", Open<HomeUnitAlbumSceneTask>},
    {"decks", OpenWith<HomeDeckSettingSceneTask, HomeDeckSettingSceneStack, DECK_TYPE::QUEST, true>},
    {"quests", Open<QuestStageSelectSceneTask>}, {"supporters", Open<QuestSupporterSelectSceneTask>},
    {"story", Open<AdvSceneTask>}, {"battle", OpenBattle}, {"matches", Open<HomeUnitSelectMatchTypeSceneTask>},
    {"match", OpenWith<MatchEntranceSceneTask, MatchEntranceSceneStack, MATCH_TYPE::CLASS_MATCH, 10002>},
    {"ceremony", OpenWith<RankFinalResultSceneTask, RankFinalResultSceneStack, MATCH_TYPE::CLASS_MATCH, 10001>},
    {"records", Open<SelectPastRecordSceneTask>}, {"gacha", Open<HomeUnitSelectGachaSceneTask>},
    {"shop", Open<ShopEntranceSceneTask>}};

double TimeToOpen(const Place& place) {
    const Ref<SceneBase> last = *SceneBase::scene;
    const double time = TimeOf([&] {
        place.open();
        Playing::StepUntil([&] { return *SceneBase::scene != last && Playing::IsSettled(); });
    });
    for (int frame = 0; frame < 30; ++frame) GameLoop::Frame(1 / 60.f); // it is looked at
    return time - fades;
}

// Steps of several widths through all places: each time a screen follows another one.
void Measure(Results& results) {
    constexpr size_t count = std::size(places);
    std::map<std::string, std::vector<double>> times;
    for (const size_t step : {1u, 5u, 7u, 11u, 13u}) // none divides their number
        for (size_t i = 1; i <= Enough(count); ++i) {
            const Place& place = places[i * step % count];
            times[place.name].push_back(TimeToOpen(place));
        }
    double longest = 0;
    for (auto& place : places) {
        if (!times.contains(place.name)) continue;
        results[place.name] = Median(times[place.name]);
        longest = std::max(longest, Part(times[place.name], 1));
    }
    results["longest"] = longest; // a first visit: later ones know what the screen needs
}
} // namespace

int main(int count, char** arguments) {
    if (!getenv("DISPLAY") && !getenv("WAYLAND_DISPLAY")) setenv("SDL_VIDEODRIVER", "dummy", 0);
    std::string folder = fs::temp_directory_path() / "switch-XXXXXX";
    Results results;
    const bool isWell = Guard([&] {
        Check(mkdtemp(folder.data()), "no folder for the files");
        Playing game(folder, R"("greets": false, "start_units": 300, )"); // a player of some months
        game.OpenTitle();
        game.Enter();
        Measure(results);
        GameLoop::End();
    });
    fs::remove_all(folder);
    if (isWell) Print(results, count > 1 && std::string(arguments[1]) == "--json");
    return isWell ? 0 : 1;
}
