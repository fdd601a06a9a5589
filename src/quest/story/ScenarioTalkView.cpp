/*
 * Takes one story through its whole course in a single coroutine: the books are loaded, then the
 * story's own files, then the engine plays and the files are given up again.
 */
#include "quest/story/ScenarioTalkView.h"
#include "engine/core/AtEnd.h"
#include "quest/story/ScenarioAssetManager.h"
#include "quest/story/UnitManager.h"

namespace Game {
CLASS(ScenarioTalkView)

Routine ScenarioTalkView::CoTalk() {
    Watched here;
    bool isLoaded = false;
    const Action<> loaded{&here, [&isLoaded] { isLoaded = true; }};
    // Resets the flag as it reads it, so the same pair serves both loads.
    const Until done{[&isLoaded] { return std::exchange(isLoaded, false); }};

    UnitManager unitManager;
    unitManager.LoadAsset(loaded);
    co_await done;
    if (!scenarioFileName.empty()) {
        const auto importScenario = unitManager.GetScenario(scenarioFileName);
        // A missing book leaves the engine with the one it has.
        if (importScenario) engine->book = importScenario;
        importScenario ? Kesh::Log::Info("Scenario Load Success bookProject:{0}, startScenario):{1}", scenarioFileName,
                             startScenario)
                       : Kesh::Log::Warning("Scenario Load Error.:{0}", scenarioFileName);
    }
    ScenarioAssetManager scenarioAssetManager;
    // Files are loaded only for a label that the book knows; the engine is started either way.
    if (engine->book && engine->book->Find(startScenario)) {
        scenarioAssetManager.LoadAsset(startScenario, loaded);
        co_await done;
    }
    engine->files->onFind += &ScenarioAssetManager::FindAsset;
    engine->Start(startScenario);
    onStart();
    const AtEnd end{this, [this] { onEnd(); }};
    co_await Until{[this] { return engine->IsOver(); }};
    engine->files->Object()->Destroy();
    // The files object gets a frame to go before the assets behind it are cleared.
    co_await NextFrame();
    scenarioAssetManager.Dispose();
}

} // namespace Game
