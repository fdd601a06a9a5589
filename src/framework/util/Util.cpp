/*
 * Gives screens their common helpers for the scene tree, resources, texts and time. Pattern
 * searches, the numbered ones included, run through Find, and clearing a parent runs through
 * GetAllChild. The loads meet in one untyped ResourceLoad, which the template in the header casts
 * to the wanted type. Apart from the finder kept inside Find, the helpers hold no state of their
 * own, so calls need no particular order.
 */
#include "framework/util/Util.h"
#include "engine/app/Device.h"
#include "engine/data/TextTools.h"
#include "engine/draw/Camera.h"
#include "engine/draw/Material.h"
#include "engine/files/Resources.h"
#include "engine/files/TextFile.h"
#include "engine/scene/Scenes.h"
#include "framework/util/SceneObjectEnumrate.h"

namespace Kesh {

// ---- searches
Ref<SceneObject> Util::Find(const Object& parent, std::string_view namepattern, bool forcecheck) {
    // One finder serves all calls and keeps its node stack and pattern as members, so one search
    // has to end before the next begins.
    static SceneObjectFinder sceneObjectFinder;
    if (!parent && forcecheck) Log::Error("parentがnull");
    auto found = sceneObjectFinder.Find(parent, namepattern);
    if (!found && forcecheck)
        Log::Error(
            "ゲームオブジェクトがみつからない。parent:\"{0}\" namepattern:{1}", GetHierarchyPath(parent), namepattern);
    return found;
}

Ref<SceneObject> Util::FindActive(std::string_view objname, bool forcecheck) {
    auto found = Scenes::Find(objname);
    Log::Assert(found || !forcecheck, "Failure name:{0}", objname);
    return found;
}

Ref<SceneObject> Util::FindRoot(const Object& obj) {
    Log::Assert(bool(obj), "Failure FindRoot obj:{0}", "");
    // Climbs until an object has no parent; an object already at the top is its own root.
    Object top = obj;
    while (top && top->Parent()) top = top->Parent();
    return top;
}

bool Util::IsParent(const Object& parent, const Object& child) {
    // A null child is below nothing, not even the scene, so it is tested first. A null parent then
    // stands for the scene and holds any child.
    return child && (!parent || child->IsBelow(*parent));
}

std::vector<Ref<SceneObject>> Util::GetAllChild(const Object& parent) {
    Log::Assert(bool(parent), "Parent Is Null");
    // The list is a copy of the references, so callers can move or destroy the children while they
    // walk through it.
    std::vector<Object> children;
    for (size_t i = 0; i < parent->ChildCount(); ++i) children.push_back(parent->Child(i));
    return children;
}

std::vector<Ref<SceneObject>> Util::GetChildrenRecursive(const Object& root, bool rootflg) {
    std::vector<Object> all;
    SceneObjectEnumrate().Preorder(root, rootflg, [&](const Object& object) {
        all.push_back(object);
        return SceneObjectEnumrate::Status::Push;
    });
    return all;
}

int Util::ParentCount(const Object& go) {
    int count = 0;
    for (auto parent = go->Parent(); parent; parent = parent->Parent()) ++count;
    return count;
}

std::string Util::GetHierarchyPath(const Object& obj) {
    // Takes null as well, because the error messages pass whatever parent they were given.
    return obj ? "/" + obj->Path() : "(null)";
}

Ref<Camera> Util::FindLayerCamera(const Object& goparent, int layer) {
    // The first camera whose mask has the layer's bit wins: layer 5 tests bit 5, the value 32. The
    // "& 31" keeps the shift within the 32 bits, so 33 would test bit 1.
    for (auto& camera : goparent ? goparent->GetAllBelow<Camera>(true) : Scenes::FindAll<Camera>())
        if (*camera->cullingMask >> (layer & 31) & 1) return camera;
    return nullptr;
}

std::vector<Ref<SceneObject>> Util::FindSceneObjectsNumbering(
    const Object& parent, std::string_view prefix, bool force) {
    std::vector<Object> result;
    // The next number is the count so far plus one: with "Slot{0:d2}" it asks for Slot01, Slot02
    // and so on, and a missing Slot03 ends the search even if Slot04 exists. The prefix needs its
    // placeholder, or the same object is found again and again until the check below stops it.
    while (auto found = Find(parent, Format(prefix, result.size() + 1), false)) {
        result.push_back(found);
        Log::Assert(result.size() < 1000, "オブジェクトの数が多すぎ");
    }
    if (force && result.empty()) Log::Error("prefix:{0} オブジェクトが見つからない", prefix);
    return result;
}

// ---- the tree
void Util::AddChildNormal(const Object& parent, const Object& child) {
    child->SetParent(parent, Keep::world);
}

void Util::AddChildKeepLocalParam(const Object& parent, const Object& child) {
    // Without a parent there is nothing for the local values to count from, so the object keeps
    // its place in the world instead.
    child->SetParent(parent, parent ? Keep::local : Keep::world);
}

void Util::AddChildIdentity(const Object& parent, const Object& child) {
    child->SetParent(parent, Keep::local);
    child->SetPosition({});
    child->SetAngles({});
    child->SetScale({1, 1, 1});
}

void Util::DestroyAllChildren(const Object& parent) {
    for (auto& child : GetAllChild(parent)) child->Destroy();
}

void Util::DestroyAllChildrenAndMoveRoot(const Object& parent) {
    // Walks the copied list. Going by index through the parent would skip children, since each one
    // leaves it on the next line.
    for (auto& child : GetAllChild(parent)) {
        child->SetParent(nullptr, Keep::world);
        // Destroying takes effect only at the frame's end; until then the child would show at the
        // top of the scene.
        child->SetActive(false);
        child->Destroy();
    }
}

void Util::DestroyAndMoveRoot(const Object& obj) {
    if (!obj) return;
    obj->SetParent(nullptr, Keep::world);
    obj->Destroy();
}

// ---- resources
Shared<::Asset> Util::ResourceLoad(std::string_view path, const std::type_info& type, bool force) {
    // The type has to be the one the template in the header casts to, as that cast checks nothing.
    auto loaded = Resources::Load(path, type);
    Log::Assert(loaded || !force, "リソースのロードに失敗しました。Path:{0} t:{1}", path, ClassInfo::FullNameOf(type));
    return loaded;
}

std::string Util::ResourceLoadString(std::string_view textfile) {
    auto loaded = ResourceLoad<TextFile>(textfile);
    return loaded ? loaded->text : "";
}

Shared<Material> Util::FindShader(std::string_view filename) {
    // Loads without force, so that a missing shader is reported by the message below and not by
    // the general one.
    auto found = ResourceLoad<Material>(filename, false);
    Log::Assert(bool(found), "Shader Not Found filename:{0}", filename);
    return found;
}

// ---- texts and numbers
static constexpr std::string_view byteOrderMark = "\uFEFF";

std::string Util::AddSlashHead(std::string_view str) {
    // An empty text stays empty, so that no path turns into the root by accident: "a" becomes
    // "/a", "" stays "".
    return (str.empty() || str.starts_with('/') ? "" : "/") + std::string(str);
}
std::string Util::AddSlashTail(std::string_view str) {
    return std::string(str) + (str.empty() || str.ends_with('/') ? "" : "/");
}
std::string Util::RemoveSlashTail(std::string_view str) {
    // The bool counts as 0 or 1, so just one slash goes: "a//" becomes "a/".
    return std::string(str.substr(0, str.size() - str.ends_with('/')));
}
std::string Util::RemoveUTF8BOM(std::string_view text) {
    return std::string(text.substr(text.starts_with(byteOrderMark) ? byteOrderMark.size() : 0));
}
std::string Util::AddUTF8BOM(std::string_view text) {
    // Removes a mark that is already there first, so the text never begins with two.
    return std::string(byteOrderMark) + RemoveUTF8BOM(text);
}

std::string Util::ReplaceMapString(std::string_view str, const std::map<std::string, std::string>& varmap, bool lower) {
    std::string result;
    // Each round moves text from the front of str to the result. With Name = x, "a${Name}$$" gives
    // "a", then "x", then "$". Values go straight to the result and are not searched for names
    // again.
    while (!str.empty()) {
        size_t dollar = std::min(str.find('$'), str.size());
        result += str.substr(0, dollar);
        str.remove_prefix(dollar);
        if (str.starts_with("$$")) {
            result += '$';
            str.remove_prefix(2);
            continue;
        }
        // A "$" before the closing brace means that this one was never closed: in "${a${B}" the
        // first dollar is copied as it is, and ${B} is still replaced.
        size_t end = str.starts_with("${") ? str.find_first_of("}$", 2) : str.npos;
        if (end == str.npos || end == 2 || str[end] == '$') {
            result += str.substr(0, 1);
            // When no dollar was left, str is empty by now, and taking one character off would be
            // undefined.
            str.remove_prefix(std::min<size_t>(1, str.size()));
            continue;
        }
        std::string name(str.substr(2, end - 2));
        // Only the name looked up is lowered, so the keys of the map must be lower case; an
        // unknown name keeps its own spelling. The letters are unsigned because std::tolower does
        // not allow negative values.
        if (lower)
            std::ranges::transform(name, name.begin(), [](unsigned char letter) { return std::tolower(letter); });
        auto found = varmap.find(name);
        result += found == varmap.end() ? str.substr(0, end + 1) : found->second;
        str.remove_prefix(end + 1);
    }
    return result;
}

// Number follows from the fallback, so the type of def decides which range of numbers is accepted.
template <class Number> static Number ToNumber(std::optional<std::string_view> str, Number fallback) {
    return str ? TextTools::ToNumber<Number>(*str).value_or(fallback) : Number();
}
int32_t Util::StringToIntDef(std::optional<std::string_view> str, int32_t def) {
    return ToNumber(str, def);
}
int64_t Util::StringToLongDef(std::optional<std::string_view> str, int64_t def) {
    return ToNumber(str, def);
}
float Util::StringToFloatDef(std::optional<std::string_view> str, float def) {
    return ToNumber(str, def);
}

// ---- time, screen and places
float Util::DeltaTime(bool ignore_time_scale) {
    return ignore_time_scale ? Clock::RealFrameSeconds() : Clock::FrameSeconds();
}

void Util::NeverSleep(bool flg) {
    Device::KeepAwake(flg);
}

Vector3 Util::LocalToLocal(const Object& transform1, Vector3 point, const Object& transform2) {
    // The way leads through world coordinates, so the two objects need no common parent.
    return transform2->ToLocal(transform1->ToWorld(point));
}

} // namespace Kesh
