#pragma once
#include "engine/draw/Image.h"
#include "engine/motion/Animator.h"
#include "engine/scene/LayoutFile.h"

namespace Game {

// What the presentations of all three ways to grow have in common: a clip begins to tell the story when they are made,
// while all that the unit takes in flies to it, one after another.
class TrainingCutIn : public Component {
public:
    FIELDS(Component, _timeline, _selectItemBase, _selectItemDisplay)
    MESSAGES(Component, PlaySe)

    void SkipCutIn(); // to where the outcome can be seen
    bool IsDone() const { return _timeline->NormalizedTime() >= 1; }
    void DestroyAllItem();
    void PlaySe(const std::string& id);

protected:
    using Sprites = std::vector<Shared<Sprite>>;
    explicit TrainingCutIn(int skipFrame) : _skipFrame(skipFrame) {}
    void Play(Sprites itemSpriteList);
    bool HasReached(int frame) const;

private:
    Routine CreateItems(Sprites itemSpriteList);

    Ref<Animator> _timeline;
    Shared<Template> _selectItemBase;
    Ref<SceneObject> _selectItemDisplay;
    int _skipFrame; // of 60 in a second
};

} // namespace Game
