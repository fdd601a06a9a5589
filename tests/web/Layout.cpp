// From HTML to what is seen.
#include "engine/web/PageLayout.h"

#include "harness/Files.h"

#include <gtest/gtest.h>

// The letters of a page, line by line.
static std::string Describe(const PageLayout& page) {
    // Parts that start at x 0 begin a line, so a "|" goes before each of them but the first. Parts
    // that are no text become null in the cast and leave no trace.
    std::string all;
    for (const auto& part : page.parts) {
        auto* text = dynamic_cast<TextPart*>(part.get());
        if (text) all += (text->place.x == 0 && !all.empty() ? "|" : "") + text->text;
    }
    return all;
}

// The address lies in /view/, so relative addresses in a test's page start from there. What comes
// back is empty when the page was refused.
static Shared<PageLayout> Lay(std::string html, float width = 240) {
    return PageLayout::Make({.html = std::move(html), .address = "http://game.example/view/page.html"}, {width, 400});
}

TEST(Layout, BreaksLinesAsJapaneseDoes) {
    // Ten letters fit into a line.
    struct Case {
        const char *html, *seen;
    };
    for (auto [html, seen] : {
             Case{"<p>一二三四五六七八九十百千</p>", "一二三四五六七八九十|百千"},
             Case{"<p>一二三四五六七八九十。百</p>", "一二三四五六七八|九十。百"}, // a phrase, with its full stop
             Case{"<p>一二三四五六七八九「十」</p>", "一二三四五六七八九|「十」"},
             Case{"<p>一二三 <b>四五六</b></p>", "一二三 四五六"},
             Case{"<p>一二<br>三</p><p>四</p>", "一二|三|四"},
             Case{"<p>灯環 gloamrift, gloamrift</p>", "灯環 gloamrift,|gloamrift"},
             Case{"<STYLE>p { color: red /* b { display: none }</STYLE><p>/*<b>一*/二</b></p>", "/*一*/二"},
         })
        EXPECT_EQ(Describe(*Lay(html)), seen) << html;
}

TEST(Layout, FindsWhatBelongsToAPage) {
    auto page = Lay(
        R"(<link rel="stylesheet" href="style.css"><a href="../b.html">次へ</a><img src="/a.png" width="40" height="30">)");
    // Lay hands over no sheets, so a linked one is reported under its full address.
    EXPECT_EQ(page->missingSheets, std::vector<std::string>{"http://game.example/view/style.css"});
    ASSERT_EQ(page->links.size(), 1u);
    EXPECT_EQ(page->links[0].address, "http://game.example/b.html");
    // Two letters of 24.
    EXPECT_EQ(page->links[0].places[0].width, 48);
    ASSERT_EQ(page->pictures.size(), 1u);
    EXPECT_EQ(page->pictures[0]->address, "http://game.example/a.png");
    EXPECT_EQ(page->pictures[0]->place.Size(), Vector2(40, 30));
    // Width and height are both written down, so the place is known without the picture.
    EXPECT_FALSE(page->isWaitingForPictures);
    page = Lay(R"(<img src="a.png">)");
    EXPECT_TRUE(page->isWaitingForPictures);
    EXPECT_EQ(page->pictureAddresses, std::vector<std::string>{"http://game.example/view/a.png"});
}

// Each would take all memory, all time or the whole stack.
TEST(Layout, RefusesWhatNobodyCouldRead) {
    // None of the tags is closed, so each lies inside the one before it.
    auto nested = [](int count, const std::string& tags) {
        std::string html;
        for (int i = 0; i < count; ++i) html += tags;
        return html + "灯";
    };
    EXPECT_TRUE(Lay(nested(6, "<table><tr><td>")));
    EXPECT_FALSE(Lay(nested(40, "<table><tr><td>")));
    EXPECT_FALSE(Lay(nested(1000, "<b>")));
    EXPECT_FALSE(Lay(nested(100'000, "<div>")));
    // A huge number alone is no reason to refuse.
    EXPECT_TRUE(Lay("<table><tr><td colspan=99999999>灯</td></tr></table>"));
    // The open comment swallows the rest of the sheet, and the page is still laid out.
    EXPECT_TRUE(Lay("<style>@/* p { color: red }</style><p>灯</p>"));
    EXPECT_FALSE(Lay("<style>@media ( { p { color: red } }</style><p>灯</p>"));
    EXPECT_FALSE(Lay("<style>:root { --a: var(--a) } p { color: var(--a) }</style><p>灯</p>"));
    // The selector asks for 50,000 ancestors.
    EXPECT_FALSE(Lay("<style>" + nested(50'000, "a ") + " {}</style><a>灯</a>"));
}

// All pages that come with the game: what they lead to is there, and nothing is wider than the window that shows them.
TEST(Layout, FitsThePagesOfTheGame) {
    const std::filesystem::path folder = "build/content/host/client/view";
    const std::string host = "http://game.example/";
    int pages = 0;
    for (auto& file : std::filesystem::directory_iterator(folder)) {
        if (file.path().extension() != ".html") continue;
        SCOPED_TRACE(file.path().filename());
        ++pages;
        // The sheet is handed over under the address that the pages' links lead to; without it
        // missingSheets would not be empty.
        const auto page = PageLayout::Make({.html = ReadFile(file),
                                               .address = host + file.path().filename().string(),
                                               .sheets = {{host + "style.css", ReadFile(folder / "style.css")}}},
            {620, 800});
        ASSERT_TRUE(page);
        EXPECT_TRUE(page->missingSheets.empty());
        // No pictures are handed over, so those in the pages must have their size written down.
        EXPECT_FALSE(page->isWaitingForPictures);
        EXPECT_GT(page->size.y, 200);
        EXPECT_LE(page->size.x, 620);
        // What follows the host is taken as a path in the folder; addresses elsewhere are not
        // looked at.
        auto expectFile = [&](const std::string& address) {
            if (address.starts_with(host))
                EXPECT_TRUE(std::filesystem::exists(folder / address.substr(host.size()))) << address;
        };
        for (auto& link : page->links) expectFile(link.address);
        for (auto* picture : page->pictures) expectFile(picture->address);
    }
    // Without this, a folder with no pages in it would pass.
    EXPECT_GT(pages, 30);
}
