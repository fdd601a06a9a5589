/*
 * Builds the text of a query step by step. Each call of the object adds one parameter and returns
 * the object, so that calls can be chained, and Text gives the result.
 */
#pragma once
#include "engine/data/TextTools.h"

#include <concepts>

namespace Game {

// The parameters of a call: ServerApiQuery("deck_no", 2)("deck_name", name) gives "deck_no=2&deck_name=%E6%9C%88".
// Truth is 1 or 0.
class ServerApiQuery {
public:
    ServerApiQuery() = default;
    template <class Value> ServerApiQuery(std::string_view name, const Value& value) { (*this)(name, value); }

    template <class Value> ServerApiQuery& operator()(std::string_view name, const Value& value) {
        if (!_text.empty()) _text += '&';
        // The name goes in as it is; only values are escaped.
        _text.append(name) += '=';
        // bool is an integral type too, and to_string turns it into 1 or 0.
        if constexpr (std::integral<Value>)
            _text += std::to_string(value);
        else
            _text += TextTools::EscapeData(value);
        return *this;
    }
    // "text_data0=7&text_data1=8", after how many there are.
    template <class Values> ServerApiQuery& List(std::string_view count, std::string_view name, const Values& values) {
        (*this)(count, values.size());
        size_t number = 0;
        for (auto& value : values) (*this)(std::string(name) + std::to_string(number++), value);
        return *this;
    }
    const std::string& Text() const { return _text; }
    // Makes a new text and leaves the query unchanged: "a=1" with id 5 in front gives "id=5&a=1",
    // an empty query just "id=5".
    std::string WithFirst(std::string_view name, int64_t value) const {
        return ServerApiQuery(name, value)._text + (_text.empty() ? "" : "&") + _text;
    }

private:
    std::string _text;
};

} // namespace Game
