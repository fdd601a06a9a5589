#pragma once
#include "http/Server.h"

// Serves the packed files: bundles with their table, and pages.
class ContentHost {
public:
    explicit ContentHost(std::string folder) : _folder(std::move(folder)) {}
    Answer Serve(const Request& request) const;

private:
    std::string _folder;
};
