/*
 * Turns the FIELDS line of a type into a table of names, offsets and functions, which then serves
 * reading, writing and copying. FieldsOf builds the table at the first use by visiting a sample
 * object. Each entry points to a fieldType, whose functions cast the bare address back and forward
 * to the FieldCodec of the field's type. Codecs of records go back to the tables, and those of
 * lists and optionals to the codec of their element, so nested types need no code of their own.
 */
#pragma once
#include "engine/core/Geometry.h"
#include "engine/data/EnumNames.h"
#include "engine/data/ForEach.h"
#include "engine/data/JsonWriter.h"

#include <cstddef>
#include <memory>
#include <optional>
#include <type_traits>
#include <typeinfo>
#include <unordered_map>

class Watched;
class SceneReader;

struct NoBase {}; // FIELDS(NoBase, x, y) for a plain record

namespace engine {
// The VisitFields of T hides the one of its base, so the cast is needed to reach the base's list.
// Without it the call would come back to T and never end.
template <class Base, class T, class Visitor> void VisitBase(T& record, Visitor& visit) {
    if constexpr (!std::is_same_v<Base, NoBase>) static_cast<Base&>(record).VisitFields(visit);
}
} // namespace engine

// One list of fields for scene files, JSON, CSV and copies: those of the base first, then in the order written.
#define FIELDS(Base, ...)                                        \
    template <class Visitor> void VisitFields(Visitor&& visit) { \
        engine::VisitBase<Base>(*this, visit);                   \
        FOR_EACH(VISIT_FIELD, __VA_ARGS__)                       \
    }
// The name becomes a string literal, which lives as long as the program, so a Field can keep a
// mere view of it.
#define VISIT_FIELD(name) visit(std::string_view(#name), name);

struct ReadContext {
    SceneReader* scene = nullptr; // takes references to objects and finds assets; null for plain records
    bool strict = false;          // a member that is no field is an error
};
// Originals and their copies: a reference to one becomes a reference to the other.
using Copies = std::unordered_map<const Watched*, Watched*>;

// What can be done with a field of a type. Each type has one; modules add those of their own types by specialising it.
template <class T> struct FieldCodec;

// The pointers carry no type. Each function casts them back to the T it was made for, so it may
// only be given the address of a field of exactly that type.
struct FieldType {
    void (*read)(Value from, void* field, ReadContext& context);
    void (*write)(const void* field, JsonWriter& to);
    void (*copy)(const void* from, void* to, const Copies& copies);
    const std::type_info* fileKind; // of the files that its texts name; null when they are only texts
};
namespace engine {
// A codec need not declare a fileKind; without one the result is null.
template <class T> constexpr const std::type_info* FileKindOf() {
    if constexpr (requires { FieldCodec<T>::fileKind; }) return FieldCodec<T>::fileKind;
    return nullptr;
}
} // namespace engine
// One constant for each field type, shared by all tables, so a Field can point to it without
// owning anything.
template <class T>
inline constexpr FieldType fieldType = {
    [](Value from, void* field, ReadContext& context) { FieldCodec<T>::Read(from, *static_cast<T*>(field), context); },
    [](const void* field, JsonWriter& to) { FieldCodec<T>::Write(*static_cast<const T*>(field), to); },
    [](const void* from, void* to, const Copies& copies) {
        FieldCodec<T>::Copy(*static_cast<const T*>(from), *static_cast<T*>(to), copies);
    },
    engine::FileKindOf<T>()};

// The offset counts bytes from the start of the whole record, also for fields that come from its
// base.
struct Field {
    std::string_view name;
    size_t offset;
    const FieldType* type;
};

// The record pointers must point to the very type that the table was made from, since nothing here
// can check it and the offsets hold for that type alone.
class FieldTable {
public:
    std::vector<Field> fields;

    void Read(Value from, void* record, ReadContext& context) const; // what the text lacks keeps its value
    void Write(const void* record, JsonWriter& to) const;
    void Copy(const void* from, void* to, const Copies& copies) const;
    const Field* Find(std::string_view name) const;
};

