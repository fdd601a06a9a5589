/*
 * Builds the list of quads for the window, draws what cameras show into textures, and keeps the
 * window's list until something changes. Build sorts the roots by target: those without one go
 * into the list, the others into their texture. Shot and GraphicAt use the same roots, for a still
 * picture and for what lies under a point.
 */
#include "engine/draw/Drawing.h"
#include "engine/core/Screen.h"
#include "engine/draw/Canvas.h"
#include "engine/draw/ListMaker.h"
#include "engine/draw/Rasteriser.h"
#include "engine/draw/SceneWalk.h"

#include <algorithm>
#include <ranges>

// All that cameras see of the roots and draw into one texture.
static void DrawTexture(Texture& target, const std::vector<SceneWalk::Root>& roots) {
    const Vector2 size(target.Pixels()->Width(), target.Pixels()->Height());
    QuadList list;
    list.background = 0;
    for (const SceneWalk::Root& root : roots)
        if (root.Target() == &target) SceneWalk::Through(root, size, ListMaker(list, size));
    Rasteriser::DrawInto(*target.Pixels(), list);
}

const QuadList& Drawing::Build() {
    static QuadList list;
    static Vector2 lastSize;
    const Vector2 size = Screen::Size();
    if (size == lastSize && !Changes::drawing) return list;
    lastSize = size;
    // Cleared before the walk, so that a change made during it stays marked and leads to another
    // build; Shot's loop relies on this.
    Changes::drawing = false;
    list.quads.clear();
    list.clips.resize(1);
    const auto roots = SceneWalk::Roots();
    std::vector<const Texture*> drawn;
    for (const SceneWalk::Root& root : roots) {
        Texture* target = root.Target();
        if (!target) {
            SceneWalk::Through(root, size, ListMaker(list, size));
        } else if (std::ranges::find(drawn, target) == drawn.end()) {
            // DrawTexture takes in all roots with this target, so once for each texture is enough.
            drawn.push_back(target);
            DrawTexture(*target, roots);
        }
    }
    return list;
}

Picture Drawing::Shot() {
    Picture::makeAtOnce = Changes::drawing = true;
    while (Changes::drawing) Build(); // what stands still gets its final size in the second list
    Picture::makeAtOnce = false;
    Picture shot(int(Screen::Size().x), int(Screen::Size().y));
    // With nothing marked and the same window size, Build returns the list just made.
    Rasteriser::DrawInto(shot, Build());
    return shot;
}

Ref<Graphic> Drawing::GraphicAt(Vector2 screenPoint) {
    // Screen points count upwards, the walk downwards: in a window 1280 high, 100 becomes 1180.
    const Vector2 size = Screen::Size(), point{screenPoint.x, size.y - screenPoint.y};
    // Backwards through the drawing order, so that what was drawn last is asked first.
    for (const SceneWalk::Root& root : std::views::reverse(SceneWalk::Roots()))
        if (Graphic* found = root.Target() ? nullptr : SceneWalk::At(root, size, point)) return found;
    return nullptr;
}
