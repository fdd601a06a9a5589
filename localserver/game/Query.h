#pragma once
#include <cstdint>
#include <map>
#include <string>
#include <string_view>
#include <vector>

// Ends a call without any change. The client knows what to do with the code.
struct Refusal {
    std::string code = "204"; // the client loads everything again; an honest one never causes it
};

// The named values that a client sends with a call. One that is missing or no number refuses the call.
class Query {
public:
    enum class Plus { isPlus, isSpace };

    explicit Query(std::string_view text, Plus plus = Plus::isPlus);

    bool Has(const std::string& name) const { return _values.contains(name); }
    const std::string& Text(const std::string& name) const;
    int64_t Number(const std::string& name) const;
    int64_t Number(const std::string& name, int64_t lowest, int64_t highest) const;

    // "card_count=2&text_data0=11&text_data1=12"
    std::vector<int64_t> List(const std::string& countName, const std::string& name) const;

private:
    std::map<std::string, std::string> _values;
};
