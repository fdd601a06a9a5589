#pragma once
#include "harness/Files.h"

// Takes the place of the player's browser and mail program, and writes down what it is asked to open.
class TestBrowser {
public:
    TestBrowser();
    ~TestBrowser();
    std::string Opened(); // the next address; waits for it

private:
    TestFolder _folder;
    std::string _path;
    int _seen = 0;
};
