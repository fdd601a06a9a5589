/*
 * Runs the test program a second time as a child, with a filter for a single test and additions to
 * the environment. The other methods watch it or send it signals. A process number of zero means
 * that its end has been collected and the status is final, so no signal can reach a stranger that
 * has since got the same number.
 */
#include "harness/OtherTest.h"

#include <csignal>
#include <sys/prctl.h>
#include <sys/wait.h>
#include <unistd.h>
#include <utility>
#include <vector>

OtherTest::OtherTest(const std::string& name, const std::map<std::string, std::string>& told) {
    std::vector<std::string> words = {
        "other", "--gtest_filter=" + name, "--gtest_also_run_disabled_tests", "--gtest_brief=1"};
    std::vector<std::string> surroundings;
    for (auto& [key, value] : told) surroundings.push_back(key + "=" + value);
    // Filled only now that both lists of strings are complete: a growing vector would move them
    // and leave these pointers behind.
    std::vector<char*> arguments, environment;
    for (auto& word : words) arguments.push_back(word.data());
    for (char** value = environ; *value; ++value)
        if (!std::string_view(*value).starts_with("GTEST_")) environment.push_back(*value); // its share of the tests
    for (auto& value : surroundings) environment.push_back(value.data());
    for (auto* list : {&arguments, &environment}) list->push_back(nullptr);

    _process = fork();
    if (_process != 0) return;
    prctl(PR_SET_PDEATHSIG, SIGKILL); // it ends with whoever started it
    execve("/proc/self/exe", arguments.data(), environment.data());
    _exit(1);
}

bool OtherTest::IsOver() {
    // With WNOHANG the call returns 0 while the child runs. One that is frozen counts as running
    // too.
    if (_process && waitpid(_process, &_status, WNOHANG) == _process) _process = 0;
    return _process == 0;
}

bool OtherTest::HasPassed() {
    // Setting the number to zero lets a second call return the kept status instead of waiting
    // again.
    if (_process) waitpid(std::exchange(_process, 0), &_status, 0);
    return _status == 0;
}

std::string OtherTest::End() const {
    return WIFSIGNALED(_status) ? "signal " + std::to_string(WTERMSIG(_status))
                                : "exit " + std::to_string(WEXITSTATUS(_status));
}

void OtherTest::Kill() {
    if (_process) kill(_process, SIGKILL);
    // Called for its wait alone, so that the killed process doesn't remain as a zombie.
    HasPassed();
}

void OtherTest::Freeze() {
    if (_process) kill(_process, SIGSTOP);
}

void OtherTest::Thaw() {
    if (_process) kill(_process, SIGCONT);
}

std::string OtherTest::Told(const char* name) {
    const char* value = getenv(name);
    return value ? value : "";
}
