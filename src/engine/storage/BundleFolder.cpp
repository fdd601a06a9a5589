/*
 * Keeps a list of the cached files with their sizes and last uses, in step with the disk. The
 * constructor fills it from the folder; Use, Add and Drop change it, and MakeRoom drops the
 * longest unused files to stay within the limit. _size must stay the sum of all listed sizes. Add
 * only lists a file: the caller then runs Write, and calls Drop if that fails. Nothing here locks,
 * so calls that touch the list must not overlap.
 */
#include "engine/storage/BundleFolder.h"

#include <algorithm>
#include <csignal>
#include <fstream>
#include <unistd.h>

namespace fs = std::filesystem;
static constexpr const char* unfinished = ".part";

// Several games may download into the same folder: the process that writes a file stands in its name until it is whole.
static fs::path NameAside(const fs::path& path) {
    // Process 1234 writes "abc" as "abc.1234.part", in the same folder, so that a rename is enough
    // to finish it.
    return path.string() + "." + std::to_string(getpid()) + unfinished;
}
static bool IsBeingWritten(const fs::path& aside) {
    const std::string end = aside.stem().extension(); // ".1234"; older versions had none
    const int process = end.empty() ? 0 : std::atoi(&end[1]);
    // Signal 0 sends nothing and only asks whether the process exists. Our own number on a file
    // found at the start was left by an earlier process that had it.
    return process > 0 && process != getpid() && kill(process, 0) == 0;
}

BundleFolder::BundleFolder(const std::string& folder) : _folder(folder) {
    fs::create_directories(_folder);
    for (auto& entry : fs::directory_iterator(_folder)) {
        std::error_code gone;
        if (entry.path().extension() == unfinished) {
            if (!IsBeingWritten(entry.path())) fs::remove(entry.path(), gone);
        } else {
            Held held{int64_t(entry.file_size(gone)), entry.last_write_time(gone)};
            if (gone) continue;
            _files[entry.path().filename()] = held;
            _size += held.size;
        }
    }
}

// The time of a file is that of its last use, also for later runs.
bool BundleFolder::Use(const std::string& file) {
    std::error_code error;
    if (!_files.contains(file)) { // another game may have downloaded it meanwhile
        const auto size = int64_t(fs::file_size(_folder / file, error));
        if (error) return false;
        _files[file].size = size;
        _size += size;
    }
    // A time after _start also protects the file from MakeRoom for the rest of the run.
    const Time used = _files[file].used = Time::clock::now();
    fs::last_write_time(_folder / file, used, error);
    if (error) Drop(file);
    return !error;
}

std::string BundleFolder::Read(const fs::path& path) {
    std::error_code error;
    const auto size = fs::file_size(path, error);
    // A missing file gives an empty string, and a part that can't be read stays zero; the caller
    // has to check the content.
    std::string bytes(error ? 0 : size, '\0');
    std::ifstream(path, std::ios::binary).read(bytes.data(), std::streamsize(bytes.size()));
    return bytes;
}

bool BundleFolder::Add(const std::string& file, int64_t size) {
    // Takes the old size off the sum before the new one is added.
    Drop(file);
    if (_folder.empty() || !MakeRoom(size)) return false;
    _files[file] = {size, Time::clock::now()};
    _size += size;
    return true;
}

bool BundleFolder::Write(const fs::path& path, const std::string& bytes) {
    const fs::path aside = NameAside(path);
    std::ofstream target(aside, std::ios::binary);
    target.write(bytes.data(), std::streamsize(bytes.size()));
    // Closing writes out what is still buffered, so a full disk shows in target before the rename.
    target.close();
    std::error_code error;
    if (target) fs::rename(aside, path, error);
    if (target && !error) return true;
    fs::remove(aside, error);
    return false;
}

void BundleFolder::Drop(const std::string& file) {
    auto found = _files.find(file);
    if (found == _files.end()) return;
    std::error_code gone;
    fs::remove(_folder / file, gone);
    _size -= found->second.size;
    _files.erase(found);
}

void BundleFolder::SetLimit(int64_t bytes) {
    _limit = bytes;
    // Files used since the start stay, even if they alone exceed the new limit.
    MakeRoom(0);
}

bool BundleFolder::MakeRoom(int64_t size) {
    // Refuses before anything is dropped in vain. It also keeps the loop from an empty list: then
    // _size is 0, and the size fits.
    if (size > _limit) return false;
    while (_size + size > _limit) {
        auto oldest = std::ranges::min_element(_files, {}, [](auto& entry) { return entry.second.used; });
        // If even the oldest was used in this run, so were all others. With a limit of 100, an old
        // file of 60 and one of 30 in use, adding 50 drops the 60, as 30 + 50 fits; adding 80
        // drops it too, but then fails here.
        if (oldest->second.used >= _start) return false;
        Drop(std::string(oldest->first));
    }
    return true;
}
