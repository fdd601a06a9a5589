/*
 * Walks two packed content folders and reads each scene and template in them, so that a name that
 * cannot be found fails with the path of its file. The built-in source is set first, because the
 * first walk asks Resources for it. Errors that are only reported, not thrown, fail the test
 * through a listener.
 */
#include "engine/files/Resources.h"
#include "engine/scene/LayoutFile.h"

#include <filesystem>
#include <gtest/gtest.h>

// Reading a layout finds every class, field, object and picture that it names.
static void ReadAll(const Shared<AssetSource>& source, const std::filesystem::path& root) {
    int count = 0;
    for (auto& entry : std::filesystem::recursive_directory_iterator(root)) {
        const auto ending = entry.path().extension();
        if (ending != ".scene" && ending != ".template") continue;
        ++count;
        // Resources go by their path below the root without the ending, so root/a/b.scene is
        // loaded as a/b, and the ending decides the type.
        const std::string name = entry.path().lexically_relative(root).replace_extension();
        const auto& kind = ending == ".scene" ? typeid(SceneFile) : typeid(Template);
        EXPECT_NO_THROW(std::static_pointer_cast<LayoutFile>(Resources::LoadFrom(source, name, kind))->Read())
            << entry.path();
    }
    EXPECT_GT(count, 0) << "nothing is packed in " << root;
}

TEST(Content, EverySceneAndTemplateCanBeRead) {
    const std::string builtIn = "build/content/builtin", downloads = "build/content/Archive";
    Resources::SetBuiltIn(std::make_shared<FolderSource>(builtIn));
    // Listen returns the listener it replaces, which is put back at the end for the tests that
    // follow.
    const auto before = Report::Listen([](Severity, const std::string& text) { ADD_FAILURE() << text; });
    ReadAll(Resources::BuiltIn(), builtIn);
    const auto source = std::make_shared<FolderSource>(downloads);
    ReadAll(source, downloads);
    Resources::Close(*source);
    Report::Listen(before);
}
