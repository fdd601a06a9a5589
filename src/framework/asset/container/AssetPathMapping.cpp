/*
 * Rewrites the beginning of a path by a list of folder pairs.
 */
#include "framework/asset/container/AssetPathMapping.h"
#include "framework/asset/container/AssetPathUtil.h"
#include "framework/log/Log.h"

namespace Kesh::Asset {

void AssetPathMapping::AddMapping(const std::string& absolutedir1, const std::string& absolutedir2) {
    // The slash at the end matters: "/A" would also fit "/AB/x.txt".
    Log::Assert(AssetPathUtil::IsAbsoluteDirectory(absolutedir1), "rootdir:{0}", absolutedir1);
    Log::Assert(AssetPathUtil::IsAbsoluteDirectory(absolutedir2), "absolutedir:{0}", absolutedir2);
    replaceList.push_back({absolutedir1, absolutedir2});
}

std::string AssetPathMapping::Convert(const std::string& absolutepath) const {
    // With "/A/" to "/B/", "/A/x.txt" becomes "/B/x.txt". The result is not converted again.
    for (auto& [from, to] : replaceList)
        if (absolutepath.starts_with(from)) return to + absolutepath.substr(from.size());
    return absolutepath;
}

} // namespace Kesh::Asset
