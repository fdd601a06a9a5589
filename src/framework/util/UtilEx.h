#pragma once
#include "engine/draw/Texture.h"
#include "engine/time/Clock.h"

namespace Kesh {

// The device, the calendar and versions.
class UtilEx {
public:
    enum class ImageFormat : int { bmp, jpeg, gif, tiff, png, unknown };

    // Seconds since 1970. A calendar counts as it is written, without regard to its time zone.
    static int64_t GetUnixTime(Clock::Time dateTime);
    static int64_t GetUnixTime(std::tm calendar);
    static Clock::Time GetDateTime(int64_t unixTime) { return Clock::Time(std::chrono::seconds(unixTime)); }
    static std::string UnixtimeToJST(int64_t unixtime); // from milliseconds to "1970-01-01 09:00:00"

    static ImageFormat GetImageFormat(std::string_view bytes); // by its first bytes
    static bool isPNGFile(std::string_view bytes);
    static Shared<Texture> ReadPngFromByte(std::string_view bytes);

    // The first line of a built-in text that is neither empty nor a remark with "#".
    static std::string ReadLineFromResourceFile(std::string_view path);

    static int VersionCompare(std::string_view version1, std::string_view version2); // 1.2.4 is below 1.10
    static std::string GetAppVersion() { return AndroidVersion::GetVersionCode(); }

    struct AndroidVersion {
        static std::string GetVersionCode();
    };
    struct IOSVersion {
        static std::string GetBuildNumber() { return {}; }
    };
};

} // namespace Kesh
