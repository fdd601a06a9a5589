#pragma once
#include "engine/data/Fields.h"
#include "engine/files/Asset.h"

// Fields that hold an asset: a file names it by its path without ending.
namespace engine {
Shared<Asset> FindAsset(Value path, std::type_index kind, ReadContext& context); // FatalError when there is none
}

template <class T>
    requires std::derived_from<T, Asset>
struct FieldCodec<Shared<T>> : PlainCodec<Shared<T>> {
    static constexpr const std::type_info* fileKind = &typeid(T);
    static void Read(Value from, Shared<T>& field, ReadContext& context) {
        field = std::static_pointer_cast<T>(engine::FindAsset(from, typeid(T), context));
    }
    static void Write(const Shared<T>& field, JsonWriter& to) { field ? to.Text(field->name) : to.Null(); }
};
