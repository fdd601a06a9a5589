#pragma once
#include "engine/draw/Graphic.h"
#include "engine/draw/View.h"
#include "engine/scene/SceneObject.h"

class Camera;
class Texture;

// Goes through what is shown.
class SceneWalk {
public:
    // Where it begins: a canvas, or a thing that stands in the world without one.
    struct Root {
        SceneObject* object;
        const Camera* camera; // null: seen as it stands
        int order;
        size_t index;
        bool isLoose = false; // without a canvas: the main camera sees it

        Texture* Target() const; // null: the window
    };
    static std::vector<Root> Roots();

    // Calls visit(Graphic&, const View&) for each graphic of the root, from back to front. The frame shows the whole
    // window.
    template <class Visit> static void Through(const Root& root, Vector2 frameSize, Visit&& visit) {
        Through(*root.object, ViewOf(root, frameSize), visit);
    }

    // The front-most graphic of the root that takes touches at a point of the frame, y downwards.
    static Graphic* At(const Root& root, Vector2 frameSize, Vector2 point) {
        return At(*root.object, ViewOf(root, frameSize), point);
    }

    static void NoteViewChange(SceneObject& object) { object._changesView = true; }

private:
    static void FindRoots(SceneObject& object, std::vector<Root>& roots);
    static View ViewOf(const Root& root, Vector2 frameSize);
    static View Below(const SceneObject& object, const View& above);
    static Graphic* At(const SceneObject& object, const View& above, Vector2 point);
    static bool ShowsGraphic(const SceneObject& object, const View& view) {
        return object._graphic && object._graphic->IsActiveAndEnabled() && view.layers >> (object._layer & 31) & 1;
    }

    template <class Visit> static void Through(SceneObject& object, const View& above, Visit& visit) {
        if (!object._active || object.IsDestroyed()) return;
        const View view = Below(object, above);
        if (ShowsGraphic(object, view)) visit(*object._graphic, view);
        for (auto& child : object._children) Through(*child, view, visit);
    }
};
