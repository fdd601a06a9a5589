/*
 * Fills the program's settings from a file and then from the command line, so that the later
 * source wins. Each setting enters itself in one map under its name when it is constructed and
 * leaves it when it is destroyed. Reading looks a name up there and hands the text to that
 * setting, whose type picks the ReadSetting overload. An unknown name or an unreadable text ends
 * in a FatalError that says where it stood.
 */
#include "engine/app/Settings.h"
#include "engine/core/Report.h"
#include "engine/data/TextTools.h"
#include "engine/data/Value.h"

#include <algorithm>
#include <fmt/format.h>
#include <fstream>
#include <map>

namespace {
// Settings register themselves before main begins, so the list is made by the first of them.
std::map<std::string, AnySetting*, std::less<>>& Known() {
    // This map is complete before the constructor of the first setting ends, so at exit it is
    // destroyed only after the static settings, whose destructors still use it.
    static std::map<std::string, AnySetting*, std::less<>> known;
    return known;
}

template <class Number> bool ReadNumber(std::string_view text, Number& value) {
    auto number = TextTools::ToNumber<Number>(text);
    // A text that is no number leaves the old value as it was.
    value = number.value_or(value);
    return number.has_value();
}

AnySetting& Find(const std::string& name, const std::string& where) {
    if (auto found = Known().find(name); found != Known().end()) return *found->second;
    std::string names;
    for (auto& [known, setting] : Known()) names += (names.empty() ? "" : ", ") + known;
    throw FatalError(fmt::format("{}: there is no setting \"{}\", only {}", where, name, names));
}

void Take(AnySetting& setting, const std::string& text, const std::string& where) {
    if (!setting.Take(text))
        throw FatalError(fmt::format("{}: \"{}\" is not a value for {}: {}", where, text, setting.name, setting.help));
}

void ReadFile(const std::string& file) {
    std::ifstream stream(file);
    if (!stream) return;
    const std::string text(std::istreambuf_iterator<char>(stream), {});
    std::shared_ptr<const Document> document;
    try {
        document = Document::Parse(text);
    } catch (const FatalError& error) {
        throw FatalError(file + ": " + error.what());
    }
    const Value values = document->Root();
    if (values.Kind() != ValueKind::record) throw FatalError(file + ": the settings stand between { and }");
    for (Value value : values) {
        // A boolean goes on as the word "true" or "false", so that the file and the command line
        // share one way of reading.
        const bool isSwitch = value.Kind() == ValueKind::boolean;
        Take(Find(std::string(value.Name()), file), isSwitch ? value.Boolean() ? "true" : "false" : value.Text(), file);
    }
}
} // namespace

AnySetting::AnySetting(std::string name, std::string help) : name(std::move(name)), help(std::move(help)) {
    Known()[this->name] = this;
}
AnySetting::~AnySetting() {
    Known().erase(name);
}

bool ReadSetting(std::string_view text, std::string& value) {
    value = text;
    return true;
}
bool ReadSetting(std::string_view text, int& value) {
    return ReadNumber(text, value);
}
bool ReadSetting(std::string_view text, float& value) {
    return ReadNumber(text, value);
}
bool ReadSetting(std::string_view text, bool& value) {
    value = text == "true";
    return value || text == "false";
}
bool ReadSetting(std::string_view text, Vector2& value) {
    auto middle = text.find('x');
    // In "720x1280" the x at index 3 leaves 720 for x and 1280 for y. A text without an x is
    // refused.
    return middle != text.npos && ReadSetting(text.substr(0, middle), value.x) &&
           ReadSetting(text.substr(middle + 1), value.y);
}

void Settings::Read(const std::string& file, const std::vector<std::string>& commandLine) {
    ReadFile(file);
    static const std::string where = "command line";
    for (size_t i = 0; i < commandLine.size(); ++i) {
        const std::string& word = commandLine[i];
        if (!word.starts_with("--"))
            throw FatalError(fmt::format("{}: what is \"{}\"? Settings begin with --", where, word));
        auto equals = word.find('=');
        // In --volume=0.5 the sign stands at 8, so the name is the 6 letters from index 2. Without
        // a sign, npos takes the whole rest.
        AnySetting& setting = Find(word.substr(2, equals == word.npos ? equals : equals - 2), where);
        // A switch never takes the word after it: turning one off needs --name=false. Other
        // settings take the next word as it is, even when it begins with --.
        if (equals != word.npos)
            Take(setting, word.substr(equals + 1), where);
        else if (setting.IsSwitch())
            Take(setting, "true", where);
        else if (++i < commandLine.size())
            Take(setting, commandLine[i], where);
        else
            throw FatalError(fmt::format("{}: {} needs a value: {}", where, word, setting.help));
    }
}

std::string Settings::Help() {
    size_t longest = 0;
    for (auto& [name, setting] : Known()) longest = std::max(longest, name.size());
    std::string lines;
    for (auto& [name, setting] : Known()) lines += fmt::format("  --{:<{}}  {}\n", name, longest, setting->help);
    return lines;
}
