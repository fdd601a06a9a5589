#pragma once
#include "engine/core/Report.h"

// A listener that keeps every line in a file, for the player alone, and tells the console only of warnings and errors.
// The file of the last run stays beside it, as PATH.old.
Report::Listener LogFile(const std::string& path);
