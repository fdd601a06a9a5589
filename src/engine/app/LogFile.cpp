#include "engine/app/LogFile.h"

#include <cstring>
#include <fcntl.h>
#include <memory>

Report::Listener LogFile(const std::string& path) {
    std::rename(path.c_str(), (path + ".old").c_str());
    int opened = open(path.c_str(), O_CREAT | O_TRUNC | O_WRONLY | O_CLOEXEC, 0600);
    if (opened < 0) { // the game runs without a log, too
        Report::Warning(path + " can't be written: " + std::strerror(errno));
        opened = open("/dev/null", O_WRONLY | O_CLOEXEC);
    }
    const std::shared_ptr<std::FILE> file(fdopen(opened, "w"), std::fclose);
    return [file](Severity severity, const std::string& text) {
        static constexpr const char* marks[] = {"", "warning: ", "error: "};
        std::fprintf(file.get(), "%s%s\n", marks[int(severity)], text.c_str());
        std::fflush(file.get()); // a crash must not take the last lines with it
        if (severity != Severity::plain) Report::ToConsole(severity, text);
    };
}
