#include "engine/storage/KeyValueStore.h"
#include "engine/core/PerRun.h"
#include "engine/storage/SaveFile.h"
#include "engine/time/Clock.h"

#include <algorithm>
#include <cstring>
#include <fcntl.h>
#include <filesystem>
#include <optional>
#include <sys/file.h>
#include <sys/stat.h>
#include <unistd.h>
#include <utility>

namespace fs = std::filesystem;

static PerRun<Texts> saved, unsaved;
static PerRun<std::string> file; // none: nothing outlives the run
static PerRun<std::vector<std::string>> keysOfLogin;
static PerRun<bool> hasComeBack;
static PerRun<std::optional<double>> lastFailure; // none: all is on the disk

// Several games may play with the same folder: one at a time reads the file or writes it.
static bool isAlone = false; // for longer than one turn
struct Turn {
    const int folder = open(fs::path(*file).parent_path().c_str(), O_RDONLY | O_DIRECTORY | O_CLOEXEC);
    std::vector<std::string> warnings; // told when the folder is free again, as a listener may read a text
    Turn() {
        if (!isAlone) flock(folder, LOCK_EX);
    }
    ~Turn() {
        if (!isAlone) flock(folder, LOCK_UN); // also when a copy of this process has the folder open
        close(folder);
        for (auto& warning : warnings) Report::Warning(warning);
    }
};

// For saves that are damaged or given up: save.db.1 and so on.
static std::string OldName(int number) {
    return *file + "." + std::to_string(number);
}
static int OldNames() {
    int number = 0;
    while (fs::exists(OldName(number + 1))) ++number;
    return number;
}
static std::string FreeName() {
    return OldName(OldNames() + 1);
}

static constexpr const char* damagedKey = "DAMAGED"; // where the damaged file lies, or will when its rescue is saved
static bool IsRescued() {
    const auto name = unsaved->find(damagedKey);
    return name != unsaved->end() && !name->second.empty();
}

// Another game may have saved since the last time. False: the file is damaged or gone, or has lost a text.
static bool Load() {
    if (IsRescued()) return false;
    const Texts texts = SaveFile::Read(*file);
    for (auto& [key, text] : texts) saved->insert_or_assign(key, text);
    return texts == *saved;
}

// None when a part is missing: parts of two logins open nothing.
static std::string LoginIn(const Texts& texts) {
    std::string login;
    for (auto& key : *keysOfLogin) {
        const auto text = texts.find(key);
        if (text == texts.end() || text->second.empty()) return "";
        login += text->second + '\n';
    }
    return login;
}

// All that the damaged save still tells, and the rest from the one before it. When neither has a login, the newest of
// the older files that has one takes their place.
static Texts Rescue() {
    Texts texts = SaveFile::Read(*file), before = SaveFile::Read(*file + ".next");
    if (LoginIn(texts).empty() && !LoginIn(before).empty())
        for (auto& key : *keysOfLogin) texts.erase(key);
    texts.merge(before);
    for (int number = OldNames(); number > 0 && LoginIn(texts).empty(); --number)
        if (Texts old = SaveFile::Read(OldName(number)); !LoginIn(old).empty()) texts = std::move(old);
    texts.erase(damagedKey);
    return texts;
}

// When the disk is full, no part of the file is left.
static std::string WriteBeside(const Turn& turn, const Texts& texts) {
    const std::string name = FreeName();
    try {
        SaveFile::WriteOver(name, texts);
    } catch (...) {
        std::remove(name.c_str());
        throw;
    }
    fsync(turn.folder);
    return name;
}

static bool IsWhole(const std::string& path) {
    try {
        SaveFile::Check(path);
        return true;
    } catch (const FatalError&) {
        return false;
    }
}

// Keeps a login in a file of its own before another one is written over it, unless such a file exists already.
static void KeepLogin(const Turn& turn, const Texts& old, const Texts& texts) {
    const std::string login = LoginIn(old);
    if (login.empty() || login == LoginIn(texts)) return;
    for (int number = OldNames(); number > 0; --number)
        if (LoginIn(SaveFile::Read(OldName(number))) == login && IsWhole(OldName(number))) return;
    WriteBeside(turn, old);
}

