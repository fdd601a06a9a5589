#pragma once
#include "engine/files/AssetFields.h"
#include "engine/scene/Changes.h"
#include "engine/scene/References.h"

// A field that can be seen: giving it another value makes the frame be drawn anew. It reads like the plain value.
template <class T, bool movesOthers = false> class Shown {
public:
    Shown() = default;
    Shown(T value) : _value(std::move(value)) {}
    Shown(const Shown&) = default;
    Shown& operator=(T value) {
        if (_value != value) Change() = std::move(value);
        return *this;
    }
    Shown& operator=(const Shown& other) { return *this = other._value; }

    operator const T&() const { return _value; }
    const T& operator*() const { return _value; }
    const T* operator->() const { return &_value; }
    T& Change() { // to be written to at once
        Changes::drawing = true;
        if (movesOthers) Changes::layout = true;
        return _value;
    }

private:
    T _value{};
};

// One that layouts ask for too: the size of a text, and what stands beside it, follow from it.
template <class T> using Measured = Shown<T, true>;

template <class T, bool movesOthers> struct FieldCodec<Shown<T, movesOthers>> {
    static constexpr const std::type_info* fileKind = engine::FileKindOf<T>();
    static void Read(Value from, Shown<T, movesOthers>& field, ReadContext& context) {
        FieldCodec<T>::Read(from, field.Change(), context);
    }
    static void Write(const Shown<T, movesOthers>& field, JsonWriter& to) { FieldCodec<T>::Write(*field, to); }
    static void Copy(const Shown<T, movesOthers>& from, Shown<T, movesOthers>& to, const Copies& copies) {
        FieldCodec<T>::Copy(*from, to.Change(), copies);
    }
};
