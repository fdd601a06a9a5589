#include "app/scene/Root.h"
#include "app/asset/AssetResource.h"
#include "app/scene/SceneLoader.h"
#include "engine/scene/SceneLoad.h"

CLASS(Root)

Ref<Root> Root::Get() {
    if (!*instance) SceneObject::Make("RootObject")->Add<Root>();
    return *instance;
}

void Root::OnCreated() {
    Object()->Persist();
    instance = Ref<Root>(this);
}

void Root::LoaderInitialize(Action<> end) {
    Kesh::Asset::AssetResource::Clear();
    SceneLoader::Get().Initialize({holdsAll, [end](bool) { end(); }});
}

void Root::MoveToTitle() {
    SceneLoad::Start("TitleScene");
}
