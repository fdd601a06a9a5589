/*
 * Works on the text of asset paths alone and does not ask whether a file exists. A slash at the
 * end is the sign of a folder, so GetFileName looks past it and Normalization puts it back. Parts
 * are cut as views inside and returned as strings of their own, which do not depend on the input
 * afterwards.
 */
#include "framework/asset/container/AssetPathUtil.h"
#include "framework/log/Log.h"
#include "framework/util/Split.h"

#include <algorithm>
#include <vector>

namespace Kesh::Asset {

bool AssetPathUtil::IsParentDirectory(std::string_view parent, std::string_view child) {
    Log::Assert(IsAbsoluteDirectory(parent), "親ディレクトリであるか判断できない。\ndir:{0} path:{1}", parent, child);
    // As the parent ends with a slash, "/A/" does not fit "/AB/c.txt". A folder counts as its own
    // parent.
    return child.starts_with(parent);
}

// Up to the second "/" and with it; 0 when there is none.
static size_t RootLength(std::string_view path) {
    // The search skips the leading slash: "/A/B/c.txt" finds 2 and gives 3. When nothing is found,
    // npos + 1 wraps around to 0.
    return path.find('/', 1) + 1;
}

std::string AssetPathUtil::GetRootDirectory(std::string_view path) {
    Log::Assert(IsAbsolutePath(path), "pathは絶対パスではない path:{0}", path);
    return std::string(path.substr(0, RootLength(path)));
}

std::string AssetPathUtil::RemoveRootDirectory(std::string_view path) {
    if (path.empty()) return "";
    Log::Assert(IsAbsolutePath(path), "pathは絶対パスではない。path:{0}", path);
    size_t root = RootLength(path);
    // A cut at 0 would return the whole path, so "/c.txt" is caught here and gives "".
    return root == 0 ? "" : std::string(path.substr(root));
}

static std::string_view WithoutLastSlash(std::string_view path) {
    Log::Assert(!path.empty());
    // The bool counts as 1 or 0, so at most one slash goes.
    return path.substr(0, path.size() - path.ends_with('/'));
}

std::string AssetPathUtil::GetDirectory(std::string_view path) {
    path = WithoutLastSlash(path);
    size_t slash = path.rfind('/');
    // For a folder this is the one above it: "/A/B/" gives "/A/". A name without a slash comes
    // back whole.
    return std::string(slash == path.npos ? path : path.substr(0, slash + 1));
}

std::string AssetPathUtil::GetFileName(std::string_view path) {
    path = WithoutLastSlash(path);
    // Here too npos + 1 becomes 0, which keeps a bare name whole. "/A/B/" gives "B".
    return std::string(path.substr(path.rfind('/') + 1));
}

std::string AssetPathUtil::RemoveExtention(std::string_view path) {
    size_t dot = path.rfind('.'), slash = path.rfind('/');
    // A dot in a folder name does not count: "/A.b/c" stays as it is, while "/A/c.tar.gz" loses
    // only ".gz".
    bool isOfFile = dot != path.npos && (slash == path.npos || slash < dot);
    return std::string(isOfFile ? path.substr(0, dot) : path);
}

std::string AssetPathUtil::Combine(std::initializer_list<std::string_view> paths) {
    std::string joined;
    bool isFirst = true;
    for (std::string_view part : paths) {
        if (part.empty()) continue;
        if (!isFirst) {
            // Dropping one slash before adding one makes "a/" and "/b" into "a/b", just like "a"
            // and "b".
            if (joined.ends_with('/')) joined.pop_back();
            if (!part.starts_with('/')) joined += '/';
        }
        joined += part;
        isFirst = false;
    }
    return joined;
}

std::string AssetPathUtil::Normalization(std::string_view head) {
    std::vector<std::string_view> kept;
    size_t names = 0; // those at the end of `kept`; what stands before them leads upwards
    for (auto segment : Split(head, '/')) {
        if (segment.empty() || segment == ".") continue;
        // A ".." takes back a name only while there is one, so "A/../../b" becomes "../b".
        if (segment == ".." && names > 0) {
            kept.pop_back();
            --names;
            continue;
        }
        kept.push_back(segment);
        if (segment != "..") ++names;
    }
    std::string path = IsAbsolutePath(head) ? "/" : "";
    for (size_t i = 0; i < kept.size(); ++i) path.append(i > 0 ? "/" : "").append(kept[i]);
    // The check at the end keeps "/" from becoming "//".
    if (IsDirectory(head) && !path.ends_with('/')) path += '/';
    return path;
}

std::string AssetPathUtil::ToLower(std::string path) {
    // Only "A" to "Z" move, by 32 to their small letters; the bytes of other UTF-8 letters stay as
    // they are.
    std::ranges::transform(
        path, path.begin(), [](char letter) { return 'A' <= letter && letter <= 'Z' ? letter + 32 : letter; });
    return path;
}

} // namespace Kesh::Asset
