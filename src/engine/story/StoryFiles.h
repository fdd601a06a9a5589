#pragma once
#include "engine/core/Action.h"
#include "engine/scene/Component.h"
#include "engine/story/StoryFile.h"

// What the stories show and play, each file loaded once. It doesn't know where they lie:
//
//     files->onFind += Action(holdsAll, [](const std::string& name, Shared<StoryFile>& file) { ... });
class StoryFiles : public Component {
public:
    Event<const std::string&, Shared<StoryFile>&> onFind; // the game gives the file

    // None, and a report, when it is missing or of another kind.
    template <class T> Shared<T> Get(const std::string& name) { return std::dynamic_pointer_cast<T>(Get(name)); }

    void OnDestroyed() override; // lets go of all

private:
    Shared<Asset> Get(const std::string& name);

    std::map<std::string, Shared<StoryFile>> _files;
};
