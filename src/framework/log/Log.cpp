#include "framework/log/Log.h"
#include "engine/app/CallStack.h"
#include "engine/core/Background.h"
#include "engine/data/TextTools.h"
#include "framework/log/ErrorMessageDrawer.h"

#include <thread>

namespace Kesh {

static constexpr std::string_view levelNames[] = {"Debug", "Info", "Warning", "Error", ""};
static constexpr size_t longestLine = 10240; // in UTF-16 units
static thread_local bool isWriting = false;  // a line of our own is on its way through the engine's report

Event<Log::LogLevel, const std::string&> Log::onOutput;
Action<const std::string&> Log::onError;

void Log::Output(LogLevel level, const std::source_location& place, const std::string& message) {
    if (level < logLevel) return;
    std::tm now = Clock::Local(Clock::Now());
    std::string line = Format("{0:d2}:{1:d2}:{2:d2} {3} {4} ", now.tm_hour, now.tm_min, now.tm_sec,
        levelNames[size_t(level)], engine::CallerName(place));
    line += message;
    if (line.size() > longestLine && TextTools::Length(line) > longestLine)
        line = std::string(TextTools::Cut(line, 0, longestLine)) + "...";
    onOutput(level, line);
    isWriting = true;
    if (level == LogLevel::Error)
        Report::Error(line);
    else if (level == LogLevel::Warning)
        Report::Warning(line);
    else if (level < LogLevel::Warning)
        Report::Plain(line);
    isWriting = false;
}

void Log::CountArguments(size_t count) {
    if (logLevel != LogLevel::None) Report::Plain(Format("args.length:{0}", count));
}

void Log::Fail(const char* kind, const std::source_location& place, const std::string& message) {
    if (logLevel == LogLevel::None) return;
    Output(LogLevel::Error, place, message);
    std::string report = std::string(kind) + " " + engine::CallerName(place);
    if (!message.empty()) report += " " + message;
    InvokeError(report);
    throw ReportedError(kind);
}

void Log::InvokeError(const std::string& report) {
    if (showErrorMessage) ShowErrorMessage(report);
    onError(report);
}

void Log::ShowErrorMessage(const std::string& str) {
    ErrorMessageDrawer::ShowErrorMessage(
        "======== Error ========\n" + str + "\n\n======== StackTrace ========\n" + engine::CallStack());
}

void Log::HearEngine() {
    auto tell = [](const std::string& text) {
        isWriting = true; // what fails here gets no box of its own
        Guard([&] { InvokeError(text); });
        isWriting = false;
    };
    Report::Listener before = Report::Listen(nullptr);
    if (!before) before = Report::ToConsole;
    Report::Listen([before, tell, mainThread = std::this_thread::get_id()](Severity severity, const std::string& text) {
        before(severity, text);
        if (severity != Severity::error || isWriting) return;
        if (std::this_thread::get_id() == mainThread)
            tell(text);
        else
            Background::Run([] {}, [tell, text] { tell(text); });
    });
}

} // namespace Kesh
