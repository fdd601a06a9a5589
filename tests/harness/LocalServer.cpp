#include "harness/LocalServer.h"

#include <csignal>
#include <filesystem>
#include <stdexcept>
#include <sys/wait.h>
#include <unistd.h>

LocalServer::LocalServer(const std::string& content) {
    const std::string program = std::filesystem::canonical("/proc/self/exe").parent_path() / "localserver";
    int output[2];
    if (pipe(output) != 0) throw std::runtime_error("no pipe for the local server");
    _process = fork();
    if (_process == 0) {
        dup2(output[1], STDOUT_FILENO);
        execl(program.c_str(), program.c_str(), "--port", "0", "--content", content.c_str(), nullptr);
        _exit(1);
    }
    close(output[1]);
    for (char letter; read(output[0], &letter, 1) == 1 && letter != '\n';) address += letter;
    close(output[0]);
    if (address.empty()) throw std::runtime_error("the local server does not start: " + program);
}

LocalServer::~LocalServer() {
    kill(_process, SIGTERM);
    waitpid(_process, nullptr, 0);
}
