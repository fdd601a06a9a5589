#pragma once
#include "app/scene/HomeSceneBase.h"
#include "framework/sound/SoundUtil.h"
#include "quest/story/ScenarioStack.h"
#include "quest/story/ScenarioTalkView.h"

namespace Game {

// A screen that plays a story and leads to where it ends.
class ScenarioScene : public HomeSceneBase {
public:
    FIELDS(HomeSceneBase, _talk)

    void OnStart() override;

protected:
    virtual Shared<ScenarioStack> Record() const = 0; // what the screen was opened with
    virtual void OnTalkEnd(const std::string& startScenario) = 0;
    void OnPressBackScene(); // into the battle that follows, or back

    // Keeps the step of the tutorial, then goes on, whether or not the server has taken it.
    static void SaveTutorial(int step, Action<> then);

private:
    Routine EndTalk();

    Ref<ScenarioTalkView> _talk;                        // hidden until it is to begin
    std::optional<Kesh::SoundBGMSnapShot> _musicBefore; // that the story has ended
};

} // namespace Game
