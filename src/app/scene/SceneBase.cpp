/*
 * Makes each new view the current one and, once it begins, reports it to SceneLoader.
 */
#include "app/scene/SceneBase.h"
#include "app/scene/Root.h"
#include "app/scene/SceneLoader.h"

void SceneBase::OnCreated() {
    if (!Root::isInitialized()) { // the game begins with this screen
        // Goes by the object's own class: AlbumScene gives AlbumSceneTask.
        Root::InitializeTaskType(Kesh::NodeType::Named(ClassInfo::NameOf(typeid(*this)) + "Task"));
        Root::Create();
    }
    scene = Ref<SceneBase>(this);
}

void SceneBase::OnBegin() {
    SceneLoader::Get().InvokeSceneLoadEnd(this);
}

void SubSceneBase::OnBegin() {
    SceneLoader::Get().InvokeSceneLoadEnd(this);
}
