/*
 * Turns JSON into one flat row of nodes and reads typed answers from it. The parser reports to
 * Filler, which passes each value on to Document: Add appends a node, Begin and End enclose a list
 * or record, and Keep stores names and texts. End sets the span by which a Value later steps from
 * child to child. Begin and End must pair up, because the innermost open node counts what is
 * added. A Value only points into the row, so its Document must stay alive.
 */
#include "engine/data/Value.h"
#include "engine/core/Report.h"
#include "engine/data/TextTools.h"

#include <charconv>
#include <cstring>
#include <nlohmann/json.hpp>

namespace {
// The library reads the text; the values go straight into our row.
struct Filler {
    using json = nlohmann::json;
    Document& document;
    std::string_view name = {};
    std::string error = {};
    int depth = 0;

    // The name from key() waits for the next node, which takes it and leaves it empty; elements of
    // a list therefore have none.
    engine::ValueNode& Add(ValueKind kind) { return document.Add(kind, std::exchange(name, {})); }
    bool null() { return Add(ValueKind::none), true; }
    bool boolean(bool value) { return Add(ValueKind::boolean).integer = value, true; }
    bool number_integer(int64_t value) { return Add(ValueKind::integer).integer = value, true; }
    bool number_unsigned(uint64_t value) { return Add(ValueKind::integer).integer = int64_t(value), true; }
    bool number_float(double value, const std::string&) { return Add(ValueKind::number).number = value, true; }
    bool string(std::string& value) {
        // The string belongs to the parser and the node holds only a view, so the bytes are copied
        // first.
        auto kept = document.Keep(value);
        return Add(ValueKind::text).text = kept, true;
    }
    bool binary(json::binary_t&) { return false; }
    bool Open(ValueKind kind) {
        // Level 200 still passes and level 201 fails; returning false stops the parser.
        if (++depth > 200) return error = "nested too deeply", false;
        return document.Begin(kind, std::exchange(name, {})), true;
    }
    bool Close() { return --depth, document.End(), true; }
    bool start_object(size_t) { return Open(ValueKind::record); }
    bool start_array(size_t) { return Open(ValueKind::list); }
    bool end_object() { return Close(); }
    bool end_array() { return Close(); }
    bool key(std::string& value) { return name = document.Keep(value), true; }
    bool parse_error(size_t, const std::string&, const json::exception& problem) {
        error = problem.what();
        // Cuts off the library's bracketed error code before the readable part.
        if (auto text = error.find("parse error"); text != error.npos) error.erase(0, text);
        return false;
    }
};
} // namespace

Value Value::Find(std::string_view member) const {
    if (Kind() == ValueKind::record)
        for (Value value : *this)
            if (value.Name() == member) return value;
    return {};
}

Value Value::At(size_t index) const {
    for (Value value : *this)
        if (index-- == 0) return value;
    return {};
}

void Value::Fail(const char* wanted) const {
    // In the order of ValueKind, whose value is the index.
    static constexpr const char* names[] = {
        "nothing", "a truth value", "a number", "a number", "a text", "a list", "a record"};
    throw FatalError(std::string(wanted) + " is wanted, not " + names[int(Kind())]);
}

std::string Value::Text() const {
    char digits[40];
    switch (Kind()) {
    case ValueKind::none: return {};
    case ValueKind::text: return std::string(_node->text);
    // to_chars writes no closing zero; its end pointer gives the length.
    case ValueKind::integer: return {digits, std::to_chars(digits, digits + 40, _node->integer).ptr};
    case ValueKind::number: return {digits, std::to_chars(digits, digits + 40, _node->number).ptr};
    default: Fail("a text");
    }
}

std::string_view Value::View() const {
    return Kind() == ValueKind::text ? _node->text : std::string_view();
}

double Value::Number() const {
    switch (Kind()) {
    case ValueKind::none: return 0;
    case ValueKind::boolean:
    case ValueKind::integer: return double(_node->integer);
    case ValueKind::number: return _node->number;
    case ValueKind::text:
        if (_node->text.empty()) return 0;
        if (auto number = TextTools::ToNumber<double>(_node->text)) return *number;
        [[fallthrough]];
    default: Fail("a number");
    }
}

int64_t Value::Integer() const {
    if (Kind() == ValueKind::integer || Kind() == ValueKind::boolean) return _node->integer;
    // A text is tried as a whole number first, since a double would turn "9007199254740993" into
    // 9007199254740992.
    if (auto integer = TextTools::ToNumber<int64_t>(View())) return *integer;
    double number = Number();
    // Written as a negation so that NaN fails too. The limits lie inside int64_t, which keeps the
    // cast defined; it drops the fraction, so 2.7 gives 2.
    if (!(number > -9.2e18 && number < 9.2e18)) Fail("a whole number");
    return int64_t(number);
}

bool Value::Boolean() const {
    if (Kind() == ValueKind::text) {
        if (_node->text == "true") return true;
        if (_node->text == "false") return false;
    }
    // Other texts count as numbers: "0" and "" are false, "yes" throws.
    return Number() != 0;
}

std::shared_ptr<const Document> Document::Parse(std::string_view text) {
    auto document = std::make_shared<Document>();
    document->_nodes.reserve(text.size() / 16 + 8);
    Filler filler{*document};
    // The last two arguments demand that nothing follows the value and let comments pass.
    if (!nlohmann::json::sax_parse(text, &filler, nlohmann::json::input_format_t::json, true, true))
        throw FatalError(filler.error.empty() ? "not a JSON text" : filler.error);
    return document;
}

engine::ValueNode& Document::Add(ValueKind kind, std::string_view name) {
    if (!_open.empty()) ++_nodes[_open.back()].count;
    // This may move the row, so the returned reference, like a Value taken earlier, holds only
    // until the next node is added.
    auto& node = _nodes.emplace_back();
    node.kind = kind;
    node.name = name;
    return node;
}

void Document::Begin(ValueKind kind, std::string_view name) {
    Add(kind, name);
    // An index stays right when the row moves; a pointer would not.
    _open.push_back(uint32_t(_nodes.size() - 1));
}

void Document::End() {
    // In [1, [2]] the inner list is node 2 of 4 and gets span 2, the outer one gets 4.
    _nodes[_open.back()].span = uint32_t(_nodes.size() - _open.back());
    _open.pop_back();
}

void Document::Put(Value value, std::string_view name) {
    if (value.IsNone()) {
        Add(ValueKind::none, name);
        return;
    }
    if (!_open.empty()) ++_nodes[_open.back()].count;
    size_t first = _nodes.size();
    // Spans are relative, so the copied block fits at its new place. Its names and texts still
    // point into the other document.
    _nodes.insert(_nodes.end(), value.Node(), value.Node() + value.Node()->span);
    _nodes[first].name = name;
}

std::string_view Document::Keep(std::string_view text) {
    if (text.empty()) return {};
    // A block is never enlarged, since that would move texts already handed out. What is left of
    // the old one stays unused, and a text above 16384 bytes gets a block of its own size.
    if (text.size() > _room - _used || _texts.empty()) {
        _room = std::max<size_t>(text.size(), 1 << 14);
        _used = 0;
        _texts.push_back(std::make_unique_for_overwrite<char[]>(_room));
    }
    char* place = _texts.back().get() + _used;
    std::memcpy(place, text.data(), text.size());
    _used += text.size();
    return {place, text.size()};
}
