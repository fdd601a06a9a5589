#pragma once
#include "engine/core/Ref.h"

// Does something when the function or routine around it ends, also by an error: so what it has shown or held back for
// that time never stays. It does nothing when the owner has gone. Before it unlocks a screen, ask whether a call was
// given up: then the player is on his way to the title.
//
//     _skip->SetActive(true);
//     const AtEnd hide{this, [this] { _skip->SetActive(false); }};
template <class Call> class AtEnd {
public:
    AtEnd(Ref<Watched> owner, Call call) : _owner(owner), _call(std::move(call)) {}
    ~AtEnd() {
        if (_owner) Guard(_call);
    }
    AtEnd(const AtEnd&) = delete;
    AtEnd& operator=(const AtEnd&) = delete;

private:
    Ref<Watched> _owner;
    Call _call;
};
