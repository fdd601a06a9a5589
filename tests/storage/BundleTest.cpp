/*
 * Packs small archives in memory and reads them back through Bundle: by full name, from several
 * threads, and with damaged bytes. Each kind of damage has to end in a FatalError that names the
 * bundle, whether it is thrown on opening or on reading.
 */
#include "engine/storage/Bundle.h"

#include "engine/core/Report.h"
#include "harness/Files.h"

#include <gmock/gmock.h>
#include <thread>

using testing::HasSubstr;

TEST(Bundle, GivesFilesByTheirFullName) {
    std::string noise(100'000, '\0');
    // An irregular pattern, so that deflating has real work to do.
    for (size_t i = 0; i < noise.size(); ++i) noise[i] = char(i * i >> 7);
    for (bool deflated : {true, false}) {
        Bundle bundle("battle.bundle",
            Zip({{"assets/export/battle/a.txt", "本文"}, {"assets/export/battle/b.png", noise}, {"empty", ""}},
                deflated));
        EXPECT_EQ(bundle.Read("assets/export/battle/a.txt"), "本文");
        EXPECT_EQ(bundle.Read("assets/export/battle/b.png"), noise);
        EXPECT_EQ(bundle.Read("empty"), "");
        EXPECT_EQ(bundle.Read("a.txt"), std::nullopt);
        EXPECT_TRUE(bundle.Has("empty"));
        EXPECT_FALSE(bundle.Has("assets/export/battle"));
    }
}

TEST(Bundle, SeveralThreadsReadFromIt) {
    Bundle bundle("b", Zip({{"a", std::string(50'000, 'a')}, {"b", std::string(70'000, 'b')}}));
    // Declared after the bundle and so destroyed first: the threads are joined while it still
    // exists.
    std::vector<std::jthread> threads;
    for (char name : {'a', 'b', 'a', 'b'})
        threads.emplace_back([&, name] {
            for (int i = 0; i < 50; ++i) EXPECT_EQ(bundle.Read({name})->find_first_not_of(name), std::string::npos);
        });
}

TEST(Bundle, DamageIsAnErrorWithItsName) {
    std::string whole = Zip({{"a.txt", std::string(1000, 'x') + "本文"}}, false);
    std::string changed = whole;
    // The text is stored undeflated, so this leaves the structure whole and just the checksum of
    // the entry tells.
    changed[whole.find("xxx") + 500] = 'y';
    std::string larger = whole; // claims a size of 4 GB less one byte
    // Offsets 20 and 24 of a central directory entry hold the packed and the unpacked size.
    for (size_t at : {larger.rfind("PK\1\2") + 20, larger.rfind("PK\1\2") + 24})
        larger.replace(at, 4, "\xfe\xff\xff\xff");
    std::pair<const char*, std::string> cases[] = {{"empty", ""}, {"text", "<html>404</html>"},
        {"cut", whole.substr(0, whole.size() / 2)}, {"changed", changed}, {"larger", larger}};
    for (auto& [name, bytes] : cases) {
        SCOPED_TRACE(name);
        try {
            Bundle("battle.bundle", bytes).Read("a.txt");
            ADD_FAILURE() << "no error";
        } catch (const FatalError& error) {
            EXPECT_THAT(error.what(), HasSubstr("battle.bundle"));
        }
    }
}
