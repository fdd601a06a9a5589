#include "engine/data/Fields.h"
#include "engine/core/Report.h"

#include <cmath>

const Field* FieldTable::Find(std::string_view name) const {
    for (auto& field : fields)
        if (field.name == name) return &field;
    return nullptr;
}

void FieldTable::Read(Value from, void* record, ReadContext& context) const {
    if (from.IsNone()) return;
    if (from.Kind() != ValueKind::record) throw FatalError("a record is wanted");
    size_t next = 0; // texts mostly keep the order of the fields
    for (Value member : from) {
        const Field* field =
            next < fields.size() && fields[next].name == member.Name() ? &fields[next] : Find(member.Name());
        if (!field) {
            if (context.strict) throw FatalError("no field \"" + std::string(member.Name()) + "\"");
            continue;
        }
        next = size_t(field - fields.data()) + 1;
        try {
            field->type->read(member, static_cast<char*>(record) + field->offset, context);
        } catch (const FatalError& error) {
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

void engine::ReadNumbers(Value from, float* numbers, size_t least, size_t most) {
    if (from.Kind() != ValueKind::list || from.Size() < least || from.Size() > most)
        throw FatalError("a list of " + std::to_string(least) + " numbers is wanted");
    for (Value number : from) *numbers++ = float(number.Number());
}

void engine::ReadColor(Value from, Color& color) {
    std::string_view text = from.View();
    auto digit = [](char c) {
        return c >= '0' && c <= '9'   ? c - '0'
               : c >= 'a' && c <= 'f' ? c - 'a' + 10
               : c >= 'A' && c <= 'F' ? c - 'A' + 10
                                      : -1;
    };
    bool isColor = (text.size() == 7 || text.size() == 9) && text[0] == '#';
    float parts[4] = {0, 0, 0, 1};
    for (size_t i = 1; isColor && i + 1 < text.size(); i += 2) {
        int high = digit(text[i]), low = digit(text[i + 1]);
        isColor = high >= 0 && low >= 0;
        parts[i / 2] = float(high * 16 + low) / 255;
    }
    if (!isColor) throw FatalError("a colour like \"#RRGGBBAA\" is wanted");
    color = {parts[0], parts[1], parts[2], parts[3]};
}

void engine::WriteColor(const Color& color, JsonWriter& to) {
    static constexpr char hex[] = "0123456789ABCDEF";
    std::string text = "#";
    for (float part : {color.r, color.g, color.b, color.a}) {
        int value = int(std::lround(std::fmin(std::fmax(part, 0), 1) * 255));
        text += hex[value >> 4];
        text += hex[value & 15];
    }
    to.Text(text);
}
