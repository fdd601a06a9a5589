#pragma once
#include <filesystem>
#include <string>
#include <unordered_map>

// The files of the bundle cache, by their names on the disk.
class BundleFolder {
public:
    BundleFolder() = default; // keeps nothing
    explicit BundleFolder(const std::string& folder);

    bool Holds(const std::string& file) const { return _files.contains(file); }
    bool Use(const std::string& file);                          // false: it is not held
    static std::string Read(const std::filesystem::path& path); // as much as is there
    void Drop(const std::string& file);

    // A new file is listed first, if there is room for it, and then written. Writing touches nothing but the disk, so
    // it can run beside all the others; a kill in the middle leaves no file of that name.
    bool Add(const std::string& file, int64_t size);
    static bool Write(const std::filesystem::path& path, const std::string& bytes);
    std::filesystem::path PathOf(const std::string& file) const { return _folder / file; }

    int64_t Limit() const { return _limit; }
    void SetLimit(int64_t bytes);

private:
    using Time = std::filesystem::file_time_type;
    struct Held {
        int64_t size = 0;
        Time used;
    };
    bool MakeRoom(int64_t size);

    std::filesystem::path _folder;
    int64_t _limit = int64_t(4) << 30;
    Time _start = Time::clock::now();
    std::unordered_map<std::string, Held> _files;
    int64_t _size = 0;
};
