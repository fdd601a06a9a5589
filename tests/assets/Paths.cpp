/*
 * Runs a table of path functions against the results they must give, then checks joining apart
 * from it, because Combine takes a list of parts and does not fit the table's function pointer.
 */
#include "framework/asset/container/AssetPathUtil.h"

#include <gtest/gtest.h>

using Kesh::Asset::AssetPathUtil;

// A slash at the end does not hide the last name: "/A/B/" lies in "/A/" and is called "B".
// Normalization keeps a ".." that has nothing left to cancel, so "a/../../b" becomes "../b".
TEST(AssetPathUtil, CutsAndJoinsPaths) {
    struct Case {
        std::string (*call)(std::string_view);
        const char *path, *result;
    } cases[] = {
        {AssetPathUtil::GetRootDirectory, "/AssetBundle/UI/a", "/AssetBundle/"},
        {AssetPathUtil::GetRootDirectory, "/a", ""},
        {AssetPathUtil::RemoveRootDirectory, "/AssetBundle/UI/a", "UI/a"},
        {AssetPathUtil::RemoveRootDirectory, "/AssetBundle/", ""},
        {AssetPathUtil::RemoveRootDirectory, "/a", ""},
        {AssetPathUtil::RemoveRootDirectory, "", ""},
        {AssetPathUtil::GetDirectory, "/A/B/", "/A/"},
        {AssetPathUtil::GetDirectory, "/A/b.txt", "/A/"},
        {AssetPathUtil::GetDirectory, "b.txt", "b.txt"},
        {AssetPathUtil::GetFileName, "/A/B/", "B"},
        {AssetPathUtil::GetFileName, "b.txt", "b.txt"},
        {AssetPathUtil::RemoveExtention, "/a.b/c", "/a.b/c"},
        {AssetPathUtil::RemoveExtention, "/a/c.csv.txt", "/a/c.csv"},
        {AssetPathUtil::Normalization, "/a/./b/../c/", "/a/c/"},
        {AssetPathUtil::Normalization, "/a/b/../../c", "/c"},
        {AssetPathUtil::Normalization, "a/../../b", "../b"},
        {AssetPathUtil::Normalization, "../../a/..", "../.."},
        {AssetPathUtil::Normalization, "/", "/"},
    };
    for (auto& [call, path, result] : cases) EXPECT_EQ(call(path), result) << path;

    // Empty parts add no slash, and two slashes that meet at a joint become one.
    EXPECT_EQ(AssetPathUtil::Combine({"a/", "", "/b/", "c"}), "a/b/c");
    EXPECT_EQ(AssetPathUtil::Combine({"", "/b/"}), "/b/");
}
