#pragma once
#include "framework/animation/ShowHideAnim.h"

class Animator;

namespace Kesh {

// Sets a boolean of its animator to whether the object is to be shown, and waits until the state that follows is over.
class ShowHideAnimAnimator : public ShowHideAnim {
public:
    FIELDS(ShowHideAnim, parameterName)
    std::string parameterName = "showFlg";

    void OnFrame() override;

private:
    void OnShowStart() override;
    void OnHideStart() override;
    void OnShowEnd() override { Land(); }
    void OnHideEnd() override { Land(); }
    void Land();
    Ref<Animator> GetAnimator() const;

    int lastShortNameHash = 0; // of the state that has shown it
};

} // namespace Kesh
