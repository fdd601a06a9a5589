#pragma once
#include "engine/motion/Tween.h"
#include "engine/scene/SceneObject.h"

namespace Game {

// A panel that slides over the edge of the screen and back:
//
//     _menu->SetSlideOut(false, SlideHideObject::SlideOutDirection::NONE); // the way that its template says
//     SlideHideObject::SlideInFromList({_header, _list}, Direction::UP, {this, [this] { ... }});
class SlideHideObject : public Component {
public:
    enum class SlideOutDirection : int { NONE, UP, DOWN, LEFT, RIGHT };
    using List = std::vector<Ref<SlideHideObject>>;
    FIELDS(Component, _slideOutDirection, _fixedDirection, _slideInEasingMode, _slideOutEasingMode, _hide,
        _hideFinishedInactive, _slideOffset, _addSafeAreaOffset, _screenReferenceRect, _targetRect, _slideDuration)

    Action<> slideEndCallback; // after a slide that took its time

    // A panel slides in from the side to which it would slide out. Before its first frame only the last request counts.
    void SetSlideOut(bool instant, SlideOutDirection direction);
    void SetSlideIn(bool instant, SlideOutDirection direction);
    void SetHide(bool hideMode, bool instant, SlideOutDirection direction);
    bool IsLeaving() const { return _isLeaving; } // or has left
    void SetSlideOutDirection(SlideOutDirection dir) { _slideOutDirection = dir; }
    void SetTargetRect(const Ref<SceneObject>& targetRect) { _targetRect = targetRect; }

    // Several at once, those that leave before those that come. The callback comes with the end of the first one, at
    // once when there is none.
    static void SlideOutFromList(const List& slideList, SlideOutDirection direction, Action<> completedCallback);
    static void SlideInFromList(const List& slideList, SlideOutDirection direction, Action<> completedCallback);
    static void SetHideFromList(
        const List& slideList, bool hideMode, SlideOutDirection direction, const Action<>& completedCallback);

    static Ref<SlideHideObject> GetSlide(const Ref<SceneObject>& obj) { return obj->Get<SlideHideObject>(); }
    static SlideOutDirection GetReverseDirection(SlideOutDirection baseDir);

    // For a page among others: the way it looks now leaves, to the left for the next one, and the panel follows it from
    // the other side. Fill it then.
    void TurnPage(bool isNext);

    void Initilze(); // takes its place as the one to come back to; its first frame does it at the latest
    void OnBegin() override;
    Vector2 GetSlideOffset() const;
    Vector2 GetEndPosition() const; // where it is when it has slid out

private:
    void SlideOut(bool instant, SlideOutDirection direction);
    void SlideIn(bool instant, SlideOutDirection direction);
    void Slide(bool instant, Vector2 to, Ease ease, Action<> then);
    void StopSlide(bool instant);
    void Turn(SlideOutDirection direction);
    void FinishSlideOut();

    SlideOutDirection _slideOutDirection = SlideOutDirection::DOWN;
    bool _fixedDirection = false; // whatever a slide asks for
    Ease _slideInEasingMode = Ease::quadInOut, _slideOutEasingMode = Ease::quadInOut;
    bool _hide = false; // has slid out, or begins so
    bool _hideFinishedInactive = true;
    Vector2 _slideOffset;
    bool _addSafeAreaOffset = false;
    Ref<SceneObject> _screenReferenceRect; // the view, for that
    Ref<SceneObject> _targetRect;          // its size is the way to go
    float _slideDuration = 0.2f;
    Tween _slideTween;
    bool _isLeaving = false;
    bool _initialized = false;
    Action<> _reserveSlideAction;
    Vector2 _startPosition;
};

} // namespace Game
