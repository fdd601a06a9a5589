// The game is killed at some moment of a player's life, and its server with it or just before. What both find when they
// start again must be whole. KILLS=300 does it so often, KILLS_SEED=2 at other moments.
#include "Life.h"
#include "engine/data/Format.h"
#include "engine/store/StoreFiles.h"
#include "harness/Wish.h"

#include <csignal>
#include <fcntl.h>
#include <random>
#include <sqlite3.h>
#include <sys/wait.h>
#include <thread>
#include <unistd.h>
#include <zlib.h>

namespace fs = std::filesystem;

namespace {
// A player whose device and server stay as they are when his process ends. He does what comes to his mind, and tells
// the other end of a pipe of each step.
class Mortal : public Life {
public:
    // Whole rounds of 28 go into days_before, the rest into the date. Day 30 becomes the evening
    // of 2019-05-03 with days_before 28.
    Mortal(const fs::path& device, int day, int pipe)
        : Life({"--state", device / "server.db", "--change",
              Format(R"({"now": "{0}", "days_before": {1}})", Evening(day), day - day % 28)}),
          _pipe(pipe) {
        folder.path = device;
        bundles = device / "bundles";
        today = Evening(day);
    }
    static std::string Evening(int day) { return Format("2019-05-{0:00} 19:00:00", day % 28 + 1); }

    // Runs the fixture by hand in the child process, without GoogleTest's runner. It ends only by
    // a kill or by an exit such as the one in Step, so the child never falls through into the
    // parent's code.
    [[noreturn]] void Live(unsigned seed) {
        SetUp();
        Step("start");
        Arrive();
        EXPECT_TRUE(StoreFiles::Sales().empty()) << "paid for and not settled";
        Step("home");
        static constexpr std::pair<const char*, Deed> deeds[] = {{"presents", &Life::TakePresents},
            {"draw", &Life::Draw}, {"deck", &Life::SetDeck}, {"match", &Life::FightMatch}, {"quest", &Life::FightQuest},
            {"training", &Life::Train}, {"shop", &Life::Buy}, {"rewards", &Life::TakeRewards}};
        for (std::mt19937 random(seed);;) {
            auto& [name, deed] = deeds[random() % std::size(deeds)];
            // Told before the deed begins, so the parent learns what is being done and not what is
            // finished.
            Step(name);
            (this->*deed)();
        }
    }

private:
    void TestBody() override {}
    void Step(std::string name) {
        for (auto& report : Reports()) // a purchase that is settled late begins the game anew
            if (report.find("ConsumeProducts need restart") == std::string::npos) ADD_FAILURE() << report;
        if (HasFailure()) _exit(1);
        // A line is the server's process number, a space and the step, such as "4711 quest". The
        // parent takes the number to kill the server and the rest to name the moment.
        name = std::to_string(server.Process()) + " " + name + "\n";
        if (write(_pipe, name.data(), name.size()) < 0) _exit(1);
    }
    int _pipe;
};

// The rows, their columns separated by "|".
std::string Ask(const fs::path& file, const std::string& question) {
    sqlite3* database = nullptr;
    std::string rows;
    const auto add = [](void* text, int count, char** columns, char**) {
        for (int i = 0; i < count; ++i)
            *static_cast<std::string*>(text) +=
                (columns[i] ? columns[i] : "") + std::string(i + 1 < count ? "|" : "\n");
        return 0;
    };
    // An error joins the rows, so a file that cannot be read fails the comparison with "" or "ok"
    // and shows its reason.
    if (sqlite3_open(file.c_str(), &database) != SQLITE_OK ||
        sqlite3_busy_timeout(database, 5000) != SQLITE_OK || // the server may just be closing it
        sqlite3_exec(database, question.c_str(), add, &rows, nullptr) != SQLITE_OK)
        rows += sqlite3_errmsg(database);
    sqlite3_close(database);
    return rows;
}

using Sums = std::set<std::pair<size_t, uLong>>;
std::pair<size_t, uLong> SumOf(const fs::path& file) {
    const std::string bytes = ReadFile(file);
    return {bytes.size(), crc32_z(0, reinterpret_cast<const Bytef*>(bytes.data()), bytes.size())};
}

struct Kills : testing::Test {
    TestFolder device;
    const int seed = Wish("KILLS_SEED", 1);
    std::mt19937 random{unsigned(seed)};
    std::map<std::string, int> moments; // how often it happened there
    Sums served;
    std::string name; // the account's, once there is one

    Kills() {
        for (auto& file : fs::recursive_directory_iterator("build/content/host/assets"))
            if (file.is_regular_file()) served.insert(SumOf(file));
    }
    int Pick(int count) { return int(random() % unsigned(count)); }

