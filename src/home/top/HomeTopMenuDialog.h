#pragma once
#include "engine/scene/LayoutFile.h"
#include "ui/button/PushZoomButton.h"
#include "ui/dialog/ZoomWindow.h"

namespace Game {

// The menu of the home screen. The screen says what is in it.
class HomeTopMenuDialog : public ZoomDialog<bool> {
public:
    FIELDS(ZoomWindow, _buttonNo, _places, _placePrefab, _pages, _pagePrefab)

    struct Entry {
        const char *name, *text;
        Action<> open; // a switch to another screen is under way while the menu closes
        bool isShown = true;
    };
    void AddPlaces(const std::vector<Entry>& entries); // each below the symbol of its name
    void AddPages(const std::vector<Entry>& entries);

    HomeTopMenuDialog() { _destroy = false; }
    void OnBegin() override;

private:
    Ref<SceneObject> Add(const Entry& entry, const Shared<Template>& prefab, const Ref<SceneObject>& group);

    Ref<PushZoomButton> _buttonNo;
    Ref<SceneObject> _places, _pages;
    Shared<Template> _placePrefab, _pagePrefab;
};

} // namespace Game
