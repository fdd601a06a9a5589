/*
 * Keeps one record for each registered class and finds it again by type or by name. Add fills in
 * both names and stores the record in the map by type; the map by name holds views and pointers
 * into that record, which stay good because an unordered_map does not move its elements. Of keeps
 * what it found in the component, so the next call for it needs no lookup.
 */
#include "engine/scene/ClassInfo.h"
#include "engine/core/Demangle.h"
#include "engine/data/TextTools.h"

#include <typeindex>

// Made on first use, as CLASS lines in other files call Add during static initialization, in no
// fixed order.
static auto& Classes() {
    static std::unordered_map<std::type_index, ClassInfo> classes;
    return classes;
}
static auto& Names() {
    static std::unordered_map<std::string_view, const ClassInfo*> names;
    return names;
}

std::string ClassInfo::FullNameOf(const std::type_info& type) {
    std::string name = TextTools::Replace(engine::Demangle(type.name()), "(anonymous namespace)::", "");
    return TextTools::Replace(name, "::", ".");
}

std::string ClassInfo::NameOf(const std::type_info& type) {
    std::string name = FullNameOf(type);
    return name.substr(name.rfind('.') + 1);
}

bool ClassInfo::Add(const std::type_info& type, ClassInfo info) {
    info.fullName = FullNameOf(type);
    info.name = NameOf(type);
    auto& kept = Classes().emplace(type, std::move(info)).first->second;
    Names().emplace(kept.fullName, &kept);
    Names().emplace(kept.name, &kept);
    return true;
}

const ClassInfo* ClassInfo::Find(std::string_view name) {
    auto found = Names().find(name);
    return found == Names().end() ? nullptr : found->second;
}

const ClassInfo& ClassInfo::Of(const Component& component) {
    if (component._class) return *component._class;
    auto found = Classes().find(typeid(component));
    if (found == Classes().end()) throw FatalError("no CLASS line for " + FullNameOf(typeid(component)));
    return *(const_cast<Component&>(component)._class = &found->second);
}
