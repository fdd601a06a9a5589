/*
 * Declares the task behind the country choice, with a stack record that adds no data, and hooks
 * into the moment when the server requests are finished.
 */
#pragma once
#include "app/scene/HomeSceneBaseStack.h"
#include "app/scene/HomeSceneBaseTask.h"

namespace Game {

struct TutorialSelectCountrySceneStack : StackFor<class TutorialSelectCountrySceneTask> {};

// The choice of the first country.
class TutorialSelectCountrySceneTask : public HomeSceneBaseTask {
public:
    using Stack = TutorialSelectCountrySceneStack;
    TutorialSelectCountrySceneTask() : HomeSceneBaseTask("TutorialSelectCountryScene") {}

    void OnReadyServerRequestFinish(Info info) override;
};

} // namespace Game
