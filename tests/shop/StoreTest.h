/*
 * Gives the shop's tests a pretend store in a fresh folder, a switch for its faults and a way to
 * answer its question.
 */
#pragma once
#include "engine/app/Settings.h"
#include "engine/scene/Scenes.h"
#include "harness/Files.h"
#include "harness/TestGame.h"

#include <gmock/gmock.h>

// The pretend store, with an empty memory.
struct StoreTest : TestGame {
    TestFolder store;
    void SetUp() override { Settings::Read("", {"--store-folder", store.path, "--store-fault", "none"}); }

    // Changes the fault alone; the folder and the sales in it stay.
    static void Fail(const std::string& fault) { Settings::Read("", {"--store-fault", fault}); }
    void Answer(const char* button) { // to the store's question
        ASSERT_TRUE(StepUntil([] { return bool(Scenes::Find("StoreQuestion")); }));
        Step(30);
        Tap(std::string("StoreQuestion/Notice/Window/Buttons/") + button);
    }
};
