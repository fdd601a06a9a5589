/*
 * Gets bundles from the disk cache or the network. Load first takes what OpenSoon has begun to
 * open, then looks among the bytes still being written and in the folder, and downloads only when
 * all of these fail. A download is checked and opened before Keep lists it and has the background
 * write it. One lock guards the folder's list, the unwritten bytes and the openings; it is not
 * held while a bundle is read, unpacked or written, so that slow work does not hold up the other
 * threads.
 */
#include "engine/storage/BundleCache.h"
#include "engine/core/Background.h"
#include "engine/core/Report.h"
#include "engine/storage/BundleFolder.h"

#include <array>
#include <fmt/ranges.h>
#include <openssl/evp.h>
#include <unordered_map>
#include <zlib.h>

// The main thread asks, the network's thread adds, and the background writes.
static std::mutex lock;
static BundleFolder folder;
// Bytes that the folder already lists but whose file may not be there yet.
static std::unordered_map<std::string, Shared<const std::string>> unwritten;
// Weak, so that an opening ends with its last holder outside.
static std::unordered_map<std::string, std::weak_ptr<BundleCache::Opening>> openings;
static bool isReady = false;

static std::string NameOf(const std::string& url) {
    std::string path = url.substr(0, url.find_first_of("?#"));
    // "a/b.zip?v=2" gives "b.zip". Without a slash, rfind gives npos, which becomes 0 when 1 is
    // added, and the whole path is the name.
    return path.substr(path.rfind('/') + 1);
}

// Name and version come from the network, so the file is called by a digest of them. The main thread asks for the same
// ones again and again.
static const std::string& FileOf(const std::string& url, const std::string& version) {
    static std::unordered_map<std::string, std::string> known;
    // Without the line break, "a1" with version "2" and "a" with version "12" would share one
    // file.
    std::string key = NameOf(url) + "\n" + version;
    // References into an unordered_map outlast its growth, and nothing is erased here, so callers
    // may keep the returned one. The map has no lock of its own and is also used outside the
    // shared one, so it must stay with one thread.
    std::string& file = known[key];
    if (!file.empty()) return file;
    std::array<unsigned char, 32> digest;
    EVP_Digest(key.data(), key.size(), digest.data(), nullptr, EVP_sha256(), nullptr);
    return file = fmt::format("{:02x}", fmt::join(digest, ""));
}

static Shared<Bundle> OpenBundle(const std::string& url, std::string bytes, uint32_t checksum) {
    if (checksum != 0 && crc32_z(0, reinterpret_cast<const Bytef*>(bytes.data()), bytes.size()) != checksum)
        throw FatalError("the bundle " + NameOf(url) + " has a wrong checksum");
    return std::make_shared<Bundle>(NameOf(url), std::move(bytes));
}

static void Keep(const std::string& file, const Shared<const std::string>& bytes) {
    std::lock_guard guard(lock);
    if (!folder.Add(file, int64_t(bytes->size()))) return;
    // Done under the same lock as the listing, so that a Find in between takes the bytes from
    // memory and not from a file that is still to come.
    unwritten[file] = bytes;
    auto write = [=, path = folder.PathOf(file)] {
        bool isWritten = BundleFolder::Write(path, *bytes);
        std::lock_guard guard(lock);
        unwritten.erase(file);
        if (!isWritten) folder.Drop(file);
    };
    Background::Run(write, [] {});
}

static Shared<Bundle> Find(const std::string& url, const std::string& file, uint32_t checksum) {
    std::unique_lock guard(lock);
    auto waiting = unwritten.find(file);
    const auto written = waiting == unwritten.end() ? nullptr : waiting->second;
    // Use is skipped for unwritten bytes: it would set the time of a file that may not exist yet,
    // and drop the entry on failure.
    if (!written && !folder.Use(file)) return nullptr;
    const auto path = folder.PathOf(file);
    guard.unlock(); // several threads may read
    try {
        return OpenBundle(url, written ? *written : BundleFolder::Read(path), checksum);
    } catch (const FatalError&) { // the disk has lost a part of it
        guard.lock();
        // A wrong checksum ends here, too. The file is deleted, and with the null result Load goes
        // on to download it anew.
        folder.Drop(file);
        return nullptr;
    }
}

