#pragma once
#include "engine/data/Value.h"

// Writes JSON text: compact, or indented by two blanks.
class JsonWriter {
public:
    explicit JsonWriter(bool indented = false) : _indented(indented) {}

    void BeginRecord() { Begin('{'); }
    void EndRecord() { End('}'); }
    void BeginList() { Begin('['); }
    void EndList() { End(']'); }
    void Name(std::string_view name); // of the member that comes next

    void Text(std::string_view text);
    void Integer(int64_t value);
    void Unsigned(uint64_t value);
    void Number(double value); // reads back the same; what JSON has no word for becomes null
    void Number(float value);
    void Boolean(bool value);
    void Null();
    void Put(Value value);

    const std::string& Result() const { return _text; }

private:
    void Next();
    void Line();
    void Begin(char bracket);
    void End(char bracket);
    void Quote(std::string_view text);
    std::string _text;
    int _depth = 0;
    bool _indented, _first = true, _named = false;
};
