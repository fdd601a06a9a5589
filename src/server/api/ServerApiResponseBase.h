#pragma once
#include "engine/data/Fields.h"

namespace Game {

// What every reply of the game server begins with. Only `client_code` is read; "0" is success.
struct ServerApiResponseBase {
    std::string code, client_code;
    FIELDS(NoBase, code, client_code)

    void BaseCopy(ServerApiResponseBase& dst) const {
        dst.code = code;
        dst.client_code = client_code;
    }
};

// A whole reply with the record of its call.
template <class T> struct ServerApiResponse : ServerApiResponseBase {
    T data;
    FIELDS(ServerApiResponseBase, data)
};

} // namespace Game
