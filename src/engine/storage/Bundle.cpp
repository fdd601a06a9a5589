/*
 * Reads files out of a zip archive that stays in memory. The constructor opens it over the shared
 * bytes, and Has and Read then look up entries by path under the archive's lock. The library reads
 * those bytes in place, so they must outlive the archive: _bytes is declared before _archive and
 * thus destroyed after it.
 */
#include "engine/storage/Bundle.h"
#include "engine/core/Report.h"

#include <zip.h>

// One thread at a time may use it.
struct Bundle::Archive {
    ~Archive() { zip_discard(zip); }
    std::mutex lock;
    zip_t* zip = nullptr;
};

[[noreturn]] static void Fail(const std::string& name, zip_error_t* error) {
    // The text belongs to the error, so it is copied before the error is released.
    std::string reason = zip_error_strerror(error);
    zip_error_fini(error);
    throw FatalError("the bundle " + name + " is damaged: " + reason);
}

Bundle::Bundle(std::string name, std::string bytes)
    : _name(std::move(name)), _bytes(std::make_shared<std::string>(std::move(bytes))),
      _archive(std::make_unique<Archive>()) {
    zip_error_t error;
    zip_error_init(&error);
    if (_bytes->empty()) zip_error_set(&error, ZIP_ER_NOZIP, 0); // the library takes it for a new archive
    zip_source_t* source =
        _bytes->empty() ? nullptr : zip_source_buffer_create(_bytes->data(), _bytes->size(), 0, &error);
    if (source) _archive->zip = zip_open_from_source(source, ZIP_RDONLY, &error);
    if (_archive->zip) return;
    // A successful open hands the source to the archive; after a failed one it is still ours to
    // free.
    zip_source_free(source);
    Fail(_name, &error);
}

// Defined here because the unique_ptr can delete an Archive only where that type is complete.
Bundle::~Bundle() = default;

bool Bundle::Has(const std::string& path) {
    std::lock_guard guard(_archive->lock);
    return zip_name_locate(_archive->zip, path.c_str(), 0) >= 0;
}

std::optional<std::string> Bundle::Read(const std::string& path) {
    std::lock_guard guard(_archive->lock);
    zip_t* zip = _archive->zip;
    zip_int64_t index = zip_name_locate(zip, path.c_str(), 0);
    // A missing entry is an ordinary answer; only damage throws.
    if (index < 0) return std::nullopt;

    zip_stat_t entry;
    std::unique_ptr<zip_file_t, decltype(&zip_fclose)> file(zip_fopen_index(zip, index, 0), zip_fclose);
    if (!file || zip_stat_index(zip, index, 0, &entry) != 0) Fail(_name, zip_get_error(zip));
    std::string bytes;
    // Deflating never makes a file more than 1032 times smaller, so a greater size is a false one.
    if (entry.size / 1032 <= _bytes->size()) {
        // For an entry of 10 bytes the buffer has 11: the first read may give 10, and the next one
        // still has room to ask for and meets the end. An entry longer than it claims fills the
        // 11th byte and fails the comparison of sizes.
        bytes.resize(entry.size + 1); // reading on past the end compares the checksum
        zip_int64_t count = 0;
        size_t size = 0;
        while ((count = zip_fread(file.get(), bytes.data() + size, bytes.size() - size)) > 0) size += count;
        if (count < 0) Fail(_name, zip_file_get_error(file.get()));
        if (size == entry.size) {
            bytes.pop_back();
            return bytes;
        }
    }
    throw FatalError("the bundle " + _name + " is damaged: " + path + " has another size");
}
