// Several games at one machine have one server: localserver/join.
#include "harness/Files.h"
#include "harness/Patience.h"
#include "localserver/ServerTest.h"

#include <csignal>
#include <sys/prctl.h>
#include <sys/wait.h>
#include <unistd.h>

namespace {
struct JoinTest : testing::Test {
    TestFolder folder;
    // From here: the folder of the game may have a name that a shell would divide.
    const std::string program = std::filesystem::relative("/proc/self/exe").parent_path() / "localserver";
    const std::string game = folder.path / "game"; // it writes down its server and its clock, and waits for the end

    JoinTest() {
        WriteFile(game, "#!/usr/bin/env bash\nprintf '%s\\n' \"$2\" \"${!#}\" >\"$3.new\"\n"
                        "mv \"$3.new\" \"$3\"\nexec sleep 100\n");
        std::filesystem::permissions(game, std::filesystem::perms::owner_all);
    }

    struct Player {
        pid_t process;
        std::string server, now;
    };
    // In a process group of its own, as in a terminal: Ctrl+C reaches no other game.
    Player Join(const std::string& name, const std::string& rules = "{}") {
        const std::string told = folder.path / name, files = folder.path / "server";
        const pid_t process = fork();
        if (process == 0) {
            setpgid(0, 0);
            prctl(PR_SET_PDEATHSIG, SIGKILL);
            execl("localserver/join", "join", program.c_str(), files.c_str(), rules.c_str(), game.c_str(), told.c_str(),
                nullptr);
            _exit(1);
        }
        WaitFor([&] { return exists(std::filesystem::path(told)); });
        const std::string lines = ReadFile(told);
        const size_t end = lines.find('\n');
        return {process, lines.substr(0, end), lines.substr(end + 1)};
    }
    static void End(const Player& player, int signal) {
        kill(-player.process, signal);
        waitpid(player.process, nullptr, 0);
    }
    static bool Answers(const Player& player) { return !Fetch(player.server + LocalServer::addressFile).empty(); }
};
} // namespace

TEST_F(JoinTest, LastsAsLongAsAnybodyPlays) {
    Player first = Join("first");
    EXPECT_TRUE(Answers(first));
    const Player second = Join("second");
    EXPECT_EQ(second.server, first.server);
    End(first, SIGINT); // Ctrl+C
    std::this_thread::sleep_for(std::chrono::seconds(2));
    EXPECT_TRUE(Answers(second));
    first = Join("back");
    EXPECT_EQ(first.server, second.server);
    End(second, SIGKILL);
    EXPECT_TRUE(Answers(first));
    End(first, SIGKILL);
    const Player next = Join("next"); // while it is just ending
    EXPECT_TRUE(Answers(next));
    End(next, SIGTERM);
    EXPECT_TRUE(WaitFor([&] { return !Answers(next); }));
}

TEST_F(JoinTest, HasOneDayForAll) {
    const Player first = Join("first", R"({"now": "2019-05-28 12:00:00"})"),
                 second = Join("second", R"({"now": "2019-05-01 12:00:00"})");
    for (const Player& player : {first, second}) {
        EXPECT_TRUE(player.now.starts_with("2019-05-28 12:0")) << player.now;
        End(player, SIGTERM);
    }
}

// A player has played in the first night of a round, and has flown to the last evening of the round before.
TEST_F(JoinTest, LetsNoRoundComeTwice) {
    const Player first = Join("first", R"({"now": "2019-05-01 08:00:00", "days_before": 28})");
    End(first, SIGTERM);
    EXPECT_TRUE(WaitFor([&] { return !Answers(first); }));
    const Player back = Join("back", R"({"now": "2019-05-28 20:00:00", "days_before": 0})");
    EXPECT_TRUE(back.now.starts_with("2019-04-30 20:0")) << back.now;
    End(back, SIGTERM);
}

TEST_F(JoinTest, SaysOnceWhichFileItCannotReadAndWhy) {
    const std::string file = folder.path / "server.db", words = folder.path / "words";
    const std::string command = "localserver/join " + program + " " + (folder.path / "server").string() + " {} " + game;
    const auto said = [&] {
        std::system((command + " 2>&1 | cat >" + words).c_str()); // until all that it has started is over
        return ReadFile(words);
    };
    WriteFile(file, std::string(4096, 'x'));
    EXPECT_EQ(said(), "localserver: " + file + ": damaged, or no file of the game's server\n");
    std::filesystem::remove(file);
    std::filesystem::create_directory(file);
    EXPECT_EQ(said(), "localserver: " + file + ": unable to open database file: Is a directory\n");
}
