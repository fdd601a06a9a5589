#pragma once
#include "engine/core/Geometry.h"

#include <concepts>
#include <string>
#include <string_view>
#include <vector>

// How a value is written, on the command line as in the file. False: the text says no such value.
// A setting of another type needs one more of these, beside that type.
bool ReadSetting(std::string_view text, std::string& value);
bool ReadSetting(std::string_view text, int& value);
bool ReadSetting(std::string_view text, float& value);
bool ReadSetting(std::string_view text, bool& value);
bool ReadSetting(std::string_view text, Vector2& value); // 720x1280

// What a Setting has in common with all others: a name, and a value that can be read from a text.
class AnySetting {
public:
    AnySetting(std::string name, std::string help);
    virtual ~AnySetting();
    AnySetting(const AnySetting&) = delete;
    AnySetting& operator=(const AnySetting&) = delete;

    virtual bool Take(std::string_view text) = 0;
    virtual bool IsSwitch() const { return false; }

    const std::string name; // "safe-area"
    const std::string help;
};

// One value of the settings file, which the command line can change: --volume 0.5. Code that needs a value declares it
// in its .cpp, and reads it there:
//     Setting<float> volume("volume", 1, "loudness of everything, from 0 to 1");
//     Listener::SetVolume(*volume);
template <class T> class Setting : public AnySetting {
public:
    Setting(std::string name, T value, std::string help)
        : AnySetting(std::move(name), std::move(help)), _value(std::move(value)) {}
    const T& operator*() const { return _value; }
    const T* operator->() const { return &_value; }

    bool Take(std::string_view text) override { return ReadSetting(text, _value); }
    bool IsSwitch() const override { return std::same_as<T, bool>; }

private:
    T _value;
};

class Settings {
public:
    // Reads the file first, then the command line without the program's name. An unknown name, a value of the wrong
    // kind and a damaged file are each a FatalError that says where. A file that is missing counts as empty.
    static void Read(const std::string& file, const std::vector<std::string>& commandLine);
    static std::string Help(); // a line for each setting
};
