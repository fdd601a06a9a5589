#pragma once
#include "engine/data/EnumNames.h"
#include "engine/data/Format.h"
#include "engine/scene/LayoutFile.h"
#include "framework/log/Log.h"
#include "framework/util/SceneObjectFinder.h"

#include <map>
#include <optional>

class Camera;
class Material;

namespace Kesh {

// What every screen needs for its objects, resources and texts. With `force`, something missing is an error that ends
// the running operation; without it, none comes back.
class Util {
public:
    using Object = Ref<SceneObject>;

    // ---- searches; a pattern is the end of a path: "Panel/Button"
    static Object Find(const Object& parent, std::string_view namepattern, bool forcecheck = true);
    static Object FindActive(std::string_view objname, bool forcecheck = true); // in all open scenes
    static Object FindRoot(const Object& obj);
    static bool IsParent(const Object& parent, const Object& child); // none is the scene, above everything
    static std::vector<Object> GetAllChild(const Object& parent);
    static std::vector<Object> GetChildrenRecursive(const Object& root, bool rootflg);
    static int ParentCount(const Object& go);
    static std::string GetHierarchyPath(const Object& obj);
    static Ref<Camera> FindLayerCamera(const Object& goparent, int layer);

    // Those named by the prefix with 1, 2, 3 and so on, up to the first that is missing: "Slot{0:d2}".
    static std::vector<Object> FindSceneObjectsNumbering(
        const Object& parent, std::string_view prefix, bool force = true);
    template <class T>
    static std::vector<Ref<T>> FindComponentsNumbering(
        const Object& parent, std::string_view prefix, bool force = true);

    // ---- components
    template <class T> static Ref<T> GetComponent(const Object& obj, bool force = true);
    template <class T> static Ref<T> AddComponentIfNotExist(const Object& obj) { return obj->GetOrAdd<T>(); }
    template <class T>
    static Ref<T> FindAndGetComponent(const Object& parent, std::string_view objname, bool force = true) {
        auto found = Find(parent, objname, force);
        return found ? GetComponent<T>(found, force) : nullptr;
    }
    template <class T> static Ref<T> FindAndAddComponentIfNotExist(const Object& obj, std::string_view obj_name) {
        return AddComponentIfNotExist<T>(Find(obj, obj_name));
    }
    // With `inactive`, only real parents count, hidden ones too; without it, the child itself and what is shown.
    template <class T> static Ref<T> GetComponentInParent(const Object& child, bool inactive, bool force = true);
    template <class T> static Ref<T> GetCompontInChildren(const Object& parent, bool inactive, bool force = true);

    // ---- the tree
    static void AddChildNormal(const Object& parent, const Object& child); // it stays where it is in the world
    static void AddChildKeepLocalParam(const Object& parent, const Object& child);
    static void AddChildIdentity(const Object& parent, const Object& child); // onto the parent, unturned and unscaled
    static void SetLayerRecursive(const Object& obj, int layer) { obj->SetLayerOfAll(layer); }
    static void DestroyAllChildren(const Object& parent); // they stay listed until the frame's end
    static void DestroyAllChildrenAndMoveRoot(const Object& parent);
    static void DestroyAndMoveRoot(const Object& obj);

    // ---- built-in resources, by path without ending
    template <class T> static Shared<T> ResourceLoad(std::string_view path, bool force = true);
    // A copy at the top of the scene, as an object or as a component of it.
    template <class T> static Ref<T> Instantiate(const Shared<Template>& obj, bool force = true);
    template <class T> static Ref<T> ResourceInstantiate(std::string_view path, bool force = true) {
        auto loaded = ResourceLoad<Template>(path, force);
        return loaded ? Instantiate<T>(loaded, force) : nullptr;
    }
    static std::string ResourceLoadString(std::string_view textfile);
    static Shared<Material> FindShader(std::string_view filename);

