/*
 * Supplies the mapper behind ToObject, built at the first use and then shared, with importers for
 * numbers and times. A number cell that can't be read throws and so ends the reading of the whole
 * table, while a bad time is logged and gives a default value.
 */
#include "framework/data/CSVUtil.h"
#include "engine/data/TextTools.h"

#include <strings.h>

namespace Kesh {

CSVMapper& CSVUtil::Mapper() {
    static CSVMapper mapper = [] {
        CSVMapper made;
        made.RegisterImporter<int32_t>(StringToInt);
        made.RegisterImporter<int64_t>(StringToLong);
        made.RegisterImporter<float>(StringToFloat);
        made.RegisterImporter<Clock::Time>(StringToDateTime);
        return made;
    }();
    return mapper;
}

template <class Number> static Number ToNumber(const std::string& str) {
    // Upper and lower case are alike here, so "NULL" is 0 too.
    if (strcasecmp(str.c_str(), "null") == 0) return 0;
    if (auto number = TextTools::ToNumber<Number>(str)) return *number;
    throw FatalError("\"" + str + "\" is no number, or too large");
}
int32_t CSVUtil::StringToInt(const std::string& str) {
    return ToNumber<int32_t>(str);
}
int64_t CSVUtil::StringToLong(const std::string& str) {
    return ToNumber<int64_t>(str);
}
float CSVUtil::StringToFloat(const std::string& str) {
    return ToNumber<float>(str);
}

Clock::Time CSVUtil::StringToDateTime(const std::string& str) {
    // A 0 stands for any digit, other letters for themselves. The lengths must agree as well, so
    // "2019-5-30 14:00:00" is refused.
    constexpr std::string_view form = "0000-00-00 00:00:00";
    auto fits = [](char letter, char wanted) {
        return wanted == '0' ? letter >= '0' && letter <= '9' : letter == wanted;
    };
    if (std::ranges::equal(str, form, fits))
        if (auto time = Clock::FromText(str)) return *time;
    Log::Error("convertStringToDateTime str:{0} Failure e:{1}", str, "not a time like 2019-05-30 14:00:00");
    return {};
}

} // namespace Kesh