// Made once for each type, from its FIELDS line.
template <class T> const FieldTable& FieldsOf() {
    // The table is built once and keeps its address, which ColumnWatch uses as a key. The sample
    // only serves to measure offsets, so T must have a default constructor.
    static const FieldTable table = [] {
        FieldTable made;
        auto sample = std::make_unique<T>();
        sample->VisitFields([&]<class F>(std::string_view name, F& field) {
            auto offset = reinterpret_cast<const char*>(&field) - reinterpret_cast<const char*>(sample.get());
            made.fields.push_back({name, size_t(offset), &fieldType<F>});
        });
        return made;
    }();
    return table;
}

// True for a type with a FIELDS line; it selects the codec that goes through FieldsOf.
template <class T>
concept Record = requires(T value) { value.VisitFields([](std::string_view, auto&) {}); };

// Reads without a scene and not strictly: unknown members are skipped, and fields that the text
// lacks keep the defaults of T.
template <class T> T FromJson(Value value) {
    T record{};
    ReadContext context;
    FieldsOf<T>().Read(value, &record, context);
    return record;
}
// The parsed document is a temporary that lives until the inner call has returned, so the Value
// stays usable while the record is read.
template <class T> T FromJson(std::string_view text) {
    return FromJson<T>(Document::Parse(text)->Root());
}
template <class T> std::string ToJson(const T& record, bool indented = false) {
    JsonWriter writer(indented);
    FieldsOf<T>().Write(&record, writer);
    return writer.Result();
}

// ---- the types that need nothing of other modules
template <class T> struct PlainCodec {
    static void Copy(const T& from, T& to, const Copies&) { to = from; }
};

template <class T>
    requires std::is_arithmetic_v<T>
struct FieldCodec<T> : PlainCodec<T> {
    static void Read(Value from, T& field, ReadContext&) {
        if constexpr (std::is_same_v<T, bool>)
            field = from.Boolean();
        else if constexpr (std::is_floating_point_v<T>)
            field = T(from.Number());
        else
            field = T(from.Integer());
    }
    // A float takes the float overload of Number, so 0.1f is written as 0.1 and not as
    // 0.10000000149011612.
    static void Write(const T& field, JsonWriter& to) {
        if constexpr (std::is_same_v<T, bool>)
            to.Boolean(field);
        else if constexpr (std::is_floating_point_v<T>)
            to.Number(field);
        else if constexpr (std::is_unsigned_v<T>)
            to.Unsigned(field);
        else
            to.Integer(field);
    }
};

template <> struct FieldCodec<std::string> : PlainCodec<std::string> {
    static void Read(Value from, std::string& field, ReadContext&) { field = from.Text(); }
    static void Write(const std::string& field, JsonWriter& to) { to.Text(field); }
};

// By name in files that people write, by number on the wire.
template <class T>
    requires std::is_enum_v<T>
struct FieldCodec<T> : PlainCodec<T> {
    // What matches no member's name is read as an integer and cast, so a number that no member has
    // is kept too.
    static void Read(Value from, T& field, ReadContext&) {
        if (auto member = EnumFromName<T>(from.View()))
            field = *member;
        else
            field = T(from.Integer());
    }
    static void Write(const T& field, JsonWriter& to) { to.Integer(int64_t(field)); }
};

template <Record T> struct FieldCodec<T> {
    static void Read(Value from, T& field, ReadContext& context) { FieldsOf<T>().Read(from, &field, context); }
    static void Write(const T& field, JsonWriter& to) { FieldsOf<T>().Write(&field, to); }
    // The pass through the table must come second: it turns references to originals into
    // references to their copies, and the plain assignment would overwrite them again.
    static void Copy(const T& from, T& to, const Copies& copies) {
        if constexpr (std::is_copy_assignable_v<T>) to = from; // what is in no list comes along
        FieldsOf<T>().Copy(&from, &to, copies);
    }
};

