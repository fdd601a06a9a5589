/*
 * Sends requests to a RawServer inside the test, to local files and to answers set in HttpStandIn,
 * and reads the outcome from the request's status, body, error and progress. A server's handler
 * runs on another thread and tells by its result whether the connection stays open (true) or ends
 * (false). Real requests go on in the background and are waited for with Finish, while set answers
 * arrive as the test advances the clock. Those answers are shared by the whole process, so a test
 * that sets them clears them at its end.
 */
#include "engine/net/HttpRequest.h"

#include "engine/net/HttpStandIn.h"
#include "engine/net/TextureDownload.h"
#include "engine/time/Clock.h"
#include "harness/Files.h"
#include "harness/Patience.h"
#include "harness/RawServer.h"

#include <atomic>
#include <gmock/gmock.h>
#include <semaphore>

using testing::EndsWith;
using testing::HasSubstr;

// A failed ASSERT leaves just this helper. The calling test goes on and checks a request that is
// not done.
static void Finish(const Shared<HttpRequest>& request) {
    ASSERT_TRUE(WaitFor([&] { return request->IsDone(); }));
}

TEST(HttpRequest, GivesEachBodyUntouchedOverOneKeptConnection) {
    // The length is needed because the first byte is a zero: without it the string would be empty.
    std::string bytes("\0\r\n\xff", 4);
    RawServer server([&](const std::string&, const RawServer::Send& send) {
        send(RawServer::Whole("200 OK", bytes));
        return true;
    });
    for (int i = 0; i < 50; ++i) {
        auto request = HttpRequest::Get(server.Url("/table.txt?v=1"));
        Finish(request);
        ASSERT_EQ(request->Error(), "");
        ASSERT_EQ(request->Status(), 200);
        ASSERT_EQ(request->Body(), bytes);
        ASSERT_EQ(request->Progress(), 1);
    }
    // Fifty requests in a row must share one connection, which works only if each body is read to
    // its exact end.
    EXPECT_EQ(server.Connections(), 1);
}

TEST(HttpRequest, SendsTheFormInItsOrder) {
    // The handler writes this before it answers, and the test reads it after Finish, so the two
    // threads do not meet here.
    std::string received;
    RawServer server([&](const std::string& request, const RawServer::Send& send) {
        received = request;
        send(RawServer::Whole("500 Oops", "details"));
        return true;
    });
    auto request = HttpRequest::Post(server.Url("/user/info"), {{"key", "a+b&c"}, {"e", "ナイン"}, {"a", ""}});
    Finish(request);
    EXPECT_THAT(received, HasSubstr("Content-Type: application/x-www-form-urlencoded\r\n"));
    // The "+" and "&" inside a value are escaped, since bare ones would mean a space and the next
    // field. A field with an empty value keeps its name and "=".
    EXPECT_THAT(received, EndsWith("\r\n\r\nkey=a%2Bb%26c&e=%E3%83%8A%E3%82%A4%E3%83%B3&a="));
    EXPECT_EQ(request->Status(), 500);
    EXPECT_EQ(request->Body(), "details");
    // A bad status sets the error, but the status and the body of the answer stay readable.
    EXPECT_EQ(request->Error(), "HTTP status 500");

    Finish(HttpRequest::Post(server.Url("/"), {}));
    EXPECT_THAT(received, HasSubstr("POST / "));
    EXPECT_THAT(received, HasSubstr("Content-Length: 0\r\n"));

    Finish(HttpRequest::PostBytes(server.Url("/"), "a&b", "text/plain", 5));
    EXPECT_THAT(received, HasSubstr("Content-Type: text/plain\r\n"));
    // PostBytes sends the body as it is: the "&" is not escaped as it would be in a form.
    EXPECT_THAT(received, EndsWith("\r\n\r\na&b"));
}

