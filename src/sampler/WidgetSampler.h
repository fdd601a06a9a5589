/*
 * Holds the widgets of the sample scene, the templates of its dialogs and the little state that
 * its buttons change between taps.
 */
#pragma once
#include "engine/text/Text.h"
#include "ui/button/PushSlideButton.h"
#include "ui/button/PushZoomButton.h"
#include "ui/layout/PageGuideGrid.h"
#include "ui/layout/SlideHideObject.h"

// The scene "Sampler/Widgets" shows every button, window and panel that screens are made of, and tells what they heard.
class WidgetSampler : public Component {
public:
    FIELDS(Component, _heard, _notice, _long, _input, _input2, _two, _hold, _repeat, _slide, _off, _next, _move, _row,
        _rows, _dots, _panel, _noticeTemplate, _scrollTemplate, _inputTemplate, _input2Template)

    void OnBegin() override;

private:
    // Replaces the text of _heard and writes the same words to the report, so only the last event
    // stays on the screen.
    void Say(const std::string& what);
    void OpenNotice(const Ref<Game::PushZoomButton>& from, const std::string& caption);
    void OpenLongNotice();
    void OpenInput();
    void OpenInput2();

    Ref<Text> _heard;
    Ref<Game::PushZoomButton> _notice, _long, _input, _input2, _two, _hold, _repeat, _off, _next, _move;
    Ref<Game::PushSlideButton> _slide;
    Shared<Template> _row;
    Ref<SceneObject> _rows;
    Ref<Game::PageGuideGrid> _dots;
    Ref<Game::SlideHideObject> _panel;
    // One template for each kind of dialog; the Open methods make a new dialog from it each time.
    Shared<Template> _noticeTemplate, _scrollTemplate, _inputTemplate, _input2Template;
    // _count only grows, by clicks and repeated taps on _repeat; _page stays between 0 and 6.
    int _count = 0, _page = 0;
    bool _isPanelOut = false;
};
