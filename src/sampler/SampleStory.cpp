/*
 * Plays the one story named by a setting out of the downloads and quits the program when it is
 * over. OnBegin tells the player how to find files and which book to use, then starts Tell, which
 * steps ahead to the wanted line and waits for the end.
 */
#include "sampler/SampleStory.h"
#include "engine/app/Device.h"
#include "engine/app/Settings.h"
#include "engine/files/Resources.h"
#include "sampler/Downloads.h"

CLASS(SampleStory)

static Setting<std::string> story("story", "", "tells the story of that label");
static Setting<int> line("story-line", 0, "goes on to that line of the story");

bool SampleStory::IsWanted() {
    return !story->empty();
}

namespace {
struct PackedFile : StoryFile {
    using StoryFile::StoryFile;
    bool Load() override {
        const std::string_view archive = "/Archive/", name = fileName;
        // "/Archive/Voice/a.ogg" loses its prefix and gives "Voice/a"; "x/b.png" gives "Adv/x/b".
        // The ending only decides the kind of asset and is no part of the path.
        const std::string whole(name.starts_with(archive) ? name.substr(archive.size()) : "Adv/" + fileName);
        const std::string path = whole.substr(0, whole.rfind('.'));
        const std::type_index kind = name.ends_with(".png") ? typeid(Sprite) : typeid(SoundClip);
        asset = Resources::LoadFrom(Downloads(), path, kind);
        if (!asset) asset = Resources::Load(path, kind);
        return bool(asset);
    }
};
} // namespace

void SampleStory::OnBegin() {
    _player->files->onFind += Action(
        holdsAll, [](const std::string& name, Shared<StoryFile>& file) { file = std::make_shared<PackedFile>(name); });
    _player->book = std::static_pointer_cast<StoryBook>(
        Resources::LoadFrom(Downloads(), "Adv/@Scenario/Main.scenarios", typeid(StoryBook)));
    StartRoutine(Tell());
}

Routine SampleStory::Tell() {
    _player->Start(*story);
    const auto log = _player->Object()->GetBelow<StoryLog>(true);
    while (int(log->Count()) < *line && !_player->IsOver()) {
        // A question met on the way gets the answer 0, so that the run to the wanted line doesn't
        // stop there.
        if (const auto asking = _player->Object()->GetBelow<StoryAnswers>()) asking->Choose(0);
        _player->Next();
        co_await NextFrame();
    }
    if (*line > 0) _player->Next(); // the whole line
    co_await Until{[this] { return _player->IsOver(); }};
    Device::Quit();
}
