/*
 * Builds the home menu from entries that its owner supplies, as places with a symbol or as pages
 * with text alone. Both kinds go through Add, which makes a button from a prefab and ties it to
 * the entry's action. A click runs the action first and then closes the menu.
 */
#include "home/top/HomeTopMenuDialog.h"
#include "engine/core/Report.h"
#include "engine/data/Format.h"
#include "engine/draw/Image.h"
#include "engine/files/Resources.h"
#include "engine/text/Text.h"
#include "ui/sound/SoundUISE.h"

namespace Game {
CLASS(HomeTopMenuDialog)

void HomeTopMenuDialog::OnBegin() {
    _buttonNo->onClickAction = SoundUISE::With(SEID::CANCEL, {this, [this] { CloseWindow(false); }});
    ZoomDialog::OnBegin();
}

void HomeTopMenuDialog::AddPlaces(const std::vector<Entry>& entries) {
    for (auto& entry : entries) {
        const auto symbol = Resources::Load<Sprite>(std::string("UI/Symbol/") + entry.name);
        // A missing symbol is only reported. The button is still made and works, with an empty
        // sprite.
        if (!symbol)
            Report::Warning(Format("The menu has no symbol \"{0}\": draw it in UI/Symbol.pictures.js", entry.name));
        Add(entry, _placePrefab, _places)->Find("Symbol")->Get<Image>()->sprite = symbol;
    }
}

void HomeTopMenuDialog::AddPages(const std::vector<Entry>& entries) {
    for (auto& entry : entries) Add(entry, _pagePrefab, _pages);
}

Ref<SceneObject> HomeTopMenuDialog::Add(
    const Entry& entry, const Shared<Template>& prefab, const Ref<SceneObject>& group) {
    const auto button = prefab->Make<PushZoomButton>(group);
    button->Object()->SetName(entry.name);
    // Hidden entries get a button as well, which can be found by its name and shown later.
    button->Object()->SetActive(entry.isShown);
    button->Object()->Find("Text")->Get<Text>()->text = entry.text;
    // The action is copied into the handler, because the list of entries may be gone by the time
    // of the click.
    button->onClickAction = {this, [this, open = entry.open] {
                                 open();
                                 SoundUISE::PlaySe(SEID::DECIDE);
                                 CloseWindow(false);
                             }};
    return button->Object();
}

} // namespace Game
