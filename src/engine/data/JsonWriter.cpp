/*
 * Builds JSON by appending to one string. Names and values first go through Next, which puts the
 * comma and line break that their position needs. Callers must therefore keep the order of the
 * text: a Name before each value in a record, and an End for each Begin.
 */
#include "engine/data/JsonWriter.h"

#include <charconv>
#include <cmath>

void JsonWriter::Line() {
    if (_indented) _text.append("\n").append(size_t(_depth) * 2, ' ');
}

void JsonWriter::Next() {
    // The comma and line break already stand before the name, so its value follows on the same
    // line.
    if (_named) {
        _named = false;
        return;
    }
    if (!_first) _text += ',';
    _first = false;
    if (_depth > 0) Line();
}

void JsonWriter::Begin(char bracket) {
    Next();
    _text += bracket;
    ++_depth;
    _first = true;
}

void JsonWriter::End(char bracket) {
    // The depth drops first, so that the closing bracket lines up with the line that opened it. An
    // empty list skips the line break and stays "[]".
    --_depth;
    if (!_first) Line();
    _text += bracket;
    // What was just closed is itself an element of the level around it, so that level is not
    // empty. One flag thus serves all depths.
    _first = false;
}

void JsonWriter::Name(std::string_view name) {
    Next();
    Quote(name);
    _text += _indented ? ": " : ":";
    _named = true;
}

void JsonWriter::Quote(std::string_view text) {
    static constexpr char hex[] = "0123456789abcdef";
    _text += '"';
    for (char c : text) {
        switch (c) {
        case '"': _text += "\\\""; break;
        case '\\': _text += "\\\\"; break;
        case '\n': _text += "\\n"; break;
        case '\r': _text += "\\r"; break;
        case '\t': _text += "\\t"; break;
        default:
            if (uint8_t(c) < 0x20)
                _text.append("\\u00").append(1, hex[c >> 4]).append(1, hex[c & 15]);
            else
                _text += c;
        }
    }
    _text += '"';
}

template <class T> static void Digits(std::string& text, T value) {
    char digits[40];
    text.append(digits, std::to_chars(digits, digits + 40, value).ptr);
}

void JsonWriter::Text(std::string_view text) {
    Next();
    Quote(text);
}
void JsonWriter::Integer(int64_t value) {
    Next();
    Digits(_text, value);
}
void JsonWriter::Unsigned(uint64_t value) {
    Next();
    Digits(_text, value);
}
void JsonWriter::Number(double value) {
    // Comes before Next, because Null calls it too and a second call would add a stray comma.
    if (!std::isfinite(value)) return Null();
    Next();
    Digits(_text, value);
}
void JsonWriter::Number(float value) {
    if (!std::isfinite(value)) return Null();
    Next();
    Digits(_text, value);
}
void JsonWriter::Boolean(bool value) {
    Next();
    _text += value ? "true" : "false";
}
void JsonWriter::Null() {
    Next();
    _text += "null";
}

void JsonWriter::Put(Value value) {
    switch (value.Kind()) {
    case ValueKind::none: return Null();
    case ValueKind::boolean: return Boolean(value.Boolean());
    case ValueKind::integer: return Integer(value.Integer());
    case ValueKind::number: return Number(value.Number());
    case ValueKind::text: return Text(value.View());
    case ValueKind::list:
        BeginList();
        for (Value element : value) Put(element);
        return EndList();
    case ValueKind::record:
        BeginRecord();
        for (Value member : value) {
            Name(member.Name());
            Put(member);
        }
        return EndRecord();
    }
}
