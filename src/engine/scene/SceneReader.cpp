/*
 * Builds a tree of objects from a layout file in two passes. ReadObject goes down the nodes and
 * lets each component's class read its own fields; a field that refers to an object comes back
 * through engine::Refer and is only noted. When the whole tree stands, BindReferences follows the
 * noted paths, so a path may lead to an object that is read later.
 */
#include "engine/scene/SceneReader.h"
#include "engine/files/Resources.h"
#include "engine/scene/RectReader.h"

void engine::Refer(Value path, void* field, Bind bind, ReadContext& context) {
    if (!context.scene) throw FatalError("only scene and template files can refer to objects");
    context.scene->Refer(path, field, bind);
}

Shared<Asset> engine::FindAsset(Value path, std::type_index kind, ReadContext& context) {
    if (path.IsNone() || path.View().empty()) return nullptr;
    return Resources::LoadNamed(context.scene ? context.scene->Source() : Resources::BuiltIn(), path.View(), kind);
}

void SceneReader::Fail(const SceneObject& object, const std::string& what) const {
    throw FatalError(_file.name + ": " + object.Path() + ": " + what);
}

void SceneReader::Refer(Value path, void* field, engine::Bind bind) {
    if (path.IsNone()) return;
    if (path.Kind() != ValueKind::text) throw FatalError("the path of an object is wanted");
    // Path and field are kept as a view and a bare pointer, so the file's text and the component
    // must stay where they are until BindReferences.
    _references.push_back({_reading, path.View(), field, bind});
}

std::unique_ptr<SceneObject> SceneReader::Read() {
    auto object = ReadObject(_file.Content()->Root(), nullptr);
    BindReferences();
    return object;
}

std::unique_ptr<SceneObject> SceneReader::ReadObject(Value node, SceneObject* parent) {
    auto object = std::make_unique<SceneObject>(node.Find("name").Text());
    for (Value member : node) {
        std::string_view key = member.Name();
        try {
            if (key == "name" || key == "children") continue;
            if (key == "active")
                object->_active = member.Boolean();
            else if (key == "layer")
                object->_layer = int(member.Integer());
            else if (key == "rect")
                engine::ReadRect(member, *object);
            else if (member.Kind() != ValueKind::list)
                ReadComponent(key, member, *object);
            else
                for (Value one : member) ReadComponent(key, one, *object); // several of one class
        } catch (const FatalError& error) {
            // The message holds the object's path, so the parent must be known first; those
            // further up were linked before their children were read.
            object->_parent = parent;
            Fail(*object, std::string(key) + ": " + error.what());
        }
    }
    object->_parent = parent;
    Value children = node.Find("children");
    object->_children.reserve(children.Size());
    // Outside the try, so an error deep in the tree gets its file and path once, not again at each
    // level.
    for (Value child : children) {
        if (child.Kind() != ValueKind::record) Fail(*object, "children: an object in braces is wanted");
        object->_children.push_back(ReadObject(child, object.get()));
    }
    return object;
}

void SceneReader::ReadComponent(std::string_view name, Value from, SceneObject& object) {
    if (from.IsNone()) return; // taken out again by a file that builds on another
    auto* info = ClassInfo::Find(name);
    if (!info || !info->make) throw FatalError("there is no such component or setting");
    auto made = info->make();
    made->_class = info;
    // Refer notes this as the owner, so it must be set before the fields are read.
    _reading = made.get();
    ReadContext context{this, true};
    info->fields().Read(from, info->self(*made), context);
    object.Adopt(std::move(made));
}

// A path starts below the object that holds the component; "." is that object, ".." the one above it.
static SceneObject* Follow(SceneObject* from, std::string_view path) {
    while (from && !path.empty()) {
        if (path == ".") return from;
        // Only leading steps up are taken here: "../../Door/Lamp" climbs twice, then Find gets
        // "Door/Lamp" in one piece. Climbing past the top ends the loop with null.
        if (path != ".." && !path.starts_with("../")) return from->Find(path).Get();
        from = from->Parent().Get();
        // A last ".." has no slash after it, so only two characters are left to remove.
        path.remove_prefix(std::min<size_t>(3, path.size()));
    }
    return from;
}

void SceneReader::BindReferences() {
    for (auto& [owner, path, field, bind] : _references) {
        if (path.empty()) continue;
        SceneObject& object = *owner->_object;
        SceneObject* found = Follow(&object, path);
        if (!found) Fail(object, "no object at \"" + std::string(path) + "\"");
        if (!bind(field, *found)) Fail(object, "\"" + std::string(path) + "\" is of another kind");
    }
}
