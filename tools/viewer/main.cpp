// Opens a scene or a template by itself, or a screen of the game with a new player, and writes a picture of it.
#include "../../bench/Program.h"
#include "app/scene/Root.h"
#include "engine/app/GameLoop.h"
#include "engine/app/Settings.h"
#include "engine/core/Background.h"
#include "engine/core/Screen.h"
#include "engine/draw/Canvas.h"
#include "engine/draw/Drawing.h"
#include "engine/draw/Picture.h"
#include "engine/files/Resources.h"
#include "engine/motion/Animator.h"
#include "engine/motion/Tween.h"
#include "engine/scene/SceneLoad.h"
#include "engine/scene/Scenes.h"
#include "engine/storage/BundleCache.h"
#include "engine/text/Text.h"
#include "engine/time/Clock.h"
#include "framework/camera/BGCamera.h"
#include "sampler/DirectStart.h"

#include <cstdio>
#include <fstream>
#include <thread>

// The program runs the game's loop by itself until the named scene, template or screen stands,
// taps what was asked for, waits, and writes the drawing as a PNG. main fixes the settings, the
// window's size and the clock before the loop starts, then takes one of two ways: Open for a thing
// by itself, or OpenWithPlayer, which starts a local server and lets the game find its own way to
// the screen. Errors pass through Listen, which clears isWell, and the exit code follows from
// that: 0 or 1, and 2 when no name was given.
static Setting<std::string> content("content", "build/content/builtin", "folder of packed resources");
static Setting<std::string> downloads("downloads", "build/content/Archive", "folder of what the game downloads");
static Setting<Vector2> size("size", {720, 1280}, "of the window: 1080x2340");
static Setting<float> at(
    "at", -1, "the moment to show, in seconds; when it isn't given, what moves has settled, which takes 3 at the most");
static Setting<std::string> now("now", "2019-05-20 12:00:00", "date and time at the start");
static Setting<std::string> out("out", "scene.png", "the picture to write");
static Setting<bool> list("list", false, "print the objects too");

// A type of its own, so that the function below is chosen for it: each --tap adds a path instead
// of replacing the one before.
struct Taps : std::vector<std::string> {};
static bool ReadSetting(std::string_view text, Taps& taps) {
    taps.emplace_back(text);
    return true;
}
static Setting<Taps> taps("tap", {}, "an object to tap first, by its name or path; there can be several");

// The width of an empty text makes the indent: at depth 2 it is four spaces. Hidden objects are
// listed too, with their children.
static void Print(const SceneObject& object, int depth) {
    Vector2 place = object.WorldPosition(), extent = object.Size();
    std::printf("%*s%s%s  at %g %g  size %g %g\n", depth * 2, "", object.Name().c_str(),
        object.IsActive() ? "" : " (hidden)", place.x, place.y, extent.x, extent.y);
    for (size_t i = 0; i < object.ChildCount(); ++i) Print(*object.Child(i), depth + 1);
}

// A template stands on a canvas of its own, unless it brings one.
static void Open(const std::string& name) {
    Shared<AssetSource> source = std::make_shared<FolderSource>(*downloads);
    // The downloads come first; the built-in resources are asked only when neither a scene nor a
    // template of that name lies there.
    if (!source->Has(name + ".scene") && !source->Has(name + ".template")) source = Resources::BuiltIn();
    auto part = std::static_pointer_cast<Template>(Resources::LoadFrom(source, name, typeid(Template)));
    // No template means a scene. It has only begun to load when this returns, and main runs frames
    // until it is there.
    if (!part) {
        SceneLoad::Start(name, false, source);
        return;
    }
    auto canvas = SceneObject::Make("Canvas");
    canvas->Add<Canvas>();
    part->Make(canvas);
}

// The game is told that a sixtieth of a second has passed, however long the frame really took.
static void Frame(std::vector<RawInput> input = {}) {
    GameLoop::Frame(1 / 60.f, std::move(input));
}

static bool isWell = true; // no error has come

static void Listen(Severity severity, const std::string& text) {
    Report::ToConsole(severity, text);
    if (severity == Severity::error) isWell = false;
}

// What a window says that waits for the player, as after a refusal of the server.
static std::string Question() {
    std::string words;
    for (auto& text : BGCamera::GetDialogCanvas()->Object()->GetAllBelow<Text>()) words += "\n" + *text->text;
    return words;
}

