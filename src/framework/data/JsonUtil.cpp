/*
 * Logs the failures that the FromJson and ToJson templates catch, as errors or warnings by the
 * caller's choice. An unreadable text is shortened for the log, and under lengthOnly only its
 * length gets there.
 */
#include "framework/data/JsonUtil.h"
#include "engine/data/TextTools.h"
#include "engine/scene/ClassInfo.h"

namespace Kesh {

std::string JsonUtil::SplitJsonErrorString(std::string_view text) {
    std::string_view shown = TextTools::Cut(text, 0, 1024);
    // The dots are added only when something was cut off; a text of exactly 1024 characters stays
    // as it is.
    return std::string(shown) + (shown.size() < text.size() ? "..." : "");
}

void JsonUtil::FromJsonError(std::string_view text, const char* error, bool invokeerror, LogText logText) {
    std::string shown = SplitJsonErrorString(text);
    if (logText == LogText::lengthOnly) {
        shown = Format("{0} characters", TextTools::Length(text));
        error = "unreadable"; // the reason may quote the text
    }
    constexpr std::string_view format = "FromJson Error\n\n---{0}\n---\n{1}\n";
    invokeerror ? Log::Error(format, shown, error) : Log::Warning(format, shown, error);
}

void JsonUtil::ToJsonError(const std::type_info& type, const char* error, bool invokeerror) {
    if (invokeerror)
        Log::Error("ToJson Error obj:{0}\nerror:{1}", ClassInfo::FullNameOf(type), error);
    else
        Log::Warning("ToJson Error obj{0} error:{1}", ClassInfo::FullNameOf(type), error);
}

} // namespace Kesh
