#pragma once
#include "engine/core/Report.h"

#include <map>

using Texts = std::map<std::string, std::string, std::less<>>; // by their keys

struct DamagedFile : FatalError {
    using FatalError::FatalError;
};

// One file of saved texts: a small database.
class SaveFile {
public:
    static void Check(const std::string& path); // a DamagedFile says what is wrong with it, also that it is gone
    static Texts Read(const std::string& path); // all that it still tells

    // In the room that the file has already: a full disk has no other. Only its owner can read it.
    static void WriteOver(const std::string& path, const Texts& texts);
};
