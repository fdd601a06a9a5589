/*
 * Builds a small picture with a text from a layout and hangs it below a parent, in the parent's
 * layer.
 */
#include "ui/small/DummyObject.h"
#include "framework/util/Util.h"

using Kesh::Util;

namespace Game {
CLASS(DummyObject)

Ref<DummyObject> DummyObject::Create(const Ref<SceneObject>& parent) {
    auto object = Util::ResourceInstantiate<SceneObject>("UI/DummyObject");
    object->SetLayerOfAll(parent->Layer());
    Util::AddChildNormal(parent, object);
    return object->Add<DummyObject>();
}

// Fills the two fields that SetText and SetImage write to, so the layout needs an Image on its
// root and a Text on "Text".
void DummyObject::OnCreated() {
    image = Object()->Get<Image>();
    text = Util::FindAndGetComponent<Text>(Object(), "Text");
}

Ref<Text> DummyObject::SetText(const std::string& str) {
    text->text = str;
    return text;
}

Ref<Image> DummyObject::SetImage(const Shared<Sprite>& spr) {
    if (spr) image->sprite = spr;
    return image;
}

} // namespace Game
