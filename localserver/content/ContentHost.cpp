/*
 * Turns the path of a GET or HEAD request into a file below the folder and answers with that
 * file's path, not its contents.
 */
#include "content/ContentHost.h"

#include <algorithm>
#include <filesystem>

namespace fs = std::filesystem;

static std::string TypeOf(const fs::path& file) {
    static constexpr std::pair<const char*, const char*> types[] = {{".html", "text/html; charset=utf-8"},
        {".css", "text/css; charset=utf-8"}, {".txt", "text/plain; charset=utf-8"}, {".png", "image/png"},
        {".jpg", "image/jpeg"}};
    for (auto& [ending, type] : types)
        if (file.extension() == ending) return type;
    return "application/octet-stream";
}

// Compares whole parts of the path: "/a/../b" leads out, "/a..b" doesn't.
static bool LeadsOut(const fs::path& path) {
    return std::ranges::find(path, "..") != path.end();
}

Answer ContentHost::Serve(const Request& request) const {
    if (request.method != "GET" && request.method != "HEAD") return {405, "text/plain", ""};
    // Joined as strings, since the / of fs::path would let an absolute request path replace the
    // folder.
    fs::path file = _folder + request.path;
    std::error_code none;
    if (LeadsOut(request.path) || !fs::is_regular_file(file, none)) return {404, "text/plain", ""};
    return {200, TypeOf(file), "", file};
}
