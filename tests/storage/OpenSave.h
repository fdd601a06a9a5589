/*
 * Opens the key-value store in a given folder, passing the same two names each time.
 */
#pragma once
#include "engine/storage/KeyValueStore.h"

inline void OpenSave(const std::string& folder) {
    KeyValueStore::Open(folder, {"UUID", "USER_UNIQUE_NAME"});
}
