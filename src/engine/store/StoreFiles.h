#pragma once
#include "engine/crypto/SigningKey.h"
#include "engine/store/StoreProduct.h"

// What the pretend store keeps on this machine, for its owner alone.
class StoreFiles {
public:
    static std::vector<StoreProduct> Sales(); // what was bought and not consumed
    static void SetSales(const std::vector<StoreProduct>& sales);
    static SigningKey Key(); // made at its first use; whoever reads "key.pub" beside it can check the purchases
};
