/*
 * Converts times, recognises pictures by their first bytes, reads single lines from built-in texts
 * and compares versions. Reading lines and comparing versions both work on the parts from Split,
 * which are views, so the text they come from has to outlive them.
 */
#include "framework/util/UtilEx.h"
#include "engine/app/Device.h"
#include "engine/data/TextTools.h"
#include "framework/util/Split.h"
#include "framework/util/Util.h"

namespace Kesh {
using namespace std::chrono;

int64_t UtilEx::GetUnixTime(Clock::Time dateTime) {
    return duration_cast<seconds>(dateTime.time_since_epoch()).count();
}

int64_t UtilEx::GetUnixTime(std::tm calendar) {
    // The calendar is passed by value because timegm puts the fields of its argument in order.
    return timegm(&calendar);
}

std::string UtilEx::UnixtimeToJST(int64_t unixtime) {
    const sys_time<milliseconds> japan(milliseconds(unixtime) + 9h);
    // Rounds down to the day after the nine hours are added, also before 1970: 54000000 ms, which
    // is 15 hours, gives 1970-01-02 00:00:00.
    const auto midnight = floor<days>(japan);
    const year_month_day day(midnight);
    const hh_mm_ss time(japan - midnight);
    return Format("{0:d4}-{1:d2}-{2:d2} {3:d2}:{4:d2}:{5:d2}", int(day.year()), unsigned(day.month()),
        unsigned(day.day()), time.hours().count(), time.minutes().count(), time.seconds().count());
}

UtilEx::ImageFormat UtilEx::GetImageFormat(std::string_view bytes) {
    using namespace std::string_view_literals;
    // The suffix sv keeps the zero byte inside "MM\0*"; as a plain literal it would end after "MM"
    // and match far too much.
    static constexpr std::pair<std::string_view, ImageFormat> beginnings[] = {
        {"BM", ImageFormat::bmp},
        {"GIF", ImageFormat::gif},
        {"\x89PNG", ImageFormat::png},
        {"II*", ImageFormat::tiff},
        {"MM\0*"sv, ImageFormat::tiff},
        {"\xFF\xD8\xFF\xE0", ImageFormat::jpeg},
        {"\xFF\xD8\xFF\xE1", ImageFormat::jpeg},
    };
    for (auto& [beginning, format] : beginnings)
        if (bytes.starts_with(beginning)) return format;
    return ImageFormat::unknown;
}

bool UtilEx::isPNGFile(std::string_view bytes) {
    const auto format = GetImageFormat(bytes);
    Report::Plain(Format("GetImageFormat:{0}", format));
    return format == ImageFormat::png;
}

Shared<Texture> UtilEx::ReadPngFromByte(std::string_view bytes) {
    return std::make_shared<Texture>(Picture::Read(bytes));
}

std::string UtilEx::ReadLineFromResourceFile(std::string_view path) {
    const std::string text = Util::ResourceLoadString(path);
    for (auto part : Split(text, '\n')) {
        std::string line(TextTools::Trim(part));
        std::erase(line, '\r');
        if (!line.empty() && line[0] != '#') return line;
    }
    return {};
}

int UtilEx::VersionCompare(std::string_view version1, std::string_view version2) {
    auto parts1 = Split(version1, '.'), parts2 = Split(version2, '.');
    const size_t count = std::max(parts1.size(), parts2.size());
    // Missing parts become empty and are then filled with zeros, so "1.2" equals "1.2.0".
    parts1.resize(count);
    parts2.resize(count);
    for (size_t i = 0; i < count; ++i) {
        const size_t length = std::max(parts1[i].size(), parts2[i].size());
        auto filled = [&](std::string_view part) { return std::string(length - part.size(), '0') + std::string(part); };
        // At equal length, comparing as text orders numbers rightly, however long they are: 2
        // against 10 becomes "02" against "10". Only the sign of the result means anything.
        if (int order = filled(parts1[i]).compare(filled(parts2[i]))) return order;
    }
    return 0;
}

std::string UtilEx::AndroidVersion::GetVersionCode() {
    return Device::VersionName();
}

} // namespace Kesh
