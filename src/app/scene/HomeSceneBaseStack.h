#pragma once
#include "app/scene/Root.h"

namespace Game {

// What a screen is opened with, and what it needs to be opened again on the way back.
struct HomeSceneBaseStack {
    virtual ~HomeSceneBaseStack() = default;
    virtual bool Reopen() const = 0; // false: nobody comes back to it, and the way leads home
};

// That of a screen to which the player comes back:
//
//     struct AlbumSceneStack : StackFor<class AlbumSceneTask> { int page = 0; };
template <class Task, class Base = HomeSceneBaseStack> struct StackFor : Base {
    using Base::Base;
    bool Reopen() const override {
        Root::Get()->LoadingMoveTask<Task>();
        return true;
    }
};

} // namespace Game
