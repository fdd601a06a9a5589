/*
 * Sends the materials into the clip one by one through a coroutine, and lets the clip be skipped
 * forward to the frame its subclass has set.
 */
#include "units/enhance/TrainingCutIn.h"
#include "framework/util/Util.h"
#include "ui/sound/SoundUISE.h"

namespace Game {

static constexpr double framesPerSecond = 60;

void TrainingCutIn::Play(Sprites itemSpriteList) {
    StartRoutine(CreateItems(std::move(itemSpriteList)));
}

// They come from all sides, in steps that never repeat.
Routine TrainingCutIn::CreateItems(Sprites itemSpriteList) {
    constexpr float interval = 0.1f, step = 137.5f;
    float angle = 20;
    for (auto& sprite : itemSpriteList) {
        const auto item = _selectItemBase->Make(_selectItemDisplay);
        const auto picture = item->GetBelow<Image>(true);
        // The picture is turned back by the same angle, so it stays upright whatever side it comes
        // from: 20, 157.5, 295 degrees and so on.
        item->SetAngles({0, 0, angle});
        picture->Object()->SetAngles({0, 0, -angle});
        if (sprite) picture->sprite = sprite;
        angle += step;
        co_await Seconds(interval);
    }
}

void TrainingCutIn::DestroyAllItem() {
    // Stopping comes first, or CreateItems would go on making new ones.
    StopRoutines();
    Kesh::Util::DestroyAllChildren(_selectItemDisplay);
}

bool TrainingCutIn::HasReached(int frame) const {
    return _timeline->Time() >= frame / framesPerSecond;
}

void TrainingCutIn::SkipCutIn() {
    // Past that frame a jump would turn the clip back.
    if (HasReached(_skipFrame)) return;
    _timeline->JumpTo(_skipFrame / framesPerSecond);
    DestroyAllItem();
}

void TrainingCutIn::PlaySe(const std::string& id) {
    SoundUISE::PlaySe(id);
}

} // namespace Game
