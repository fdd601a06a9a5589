#pragma once
#include "engine/files/Asset.h"

// What the game downloads, as the packer has made it: for samplers, which have no server.
Shared<AssetSource> Downloads();
