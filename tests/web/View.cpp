// What a player does with web pages.
#include "engine/app/Settings.h"
#include "engine/core/Screen.h"
#include "engine/net/HttpStandIn.h"
#include "harness/RedLines.h"
#include "harness/TestBrowser.h"
#include "ui/web/WebViewMultipleDialog.h"
#include "widgets/Fixture.h"

using namespace Game;

// Lets a player open pages, follow links and go back, with HttpStandIn giving the answers in place
// of a server. Answers are set first, then Open or a tap asks for them, and some frames have to
// pass before the page is laid out. Shown then reads the text from the layout, and TapLink finds a
// link there and sends a real press to its place on the screen. Page looks for the object by name
// each time, so these helpers also work for pages inside dialogs that Open did not make.
struct WebPages : WidgetTest {
    static void Serve(const std::string& path, std::string body) { HttpStandIn::Set(path, {.body = std::move(body)}); }

    Ref<WebView> Open(const std::string& path) {
        auto view = Put<WebView>(R"({ "from": "Control/WebView", "rect": { "size": [600, 800] } })");
        view->Load("http://game.example" + path);
        Step(8);
        return view;
    }
    static Ref<WebPage> Page() { return Find("Page")->Get<WebPage>(); }
    static std::string Shown() {
        std::string all;
        // A page that failed to load has no layout and counts as empty text.
        if (Page()->Layout())
            for (auto& part : Page()->Layout()->parts)
                if (auto* text = dynamic_cast<TextPart*>(part.get())) all += text->text;
        return all;
    }
    void TapLink(size_t number) {
        // The number counts from 0, and at() throws if there is no such link.
        const Rect place = Page()->Layout()->links.at(number).places.at(0), whole = Page()->Object()->Rectangle();
        // In a layout y grows downwards from the upper edge, in the scene it grows upwards. A
        // place at y 100 that is 20 high has its middle 110 below Max().y.
        const Vector2 middle = Page()->Object()->ToWorld(
            Vector2(whole.x + place.x + place.width / 2, whole.Max().y - place.y - place.height / 2));
        // The middle of the world is the middle of the screen, so half the screen is added after
        // units have become pixels.
        const Vector2 point = middle * Canvas::Scale() + Screen::Size() * 0.5f;
        MoveTo(point);
        Send(PointerInput{PointerInput::Phase::down, PointerInput::mouse, point});
        Step();
        Release();
        Step(8);
    }
};

TEST_F(WebPages, LeadToOthersAndBackToWhereThePlayerWas) {
    // The paragraph is higher than the view of 800, so the link can only be reached by scrolling.
    Serve("/view/first.html", R"(<p style="height: 3000px">目次</p><a href="second.html">次へ</a>)");
    Serve("/view/second.html", "<p>灯環</p>");
    auto view = Open("/view/first.html");
    auto list = view->Object()->Get<ScrollView>();
    EXPECT_EQ(Shown(), "目次次へ");
    EXPECT_FALSE(view->CanGoBack());

    // 0 is the lower end, 1 the upper. Going back has to bring this position back as well as the
    // page.
    list->SetVerticalPosition(0);
    Step();
    TapLink(0);
    EXPECT_EQ(Shown(), "灯環");
    view->GoBack();
    Step(8);
    EXPECT_EQ(Shown(), "目次次へ");
    EXPECT_EQ(list->VerticalPosition(), 0);
    EXPECT_FALSE(view->CanGoBack());
    view->GoForward();
    Step(8);
    EXPECT_EQ(Shown(), "灯環");
}

