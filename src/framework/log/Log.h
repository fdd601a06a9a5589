#pragma once
#include "engine/core/Action.h"
#include "engine/data/Format.h"

#include <source_location>

namespace Kesh {

// The game's diary. A problem that the running operation can't bear is an Error: it is written down, shown to the
// player in a box, and ends that operation with an exception. Others are a Warning.
class Log {
public:
    enum class LogLevel : int { Debug, Info, Warning, Error, None };

    // A text with places for arguments, and the method that writes it.
    struct Message {
        template <class Text>
            requires std::convertible_to<const Text&, std::string_view>
        Message(const Text& text, std::source_location place = std::source_location::current())
            : text(text), place(place) {}
        std::string_view text;
        std::source_location place;
    };

    static inline LogLevel logLevel = LogLevel::Debug; // lower lines are dropped
    static Event<LogLevel, const std::string&> onOutput;
    static Action<const std::string&> onError;
    static inline bool showErrorMessage = true;

    template <class... Values> static void Info(Message format, const Values&... values) {
        Output(LogLevel::Info, format.place, Format(format.text, values...));
    }
    template <class... Values> static void Warning(Message format, const Values&... values) {
        Output(LogLevel::Warning, format.place, Format(format.text, values...));
    }
    static void Error(std::source_location place = std::source_location::current()) { Fail("Error", place, {}); }
    template <class... Values> static void Error(Message format, const Values&... values) {
        CountArguments(sizeof...(values));
        Fail("Error", format.place, Format(format.text, values...));
    }
    static void Assert(bool flg, std::source_location place = std::source_location::current()) {
        if (!flg) Fail("Assert", place, {});
    }
    template <class... Values> static void Assert(bool flg, Message format, const Values&... values) {
        if (!flg) Fail("Assert", format.place, Format(format.text, values...));
    }

    static void ShowErrorMessage(const std::string& str);

    // From now on an error that the engine finds by itself gets its box too. What listened before still does.
    static void HearEngine();

private:
    static void Output(LogLevel level, const std::source_location& place, const std::string& message);
    static void Fail(const char* kind, const std::source_location& place, const std::string& message);
    static void CountArguments(size_t count);
    static void InvokeError(const std::string& report);
};

} // namespace Kesh