    // One more life, up to some moment.
    void LiveAndDie(int day) {
        int ends[2];
        // Programs started by exec in the child must not inherit the writing end, or the pipe
        // would stay open after the game has died.
        ASSERT_EQ(pipe2(ends, O_CLOEXEC), 0);
        const fs::path words = device.path / "words.txt";
        // Drawn before the fork, so the parent's generator moves on and the next life gets a new
        // draw.
        const unsigned seed = random();
        const pid_t game = fork();
        if (game == 0) {
            setenv("TMPDIR", device.path.c_str(), 1);
            const int file = open(words.c_str(), O_CREAT | O_TRUNC | O_WRONLY, 0600);
            dup2(file, STDOUT_FILENO), dup2(file, STDERR_FILENO);
            (new Mortal(device.path, day, ends[1]))->Live(seed);
        }
        // With its own copy of the writing end open, the parent would wait in fgets forever once
        // the game had died early.
        close(ends[1]);
        const std::unique_ptr<FILE, int (*)(FILE*)> steps(fdopen(ends[0], "r"), fclose);
        char step[64] = "";
        pid_t server = 0;
        // Waits for one to six steps. If the game ends sooner, step keeps the last line, and
        // server stays 0 when there was none.
        for (int left = Pick(6) + 1; left > 0 && fgets(step, sizeof step, steps.get()); --left) server = atoi(step);
        std::this_thread::sleep_for(std::chrono::milliseconds(Pick(1500)));
        // Without a known server there is none to kill first: kill with 0 would hit the whole
        // process group of the test.
        const bool serverFirst = server && Pick(4) == 0;
        int end = 0;
        // 0 means that the game is still running. Otherwise it has ended and been reaped, and its
        // number must not be killed any more.
        if (waitpid(game, &end, WNOHANG) == 0) {
            if (serverFirst) {
                kill(server, SIGKILL);
                std::this_thread::sleep_for(std::chrono::milliseconds(Pick(300)));
            }
            kill(game, SIGKILL);
            waitpid(game, &end, 0);
        }
        const std::string moment = server ? std::string(strchr(step, ' ') + 1) : "nothing\n";
        // The game has to be ended by a signal, since leaving by itself may mean that a check in
        // it failed. Once its server was killed first, it may do so.
        EXPECT_TRUE(WIFSIGNALED(end) || serverFirst) << "it ended by itself after " << moment << ReadFile(words);
        ++moments[moment.substr(0, moment.size() - 1)];
    }

    void CheckDevice() {
        const fs::path save = device.path / "phone/save.db";
        if (!fs::exists(save)) return;
        EXPECT_EQ(Ask(save, "PRAGMA integrity_check"), "ok\n");
        EXPECT_FALSE(fs::exists(save.string() + ".1")) << "it was damaged";
        const std::string now = Ask(save, "SELECT text FROM texts WHERE key = 'USER_UNIQUE_NAME'");
        if (!name.empty()) EXPECT_EQ(now, name) << "he lost his account";
        name = now;
        // A .part file may be cut short. Any other has to match the size and checksum of some
        // served asset, whatever its name.
        for (auto& file : fs::directory_iterator(device.path / "bundles"))
            if (file.path().extension() != ".part") EXPECT_TRUE(served.contains(SumOf(file))) << file.path();
    }

    void CheckBooks() {
        const fs::path books = device.path / "server.db";
        if (!fs::exists(books)) return;
        // Relies on CheckDevice having read the name just before. The name keeps the line end that
        // Ask adds, so it is found only at the end of a row.
        if (!name.empty()) EXPECT_NE(Ask(books, "SELECT user_unique_name FROM account").find(name), name.npos);
        EXPECT_EQ(Ask(books, "PRAGMA integrity_check"), "ok\n");
        // Each query selects the rows that break its rule. IS NOT also catches units that are
        // missing, where != would give NULL and drop the row. With 10 draws counted and gacha
        // counters of 4 and 6, the sum is 10 - 4 - 6 = 0 and no row comes back.
        const std::pair<const char*, const char*> faults[] = {
            {"debts", "SELECT * FROM account WHERE min(user_gold, user_stone_free, user_stone_charge) < 0"},
            {"owed items", "SELECT * FROM item WHERE item_num < 0"},
            {"units in decks that are gone",
                "SELECT deck_unit.* FROM deck_unit LEFT JOIN unit USING"
                " (user_character_card_id) WHERE unit.account_id IS NOT deck_unit.account_id"},
            {"players without a favourite",
                "SELECT account.account_id FROM account LEFT JOIN unit ON"
                " favorite_character_card_id = user_character_card_id WHERE is_lock IS NULL"},
            {"half a player", "SELECT account_id FROM account WHERE 15 != (SELECT count(*) FROM deck"
                              " WHERE deck.account_id = account.account_id)"},
            {"draws that were not counted", "SELECT account_id, sum(iif(name = 'draws', value, -value)) AS missing"
                                            " FROM counter WHERE name = 'draws' OR name LIKE 'gacha____'"
                                            " GROUP BY account_id HAVING missing != 0"}};
        for (auto& [fault, question] : faults) EXPECT_EQ(Ask(books, question), "") << fault;
    }
};
} // namespace

TEST_F(Kills, LeaveSaveCacheAndBooksWhole) {
    const int kills = Wish("KILLS", 5);
    // The number of the round is also the day, so each life starts one evening later on what the
    // last one left. The first failure ends the loop, as further lives would only build on the
    // damage.
    for (int i = 0; i < kills && !HasFailure(); ++i) {
        SCOPED_TRACE(Format("{0} kills went well with KILLS_SEED={1}", i, seed));
        LiveAndDie(i);
        CheckDevice();
        CheckBooks();
    }
    for (auto& [moment, times] : moments) std::printf("%s %d, ", moment.c_str(), times);
    std::printf("\n%s", Ask(device.path / "server.db", "SELECT count(*), max(user_level) FROM account").c_str());
}
