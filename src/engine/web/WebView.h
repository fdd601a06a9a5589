#pragma once
#include "engine/ui/ScrollView.h"
#include "engine/web/WebPage.h"

// Shows pages from the network in a panel: the text first, its pictures as they arrive. It follows links to the same
// host and remembers the way back; other links open in the player's browser. To get one, put the template
// "Control/WebView" into a scene, and call Load.
class WebView : public Component {
public:
    FIELDS(Component, _page, _list, _waiting, _failure)
    MESSAGES(Component, Reload)

    void Load(std::string address); // http or https
    void Reload();

    bool CanGoBack() const { return _now > 0; }
    bool CanGoForward() const { return _now + 1 < _visited.size(); }
    void GoBack();
    void GoForward();

    void OnCreated() override;

private:
    struct Visit {
        std::string address;
        float position = 1; // of the list, where the player left it
    };
    class Pictures;

    void Follow(const std::string& address);
    void GoTo(size_t visit);
    Routine Open(std::string address);
    Routine FetchSheets(std::vector<std::string> addresses);
    void Show(const Shared<PageLayout>& page); // none: it did not come

    Ref<WebPage> _page;
    Ref<ScrollView> _list;
    Ref<SceneObject> _waiting, _failure; // shown while a page is on its way, and when it did not come
    std::vector<Visit> _visited;
    size_t _now = 0; // the one that is shown, or on its way
    bool _isShown = false;
    std::map<std::string, std::string> _sheets; // by their addresses; most pages share them
};