// The server and the save end with this program. Only what the screens download is kept for the next time: several
// viewers may share that.
static void OpenWithPlayer(const std::string& name) {
    // Takes the place of the listener set in main and drops the plain messages; the others go on
    // to it as before.
    Report::Listen([](Severity severity, const std::string& text) {
        if (severity != Severity::plain) Listen(severity, text);
    });
    const std::string greets = name == "HomeTopScene" ? "false" : "true"; // they would lie over it
    // The flag goes in without quotes and the date with them, as in "greets": false, "now":
    // "2019-05-20 12:00:00".
    const std::string rules =
        R"({"skip_tutorial": true, "start_units": 60, "greets": )" + greets + R"(, "now": ")" + *now + R"("})";
    // Static, so that the server outlives this function and serves the frames that main runs
    // later. With port 0 the system picks a free one, so several viewers don't collide; the
    // address is read from the line that the server prints.
    static Program server({Program::Folder() / "localserver", "--port", "0", "--change", rules});
    BundleCache::Open(Program::Folder() / "viewer-data/bundles");
    Settings::Read("", {"--content-host", server.LineWith("http://")});
    SceneLoad::Start(DirectStart::FirstScene());
    // The order matters: the root may be asked for only when it is initialized, and its node only
    // when there is one. As long as a DirectStart exists, the way isn't finished either.
    const auto isOnTheWay = [] {
        return !Root::isInitialized() || !Root::Get()->taskRootNode || Root::Get()->taskRootNode->nowTransition() ||
               !Scenes::FindAll<DirectStart>().empty();
    };
    // The way on from the wait for an opponent begins at once.
    for (int seen = 0; isWell && Question().empty() && isOnTheWay() && seen < 60; seen += bool(Scenes::Find(name))) {
        // A frame counts towards the 60 only if the screen is there after it. So a screen that has
        // come but never ends its transition doesn't hold up the program.
        Frame();
        std::this_thread::sleep_for(std::chrono::milliseconds(1)); // the server has its own time
    }
    // A waiting window is a failure too, even if the screen stands behind it, and its words become
    // part of the message.
    if (!isWell || !Question().empty()) throw FatalError("the screen " + name + " does not open" + Question());
}

static bool IsMoving() {
    return SceneLoad::IsLoading() || Tween::Count() > 0 ||
           std::ranges::any_of(Scenes::FindAll<Animator>(), [](auto& animator) { return animator->IsPlaying(); });
}

static void Settle() {
    constexpr int still = 10; // frames: what follows from the last movement may need some
    const double end = Clock::RealSeconds() + 3;
    // Any movement sets the count back to 0, so ten frames in a row must be still. An animation
    // that loops would never allow that; the three seconds end the wait.
    for (int frames = 0; frames < still && Clock::RealSeconds() < end; frames = IsMoving() ? 0 : frames + 1) Frame();
}

static void Tap(const std::string& path) {
    const auto object = Scenes::Find(path);
    if (!object) throw FatalError("there is nothing to tap at \"" + path + "\"");
    using Phase = PointerInput::Phase;
    // One frame for each phase, so that the object sees the pointer arrive, press and lift one
    // after the other. The middle is worked out anew each time, in case the object moves.
    for (auto phase : {Phase::move, Phase::down, Phase::up})
        Frame({PointerInput{phase, PointerInput::mouse, Canvas::MiddleOf(*object)}});
}

int main(int count, char** arguments) {
    std::vector<std::string> words(arguments + 1, arguments + count);
    if (words.empty() || words[0].starts_with("--")) {
        std::printf("viewer NAME [settings]: writes a picture of a scene or template\n%s", Settings::Help().c_str());
        return 2;
    }
    std::string name = words[0];
    words.erase(words.begin());
    Report::Listen(Listen);
    Guard([&] {
        Settings::Read("", words);
        Screen::SetSize(*size);
        const auto time = Clock::FromText(*now);
        if (!time) throw FatalError("there is no date \"" + *now + "\"");
        Clock::SetNow(*time);
        Background::SetThreaded(false); // no frame passes while something loads
        // Read after the player's own words, so the name given first wins over a --scene among
        // them.
        Settings::Read("", {"--scene", name});
        GameLoop::Start(*content, "");
        // If the game's first scene is the name itself, it can be opened alone. Otherwise the
        // screen lies further on and needs a player to get there.
        DirectStart::FirstScene() == name ? Open(name) : OpenWithPlayer(name);
        while (SceneLoad::IsLoading() && SceneLoad::ActiveName().empty()) GameLoop::Frame(0);
        if (Scenes::Tops().empty()) throw ReportedError(name + " does not open"); // the reason has been reported
        for (auto& path : *taps) {
            // What is to be tapped may still move, or may only appear through the tap before.
            Settle();
            Tap(path);
        }
        if (*at < 0) Settle();
        // With the default of -1 the end has already passed and no frame runs. With 2, frames run
        // for two seconds, counted from the last tap.
        for (double end = Clock::RealSeconds() + *at; Clock::RealSeconds() <= end;) Frame();
        // Flushed here, because a write that fails later, when the stream is destroyed, would go
        // unnoticed.
        if (!(std::ofstream(*out, std::ios::binary) << Drawing::Shot().ToPng()).flush())
            throw FatalError("the picture " + *out + " can't be written");
        if (*list)
            for (auto& top : Scenes::Tops()) Print(*top, 0);
    });
    GameLoop::End();
    return isWell ? 0 : 1;
}
