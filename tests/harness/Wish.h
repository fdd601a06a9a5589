#pragma once
#include <cstdlib>

// A number that somebody may set in the environment: MONKEY=20000 ./test Monkey
inline int Wish(const char* name, int usual) {
    const char* wish = std::getenv(name);
    return wish ? std::atoi(wish) : usual;
}
