/*
 * Keeps the sales and the signing key of the pretend store as small files in one folder. Reads go
 * through Load, which gives nothing for a file that can't be parsed, and writes go through Write,
 * which replaces a file by renaming. Nothing is held in memory between calls, and SetSales
 * replaces the whole list, so a caller changes what Sales gave and hands all of it back.
 */
#include "engine/store/StoreFiles.h"
#include "engine/app/Device.h"
#include "engine/app/Settings.h"
#include "engine/core/Report.h"

#include <filesystem>
#include <fstream>

namespace fs = std::filesystem;

static Setting<std::string> folder(
    "store-folder", "", "where the pretend store keeps what was bought; without it, beside the saves");

static fs::path Path(const char* name) {
    const fs::path path = folder->empty() ? fs::path(Device::DataFolder()) / "store" : fs::path(*folder);
    fs::create_directories(path);
    // Set at each use, since create_directories leaves the rights of an existing folder alone.
    fs::permissions(path, fs::perms::owner_all);
    return path / name;
}

static std::string Read(const char* name) {
    std::ifstream file(Path(name), std::ios::binary);
    return {std::istreambuf_iterator<char>(file), {}};
}

// What the disk has damaged is set aside: it must keep nobody from the game.
template <class Take> static auto Load(const char* name, Take take) -> std::optional<decltype(take(""))> {
    const std::string text = Read(name);
    // A missing file reads as empty, too; neither is set aside.
    if (text.empty()) return std::nullopt;
    try {
        return take(text);
    } catch (const std::exception& error) {
        const fs::path path = Path(name), aside = path.string() + ".damaged";
        fs::rename(path, aside);
        Report::Warning(aside.string() + ": " + error.what());
        return std::nullopt;
    }
}

// Whole or not at all, whenever the game ends.
static void Write(const char* name, const std::string& text) {
    const fs::path path = Path(name), fresh = path.string() + ".new";
    std::ofstream file(fresh, std::ios::binary);
    file << text;
    // Closing writes out what is still buffered, so a full disk may show only now. The check must
    // follow it and come before the rename, or a cut file would replace the good one.
    file.close();
    if (!file) throw FatalError(fresh.string() + " can't be written");
    fs::rename(fresh, path);
}

namespace {
struct SaleList {
    std::vector<StoreProduct> sales;
    FIELDS(NoBase, sales)
};
} // namespace

std::vector<StoreProduct> StoreFiles::Sales() {
    const auto kept = Load("sales.json", [](const std::string& text) { return FromJson<SaleList>(text); });
    return kept ? kept->sales : std::vector<StoreProduct>();
}

void StoreFiles::SetSales(const std::vector<StoreProduct>& sales) {
    Write("sales.json", ToJson(SaleList{sales}, true));
}

SigningKey StoreFiles::Key() {
    const auto kept = Load("key.pem", [](const std::string& text) { return SigningKey(text); });
    const SigningKey key = kept ? *kept : SigningKey();
    // Written at each call, so it comes back when deleted and follows a new key.
    Write("key.pub", key.PublicKey());
    if (!kept) Write("key.pem", key.PrivateKey());
    return key;
}
