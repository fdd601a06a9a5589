#pragma once
#include <filesystem>
#include <stdexcept>

struct sqlite3;

struct DatabaseError : std::runtime_error {
    using std::runtime_error::runtime_error;
};

// What outlives the server: a database that is played from memory. Each change writes the file anew and puts it in the
// old one's place. So it is whole at any moment, and no journal lies beside it, which would be played over a copy that
// somebody puts back.
class PlayersFile {
public:
    explicit PlayersFile(const std::filesystem::path& file); // may be a link

    bool HasChanged() const; // by somebody else
    void Load(sqlite3* into);
    void Save(sqlite3* from) { Save(from, "before"); }

    const std::filesystem::path path; // none: nothing is kept

private:
    void Save(sqlite3* from, const char* oldName); // for the one that it replaces
    std::filesystem::path Beside(const char* name) const { return path.string() + "." + name; }

    std::filesystem::file_time_type _known{}; // when that was written which is in memory
};
