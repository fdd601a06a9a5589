#pragma once
#include "engine/web/WebView.h"

namespace Tavo {

// Shows a web page over the whole rectangle of an object, and stays on it however that moves and grows.
class WebViewer : public Component {
public:
    FIELDS(Component, url, baseWindow)

    static Ref<WebViewer> CreateComponent(const Ref<SceneObject>& obj, const std::string& url); // which may be empty

    void SetURL(const std::string& u);
    void ChangeBaseWindow(const Ref<SceneObject>& obj);
    void Destroy() { Object()->Destroy(); } // with the object that carries it

    void Show() { SetVisibility(true); }
    void Hide() { SetVisibility(false); }
    void ChangeVisibility() { SetVisibility(!visible); }
    void SetVisibility(bool flag);
    bool GetVisibility() const { return visible; }

    bool CanGoBack() const { return webView && webView->CanGoBack(); }
    bool CanGoForward() const { return webView && webView->CanGoForward(); }
    void GoBack();
    void GoForward();

    void OnBegin() override;
    void OnDestroyed() override;

    std::string url;
    Ref<SceneObject> baseWindow; // that it covers
    Ref<WebView> webView;        // from its first frame on

private:
    bool visible = false;
};

} // namespace Tavo
