/*
 * Answers questions about the Linux machine and passes a few wishes on to SDL. The wish to quit,
 * the low-memory event and the data folder share one state that begins anew with each run, while
 * system name and model are read once and kept as long as the process lives.
 */
#include "engine/app/Device.h"
#include "engine/core/PerRun.h"
#include "engine/core/Report.h"

#include <SDL.h>
#include <cstdlib>
#include <cstring>
#include <filesystem>
#include <fstream>

namespace {
struct State {
    bool quitting = false;
    Event<> lowMemory;
    std::string dataFolder;
};
PerRun<State> state;

bool HasDesktop() {
    return SDL_WasInit(SDL_INIT_VIDEO) != 0;
}

std::string ReadSystemName() {
    std::ifstream file("/etc/os-release");
    for (std::string line; std::getline(file, line);)
        if (line.starts_with("PRETTY_NAME=\"") && line.ends_with('"')) return line.substr(13, line.size() - 14);
    return "Linux";
}

std::string ReadModel() {
    std::string model;
    std::getline(std::ifstream("/sys/devices/virtual/dmi/id/product_name"), model);
    // A file that can't be read leaves the text empty, too.
    return model.empty() ? "PC" : model;
}

std::filesystem::path UsualDataFolder() {
    // A relative or empty path is ignored, and the folder below HOME is used instead.
    if (const char* folder = std::getenv("XDG_DATA_HOME"); folder && *folder == '/') return folder;
    const char* home = std::getenv("HOME");
    return std::filesystem::path(home ? home : ".") / ".local/share";
}
} // namespace

void Device::Quit() {
    state->quitting = true;
}
bool Device::IsQuitting() {
    return state->quitting;
}
Event<>& Device::LowMemory() {
    return state->lowMemory;
}

void Device::KeepAwake(bool awake) {
    if (HasDesktop()) awake ? SDL_DisableScreenSaver() : SDL_EnableScreenSaver();
}

bool Device::OpenAddress(const std::string& address) {
    for (const char* scheme : {"http://", "https://", "mailto:"})
        if (strncasecmp(address.c_str(), scheme, strlen(scheme)) == 0)
            return SDL_OpenURL(address.c_str()) == 0; // starts xdg-open with the address as its one argument
    Report::Warning("Not an address for a browser or a mail program");
    return false;
}

const std::string& Device::SystemName() {
    static const std::string name = ReadSystemName();
    return name;
}
const std::string& Device::Model() {
    static const std::string model = ReadModel();
    return model;
}
std::string Device::VersionName() {
    return GLOAMRIFT_VERSION;
}

std::string Device::ContentFolder() {
    // Starts from the program and not from the working directory: /opt/game/bin/game leads to
    // /opt/game/content.
    return std::filesystem::canonical("/proc/self/exe").parent_path().parent_path() / "content";
}

std::string Device::DataFolder() {
    // A folder set earlier wins; the usual one is made only when first asked for.
    if (state->dataFolder.empty()) SetDataFolder(UsualDataFolder() / "gloamrift");
    return state->dataFolder;
}
void Device::SetDataFolder(std::string folder) {
    std::error_code error;
    std::filesystem::create_directories(folder, error);
    if (error) throw FatalError("The data folder " + folder + " can't be made: " + error.message());
    // Kept only once the folder exists, so a failure leaves the former one in place.
    state->dataFolder = std::move(folder);
}