TEST_F(WebPages, LeaveOtherHostsToTheBrowser) {
    TestBrowser browser;
    // The &amp; in the page has to reach the browser as a plain &.
    Serve("/", R"(<a href="https://game-icons.net/about?a=1&amp;b=2">絵</a> <a href="file:///etc/passwd">鍵</a>)");
    Open("/");
    TapLink(0);
    EXPECT_EQ(browser.Opened(), "https://game-icons.net/about?a=1&b=2");
    Expect("Not an address for a browser");
    // A file address goes nowhere, and the page stays as it is.
    TapLink(1);
    EXPECT_EQ(Shown(), "絵 鍵");
}

TEST_F(WebPages, CanBeTriedAgain) {
    HttpStandIn::Set("/", {.status = 503});
    Open("/");
    EXPECT_EQ(Shown(), "");
    // The new answer has to be there before the tap, which asks for the page again.
    Serve("/", "<p>おかえり</p>");
    Tap("Failure/Again");
    Step(8);
    EXPECT_EQ(Shown(), "おかえり");
    EXPECT_FALSE(Scenes::Find("Failure"));
    EXPECT_FALSE(Scenes::Find("Waiting"));
}

TEST_F(WebPages, KeepTheirLookForWhoDoesNotWait) {
    Serve("/", R"(<link rel="stylesheet" href="style.css"><p>灯</p>)");
    // The sheet takes 30 frames, so it is still under way when Open returns after 8 and the page
    // is loaded a second time.
    HttpStandIn::Set("/style.css", {.body = "p { height: 300px }", .frames = 30});
    const auto view = Open("/");
    view->Load("http://game.example/");
    Step(60);
    // One letter is far lower than 300, so this height can only come from the sheet.
    EXPECT_GE(Page()->Object()->Size().y, 300);
}

TEST_F(WebPages, MakeRoomForPicturesOfUnknownSize) {
    // The first picture comes late, the second has no answer set and the third has no address.
    Serve("/", R"(<img src="lamp.png"><img src="lost.png"><img><p>灯</p>)");
    HttpStandIn::Set("/lamp.png", {.body = Picture(40, 300).ToPng(), .frames = 30});
    Open("/");
    EXPECT_LT(Page()->Object()->Size().y, 100) << "the text does not wait";
    Step(40);
    EXPECT_GT(Page()->Object()->Size().y, 300);
    const auto layout = Page()->Layout();
    Step(10);
    // The same layout as ten frames before: neither the lost picture nor the one without an
    // address makes the page lay itself out again and again.
    EXPECT_EQ(Page()->Layout(), layout) << "it is done";
}

TEST_F(WebPages, DrawLinesEquallyThickInEachWindow) {
    std::string rows;
    for (int i = 0; i < 60; ++i)
        rows += R"(<p style="height: 20px; border-bottom: 1px solid #ff0000; background: #000080"></p>)";
    Serve("/", rows);
    auto list = Open("/")->Object()->Get<ScrollView>();
    // The screen is 720 units wide. At 1080 a unit is 1.5 pixels and the line becomes 2 thick; at
    // 240 it is a third of a pixel and still drawn 1 thick.
    for (auto [width, thickness] : {std::pair{240, 1}, {400, 1}, {540, 1}, {562, 1}, {720, 1}, {1080, 2}}) {
        Screen::SetSize(Vector2(width, width * 16 / 9));
        // The odd positions make rows begin between two pixels, where rounding could make lines
        // differ.
        for (float position : {1.f, 0.617f, 0.25f}) {
            list->SetVerticalPosition(position);
            Step(3);
            auto lines = RedLines(Shot(), width / 2);
            // Lines are counted by thickness. A row takes 21 units, so the view of 800 shows about
            // 38. Asking for a missing thickness adds it, so the size of 1 below means that there
            // is no other.
            EXPECT_GE(lines[thickness], 36) << width << " " << position;
            EXPECT_EQ(lines.size(), 1u) << width << " " << position;
        }
    }
}

// ---- windows

TEST_F(WebPages, StandInAWindowThatTheBackKeyLeaves) {
    Serve("/help", R"(<a href="/more">もっと</a>)");
    Serve("/more", "<p>灯環</p>");
    WebViewDialog::OpenOver(screen, "ヘルプ", "http://game.example/help");
    Step(20);
    EXPECT_FALSE(Scenes::Find("Buttons/Back"));
    TapLink(0);
    const Vector2 both = ScreenPointOf("Buttons/Back") - Vector2(45, 0); // where "Close" is on the first page
    // The first tap goes back, and with that "Close" comes to lie under the finger. A quick second
    // tap must not hit it.
    for (int tap = 0; tap < 2; ++tap) {
        PressAt(both);
        Release();
        Step(8);
    }
    EXPECT_EQ(Shown(), "もっと") << "the second tap closes nothing";
    TapLink(0);
    EXPECT_TRUE(Scenes::Find("Buttons/Back"));
    // Escape goes back as long as there is a page to go back to, and only then closes the window.
    Key("Escape");
    Step(8);
    EXPECT_EQ(Shown(), "もっと");
    Key("Escape");
    Step(20);
    EXPECT_FALSE(Scenes::Find("WebViewDialog"));
}

TEST_F(WebPages, ShowTheTwoLawsOnTabs) {
    Settings::Read("", {"--content-host", "http://game.example/"});
    Serve("/client/view/commerce_transaction_law.html", "<p>取引</p>");
    Serve("/client/view/fund_settlement_law.html", "<p>決済</p>");
    auto dialog = Put<WebViewMultipleDialog>(R"({ "from": "UI/Dialog/WebViewMultipleDialog" })");
    dialog->OpenWindow({}, nullptr);
    Step(20);
    // Each tab is also tapped while it is already open, which must leave its page in place.
    for (auto [tab, text] : {std::pair{"Tabs/Transaction", "取引"}, {"Tabs/Settlement", "決済"},
             {"Tabs/Settlement", "決済"}, {"Tabs/Transaction", "取引"}}) {
        Tap(tab);
        Step(12);
        EXPECT_EQ(Shown(), text);
    }
}
