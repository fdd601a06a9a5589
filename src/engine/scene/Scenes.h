#pragma once
#include "engine/scene/SceneObject.h"

// All live objects, and the steps of a frame that belong to them.
class Scenes {
public:
    // An active object by name, or by a path whose first name can stand anywhere: "Canvas/TouchBlocker".
    static Ref<SceneObject> Find(std::string_view path);
    template <class T> static std::vector<Ref<T>> FindAll() {
        std::vector<Ref<T>> all;
        for (auto& top : Tops())
            if (!top->IsDestroyed())
                for (auto& found : top->template GetAllBelow<T>()) all.push_back(found);
        return all;
    }
    static const std::vector<std::unique_ptr<SceneObject>>& Tops() { return _tops; } // in drawing order

    // ---- the frame, in this order
    static void FixedFrame();
    static void Begin();
    static void Frame();
    static void LateFrame();
    static void Sweep(); // removes what was destroyed; runs again after the GUI pass
    static void GuiPass(void (*afterEach)());

    // ---- what the device tells the whole application
    static void Pause(bool paused);
    static void Focus(bool focused);
    static void Quit();

    // ---- scenes: each object at the top belongs to one; 0 stays through all loads
    static uint32_t Current() { return _current; } // the one that gets what code makes
    static uint32_t Of(const SceneObject& object) { return object.Top()._scene; }
    static void Open(std::unique_ptr<SceneObject> top, uint32_t scene, bool current);
    static void Close(uint32_t scene);      // destroys and sweeps its objects
    static void CloseLater(uint32_t scene); // destroys them; this frame's sweep takes them away
    static void CloseAll();                 // those that persist too

private:
    friend class SceneObject;
    friend class Component;
    struct PerFrame { // in the order in which they were created
        std::vector<Component*> fixed, frame, late, gui, app;
    };
    static void Enlist(Component& component);
    static void WaitForBegin(Component& component);
    static void Run(const std::vector<Component*>& list, void (Component::*call)(), void (*afterEach)() = nullptr);
    template <class... Arguments> static void Tell(void (Component::*call)(Arguments...), Arguments... arguments);

    static std::vector<std::unique_ptr<SceneObject>> _tops;
    static std::vector<Ref<Component>> _beginning;
    static PerFrame _lists;
    static std::vector<SceneObject*> _doomed;
    static std::vector<Component*> _doomedComponents;
    static uint32_t _current;
};
