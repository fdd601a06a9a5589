#include "engine/files/Resources.h"
#include "engine/scene/LayoutFile.h"

#include <filesystem>
#include <gtest/gtest.h>

// Reading a layout finds every class, field, object and picture that it names.
TEST(Content, EverySceneAndTemplateCanBeRead) {
    const std::filesystem::path root = "build/content/builtin";
    Resources::SetBuiltIn(std::make_shared<FolderSource>(root));
    const auto before = Report::Listen([](Severity, const std::string& text) { ADD_FAILURE() << text; });
    int count = 0;
    for (auto& entry : std::filesystem::recursive_directory_iterator(root)) {
        auto ending = entry.path().extension();
        if (ending != ".scene" && ending != ".template") continue;
        ++count;
        std::string name = entry.path().lexically_relative(root).replace_extension();
        EXPECT_NO_THROW({
            if (ending == ".scene")
                Resources::Load<SceneFile>(name)->Read();
            else
                Resources::Load<Template>(name)->Read();
        }) << name;
    }
    EXPECT_GT(count, 0) << "nothing is packed";
    Report::Listen(before);
}
