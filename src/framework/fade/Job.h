#pragma once
#include "engine/core/Action.h"
#include "engine/core/Shared.h"

#include <utility>

namespace Kesh {

// A small piece of work that goes on over frames and says once when it has ended. Keep it until then: one that is
// dropped before says nothing.
class Job : public Watched {
public:
    Action<> endCallback;

    virtual void Start() = 0;
    virtual void Skip() = 0; // to its end at once, without the callback

    void InvokeEndCallback() { std::exchange(endCallback, nullptr)(); } // which may drop this job
    void SkipAndEnd() {
        Skip();
        InvokeEndCallback();
    }
};

class IJobSet {
public:
    virtual ~IJobSet() = default;
    virtual void Add(Shared<Job> job) = 0;
    virtual void Clear() = 0;
};

} // namespace Kesh