// Tells a member that the text lacks from an empty one.
template <class T> struct FieldCodec<std::optional<T>> : PlainCodec<std::optional<T>> {
    // A null empties the field even if it held a value before. A member that the text lacks never
    // gets here, because FieldTable::Read only visits what is there. The value is made first and
    // then filled in place, so its own missing members keep their defaults.
    static void Read(Value from, std::optional<T>& field, ReadContext& context) {
        field.reset();
        if (!from.IsNone()) FieldCodec<T>::Read(from, field.emplace(), context);
    }
    static void Write(const std::optional<T>& field, JsonWriter& to) {
        field ? FieldCodec<T>::Write(*field, to) : to.Null();
    }
};

template <class T> struct FieldCodec<std::vector<T>> {
    // A list names the same kind of files as its elements do.
    static constexpr const std::type_info* fileKind = engine::FileKindOf<T>();
    static void Read(Value from, std::vector<T>& field, ReadContext& context);
    static void Write(const std::vector<T>& field, JsonWriter& to) {
        to.BeginList();
        for (const T& element : field) FieldCodec<T>::Write(element, to);
        to.EndList();
    }
    // Goes element by element, so that references inside the elements are translated through the
    // copies as well.
    static void Copy(const std::vector<T>& from, std::vector<T>& to, const Copies& copies) {
        to.resize(from.size());
        for (size_t i = 0; i < from.size(); ++i) FieldCodec<T>::Copy(from[i], to[i], copies);
    }
};

namespace engine {
[[noreturn]] void ThrowNoList();
void CheckMembers(Value from, std::initializer_list<std::string_view> known); // FatalError for any other
// The target needs room for `most` numbers. The vector codecs pass the address of x and rely on
// the other coordinates following it in memory.
void ReadNumbers(Value from, float* numbers, size_t least, size_t most);
void ReadColor(Value from, Color& color); // "#RRGGBB" or "#RRGGBBAA"
void WriteColor(const Color& color, JsonWriter& to);
} // namespace engine

template <class T> void FieldCodec<std::vector<T>>::Read(Value from, std::vector<T>& field, ReadContext& context) {
    if (!from.IsNone() && from.Kind() != ValueKind::list) engine::ThrowNoList();
    // Clearing before the resize makes every element anew. Otherwise members that the text lacks
    // would keep values from the old list.
    field.clear();
    field.resize(from.Size());
    size_t i = 0;
    for (Value element : from) FieldCodec<T>::Read(element, field[i++], context);
}
// This vector packs its elements as bits and hands out proxies, so there is no bool& that the
// general version could pass to the element's codec.
template <> inline void FieldCodec<std::vector<bool>>::Read(Value from, std::vector<bool>& field, ReadContext&) {
    field.clear();
    for (Value element : from) field.push_back(element.Boolean());
}
template <> inline void FieldCodec<std::vector<bool>>::Write(const std::vector<bool>& field, JsonWriter& to) {
    to.BeginList();
    for (bool element : field) to.Boolean(element);
    to.EndList();
}
template <>
inline void FieldCodec<std::vector<bool>>::Copy(const std::vector<bool>& from, std::vector<bool>& to, const Copies&) {
    to = from;
}

template <> struct FieldCodec<Vector2> : PlainCodec<Vector2> {
    static void Read(Value from, Vector2& field, ReadContext&) { engine::ReadNumbers(from, &field.x, 2, 2); }
    static void Write(const Vector2& field, JsonWriter& to) {
        to.BeginList();
        to.Number(field.x);
        to.Number(field.y);
        to.EndList();
    }
};
template <> struct FieldCodec<Vector3> : PlainCodec<Vector3> {
    // Two numbers are enough: [1, 2] sets x and y and leaves z as it was.
    static void Read(Value from, Vector3& field, ReadContext&) { engine::ReadNumbers(from, &field.x, 2, 3); }
    static void Write(const Vector3& field, JsonWriter& to) {
        to.BeginList();
        to.Number(field.x);
        to.Number(field.y);
        to.Number(field.z);
        to.EndList();
    }
};
template <> struct FieldCodec<Color> : PlainCodec<Color> {
    static void Read(Value from, Color& field, ReadContext&) { engine::ReadColor(from, field); }
    static void Write(const Color& field, JsonWriter& to) { engine::WriteColor(field, to); }
};
