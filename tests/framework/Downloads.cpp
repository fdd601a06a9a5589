#include "engine/net/HttpStandIn.h"
#include "framework/net/WWWLoader.h"
#include "harness/SceneTest.h"

#include <gmock/gmock.h>

using Kesh::WWWLoader;
using testing::ElementsAre;
using testing::Eq;
using testing::HasSubstr;

struct Downloads : SceneTest {
    WWWLoader loader;
    std::string log;
    // A null request means that the load failed, and it is logged as "none".
    WWWLoader::EndAction Writer() {
        return {this, [this](const Shared<HttpRequest>& www) { log += www ? www->Body() + " " : "none "; }};
    }
    // A load still under way is dropped before the base fixture takes its own things down.
    void TearDown() override {
        loader.Clear();
        SceneTest::TearDown();
    }
};

TEST_F(Downloads, CallBackOnceAndLaterThanTheCall) {
    HttpStandIn::Set("/a", {.body = "A", .frames = 3});
    HttpStandIn::Set("/b", {.status = 404});
    loader.Load("http://h/a", Writer());
    // A second load during the first throws, but the first goes on and still delivers "A".
    EXPECT_THROW(loader.Load("http://h/b", Writer()), FatalError);
    for (int i = 0; i < 10; ++i) Step();
    EXPECT_EQ(log, "A ");
    loader.Load("http://h/b", Writer());
    for (int i = 0; i < 10; ++i) Step();
    EXPECT_EQ(log, "A none ");
    EXPECT_THAT(loader.errorMessage(), HasSubstr("404"));
    loader.Load("http://h/a", Writer());
    // Nothing is logged after this, neither the body nor "none".
    loader.Clear();
    for (int i = 0; i < 10; ++i) Step();
    EXPECT_EQ(log, "A none ");
    EXPECT_THAT(Errors(), ElementsAre(HasSubstr("すでにロード中"), HasSubstr("http://h/b")));
}

TEST_F(Downloads, OneThatStandsStillHasFailed) {
    HttpStandIn::Set("/a", {.body = "A", .frames = 1000});
    loader.Load("http://h/a", Writer());
    // Thirty steps of one second without progress are still allowed. The next two pass the limit
    // of 30000 ms.
    for (int i = 0; i < 30; ++i) Step(1);
    EXPECT_TRUE(loader.nowLoading());
    Step(1), Step(1);
    EXPECT_EQ(log, "none ");
    EXPECT_THAT(loader.errorMessage(), Eq("Progress Error 30000"));
    EXPECT_THAT(Errors(), ElementsAre(HasSubstr("ロード失敗 wwwURL:http://h/a errorMessage:Progress Error 30000")));
}

TEST_F(Downloads, AskPastEveryCache) {
    // Five seconds after the start of 1970 by the local clock, so the number added to the address
    // is 5.
    Clock::SetNow(Clock::FromLocal({.tm_sec = 5, .tm_mday = 1, .tm_year = 70}));
    // The number follows "?", or "&" where the address already has a query. Text that is no
    // address comes back unchanged.
    EXPECT_EQ(WWWLoader::AddCacheBusting("http://h/a"), "http://h/a?5");
    EXPECT_EQ(WWWLoader::AddCacheBusting("http://h/a?v=2"), "http://h/a?v=2&5");
    EXPECT_EQ(WWWLoader::AddCacheBusting("no address"), "no address");
}
