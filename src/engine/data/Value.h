#pragma once
#include <cstdint>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

enum class ValueKind : uint8_t { none, boolean, integer, number, text, list, record };

namespace engine {
// Values lie in one row, each before its children; `span` leads over them to the next sibling.
struct ValueNode {
    ValueKind kind = ValueKind::none;
    uint32_t span = 1, count = 0;
    std::string_view name, text;
    int64_t integer = 0;
    double number = 0;
};
} // namespace engine

// One value of a JSON text, as long as its document lives. An absent or null one reads as empty: "", 0, false, no
// elements.
class Value {
public:
    class Iterator {
    public:
        explicit Iterator(const engine::ValueNode* node) : _node(node) {}
        Value operator*() const { return Value(_node); }
        Iterator& operator++() {
            _node += _node->span;
            return *this;
        }
        bool operator==(const Iterator&) const = default;

    private:
        const engine::ValueNode* _node;
    };

    Value() = default;
    explicit Value(const engine::ValueNode* node) : _node(node) {}

    ValueKind Kind() const { return _node ? _node->kind : ValueKind::none; }
    bool IsNone() const { return Kind() == ValueKind::none; }
    std::string_view Name() const { return _node ? _node->name : std::string_view(); } // of a record's member

    size_t Size() const { return _node ? _node->count : 0; }
    Value Find(std::string_view member) const;
    Value At(size_t index) const; // elements or members in written order; none behind the last
    Iterator begin() const { return Iterator(Size() ? _node + 1 : nullptr); }
    Iterator end() const { return Iterator(Size() ? _node + _node->span : nullptr); }

    // A number is taken for a text and a text that holds a number for one; anything else is a FatalError.
    std::string Text() const;
    std::string_view View() const; // the text itself; empty when it is none
    double Number() const;
    int64_t Integer() const;
    bool Boolean() const;

    const engine::ValueNode* Node() const { return _node; }

private:
    [[noreturn]] void Fail(const char* wanted) const;
    const engine::ValueNode* _node = nullptr;
};

// A parsed JSON text, with or without comments, or one put together by hand.
class Document {
public:
    static std::shared_ptr<const Document> Parse(std::string_view text); // FatalError with line and reason
    Value Root() const { return _nodes.empty() ? Value() : Value(_nodes.data()); }

    void Begin(ValueKind kind, std::string_view name); // a list or record, closed by End
    void End();
    void Put(Value value, std::string_view name); // a copy, with all below it; its document must live on
    engine::ValueNode& Add(ValueKind kind, std::string_view name);
    std::string_view Keep(std::string_view text); // a copy that lives as long as the document
    void KeepAlive(std::shared_ptr<const Document> other) { _others.push_back(std::move(other)); }

private:
    std::vector<engine::ValueNode> _nodes;
    std::vector<uint32_t> _open;
    std::vector<std::unique_ptr<char[]>> _texts;
    size_t _used = 0, _room = 0;
    std::vector<std::shared_ptr<const Document>> _others;
};
