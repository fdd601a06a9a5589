#pragma once
#include "engine/core/Action.h"
#include "engine/data/Fields.h"
#include "engine/scene/Message.h"
#include "engine/scene/References.h"
#include "engine/scene/Routine.h"

class ClassInfo;
class Graphic;
class SceneObject;

// What an object can do: a game class derives this, names its fields and messages, and stands in its .cpp with
// CLASS(Name).
class Component : public Watched {
public:
    template <class Visitor> void VisitFields(Visitor&& visit) { visit(std::string_view("enabled"), _enabled); }

    Ref<SceneObject> Object() const;
    bool IsEnabled() const { return _enabled; }
    void SetEnabled(bool enabled);
    bool IsActiveAndEnabled() const { return _running && !IsDestroyed(); }
    void Destroy(); // this component alone; its object lives on

    // The routine takes its first step inside the call and ends with this component at the latest.
    Routine StartRoutine(Routine routine);
    void StopRoutines();

    virtual void OnCreated() {} // once, before all others; on a hidden object when it is first shown
    virtual void OnEnabled() {} // and OnDisabled, always in pairs
    virtual void OnBegin() {}   // once, in the first frame in which it is active and enabled
    virtual void OnFixedFrame() {}
    virtual void OnFrame() {}
    virtual void OnLateFrame() {} // after all others had their frame
    virtual void OnGuiPass() {}   // draws over everything, in screen pixels
    virtual void OnDisabled() {}
    virtual void OnDestroyed() {}    // once, when OnCreated has run
    virtual void OnAppPause(bool) {} // these three also before OnBegin
    virtual void OnAppFocus(bool) {}
    virtual void OnAppQuit() {}

    // While the scene is being read: for what would take too long to make in its first frame. The object has its place
    // in the tree by now, and nothing else.
    virtual void Prepare() {}

    virtual Graphic* AsGraphic() { return nullptr; }
    virtual bool Receive(std::string_view, const MessageArgument&) { return false; }

private:
    void Refresh(); // runs the created, enabled and disabled steps that are due
    void Finish();  // runs the last ones
    friend class SceneObject;
    friend class SceneReader;
    friend class Scenes;
    friend class ClassInfo;
    SceneObject* _object = nullptr;
    const ClassInfo* _class = nullptr;
    bool _enabled = true;
    bool _created = false; // OnCreated has run
    bool _running = false; // between OnEnabled and OnDisabled
    bool _begun = false;   // OnBegin has run
    bool _waiting = false; // stands in the list for OnBegin
};
