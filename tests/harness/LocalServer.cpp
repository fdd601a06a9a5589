/*
 * Starts the server program that lies beside the test's own and talks to it by lines through two
 * pipes, its standard input and output. It first prints two lines, of which the second is the
 * address; after that each change is one line there and one line back, so the answer to one is
 * read before the next is sent.
 */
#include "harness/LocalServer.h"

#include <csignal>
#include <fcntl.h>
#include <filesystem>
#include <stdexcept>
#include <sys/prctl.h>
#include <sys/wait.h>
#include <unistd.h>

LocalServer::LocalServer(const std::string& content, std::vector<std::string> options) {
    const std::string program = std::filesystem::canonical("/proc/self/exe").parent_path() / "localserver";
    options.insert(
        options.begin(), {program, "--port", "0", "--content", content, "--tables", "tests/localserver/tables"});
    // These point into the strings of options, which must not change until execv has used them.
    std::vector<char*> words;
    for (std::string& option : options) words.push_back(option.data());
    words.push_back(nullptr);

    int input[2], output[2];
    // The flag closes the pipes' own descriptors at execv; the copies that dup2 makes don't
    // inherit it and stay open.
    if (pipe2(input, O_CLOEXEC) != 0 || pipe2(output, O_CLOEXEC) != 0)
        throw std::runtime_error("no pipe for the local server");
    _process = fork();
    if (_process == 0) {
        prctl(PR_SET_PDEATHSIG, SIGKILL); // it ends with its test, also with one that is killed right now
        dup2(input[0], STDIN_FILENO);
        dup2(output[1], STDOUT_FILENO);
        execv(program.c_str(), words.data());
        _exit(1);
    }
    close(input[0]);
    // With this end still open here, ReadLine would wait forever for a server that has died.
    close(output[1]);
    _input = input[1];
    _output = output[0];
    ReadLine(); // its clock
    address = ReadLine();
    // If execv fails, the child exits, the pipe ends and the line stays empty.
    if (address.empty()) throw std::runtime_error("the local server does not start: " + program);
}

LocalServer::~LocalServer() {
    kill(_process, SIGTERM);
    waitpid(_process, nullptr, 0);
    close(_input);
    close(_output);
}

std::string LocalServer::ReadLine() {
    std::string line;
    // One byte at a time, so that nothing of the following line is taken and lost.
    for (char letter; read(_output, &letter, 1) == 1 && letter != '\n';) line += letter;
    return line;
}

void LocalServer::Change(const std::string& rules) {
    std::string line = rules + "\n";
    if (write(_input, line.data(), line.size()) != ssize_t(line.size())) throw std::runtime_error("the server is gone");
    if (std::string answer = ReadLine(); answer != "ok") throw std::runtime_error("the local server: " + answer);
}
