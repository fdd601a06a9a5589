#pragma once
#include "engine/scene/Component.h"

namespace Kesh {

// A note in a scene file for those who edit it.
class DebugComment : public Component {
public:
    FIELDS(Component, comment)
    std::string comment;
};

} // namespace Kesh
