/*
 * Helpers that turn values of a motion file into enum members, times and loaded assets; a bad name
 * or time ends the reading with a FatalError.
 */
#pragma once
#include "engine/core/Report.h"
#include "engine/data/EnumNames.h"
#include "engine/data/Fields.h"
#include "engine/files/Resources.h"

#include <cmath>

// What the readers of clips and controllers share.
namespace engine {
template <class E> E ReadName(std::string_view name, const char* what) {
    if (auto member = EnumFromName<E>(name)) return *member;
    throw FatalError("there is no " + std::string(what) + " \"" + std::string(name) + "\"");
}
template <class E> E ReadName(Value from, const char* what) {
    return ReadName<E>(from.View(), what);
}

inline float ReadTime(Value from) {
    auto time = float(from.Number());
    // Infinity and NaN need a test of their own, as neither is below 0.
    if (!std::isfinite(time) || time < 0) throw FatalError("a time can't be " + from.Text());
    return time;
}

template <class T> Shared<T> FindPart(Value path, const Shared<AssetSource>& source) {
    // The cast itself checks nothing; it counts on LoadNamed for an asset of the type it is given.
    return std::static_pointer_cast<T>(Resources::LoadNamed(source, path.Text(), typeid(T)));
}
} // namespace engine
