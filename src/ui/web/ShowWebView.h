#pragma once
#include "ui/web/WebViewer.h"

// Shows one page over an object of its scene, without a window.
class ShowWebView : public Component {
public:
    FIELDS(Component, url, baseObject)

    void ViewVisible() { _viewer->ChangeVisibility(); }
    void OnBegin() override { _viewer = Tavo::WebViewer::CreateComponent(baseObject, url); }

private:
    std::string url;
    Ref<SceneObject> baseObject;
    Ref<Tavo::WebViewer> _viewer;
};
