/*
 * Compares the name with the one store class it knows; the caller owns what it gets.
 */
#include "engine/store/StoreBridge.h"
#include "engine/store/SimulatedStore.h"

std::unique_ptr<StoreBridge> StoreBridge::Make(const std::string& name, std::string object, std::string method) {
    if (name == "SimulatedStore") return std::make_unique<SimulatedStore>(std::move(object), std::move(method));
    return nullptr;
}
