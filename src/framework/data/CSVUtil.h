#pragma once
#include "framework/data/CSVMapper.h"
#include "framework/log/Log.h"

namespace Kesh {

// Reads tables into records of texts, whole numbers, floats and times.
class CSVUtil {
public:
    template <class T> static std::vector<T> ToObject(std::string_view text) {
        try {
            return Mapper().ToObject<T>(text);
        } catch (const std::exception& error) {
            Log::Error("ToObject Failure e:{0} text:{1}", error.what(), text);
        }
        return {};
    }

    // "null" is 0; anything else that is no such number is a failure.
    static int32_t StringToInt(const std::string& str);
    static int64_t StringToLong(const std::string& str);
    static float StringToFloat(const std::string& str);
    static Clock::Time StringToDateTime(const std::string& str); // 2019-05-30 14:00:00 and no other form

private:
    static CSVMapper& Mapper();
};

} // namespace Kesh
