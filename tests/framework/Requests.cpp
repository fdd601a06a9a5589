// Requests that go out one at a time.
#include "engine/net/HttpStandIn.h"
#include "framework/net/RequestGroup.h"
#include "framework/net/RequestHttpPostAsync.h"
#include "framework/net/TestRequest.h"
#include "harness/SceneTest.h"

#include <gmock/gmock.h>

using namespace Kesh;
using testing::ElementsAre;
using testing::HasSubstr;
using enum RequestHttpErrorType;

namespace {
// Checks a buffer that sends its requests one by one, the groups that share it, and a post object
// that works without it. Canned answers are set up per path, and requests, buffer events and
// callbacks all write into one log, so a single string shows both what happened and in which
// order. Log() empties that string, so each check covers what came after the last one.
struct Requests : SceneTest {
    RequestBuffer buffer;
    std::string log;

    void SetUp() override {
        SceneTest::SetUp();
        // Echoes what was sent: the raw bytes, or the value of the first form field. That value is
        // how the log tells requests apart.
        HttpStandIn::Set("/good", [](const HttpStandIn::Call& call) {
            return HttpStandIn::Answer{.body = call.bytes + (call.form.empty() ? "" : call.form[0].second)};
        });
        HttpStandIn::Set("/lost", {.status = 0, .body = "no way"});
        HttpStandIn::Set("/busy", {.status = 503, .body = "later"});
        HttpStandIn::Set("/slow", {.frames = 1000});
        buffer.onRequestRemoved += {this, [this](auto&, bool success) { log += success ? "done " : "dropped "; }};
        buffer.onError += {this, [this](const RequestBufferError& error) { log += error.errorMessage + "! "; }};
    }
    void TearDown() override {
        buffer.Clear();
        SceneTest::TearDown();
    }
    std::shared_ptr<Kesh::Test::TestRequest> Make(std::string path, std::string value = "") {
        auto request = std::make_shared<Kesh::Test::TestRequest>();
        request->url = "http://h" + path;
        (*request)["value"] = value;
        request->endAction = {this, [this](const std::string& answer) { log += answer + " "; }};
        return request;
    }
    static void Steps(int count, float seconds = 1 / 60.f) {
        for (int i = 0; i < count; ++i) Step(seconds);
    }
    std::string Log() { return std::exchange(log, {}); }
};
} // namespace

TEST_F(Requests, GoOutInTheirOrder) {
    RequestGroup group(&buffer);
    group.Push(Make("/good", "a"));
    buffer.Push(Make("/good", "b"));
    group.Push(Make("/good", "c"));
    group.WaitRequestEmpty({this, [&] { log += "empty "; }});
    EXPECT_EQ(buffer.requestCount(), 3);
    EXPECT_THROW(buffer.Push(buffer.GetRequestAt(1)), FatalError);
    Steps(20);
    EXPECT_EQ(Log(), "a done b done c done empty ");
    EXPECT_THAT(Errors(), ElementsAre(HasSubstr("すでにこのリクエストは")));

    buffer.Push(Make("/good", "mine"));
    group.Push(Make("/good", "theirs"));
    // Clearing the group drops its waiting request and this callback with it, while the request
    // pushed straight into the buffer still runs: hence "dropped", then "mine done", and no
    // "never".
    group.WaitRequestEmpty({this, [&] { log += "never "; }});
    group.Clear();
    Steps(10);
    EXPECT_EQ(Log(), "dropped mine done ");
}

TEST_F(Requests, RestAfterAFailure) {
    auto lost = Make("/lost");
    buffer.Push(lost);
    buffer.Push(Make("/busy"));
    Steps(10);
    EXPECT_EQ(Log(), "no way! ");
    EXPECT_TRUE(buffer.isPause());
    // Sends the same request object again. The buffer stays paused on it, so the busy one behind
    // it has not gone out yet, and a new url set on the object counts for the next retry.
    buffer.Retry();
    Steps(10);
    EXPECT_EQ(Log(), "no way! ");
    lost->url = "http://h/good";
    (*lost)["value"] = "found";
    buffer.Retry();
    Steps(10);
    EXPECT_EQ(Log(), "found done later done "); // an error status has its answer too
    buffer.Retry();
    EXPECT_THAT(Errors(),
        ElementsAre(HasSubstr("errorType:Abort errorMessage:no way"), HasSubstr("no way"), HasSubstr("Ignore")));

    buffer.Push(Make("/slow"));
    buffer.Push(Make("/good", "next"));
    // Eleven steps of one second pass in silence and the twelfth brings the timeout.
    Steps(11, 1);
    EXPECT_EQ(Log(), "");
    Steps(1, 1);
    EXPECT_EQ(Log(), "Timeout connectionTimeout:10000! ");
    EXPECT_EQ(Errors().size(), 2u);
    buffer.RetryAbort();
    Steps(10);
    EXPECT_EQ(Log(), "dropped next done ");
}

TEST_F(Requests, CanBeSentAsBytes) {
    RequestHttpPostAsync post;
    struct Case {
        const char *path, *received;
        RequestHttpErrorType error;
    };
    // The one object is reused, so each row also shows that the data and error of the row before
    // are gone. The value is escaped but the key is not, and a 503 is a Connection error here,
    // unlike in the buffer.
    for (auto& [path, received, error] : {Case{"/good", "a b=c%20d", None}, Case{"/lost", "", Connection},
             Case{"/busy", "", Connection}, Case{"/slow", "", Timeout}}) {
        post.Send(std::string("http://h") + path, RequestDataConvertUTF8().VariableToData({{"a b", "c d"}}));
        EXPECT_TRUE(post.nowBusy());
        Steps(10, 1);
        EXPECT_FALSE(post.nowBusy());
        EXPECT_EQ(post.recvData(), received) << path;
        EXPECT_EQ(post.errorType(), error) << path;
    }
    EXPECT_EQ(Errors().size(), 3u);
}
