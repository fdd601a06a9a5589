#pragma once
#include "engine/net/HttpRequest.h"
#include "harness/Client.h"
#include "harness/LocalServer.h"

#include <gtest/gtest.h>
#include <thread>

// What lies at an address, as the game fetches it.
inline std::string Fetch(const std::string& address) {
    auto request = HttpRequest::Get(address);
    while (!request->IsDone()) std::this_thread::sleep_for(std::chrono::milliseconds(1));
    return request->Body();
}

class ServerTest : public testing::Test {
public:
    LocalServer server{"build/content/host"};
    Client client{server.address};
};
