#include "engine/storage/KeyValueStore.h"
#include "engine/core/PerRun.h"
#include "engine/storage/SaveFile.h"

#include <algorithm>
#include <cstring>
#include <fcntl.h>
#include <filesystem>
#include <sys/file.h>
#include <sys/stat.h>
#include <unistd.h>
#include <utility>

namespace fs = std::filesystem;

static PerRun<Texts> saved, unsaved;
static PerRun<std::string> file; // none: nothing outlives the run
static PerRun<bool> hasComeBack;

// Several games may play with the same folder: one at a time reads the file or writes it.
struct Turn {
    const int folder = open(fs::path(*file).parent_path().c_str(), O_RDONLY | O_DIRECTORY | O_CLOEXEC);
    std::vector<std::string> warnings; // heard when the folder is free again: who listens may read a text
    Turn() { flock(folder, LOCK_EX); }
    ~Turn() {
        flock(folder, LOCK_UN); // also when a copy of this process has the folder open
        close(folder);
        for (auto& warning : warnings) Report::Warning(warning);
    }
};

// For a save that is given up: save.db.1 and so on. Each may be the only one with a login.
static std::string OldName(int number) {
    return *file + "." + std::to_string(number);
}
static int OldNames() {
    int number = 0;
    while (fs::exists(OldName(number + 1))) ++number;
    return number;
}

static constexpr const char* damagedKey = "DAMAGED"; // the name that the damaged file gets with the next save
static std::string Damaged() {
    const auto name = unsaved->find(damagedKey);
    return name != unsaved->end() ? name->second : "";
}

// Another game may have saved since the last time.
static void Load() {
    if (Damaged().empty())
        for (auto& [key, text] : SaveFile::Read(*file)) saved->insert_or_assign(key, text);
}

// The account's login has two halves, which open nothing when they come from two accounts.
static constexpr std::string_view login[] = {"UUID", "USER_UNIQUE_NAME"};
static bool HasLogin(const Texts& texts) {
    return std::ranges::all_of(
        login, [&](auto half) { return texts.contains(half) && !texts.find(half)->second.empty(); });
}

// What a damaged save still tells, and what only the one before it does. One that was given up is better than no login.
static Texts Rescue() {
    Texts texts = SaveFile::Read(*file), before = SaveFile::Read(*file + ".next");
    if (!HasLogin(texts) && HasLogin(before))
        for (const auto half : login) texts.erase(std::string(half));
    texts.merge(before);
    for (int number = OldNames(); number > 0 && !HasLogin(texts); --number)
        if (Texts old = SaveFile::Read(OldName(number)); HasLogin(old)) texts = std::move(old);
    texts.erase(damagedKey);
    return texts;
}

// The file is whole at any moment: the new one is written beside it, over the one before, and the two change places.
// When it is damaged, the one before may be the only whole one, and stays as it is.
static void Save(const Turn& turn, const Texts& texts) {
    const std::string damaged = Damaged(), next = *file + (damaged.empty() ? ".next" : ".new");
    SaveFile::WriteOver(next, texts);
    if (!damaged.empty() || renameat2(AT_FDCWD, next.c_str(), AT_FDCWD, file->c_str(), RENAME_EXCHANGE) != 0) {
        const std::string old = damaged.empty() ? *file + ".old" : damaged; // not all file systems can exchange two
        std::rename(file->c_str(), old.c_str());
        fs::rename(next, *file);
        if (damaged.empty()) std::rename(old.c_str(), next.c_str());
    }
    fsync(turn.folder); // before the next save writes over the old file
}

static bool Flush(Turn& turn) {
    try {
        Load();
        Texts texts = *unsaved;
        texts.insert(saved->begin(), saved->end()); // what has not changed
        if (texts != *saved) Save(turn, texts);
        *saved = std::move(texts);
    } catch (const std::exception& error) {
        turn.warnings.push_back(error.what());
        return false;
    }
    unsaved->clear();
    return true;
}

bool KeyValueStore::Flush() {
    if (unsaved->empty() || file->empty()) return true;
    Turn turn;
    return ::Flush(turn);
}

// It may be a link to a file that is still to come.
static fs::path Target(fs::path path) {
    for (int links = 0; links < 40 && fs::is_symlink(path); ++links) path = path.parent_path() / fs::read_symlink(path);
    return path;
}

void KeyValueStore::Open(const std::string& folder) {
    Flush();
    saved->clear();
    unsaved->clear();
    *file = Target(folder + "/save.db");
    for (const std::string& each : {folder, fs::path(*file).parent_path().string()})
        if (access(each.c_str(), R_OK | W_OK | X_OK) != 0)
            throw FatalError(each + " can't be written: " + std::strerror(errno));
    if (fs::is_regular_file(*file)) chmod(file->c_str(), 0600); // a copy that was put back may be open to all
    Turn turn;
    try {
        SaveFile::Check(*file);
    } catch (const DamagedFile& damage) {
        *saved = Rescue();
        const bool isGone = !fs::exists(*file);
        if (isGone && !HasLogin(*saved)) return; // the first start
        const std::string old = OldName(OldNames() + 1);
        turn.warnings.push_back(
            damage.what() +
            (isGone ? ". The files beside it tell the account; to begin anew, move them, too"
                    : ". What it or a file beside it still tells is kept; the old file goes to " + old));
        hasComeBack = isGone;
        Write(damagedKey, old);
        ::Flush(turn);
    }
}

bool KeyValueStore::WasDamaged() {
    return !Read(damagedKey).empty();
}

bool KeyValueStore::TellComebackOnce() {
    return std::exchange(*hasComeBack, false);
}

std::string KeyValueStore::Read(std::string_view key) {
    if (const auto changed = unsaved->find(key); changed != unsaved->end()) return changed->second;
    const Turn turn;
    Load();
    const auto found = saved->find(key);
    return found != saved->end() ? found->second : "";
}

void KeyValueStore::Write(std::string_view key, std::string_view text) {
    unsaved->insert_or_assign(std::string(key), std::string(text));
}

void KeyValueStore::Delete(std::string_view key) {
    Write(key, "");
}

// Leaves a save without texts: a missing one would be taken from the files beside it.
void KeyValueStore::DeleteAll() {
    Flush();
    if (fs::exists(*file)) fs::rename(*file, OldName(OldNames() + 1));
    saved->clear();
    unsaved->clear();
    Write(damagedKey, "");
    Flush();
}
