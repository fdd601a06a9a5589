// The calendar, versions and files by their first bytes.
#include "framework/util/UtilEx.h"
#include "harness/SceneTest.h"

using namespace Kesh;

namespace {
struct Save {
    int level = 0;
    FIELDS(NoBase, level)
};
struct DeviceUtilities : SceneTest {};
} // namespace

TEST_F(DeviceUtilities, CountTimeAndVersions) {
    using namespace std::chrono_literals;
    EXPECT_EQ(UtilEx::GetUnixTime(Clock::Time(1s)), 1);
    // Half a second before 1970 is cut towards zero; rounding down would give -1.
    EXPECT_EQ(UtilEx::GetUnixTime(Clock::Time(-500ms)), 0);
    // The second day at one o'clock is 86400 + 3600 seconds. tm_year counts from 1900.
    EXPECT_EQ(UtilEx::GetUnixTime({.tm_hour = 1, .tm_mday = 2, .tm_year = 70}), 90000);
    // The input is in milliseconds, and Japan is nine hours ahead of UTC.
    EXPECT_EQ(UtilEx::UnixtimeToJST(1000), "1970-01-01 09:00:01");
    // The last 999 milliseconds are cut off, not rounded up to 22:00:00.
    EXPECT_EQ(UtilEx::UnixtimeToJST(1559221199999), "2019-05-30 21:59:59");

    // Parts compare as numbers, so 1.10 is newer than 1.9. Missing parts count as zero, which
    // makes 1.2 equal to 1.2.0.
    const std::tuple<std::string, std::string, int> versions[] = {
        {"1.2.4", "1.2.4", 0}, {"1.9", "1.10", -1}, {"2", "1.99", 1}, {"1.2", "1.2.0", 0}, {"", "0.1", -1}};
    for (auto& [first, second, order] : versions) {
        // Comparing both sides with zero leaves just the sign, so the size of the result doesn't
        // matter.
        EXPECT_EQ(UtilEx::VersionCompare(first, second) <=> 0, order <=> 0) << first << " " << second;
        EXPECT_EQ(UtilEx::VersionCompare(second, first) <=> 0, 0 <=> order) << second << " " << first;
    }
}

TEST_F(DeviceUtilities, ReadFilesAndSaves) {
    using enum UtilEx::ImageFormat;
    // The TIFF bytes need an explicit length, because a plain literal would end at its zero byte.
    // For JPEG the fourth byte counts too: E1 is known, DB is not.
    const std::pair<std::string, UtilEx::ImageFormat> images[] = {{"", unknown}, {"BM", bmp}, {"GIF89a", gif},
        {std::string("MM\0*", 4), tiff}, {"\xFF\xD8\xFF\xE1", jpeg}, {"\xFF\xD8\xFF\xDB", unknown}};
    for (auto& [bytes, format] : images) EXPECT_EQ(UtilEx::GetImageFormat(bytes), format);
    const std::string picture = Picture(3, 2).ToPng();
    EXPECT_TRUE(UtilEx::isPNGFile(picture));
    EXPECT_EQ(UtilEx::ReadPngFromByte(picture)->Width(), 3);
    // Twenty bytes end inside the PNG header, after the width and before the height.
    EXPECT_THROW(UtilEx::ReadPngFromByte(picture.substr(0, 20)), FatalError);

    // Remarks and blank lines are skipped, the first line left is trimmed to "abc", and "next" is
    // not read. A file with nothing but a remark gives an empty string.
    files->files = {{"Key.txt", "# remark\n  \n\t abc \r\nnext"}, {"Empty.txt", "#"}};
    EXPECT_EQ(UtilEx::ReadLineFromResourceFile("Key") + UtilEx::ReadLineFromResourceFile("Empty"), "abc");

    EXPECT_FALSE(UtilEx::LoadStoreValue<Save>("save"));
    UtilEx::SaveStoreValue("save", Save{7});
    EXPECT_EQ(UtilEx::LoadStoreValue<Save>("save")->level, 7);
    // Text that can't be parsed gives no value and one logged error, but no exception.
    KeyValueStore::Write("save", "{");
    EXPECT_FALSE(UtilEx::LoadStoreValue<Save>("save"));
    EXPECT_EQ(Errors().size(), 1u);
    KeyValueStore::Delete("save");
}