TEST(HttpRequest, NeverSendsAFormTwice) {
    std::atomic<int> forms = 0;
    RawServer server([&](const std::string& request, const RawServer::Send& send) {
        if (!request.starts_with("POST")) return send(RawServer::Whole("200 OK", "")), true;
        ++forms;
        return false; // it acts on the form, and the connection breaks before the answer
    });
    // Leaves an open connection behind for the form to use. When a kept connection breaks without
    // an answer, HTTP clients commonly send the request again, which for this form would mean
    // buying twice.
    Finish(HttpRequest::Get(server.Url("/")));
    auto request = HttpRequest::Post(server.Url("/buy"), {{"item", "1"}});
    Finish(request);
    EXPECT_EQ(forms, 1);
    EXPECT_EQ(request->Status(), 0);
    EXPECT_NE(request->Error(), "");
}

TEST(HttpRequest, ProgressGrowsWithoutAKnownLength) {
    // Holds the server back until the test has seen the last piece arrive, so three separate steps
    // of progress can be observed. Each release follows a new piece, and so the acquire before it,
    // which keeps the count at one or below.
    std::binary_semaphore next(0);
    RawServer server([&](const std::string&, const RawServer::Send& send) {
        // Without a Content-Length the body ends where the connection does, so the handler has to
        // return false to finish it.
        send("HTTP/1.1 200 OK\r\n\r\n");
        for (int i = 0; i < 3; ++i) {
            send(std::string(1000, 'x'));
            next.acquire();
        }
        return false;
    });
    auto request = HttpRequest::Get(server.Url("/"));
    float last = 0;
    for (int i = 0; i < 3; ++i) {
        EXPECT_TRUE(WaitFor([&] { return request->Progress() > last; }));
        last = request->Progress();
        // While the end is unknown, progress may grow but must not reach 1, the value of a
        // finished request.
        EXPECT_LT(last, 1);
        next.release();
    }
    Finish(request);
    EXPECT_EQ(request->Body().size(), 3000u);
}

TEST(HttpRequest, FailuresCarryAText) {
    RawServer silent([](const std::string&, const RawServer::Send&) { return true; });
    RawServer cut([](const std::string&, const RawServer::Send& send) {
        send("HTTP/1.1 200 OK\r\nContent-Length: 100\r\n\r\nhalf");
        return false;
    });
    // The server is gone at the end of this statement, which leaves an address where nobody
    // listens.
    std::string closedPort = RawServer([](auto&, auto&) { return false; }).Url("/");
    // The silent server keeps its connections open, so those two requests can end only by running
    // out of time. The limit is set while the requests are made and lifted before they are waited
    // for. They all start here, so their waiting times overlap.
    HttpRequest::LimitTimeouts(1);
    std::pair<const char*, Shared<HttpRequest>> cases[] = {
        {"no address", HttpRequest::Get("")},
        {"no server", HttpRequest::Get(closedPort)},
        {"half an answer", HttpRequest::Get(cut.Url("/"))},
        {"no answer to a GET", HttpRequest::Get(silent.Url("/"))},
        {"no answer to a POST", HttpRequest::Post(silent.Url("/"), {})},
        {"no such file", HttpRequest::Get("file:///no/such/file")},
        {"a file as a POST", HttpRequest::Post("file:///etc/hostname", {})},
        {"another scheme", HttpRequest::Get("ftp://127.0.0.1/")},
    };
    HttpRequest::LimitTimeouts(0);
    for (auto& [name, request] : cases) {
        SCOPED_TRACE(name);
        Finish(request);
        EXPECT_NE(request->Error(), "");
        // Zero means that no complete answer came. That holds for "half an answer" too, although
        // its "200 OK" had arrived: 4 of the 100 promised bytes came.
        EXPECT_EQ(request->Status(), 0);
    }
}

TEST(HttpRequest, DroppingItClosesItsConnection) {
    std::binary_semaphore asked(0);
    RawServer server([&](const std::string&, const RawServer::Send&) {
        asked.release();
        return true;
    });
    auto request = HttpRequest::Get(server.Url("/"));
    // Waits until the server has the request, so the connection is surely open when it is counted.
    asked.acquire();
    EXPECT_EQ(server.Open(), 1);
    // The handler keeps its side open, so the connection can close only from the request's end.
    request = nullptr;
    EXPECT_TRUE(WaitFor([&] { return server.Open() == 0; }));
}

