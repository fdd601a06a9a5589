/*
 * Finds the objects at which drawing starts and works out where things below them lie in the
 * frame. Roots gives the starting points in drawing order. ViewOf gives the view around a root,
 * and Below takes it one object further down, so a walk calls Below for the root's object first
 * and then for each child with its parent's view. At follows this path to find the graphic under a
 * point.
 */
#include "engine/draw/SceneWalk.h"
#include "engine/core/Screen.h"
#include "engine/draw/Canvas.h"
#include "engine/scene/Scenes.h"

#include <algorithm>
#include <ranges>

void SceneWalk::FindRoots(SceneObject& object, std::vector<Root>& roots) {
    if (!object._activeInTree || object.IsDestroyed()) return;
    // The search ends at a canvas or graphic, so canvases further down are no roots. A canvas that
    // is switched off or whose camera is leaves its whole branch out.
    if (const Canvas* canvas = object.FindComponent<Canvas>()) {
        const Camera* camera = canvas->camera->Get();
        if (canvas->IsActiveAndEnabled() && (!camera || camera->IsActiveAndEnabled()))
            roots.push_back({&object, camera, canvas->order, roots.size()});
    } else if (object._graphic) {
        roots.push_back({&object, nullptr, 0, roots.size(), true});
    } else {
        for (auto& child : object._children) FindRoots(*child, roots);
    }
}

Texture* SceneWalk::Root::Target() const {
    return camera ? camera->target->get() : nullptr;
}

std::vector<SceneWalk::Root> SceneWalk::Roots() {
    std::vector<Root> roots;
    for (auto& top : Scenes::Tops()) FindRoots(*top, roots);
    if (std::ranges::any_of(roots, &Root::isLoose)) {
        const Camera* main = Camera::Main().Get();
        for (Root& root : roots)
            if (root.isLoose) root.camera = main;
    }
    // This sort does not keep equals in order, so the index decides between them. The loose roots
    // must have their camera by now, since Target reads it.
    std::ranges::sort(roots, {}, [](const Root& root) {
        const bool isOnWindow = !root.Target(); // what is drawn into a texture comes first
        return std::tuple(isOnWindow, root.order, root.index);
    });
    return roots;
}

// The world as the root's camera sees it, with the root's parents.
View SceneWalk::ViewOf(const Root& root, Vector2 frameSize) {
    View view;
    // A frame half as high as the screen gets half the scale.
    const float scale =
        (root.camera ? root.camera->PixelsPerUnit() : Canvas::Scale()) * (frameSize.y / Screen::Size().y);
    const Vector2 middle = root.camera ? Vector2(root.camera->Object()->WorldPosition()) : Vector2();
    // The middle lands in the centre of the frame, and y turns downwards. With scale 2, a frame of
    // 800 by 600 and middle (10, 5), x is 2 * 10 + 380 = 400 and y is -2 * 5 + 310 = 300.
    view.toFrame = {scale, 0, 0, -scale, frameSize.x / 2 - scale * middle.x, frameSize.y / 2 + scale * middle.y};
    if (auto parent = root.object->Parent()) view.toFrame = view.toFrame * parent->WorldMatrix().Flat();
    view.scale = scale;
    view.clip = {0, 0, int(frameSize.x), int(frameSize.y)};
    view.frameEnd = view.clip.bottom;
    if (root.camera) view.layers = root.camera->cullingMask;
    return view;
}

// What moves goes from one whole pixel to the next, with all that stands on it: else a panel and its text would jump at
// different moments. What stands on the lower edge of the window leaves no row free there.
static void MoveToPixel(View& view, bool standsBelow) {
    // Turned or scaled objects stay where they are.
    if (view.toFrame.a != view.scale || view.toFrame.d != -view.scale || view.toFrame.b != 0) return;
    const Vector2 corner = view.toFrame({view.rectangle.x, view.rectangle.y + view.rectangle.height});
    view.toFrame.x += FirstPixel(corner.x) - corner.x;
    const float way = FirstPixel(corner.y) - corner.y, end = corner.y + view.rectangle.height * view.scale + 0.01f;
    // With the frame's end at 600, a rectangle 99.7 high whose top is at 500.3 reaches it. Rounded
    // to 500 it would end at 599.7, so it goes to 501 instead.
    const bool isLifted = standsBelow && end >= view.frameEnd && end + way < view.frameEnd;
    view.toFrame.y += isLifted ? way + 1 : way;
}

View SceneWalk::Below(const SceneObject& object, const View& above) {
    View view = above;
    Vector2 place = object._at;
    view.hasRect = object._hasRect;
    view.besideColumn = object.BesideColumn(above.besideColumn);
    if (object._hasRect) {
        Vector2 size = object._sizeDelta;
        if (above.hasRect) {
            const Vector2 anchors = object._anchorMax - object._anchorMin;
            const Rect parent = object.HoldOf(above.rectangle, above.besideColumn);
            // Anchors 0 and 1 in a parent 200 wide, with a size delta of -20, give a width of 180;
            // with pivot 0.5 the place moves to the parent's middle.
            size = {size.x + parent.width * anchors.x, size.y + parent.height * anchors.y};
            place.x += parent.x + parent.width * (object._anchorMin.x + anchors.x * object._pivot.x);
            place.y += parent.y + parent.height * (object._anchorMin.y + anchors.y * object._pivot.y);
        }
        // The object's own origin is its pivot, so the rectangle lies around it.
        view.rectangle = {-object._pivot.x * size.x, -object._pivot.y * size.y, size.x, size.y};
    }
    if (object._angles == Vector3() && object._scale == Vector3(1, 1, 1)) {
        // Only the shift changes; the other numbers stay exactly those from above, which
        // MoveToPixel compares for equality.
        const Vector2 inFrame = above.toFrame(place);
        view.toFrame.x = inFrame.x, view.toFrame.y = inFrame.y;
    } else {
        view.toFrame = above.toFrame * Matrix3::From(place, object._angles, object._scale).Flat();
    }
    if (object._hasMoved) MoveToPixel(view, object._anchorMin.y == 0);
    if (object._changesView) {
        // These come last, so that they find the final place and rectangle.
        for (auto& component : object._components)
            if (auto* change = dynamic_cast<ViewChange*>(component.get()); change && change->IsActiveAndEnabled())
                change->Apply(view);
    }
    return view;
}

// The point is in frame pixels. Children are asked before the object's own graphic, as they lie
// above it.
Graphic* SceneWalk::At(const SceneObject& object, const View& above, Vector2 point) {
    if (!object._active || object.IsDestroyed()) return nullptr;
    const View view = Below(object, above);
    if (!view.takesTouches || !view.clip.Contains(point)) return nullptr; // nor does anything below it
    for (auto& child : std::views::reverse(object._children))             // what comes later lies above
        if (Graphic* found = At(*child, view, point)) return found;
    if (!ShowsGraphic(object, view) || !object._graphic->takesTouches) return nullptr;
    const Matrix toOwn = view.toFrame.Inverse();
    // Such a matrix takes every point to the same x, so points far away could count as inside.
    const bool isSqueezed = toOwn.a == 0 && toOwn.c == 0; // to a line or a point
    return !isSqueezed && view.rectangle.Contains(toOwn(point)) ? object._graphic : nullptr;
}
