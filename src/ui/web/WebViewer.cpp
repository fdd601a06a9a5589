/*
 * Lays a web view over an object and keeps the wanted address, even before the view exists.
 * CreateComponent only stores object and address; OnBegin then makes the view, attaches it, loads
 * the page and shows it.
 */
#include "ui/web/WebViewer.h"
#include "framework/util/Util.h"

namespace Tavo {
CLASS(WebViewer)

Ref<WebViewer> WebViewer::CreateComponent(const Ref<SceneObject>& obj, const std::string& url) {
    auto viewer = obj->Add<WebViewer>();
    viewer->baseWindow = obj;
    viewer->SetURL(url);
    return viewer;
}

void WebViewer::OnBegin() {
    if (!baseWindow) baseWindow = Object();
    webView = Kesh::Util::ResourceInstantiate<WebView>("Control/WebView");
    ChangeBaseWindow(baseWindow);
    SetURL(url);
    SetVisibility(true);
}

void WebViewer::ChangeBaseWindow(const Ref<SceneObject>& obj) {
    baseWindow = obj;
    // Before OnBegin it is enough to remember the object, since OnBegin calls this again.
    if (!webView) return;
    webView->Object()->SetParent(obj, Keep::local);
    webView->Object()->FillParent();
}

void WebViewer::OnDestroyed() {
    // The view hangs below baseWindow, which may be another object than this one, so it is
    // destroyed separately.
    if (webView) webView->Object()->Destroy();
}

void WebViewer::SetURL(const std::string& u) {
    url = u;
    // An empty address is stored, but the page on show stays.
    if (webView && !url.empty()) webView->Load(url);
}

void WebViewer::SetVisibility(bool flag) {
    if (!webView) return;
    visible = flag;
    webView->Object()->SetActive(flag);
}

void WebViewer::GoBack() {
    if (webView) webView->GoBack();
}
void WebViewer::GoForward() {
    if (webView) webView->GoForward();
}

} // namespace Tavo
