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
    fs::permissions(path, fs::perms::owner_all);
    return path / name;
}

static std::string Read(const char* name) {
    std::ifstream file(Path(name), std::ios::binary);
    return {std::istreambuf_iterator<char>(file), {}};
}

// Whole or not at all, whenever the game ends.
static void Write(const char* name, const std::string& text) {
    const fs::path path = Path(name), fresh = path.string() + ".new";
    std::ofstream file(fresh, std::ios::binary);
    file << text;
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
    const std::string text = Read("sales.json");
    return text.empty() ? std::vector<StoreProduct>() : FromJson<SaleList>(text).sales;
}

void StoreFiles::SetSales(const std::vector<StoreProduct>& sales) {
    Write("sales.json", ToJson(SaleList{sales}, true));
}

SigningKey StoreFiles::Key() {
    if (const std::string kept = Read("key.pem"); !kept.empty()) return SigningKey(kept);
    const SigningKey key;
    Write("key.pub", key.PublicKey());
    Write("key.pem", key.PrivateKey());
    return key;
}
