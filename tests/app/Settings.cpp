/*
 * Checks how settings get their values: a default, which a JSON file can change, which the command
 * line can change in turn. The fixture holds four settings and the path of a file; a test writes
 * that file or leaves it out, calls Settings::Read and then looks at the settings themselves.
 * ErrorOf turns a failed reading into its message, so that wrong input is checked by what the user
 * gets to read.
 */
#include "engine/app/Settings.h"

#include "engine/core/Report.h"

#include <filesystem>
#include <fstream>
#include <gmock/gmock.h>
#include <unistd.h>

namespace {
using testing::HasSubstr;

class SettingsTest : public testing::Test {
protected:
    // Members are built before this body runs, so file already has its name. A file left behind by
    // an aborted run would otherwise count as input.
    SettingsTest() { std::filesystem::remove(file); }
    ~SettingsTest() override { std::filesystem::remove(file); }
    void Write(const std::string& text) { std::ofstream(file) << text; }
    std::string ErrorOf(const std::vector<std::string>& commandLine) {
        try {
            Settings::Read(file, commandLine);
        } catch (const FatalError& error) {
            return error.what();
        }
        return "none";
    }

    const std::string file = testing::TempDir() + std::to_string(getpid()) + "settings.json";
    Setting<std::string> host{"test-host", "here", "where the other side is"};
    Setting<float> loudness{"test-loudness", 0.5f, "from 0 to 1"};
    Setting<bool> quick{"test-quick", false, "skips what can be skipped"};
    Setting<Vector2> size{"test-size", {1, 2}, "width and height, such as 720x1280"};
};

TEST_F(SettingsTest, TheFileChangesDefaultsAndTheCommandLineChangesTheFile) {
    Write(R"({
        // the loudness at home
        "test-loudness": 0.25,
        "test-host": "there", /* and not here */
        "test-quick": true
    })");
    // The name ends at the first equals sign, so the host becomes a=b. A value may also follow as
    // an argument of its own.
    Settings::Read(file, {"--test-host=a=b", "--test-size", "1080x1920"});
    EXPECT_EQ(*loudness, 0.25f);
    EXPECT_EQ(*host, "a=b");
    EXPECT_TRUE(*quick);
    EXPECT_EQ(*size, (Vector2{1080, 1920}));

    Settings::Read(file, {"--test-quick=false", "--test-loudness", "1"});
    EXPECT_FALSE(*quick);
    EXPECT_EQ(*loudness, 1);
}

TEST_F(SettingsTest, WithoutAFileTheDefaultsHold) {
    // A bool that is named without a value becomes true.
    Settings::Read(file, {"--test-quick"});
    EXPECT_EQ(*host, "here");
    EXPECT_TRUE(*quick);
}

TEST_F(SettingsTest, SaysWhatIsWrongAndWhere) {
    EXPECT_THAT(
        ErrorOf({"--tset-host", "x"}), AllOf(HasSubstr("\"tset-host\""), HasSubstr("test-host, test-loudness")));
    EXPECT_THAT(ErrorOf({"--test-loudness", "loud"}), AllOf(HasSubstr("\"loud\""), HasSubstr("from 0 to 1")));
    EXPECT_THAT(ErrorOf({"--test-size", "1080"}), HasSubstr("720x1280"));
    EXPECT_THAT(ErrorOf({"--test-host"}), HasSubstr("needs a value"));
    EXPECT_THAT(ErrorOf({"test-host"}), HasSubstr("begin with --"));

    // The comma missing after the second line is noticed only at the name on the third.
    Write("{\n  \"test-host\": \"a\"\n  \"test-quick\": true\n}");
    EXPECT_THAT(ErrorOf({}), AllOf(HasSubstr(file), HasSubstr("line 3")));
    Write(R"({"test-quick": 3})");
    EXPECT_THAT(ErrorOf({}), AllOf(HasSubstr(file), HasSubstr("\"3\"")));
    Write("[1]");
    EXPECT_THAT(ErrorOf({}), HasSubstr(file));
}
} // namespace
