#pragma once
#include "engine/scene/ClassInfo.h"

// Leads to another page of the sampler.
class SampleLink : public Component {
public:
    FIELDS(Component, scene)
    MESSAGES(Component, Open)

    std::string scene = "Sampler";
    void Open();
};
