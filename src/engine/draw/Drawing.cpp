#include "engine/draw/Drawing.h"
#include "engine/core/Screen.h"
#include "engine/draw/Canvas.h"
#include "engine/draw/ListMaker.h"
#include "engine/draw/Rasteriser.h"
#include "engine/draw/SceneWalk.h"

static Picture Drawn(const QuadList& list, Vector2 size) {
    Rasteriser rasteriser(int(size.x), int(size.y), Rasteriser::UsualThreads());
    rasteriser.Draw(list);
    return rasteriser.Shot();
}

const QuadList& Drawing::Build() {
    static QuadList list;
    static Vector2 lastSize;
    const Vector2 size = Screen::Size();
    if (size == lastSize && !Changes::drawing) return list;
    lastSize = size;
    Changes::drawing = false;
    list.quads.clear();
    list.clips.resize(1);
    for (const SceneWalk::Root& root : SceneWalk::Roots()) {
        Texture* target = root.camera ? root.camera->target->get() : nullptr;
        if (!target) {
            SceneWalk::Through(root, size, ListMaker(list, size));
            continue;
        }
        const Vector2 targetSize(target->Pixels()->Width(), target->Pixels()->Height());
        QuadList inTarget;
        inTarget.background = 0;
        SceneWalk::Through(root, targetSize, ListMaker(inTarget, targetSize));
        *target->Pixels() = Drawn(inTarget, targetSize);
    }
    return list;
}

Picture Drawing::Shot() {
    Picture::makeAtOnce = Changes::drawing = true;
    while (Changes::drawing) Build(); // what stands still gets its final size in the second one
    Picture::makeAtOnce = false;
    return Drawn(Build(), Screen::Size());
}

Ref<Graphic> Drawing::GraphicAt(Vector2 screenPoint) {
    const Vector2 size = Screen::Size(), point{screenPoint.x, size.y - screenPoint.y};
    Ref<Graphic> found;
    for (const SceneWalk::Root& root : SceneWalk::Roots()) {
        if (root.camera && *root.camera->target) continue;
        SceneWalk::Through(root, size, [&](Graphic& graphic, const View& view) {
            if (!graphic.takesTouches || !view.takesTouches || !view.clip.Contains(point)) return;
            const Matrix toOwn = view.toFrame.Inverse();
            const bool isSqueezed = toOwn.a == 0 && toOwn.c == 0;                       // to a line or a point
            if (!isSqueezed && view.rectangle.Contains(toOwn(point))) found = &graphic; // what comes later lies above
        });
    }
    return found;
}
