/*
 * Stores the choice as "on" or "off" and flushes at once; any text but "off" reads as on.
 */
#include "engine/app/PushNotifications.h"
#include "engine/storage/KeyValueStore.h"

static constexpr const char* key = "PUSH_NOTIFICATIONS";

bool PushNotifications::IsOn() {
    return KeyValueStore::Read(key) != "off";
}

void PushNotifications::SetOn(bool on) {
    KeyValueStore::Write(key, on ? "on" : "off");
    KeyValueStore::Flush();
}
