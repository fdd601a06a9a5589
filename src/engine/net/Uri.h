#pragma once
#include <optional>
#include <string>
#include <string_view>

// The parts of an absolute address, as they are written there.
struct Uri {
    static std::optional<Uri> Parse(std::string_view text); // none when it is malformed

    // The whole address of what a page or a file at `base` names: "style.css", "../a.png", "/b". Empty when there is
    // none.
    static std::string Resolve(const std::string& base, const std::string& address);

    // The same address with another query, given without its "?"; an empty one takes the "?" away too.
    std::string WithQuery(std::string_view query) const;

    std::string text;
    std::string scheme; // in lower case
    std::string host;
    std::string port; // empty when the address names none
    std::string path;
    std::string query;
};
