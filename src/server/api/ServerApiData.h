#pragma once
#include "engine/core/Action.h"
#include "engine/core/Shared.h"
#include "server/api/ServerApiResponseBase.h"
#include "server/cipher/LumoAes.h"

#include <typeinfo>

namespace Game {

// One call to the game server.
//
//     co_await ServerApiManager::WaitFor(apiData);
//     if (apiData->ClientCode() == "103") ShowForbiddenWord();
//     Show(apiData->Data<UserPassCodeResponse>()->pass_code);
struct ServerApiData {
    std::string resJsonHeader; // the last answer as it came
    std::string resJsonData;   // what was hidden in it
    Shared<ServerApiResponseBase> resData;
    int64_t networkResponseCode = 0; // of the last failed attempt
    bool isDone = false;
    bool isError = false;   // an attempt failed, even if a later one went well
    bool isSucceed = false; // the server answered; with "0" or with a code that the caller must know
    Lumo::LumoAes lumoAes;

    // Empty when the player gave the call up.
    std::string_view ClientCode() const { return isSucceed ? std::string_view(resData->client_code) : ""; }

    // What came with the reply; null when the player gave the call up.
    template <class T> T* Data() const {
        if (!isSucceed) return nullptr;
        if (*type != typeid(T)) throw FatalError("This reply holds another record");
        return &static_cast<ServerApiResponse<T>&>(*resData).data;
    }

    const std::type_info* type = nullptr; // of the record that the reply holds
};

using ServerApiCallback = Action<const Shared<ServerApiData>&>;

} // namespace Game
