/*
 * Checks how Uri::Parse splits an address, how WithQuery replaces one part of it, and which texts
 * give no result.
 */
#include "engine/net/Uri.h"

#include <gtest/gtest.h>

TEST(Uri, TellsItsParts) {
    auto uri = Uri::Parse("WSS://battle.example:8181/tavo/room?id=7#top");
    ASSERT_TRUE(uri);
    EXPECT_EQ(uri->scheme, "wss");
    EXPECT_EQ(uri->host, "battle.example");
    EXPECT_EQ(uri->port, "8181");
    EXPECT_EQ(uri->path, "/tavo/room");
    EXPECT_EQ(uri->query, "id=7");
}

TEST(Uri, ChangesItsQueryAlone) {
    struct {
        // The new query is put in as it stands, and an empty one removes the "?" too. A "?" behind
        // the "#" belongs to the fragment.
        const char *text, *query, *expected;
    } cases[] = {
        {"https://host/a%20b.txt", "12", "https://host/a%20b.txt?12"},
        {"https://host/a?v=2", "v=2&12", "https://host/a?v=2&12"},
        {"https://host/a?v=2", "", "https://host/a"},
        {"https://host?v=2#end?", "3", "https://host?3#end?"},
        {"file:///tmp/a.txt?12", "", "file:///tmp/a.txt"},
    };
    for (auto& [text, query, expected] : cases) {
        SCOPED_TRACE(text);
        auto uri = Uri::Parse(text);
        ASSERT_TRUE(uri);
        EXPECT_EQ(uri->WithQuery(query), expected);
    }
}

TEST(Uri, ReportsAMalformedText) {
    using namespace std::string_view_literals;
    for (auto text : {""sv, "text"sv, "/a/b"sv, "http://"sv, "http://a b/"sv, "http://host:port/"sv, "http://h/\0x"sv})
        EXPECT_FALSE(Uri::Parse(text)) << text;
}