// The main thread and the background may both want it: the first one opens it, and the other one waits.
static void OpenOnce(
    BundleCache::Opening& opening, const std::string& url, const std::string& file, uint32_t checksum) {
    std::call_once(opening.once, [&] {
        opening.bundle = Find(url, file, checksum);
        // Set after the bundle, so whoever sees true can read the bundle. It also becomes true
        // when there is none.
        opening.isDone = true;
    });
}

Shared<BundleCache::Opening> BundleCache::OpenSoon(
    const std::string& url, const std::string& version, uint32_t checksum) {
    const std::string& file = FileOf(url, version);
    std::lock_guard guard(lock);
    auto& known = openings[file];
    auto opening = known.lock();
    // A living opening is shared by all who ask; null means that the folder does not list the
    // file.
    if (opening || !folder.Holds(file)) return opening;
    known = opening = std::make_shared<Opening>();
    // The task holds the opening weakly: if everybody has dropped it before the task runs, nothing
    // is read.
    Background::Share([=, weak = std::weak_ptr(opening)] {
        if (const auto wanted = weak.lock()) OpenOnce(*wanted, url, file, checksum);
    });
    return opening;
}

static Shared<Bundle> TakeOpened(const std::string& url, const std::string& file, uint32_t checksum) {
    std::unique_lock guard(lock);
    const auto found = openings.extract(file); // whoever wants it again opens it anew
    // OpenOnce may run Find, which takes this lock itself; holding it here would block forever.
    guard.unlock();
    const auto opening = found ? found.mapped().lock() : nullptr;
    if (!opening) return nullptr;
    OpenOnce(*opening, url, file, checksum);
    // Moved out, so that an opening that is still held somewhere does not keep the bundle in
    // memory.
    return std::exchange(opening->bundle, nullptr);
}

void BundleCache::Open(const std::string& path) {
    std::lock_guard guard(lock);
    unwritten.clear();
    // The new folder has the default limit again, so SetLimit must come after Open.
    folder = path.empty() ? BundleFolder() : BundleFolder(path);
    isReady = true;
}

bool BundleCache::IsReady() {
    return isReady;
}

Shared<Download<Bundle>> BundleCache::Load(const std::string& url, const std::string& version, uint32_t checksum) {
    const std::string& file = FileOf(url, version);
    auto held = TakeOpened(url, file, checksum);
    if (!held) held = Find(url, file, checksum);
    if (held) return std::make_shared<Download<Bundle>>(held);
    return std::make_shared<Download<Bundle>>(url, [=](std::string body) {
        auto bundle = OpenBundle(url, std::move(body), checksum);
        // Reached only if OpenBundle has not thrown, so a damaged download is not kept.
        Keep(file, bundle->Bytes());
        return bundle;
    });
}

Shared<Download<Bundle>> BundleCache::LoadPastCache(const std::string& url) {
    return std::make_shared<Download<Bundle>>(
        url, [url](std::string body) { return OpenBundle(url, std::move(body), 0); });
}

bool BundleCache::Holds(const std::string& url, const std::string& version) {
    std::lock_guard guard(lock);
    return folder.Holds(FileOf(url, version));
}

bool BundleCache::MarkUsed(const std::string& url, const std::string& version) {
    std::lock_guard guard(lock);
    std::string file = FileOf(url, version);
    // An unwritten file got its time of use when it was added.
    return unwritten.contains(file) || folder.Use(file);
}

int64_t BundleCache::Limit() {
    std::lock_guard guard(lock);
    return folder.Limit();
}

void BundleCache::SetLimit(int64_t bytes) {
    std::lock_guard guard(lock);
    folder.SetLimit(bytes);
}
