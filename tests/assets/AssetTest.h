/*
 * Sets up the asset layer for a test and writes down which paths its container loader loads and
 * drops. SetUp initializes the layer before it listens to the loader; TearDown clears the layer
 * before the scene goes.
 */
#pragma once
#include "framework/asset/AssetResource.h"
#include "framework/asset/AssetResourceManager.h"
#include "harness/SceneTest.h"

// The asset layer over the files of the test, as built-in resources.
struct AssetTest : SceneTest {
    using AssetResource = Kesh::Asset::AssetResource;
    std::string log; // what the loader does

    void SetUp() override {
        SceneTest::SetUp();
        Initialize({.mapping = "RESOURCES"});
        auto& loader = AssetResource::containerLoader();
        loader.onLoadStart += {this, [this](auto& path) { log += "load " + path + " "; }};
        loader.onRemoved += {this, [this](auto& path) { log += "drop " + path + " "; }};
    }
    void TearDown() override {
        AssetResource::Clear();
        SceneTest::TearDown();
    }
    bool Initialize(const Kesh::Asset::AssetResourceSetting::MappingParam& param) {
        // The callback writes to this local, so it has to come before Initialize returns.
        bool ready = false;
        AssetResource::Initialize(Kesh::Asset::AssetResourceSetting::MakeFromMappingParam(param),
            {this, [&](bool success) { ready = success; }});
        return ready;
    }
    // Empties the log as well, so each call tells only what happened since the last.
    std::string Log() { return std::exchange(log, {}); }
    static void Steps(int count) {
        while (count-- > 0) Step();
    }
};
