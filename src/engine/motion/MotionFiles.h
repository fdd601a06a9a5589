#pragma once
#include "engine/core/Report.h"
#include "engine/data/EnumNames.h"
#include "engine/data/Fields.h"
#include "engine/files/Resources.h"

#include <algorithm>
#include <cmath>

// What the readers of clips and controllers share. Every error is a FatalError that names the file.
namespace engine {
template <class Read> Shared<Asset> ReadMotionFile(const AssetFile& file, Read&& read) {
    try {
        return read(Document::Parse(file.bytes)->Root());
    } catch (const FatalError& error) {
        throw FatalError(file.name + file.ending + ": " + error.what());
    }
}

inline void CheckMembers(Value from, std::initializer_list<std::string_view> known) {
    if (from.Kind() != ValueKind::record) throw FatalError("settings in braces are wanted");
    for (Value member : from)
        if (std::ranges::find(known, member.Name()) == known.end())
            throw FatalError("there is no setting \"" + std::string(member.Name()) + "\"");
}

template <class E> E ReadName(std::string_view name, const char* what) {
    if (auto member = EnumFromName<E>(name)) return *member;
    throw FatalError("there is no " + std::string(what) + " \"" + std::string(name) + "\"");
}
template <class E> E ReadName(Value from, const char* what) {
    return ReadName<E>(from.View(), what);
}

inline float ReadTime(Value from) {
    auto time = float(from.Number());
    if (!std::isfinite(time) || time < 0) throw FatalError("a time can't be " + from.Text());
    return time;
}

// Another file that one names: beside it first, then among the built-in resources.
template <class T> Shared<T> FindPart(Value path, const Shared<AssetSource>& source) {
    auto found = Resources::LoadFrom(source, path.Text(), typeid(T));
    if (!found) found = Resources::Load(path.Text(), typeid(T));
    if (!found) throw FatalError("there is no \"" + path.Text() + "\" of that kind");
    return std::static_pointer_cast<T>(found);
}
} // namespace engine
