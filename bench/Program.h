/*
 * Starts another program with its output led into a pipe, lets the caller wait for a line of it,
 * and kills the program with the object. LineWith blocks until such a line comes or the output
 * ends, and uses up the lines before it.
 */
#pragma once
#include "Timing.h"

#include <csignal>
#include <cstring>
#include <fcntl.h>
#include <filesystem>
#include <sys/wait.h>
#include <unistd.h>

// Another program, up to a line that it writes.
class Program {
public:
    explicit Program(std::vector<std::string> words) {
        int ends[2];
        Check(pipe(ends) == 0, "no pipe");
        _process = fork();
        if (_process == 0) {
            dup2(ends[1], STDOUT_FILENO);
            if (!words[0].ends_with("localserver")) // the game has much to say on a machine without a sound card
                dup2(open("/dev/null", O_WRONLY), STDERR_FILENO);
            std::vector<char*> arguments;
            for (auto& word : words) arguments.push_back(word.data());
            arguments.push_back(nullptr);
            execv(arguments[0], arguments.data());
            // Reached only when execv fails; unlike exit, it runs none of the parent's exit
            // handlers in the child.
            _exit(1);
        }
        // With this end still open here, reading would never meet the end of the output, and
        // LineWith would hang instead of throwing.
        close(ends[1]);
        _output = fdopen(ends[0], "r");
    }
    ~Program() {
        kill(_process, SIGKILL);
        // Collects the killed process, which would stay as a zombie otherwise.
        waitpid(_process, nullptr, 0);
        std::fclose(_output);
    }
    static std::filesystem::path Folder() { return std::filesystem::canonical("/proc/self/exe").parent_path(); }
    std::string LineWith(const char* words) {
        for (char line[1000]; std::fgets(line, sizeof line, _output);)
            if (std::strstr(line, words)) return std::string(line, std::strcspn(line, "\n"));
        throw FatalError(std::string("a program ended without a line with \"") + words + "\"");
    }

private:
    pid_t _process;
    FILE* _output;
};
