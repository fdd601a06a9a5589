/*
 * Reads, writes and copies records whose type is known only by a table: each field's offset is
 * added to the record's address, and the functions of its FieldType do the rest. Nested records
 * come back here through their codecs. The helpers at the end check settings, numbers and colours,
 * and report bad input as FatalError.
 */
#include "engine/data/Fields.h"
#include "engine/core/Report.h"
#include "engine/data/ColumnWatch.h"
#include "engine/data/TextTools.h"

#include <algorithm>

const Field* FieldTable::Find(std::string_view name) const {
    for (auto& field : fields)
        if (field.name == name) return &field;
    return nullptr;
}

void FieldTable::Read(Value from, void* record, ReadContext& context) const {
    // A null in place of a record changes nothing, so the record keeps the values it came with.
    if (from.IsNone()) return;
    if (from.Kind() != ValueKind::record) throw FatalError("a record is wanted");
    ColumnWatch::Look(*this, from);
    size_t next = 0; // texts mostly keep the order of the fields
    for (Value member : from) {
        const Field* field =
            next < fields.size() && fields[next].name == member.Name() ? &fields[next] : Find(member.Name());
        if (!field) {
            if (context.strict) throw FatalError("no field \"" + std::string(member.Name()) + "\"");
            continue;
        }
        // The field after the last match is tried first, so a text in table order costs one
        // comparison per member. A member out of order is searched by name, and the guess goes on
        // from there.
        next = size_t(field - fields.data()) + 1;
        try {
            field->type->read(member, static_cast<char*>(record) + field->offset, context);
        } catch (const FatalError& error) {
            // Each level puts its field name in front, so an error two records deep reads like
            // "outer: inner: a list is wanted".
            throw FatalError(std::string(field->name) + ": " + error.what());
        }
    }
}

void FieldTable::Write(const void* record, JsonWriter& to) const {
    to.BeginRecord();
    for (auto& field : fields) {
        to.Name(field.name);
        field.type->write(static_cast<const char*>(record) + field.offset, to);
    }
    to.EndRecord();
}

void FieldTable::Copy(const void* from, void* to, const Copies& copies) const {
    for (auto& field : fields)
        field.type->copy(static_cast<const char*>(from) + field.offset, static_cast<char*>(to) + field.offset, copies);
}

void engine::ThrowNoList() {
    throw FatalError("a list is wanted");
}

void engine::CheckMembers(Value from, std::initializer_list<std::string_view> known) {
    if (from.Kind() != ValueKind::record) throw FatalError("settings in braces are wanted");
    for (Value member : from)
        if (std::ranges::find(known, member.Name()) == known.end())
            throw FatalError("there is no setting \"" + std::string(member.Name()) + "\"");
}

void engine::ReadNumbers(Value from, float* numbers, size_t least, size_t most) {
    if (from.Kind() != ValueKind::list || from.Size() < least || from.Size() > most)
        throw FatalError("a list of " + std::to_string(least) + " numbers is wanted");
    for (Value number : from) *numbers++ = float(number.Number());
}

void engine::ReadColor(Value from, Color& color) {
    auto found = TextTools::ToColor(from.View());
    if (!found) throw FatalError("a colour like \"#RRGGBBAA\" is wanted");
    color = *found;
}

void engine::WriteColor(const Color& color, JsonWriter& to) {
    to.Text("#" + TextTools::ToHex(color));
}
