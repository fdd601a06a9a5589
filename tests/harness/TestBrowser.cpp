#include "harness/TestBrowser.h"
#include "harness/Patience.h"

#include <cstdlib>

TestBrowser::TestBrowser() : _path(std::getenv("PATH")) {
    const auto program = _folder.path / "xdg-open";
    // One file for each call, named by its number; more than one argument would show.
    WriteFile(program, "#!/bin/sh\ncd \"${0%/*}\"\nn=$(ls | grep -c '^[0-9]')\nprintf %s \"$*\" >new && mv new $n\n");
    std::filesystem::permissions(program, std::filesystem::perms::owner_all);
    setenv("PATH", (_folder.path.string() + ":" + _path).c_str(), 1);
}

TestBrowser::~TestBrowser() {
    setenv("PATH", _path.c_str(), 1);
}

std::string TestBrowser::Opened() {
    const auto file = _folder.path / std::to_string(_seen);
    if (!WaitFor([&] { return std::filesystem::exists(file); })) return {};
    ++_seen;
    return ReadFile(file);
}
