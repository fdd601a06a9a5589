#include "engine/core/PerRun.h"

std::vector<AnyPerRun*>& AnyPerRun::All() {
    static std::vector<AnyPerRun*> all;
    return all;
}

void AnyPerRun::RenewAll() {
    for (auto* value : All()) value->Renew();
}
