#pragma once
#include "engine/data/Fields.h"
#include "framework/log/Log.h"

#include <optional>

namespace Kesh {

// Records from and to JSON text, with failures in the log.
class JsonUtil {
public:
    // What the log may show of a text that can't be read. Account data must not get there.
    enum class LogText { beginning, lengthOnly };

    template <class T>
    static std::optional<T> FromJson(std::string_view text, bool invokeerror, LogText logText = LogText::beginning) {
        try {
            return ::FromJson<T>(text);
        } catch (const std::exception& error) {
            FromJsonError(text, error.what(), invokeerror, logText);
        }
        return std::nullopt;
    }

    template <class T> static std::optional<std::string> ToJson(const T& obj, bool format, bool invokeerror) {
        try {
            return ::ToJson(obj, format);
        } catch (const std::exception& error) {
            ToJsonError(typeid(T), error.what(), invokeerror);
        }
        return std::nullopt;
    }

    static std::string SplitJsonErrorString(std::string_view text); // its first 1024 characters

private:
    static void FromJsonError(std::string_view text, const char* error, bool invokeerror, LogText logText);
    static void ToJsonError(const std::type_info& type, const char* error, bool invokeerror);
};

} // namespace Kesh