static void Exchange(const std::string& fresh) {
    if (renameat2(AT_FDCWD, fresh.c_str(), AT_FDCWD, file->c_str(), RENAME_EXCHANGE) == 0) return;
    const std::string old = FreeName(); // the file is gone, or not all file systems can exchange two
    std::rename(file->c_str(), old.c_str());
    fs::rename(fresh, *file);
    std::rename(old.c_str(), fresh.c_str());
}

// The one function that writes the saves. The new texts are written beside the file, over the save before the last one,
// and then the two files change places: so the file is whole at any moment. When it is damaged, the save before it may
// be the only whole one, and stays as it is. A new login comes into both files, and the one that it replaces is kept.
static void Save(const Turn& turn, const Texts& texts, bool isWhole) {
    const std::string next = *file + ".next";
    const auto writeNext = [&] {
        KeepLogin(turn, SaveFile::Read(next), texts);
        if (access(next.c_str(), R_OK | W_OK) != 0) std::rename(next.c_str(), FreeName().c_str()); // root put it there
        SaveFile::WriteOver(next, texts);
    };
    if (isWhole) {
        KeepLogin(turn, *saved, texts);
        writeNext();
        Exchange(next);
    } else {
        Exchange(WriteBeside(turn, texts));
    }
    fsync(turn.folder); // before the next save writes over the old file
    if (!fs::exists(next) || LoginIn(SaveFile::Read(next)) != LoginIn(texts)) writeNext();
}

static bool Flush(Turn& turn, bool isLoginToChange = false) {
    try {
        const bool isWhole = Load();
        Texts texts = *unsaved;
        texts.insert(saved->begin(), saved->end()); // what has not changed
        const std::string next = *file + ".next";
        if (!isWhole || texts != *saved || !IsWhole(next) || LoginIn(texts) != LoginIn(SaveFile::Read(next)))
            Save(turn, texts, isWhole);
        if (LoginIn(texts) != LoginIn(*saved)) hasComeBack = false; // another account has not come back
        *saved = std::move(texts);
        if (isLoginToChange) KeepLogin(turn, *saved, {});
    } catch (const std::exception& error) {
        turn.warnings.push_back(error.what());
        lastFailure = Clock::RealSeconds();
        return false;
    }
    unsaved->clear();
    lastFailure = std::nullopt;
    return true;
}

bool KeyValueStore::Flush() {
    if (unsaved->empty() || file->empty()) return true;
    Turn turn;
    return ::Flush(turn);
}

// Only once a minute, as a failing disk may take long for each try. The player has had his warning with the first one.
void KeyValueStore::TryAgain() {
    constexpr double pause = 60;
    if (!*lastFailure || Clock::RealSeconds() - **lastFailure < pause) return;
    Turn turn;
    ::Flush(turn);
    turn.warnings.clear();
}

bool KeyValueStore::MakeRoomForLogin() {
    if (file->empty()) return true;
    Turn turn;
    return ::Flush(turn, true);
}

void KeyValueStore::Alone(const std::function<void()>& change) {
    const struct LongTurn : Turn {
        LongTurn() { isAlone = true; }
        ~LongTurn() { isAlone = false; }
    } turn;
    change();
}

// The save may be a link, also to a file that does not exist yet.
static fs::path Target(fs::path path) {
    for (int links = 0; links < 40 && fs::is_symlink(path); ++links) path = path.parent_path() / fs::read_symlink(path);
    return path;
}

void KeyValueStore::Open(const std::string& folder, std::vector<std::string> loginKeys) {
    Flush();
    keysOfLogin = std::move(loginKeys);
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
        ::Flush(turn); // a copy that was put back may be the only one with its login
    } catch (const DamagedFile& damage) {
        *saved = Rescue();
        const bool isGone = !fs::exists(*file);
        if (isGone && LoginIn(*saved).empty()) return; // the first start
        const std::string old = FreeName();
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

// Leaves a file without texts: if it were missing, the next start would take the login from the files beside it.
void KeyValueStore::DeleteAll() {
    Write(damagedKey, "");
    Flush();
    for (const Texts& texts : {*saved, *unsaved})
        for (auto& [key, text] : texts) Delete(key);
    Flush();
}
