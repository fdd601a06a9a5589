#pragma once
#include "engine/draw/Texture.h"
#include "engine/storage/KeyValueStore.h"
#include "framework/data/JsonUtil.h"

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

    // Mails to the support, for the player to fill in and send. They name his account.
    static void OpenMailer(std::string_view account);
    static void OpenRefundMailer(std::string_view account);

    // Records on the device. Both log the text: not for account data.
    template <class T> static void SaveStoreValue(const std::string& prefsKey, const T& data) {
        auto text = JsonUtil::ToJson(data, true, false);
        if (!text) return;
        Log::Info("{0} {1}", prefsKey, *text);
        KeyValueStore::Write(prefsKey, *text);
        KeyValueStore::Flush();
    }
    template <class T> static std::optional<T> LoadStoreValue(const std::string& prefsKey) {
        auto text = KeyValueStore::Read(prefsKey);
        Log::Info("{0} {1}", prefsKey, text);
        if (text.empty() || text == "null") return std::nullopt;
        return JsonUtil::FromJson<T>(text, false);
    }

    struct AndroidVersion {
        static std::string GetVersionCode();
    };
    struct IOSVersion {
        static std::string GetBuildNumber() { return {}; }
    };
};

} // namespace Kesh
