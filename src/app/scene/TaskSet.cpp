/*
 * Registers one maker function for each listed screen and turns them into the child nodes of a
 * task tree.
 */
#include "app/scene/TaskSet.h"
#include "home/title/TitleSceneTask.h"

std::vector<Shared<Kesh::TaskNode> (*)()>& TaskSet::Makers() {
    // Built on first use, because SCREEN lines in other files push into it during static
    // initialisation, whose order between files is open.
    static std::vector<Shared<Kesh::TaskNode> (*)()> makers;
    return makers;
}

void TaskSet::InitializeTask(const Ref<Kesh::TaskRootNode>& root) {
    rootTask = root;
    for (const auto make : Makers()) root->AddChildNode(make());
}

Ref<Kesh::TaskNode> TaskSet::StartTask() {
    return (*rootTask)->GetChild<TitleSceneTask>();
}
