#pragma once
#include <exception>
#include <functional>
#include <stdexcept>
#include <string>
#include <string_view>

// An error that ends the engine call in which it is raised. The frame loop reports it and goes on.
struct FatalError : std::runtime_error {
    using std::runtime_error::runtime_error;
};

// One that has been told to the player already.
struct ReportedError : FatalError {
    using FatalError::FatalError;
};

enum class Severity { plain, warning, error };

// Everything that the engine has to say goes through here, from any thread: the console, the error box and the tests
// listen.
class Report {
public:
    using Listener = std::function<void(Severity, const std::string& text)>;

    static void Plain(std::string_view text) { Say(Severity::plain, text); }
    static void Warning(std::string_view text) { Say(Severity::warning, text); }
    static void Error(std::string_view text) { Say(Severity::error, text); }
    static void Say(Severity severity, std::string_view text);

    // Without a listener the lines go to the console. Returns the one before, so that it can be put back.
    static Listener Listen(Listener listener);
    static void ToConsole(Severity severity, const std::string& text);
};

// Runs one engine call: an error in it is reported and ends nothing else. False when there was one.
template <class Call> bool Guard(Call&& call) {
    try {
        call();
        return true;
    } catch (const ReportedError&) {
    } catch (const std::exception& error) {
        Report::Error(error.what());
    } catch (...) {
        Report::Error("an error without a text");
    }
    return false;
}
