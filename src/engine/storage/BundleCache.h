#pragma once
#include "engine/net/Download.h"
#include "engine/storage/Bundle.h"

#include <atomic>
#include <mutex>

// Downloaded bundles, kept on the disk. A bundle is known by the last part of its address, without the query, and by
// its version.
class BundleCache {
public:
    static void Open(const std::string& folder); // once, at the start; without a folder nothing is kept
    static bool IsReady();

    // The kept bundle, or else the one at the address, which is kept from then on. The checksum is the CRC-32 of the
    // whole file; 0 is not compared.
    static Shared<Download<Bundle>> Load(const std::string& url, const std::string& version, uint32_t checksum);
    static Shared<Download<Bundle>> LoadPastCache(const std::string& url);

    // Lets the background open a kept bundle, so that Load has it sooner. Whoever drops this gives it up.
    struct Opening {
        std::once_flag once;
        std::atomic<bool> isDone = false;
        Shared<Bundle> bundle; // none when it is damaged
    };
    static Shared<Opening> OpenSoon(const std::string& url, const std::string& version, uint32_t checksum);

    static bool Holds(const std::string& url, const std::string& version);
    static bool MarkUsed(const std::string& url, const std::string& version); // false: it is not held

    // In bytes. A bundle for which there is no room is not kept. Room is made by dropping bundles that nobody has used
    // since the start, the longest unused one first.
    static int64_t Limit();
    static void SetLimit(int64_t bytes);
};
