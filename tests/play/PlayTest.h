#pragma once
#include "harness/ClientTest.h"
#include "harness/Desktop.h"

// A player at a device: the game from its first picture on, with the real server and all that belongs to the game. What
// he reads on the screen is what he taps.
struct PlayTest : ClientTest {
    explicit PlayTest(std::vector<std::string> options = {}); // for the server
    void SetUp() override;
    void TearDown() override; // after a failure it leaves a picture of the last moment

    void Start(const std::string& device = "phone"); // up to the title; ends the game that ran before
    void OpenWindow();                               // from now on he has a real one, with a mouse and a keyboard
    // Taps what the words stand on, as soon as a finger reaches it; a list is scrolled to them, when their row exists
    // (LongList). Of several such places it is the one beside other words: Choose("購入", "魔宝珠 60個 : 120円").
    void Choose(const std::string& words, const std::string& beside = "");
    void Write(const std::string& field, const std::string& text); // in the place of what stands there
    bool Reads(const std::string& words);                          // waits for them
    bool Shows(const std::string& words);                          // now
    void Enter(const std::string& name);                           // a new player, up to the first screen
    bool IsHome();                  // waits for that screen, and agrees to the download before it
    void DrawTwentyUnits();         // which many missions are about
    void OpenBanner(size_t number); // of the home screen, from 0; they also turn by themselves
    // In the shop: says yes to an article, up to the store's own question, and then answers that.
    void Buy(const std::string& article = "魔宝珠 60個 : 120円", const std::string& caption = "");
    void AnswerStore(const std::string& button);

    // For somebody to look at: FILM=build/film ./test Tutorial leaves a picture of this moment in that folder, and of
    // all that is chosen. FILM_SIZE=1080x2340 is another window.
    void Film(std::string moment);
    // Whatever is seen without its picture, as at no moment that could be filmed: the paths, each in a line.
    static std::string LostPictures();

    std::string today = "2019-05-20 12:00:00"; // when the game starts
    // What one test has downloaded is there for all. Who is about the first download takes a folder of his own.
    std::filesystem::path bundles = "build/bundles";

    // The object that takes a tap on these words; none while something lies above them.
    static Ref<SceneObject> Reachable(const std::string& words, const std::string& beside = "");
    static size_t SceneObjects(); // how many there are
    // What he wants to tap stands in a list, above or below what it shows: these turn the wheel once towards it.
    bool Reaches(const std::string& words, const std::string& beside = ""); // true: a finger reaches them already
    bool ScrollsTo(const SceneObject& object);                              // false: it is to be seen

private:
    void Do(const std::string& command);
    std::unique_ptr<Desktop> desktop;
};