    // ---- texts and numbers
    static std::string AddSlashHead(std::string_view str);
    static std::string AddSlashTail(std::string_view str);
    static std::string RemoveSlashTail(std::string_view str);
    // "${Platform}" becomes the value of that name and "$$" a dollar; an unknown name stays as written.
    static std::string ReplaceMapString(
        std::string_view str, const std::map<std::string, std::string>& varmap, bool lower = false);
    static std::string RemoveUTF8BOM(std::string_view text);
    static std::string AddUTF8BOM(std::string_view text);
    // `def` for what is no such number; 0 for no text at all.
    static int32_t StringToIntDef(std::optional<std::string_view> str, int32_t def);
    static int64_t StringToLongDef(std::optional<std::string_view> str, int64_t def);
    static float StringToFloatDef(std::optional<std::string_view> str, float def);
    template <class T> static T Clamp(T val, T min, T max) { return !(val >= min) ? min : val <= max ? val : max; }
    template <class T> static std::string ArrayToString(const std::vector<T>& array);
    template <class T> static std::vector<T> EnumValues(); // a negative one comes last
    template <class T> static std::vector<std::string> EnumNameArray();

    // ---- time, screen and places
    static float DeltaTime(bool ignore_time_scale);
    static void NeverSleep(bool flg);
    static Clock::Time unixEpochDateTime() { return {}; }
    static Vector3 LocalToLocal(const Object& transform1, Vector3 point, const Object& transform2);

private:
    template <class T> static std::string TypeName() { return ClassInfo::FullNameOf(typeid(T)); }
    static Shared<::Asset> ResourceLoad(std::string_view path, const std::type_info& type, bool force);
};

template <class T>
std::vector<Ref<T>> Util::FindComponentsNumbering(const Object& parent, std::string_view prefix, bool force) {
    std::vector<Ref<T>> result;
    for (auto& object : FindSceneObjectsNumbering(parent, prefix, false)) result.push_back(GetComponent<T>(object));
    if (force && result.empty()) Log::Error("prefix:{0} コンポーネントが見つからない", prefix);
    return result;
}

template <class T> Ref<T> Util::GetComponent(const Object& obj, bool force) {
    Ref<T> found = obj ? obj->Get<T>() : nullptr;
    if (found || !force) return found;
    if (obj)
        Log::Error("Failure T:{0} obj:{1} hierarchy:{2}", TypeName<T>(), obj->Name(), GetHierarchyPath(obj));
    else
        Log::Error("Failure T:{0}", TypeName<T>());
    return nullptr;
}

template <class T> Ref<T> Util::GetComponentInParent(const Object& child, bool inactive, bool force) {
    if (!child) return nullptr;
    Ref<T> found;
    if (inactive)
        for (auto parent = child->Parent(); parent && !found; parent = parent->Parent()) found = parent->Get<T>();
    else
        found = child->GetAbove<T>();
    if (!found && force)
        Log::Error("{0}の親オブジェクトからコンポーネント{1}が見つからない", GetHierarchyPath(child), TypeName<T>());
    return found;
}

template <class T> Ref<T> Util::GetCompontInChildren(const Object& parent, bool inactive, bool force) {
    auto found = parent->GetBelow<T>(inactive);
    if (!found && force) Log::Error("Failure T:{0}", TypeName<T>());
    return found;
}

template <class T> Shared<T> Util::ResourceLoad(std::string_view path, bool force) {
    return std::static_pointer_cast<T>(ResourceLoad(path, typeid(T), force));
}

template <class T> Ref<T> Util::Instantiate(const Shared<Template>& obj, bool force) {
    Object copy = obj->Make();
    if constexpr (std::is_same_v<T, SceneObject>) {
        return copy;
    } else {
        auto made = copy->Get<T>();
        Log::Assert(made || !force, "Failure Obj:{0} T:{1}", TypeName<Template>(), TypeName<T>());
        return made;
    }
}

template <class T> std::string Util::ArrayToString(const std::vector<T>& array) {
    std::string result = "[";
    for (const T& element : array) result += Format(&element == array.data() ? "{0}" : ",{0}", element);
    return result + "]";
}

template <class T> std::vector<T> Util::EnumValues() {
    std::vector<T> values;
    for (int number = 0; number < 256; ++number)
        if (!NameOf(T(number)).empty()) values.push_back(T(number));
    if (!NameOf(T(-1)).empty()) values.push_back(T(-1));
    return values;
}

template <class T> std::vector<std::string> Util::EnumNameArray() {
    std::vector<std::string> names;
    for (T value : EnumValues<T>()) names.emplace_back(NameOf(value));
    return names;
}

} // namespace Kesh