TEST(HttpRequest, RefusesACertificateThatNobodySigned) {
    const TestFolder folder;
    const std::string file = "'" + (folder.path / "key.pem").string() + "'";
    // Key and certificate go into one file, which the server then reads. The certificate names
    // localhost, so the missing signer is what is left to object to. Port 0 lets the system
    // choose, and the loop below reads the choice from the server's "ACCEPT" line. With "-naccept
    // 1" the server ends after one connection, and pclose, which waits for it, can return.
    std::string command = "openssl req -x509 -newkey rsa:2048 -nodes -subj /CN=localhost -keyout " + file + " -out " +
                          file + " 2>/dev/null && exec openssl s_server -www -naccept 1 -accept 127.0.0.1:0 -cert " +
                          file;
    FILE* server = popen((command + " 2>/dev/null").c_str(), "r");
    char line[200];
    int port = 0;
    while (port == 0 && std::fgets(line, sizeof line, server)) std::sscanf(line, "ACCEPT 127.0.0.1:%d", &port);
    auto request = HttpRequest::Get("https://localhost:" + std::to_string(port) + "/");
    Finish(request);
    EXPECT_THAT(request->Error(), HasSubstr("certificate"));
    EXPECT_EQ(request->Body(), "");
    pclose(server);
}

TEST(HttpRequest, ReadsLocalFiles) {
    const TestFolder folder;
    WriteFile(folder.path / "a 表.txt", "本文");
    // The escapes stand for a space and the three UTF-8 bytes of the other character, and must be
    // decoded to find the file.
    auto request = HttpRequest::Get("file://" + folder.path.string() + "/a%20%E8%A1%A8.txt");
    Finish(request);
    EXPECT_EQ(request->Error(), "");
    EXPECT_EQ(request->Body(), "本文");
}

TEST(HttpStandIn, AnswersByPathAfterSomeFrames) {
    // The host and the query play no part in the match. With 3 frames, the request is not done
    // until the clock has advanced three times.
    HttpStandIn::Set("/user/info", {.status = 404, .body = "gone", .frames = 3});
    HttpStandIn::Set("/echo",
        [](const HttpStandIn::Call& call) { return HttpStandIn::Answer{.body = call.form.at(0).second, .frames = 0}; });
    auto request = HttpRequest::Get("https://game.example/user/info?v=1");
    for (int frame = 0; frame < 3; ++frame) {
        EXPECT_FALSE(request->IsDone());
        EXPECT_EQ(request->Error() + request->Body(), "");
        Clock::Advance(1 / 60.f);
    }
    EXPECT_TRUE(request->IsDone());
    EXPECT_EQ(request->Status(), 404);
    EXPECT_EQ(request->Body(), "gone");
    // An answer with 0 frames is there as soon as the request is made, so the body can be read
    // from the temporary.
    EXPECT_EQ(HttpRequest::Post("https://game.example/echo", {{"e", "text"}})->Body(), "text");
    request = HttpRequest::Get("https://game.example/other");
    Clock::Advance(1 / 60.f);
    EXPECT_EQ(request->Error(), "no answer is set for https://game.example/other");
    HttpStandIn::Clear();
}

TEST(TextureDownload, GivesAPictureOrAnError) {
    Picture picture(3, 2);
    // The last pixel has four different bytes, so swapped rows, columns or channels would show
    // after the way through PNG.
    picture.Row(1)[2] = 0xff102030;
    HttpStandIn::Set("/banner.png", {.body = picture.ToPng(), .frames = 0});
    HttpStandIn::Set("/page.png", {.body = "<html>", .frames = 0});
    TextureDownload banner("https://content.example/banner.png"), page("https://content.example/page.png"), none("");
    ASSERT_TRUE(banner.Result());
    EXPECT_EQ(banner.Result()->Width(), 3);
    EXPECT_EQ(banner.Result()->Pixels()->Row(1)[2], 0xff102030);
    EXPECT_FALSE(page.Result());
    EXPECT_NE(page.Error(), "");
    // The two set answers are there at once, but the error of an empty address is looked for after
    // a frame.
    Clock::Advance(1 / 60.f);
    EXPECT_FALSE(none.Result());
    EXPECT_NE(none.Error(), "");
    HttpStandIn::Clear();
}
