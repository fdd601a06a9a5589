#pragma once
#include "harness/LocalServer.h"
#include "localserver/Client.h"

#include <gtest/gtest.h>

class ServerTest : public testing::Test {
public:
    LocalServer server{"build/content/host"};
    Client client{server.address};
};
