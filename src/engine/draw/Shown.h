#pragma once
#include "engine/files/AssetFields.h"
#include "engine/scene/Changes.h"
#include "engine/scene/References.h"

// A field that can be seen: giving it another value makes the frame be drawn anew. It reads like the plain value.
template <class T> class Shown {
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
        return _value;
    }

private:
    T _value{};
};

template <class T> struct FieldCodec<Shown<T>> {
    static void Read(Value from, Shown<T>& field, ReadContext& context) {
        FieldCodec<T>::Read(from, field.Change(), context);
    }
    static void Write(const Shown<T>& field, JsonWriter& to) { FieldCodec<T>::Write(*field, to); }
    static void Copy(const Shown<T>& from, Shown<T>& to, const Copies& copies) {
        FieldCodec<T>::Copy(*from, to.Change(), copies);
    }
};
