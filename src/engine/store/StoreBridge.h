#pragma once
#include "engine/core/Ref.h"

#include <memory>
#include <string>
#include <string_view>
#include <vector>

// The platform's store. It is called by the names of its methods:
//
//     "startSetup" (key)   "queryInventory" (ids, joined by ",")   "purchase" (id, payload)   "consume" (id) "dispose"
//
// Each but the last is answered in a later frame by one message to a scene object:
// {"eventName": "purchaseResult", "body": "{...}"}.
class StoreBridge : public Watched {
public:
    // By the name of its class; null when there is no such store. The two other names are of the object that gets the
    // answers, and of its method.
    static std::unique_ptr<StoreBridge> Make(const std::string& name, std::string object, std::string method);

    virtual void Call(std::string_view method, const std::vector<std::string>& texts = {}) = 0;
};
