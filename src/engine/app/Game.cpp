/*
 * Drives a run of the game without a loop of its own: Start prepares fonts, resources and the
 * first scene, Frame moves everything on by one step, and End puts the shared state back. The
 * engine parts are static and work on common data, so the order of the calls in Frame is part of
 * its behaviour.
 */
#include "engine/app/Game.h"
#include "engine/core/Background.h"
#include "engine/core/PerRun.h"
#include "engine/draw/Drawing.h"
#include "engine/files/Resources.h"
#include "engine/input/Input.h"
#include "engine/motion/Animator.h"
#include "engine/motion/Tween.h"
#include "engine/scene/Changes.h"
#include "engine/scene/SceneLoad.h"
#include "engine/scene/Scenes.h"
#include "engine/sound/Sound.h"
#include "engine/text/Font.h"
#include "engine/time/Clock.h"
#include "engine/ui/Gui.h"
#include "engine/ui/LayoutPart.h"

static void TellApplication(const std::vector<RawInput>& input) {
    for (auto& event : input) {
        if (auto* focus = std::get_if<FocusInput>(&event)) Scenes::Focus(focus->focused);
        if (auto* pause = std::get_if<PauseInput>(&event)) {
            Sound::SetPaused(pause->paused);
            Scenes::Pause(pause->paused);
        }
    }
}

void Game::Start(const std::string& resources, const std::string& firstScene) {
    Font::Regular(), Font::Bold(); // a missing font ends the start, not every frame
    Resources::SetBuiltIn(std::make_shared<FolderSource>(resources));
    if (!firstScene.empty()) SceneLoad::Start(firstScene);
}

void Game::Frame(float seconds, std::vector<RawInput> input) {
    // The clock goes first, so that all later steps of the frame see the new time.
    Clock::Advance(seconds);
    Background::Deliver();
    SceneLoad::Step();
    // Has to read the events before the next line moves them away.
    TellApplication(input);
    Input::Frame(std::move(input));
    Scenes::FixedFrame();
    Scenes::Begin();
    Scenes::Frame();
    RoutineRunner::Pass();
    Tween::Pass();
    Animator::Pass();
    Scenes::LateFrame();
    Sound::Update();
    Scenes::Sweep();
    LayoutPart::Update();
    if (Changes::drawing) Input::LookAgain();
    Drawing::Build();
    Gui::Pass();
    // Gui::Pass runs after the first sweep, hence a second one.
    Scenes::Sweep();
}

void Game::End() {
    // Scenes end first, while resources and the statics of the run are still there.
    Scenes::Quit();
    SceneLoad::Reset();
    Background::Finish();
    Input::Reset();
    Resources::SetBuiltIn(nullptr);
    AnyPerRun::RenewAll();
    Clock::Reset();
}
