/*
 * Fills in a unit's picture and, where the object has a child "Body", the rest of its icon as
 * well. OnCreated picks between the two. Show asks for the picture and sets it once it has been
 * read, while the small parts of the icon are loaded on the spot.
 */
#include "sampler/SampleUnit.h"
#include "engine/draw/Image.h"
#include "engine/files/ReadAhead.h"
#include "engine/files/Resources.h"
#include "engine/text/Text.h"
#include "sampler/Downloads.h"

#include <fmt/format.h>

CLASS(SampleUnit)

void SampleUnit::Show(Ref<Image> image) {
    _picture = std::make_shared<ReadAhead>([image](const Shared<Asset>& read) {
        if (image) image->sprite = std::dynamic_pointer_cast<Sprite>(read);
    });
    // Unit 2001 with size "s" gives CharaCard/chara02001/image/image02001_s.
    _picture->Add(Downloads(), fmt::format("CharaCard/chara{0:05}/image/image{0:05}_{1}", unit, size), typeid(Sprite));
}

void SampleUnit::OnCreated() {
    static constexpr const char* colours[] = {"Red", "Blue", "Yellow", "Green", "Purple"};
    auto icon = Object()->Find("Body");
    if (!icon) {
        Show(Object()->Get<Image>());
        return;
    }
    auto show = [&](const char* part, const std::string& sprite) {
        icon->Find(part)->Get<Image>()->sprite = Resources::Load<Sprite>(sprite);
    };
    Show(icon->Find("View/Face")->Get<Image>());
    show("Frame", "UI/Icon/Frame" + rarity);
    show("Rarity", "UI/Sign/" + rarity);
    // The thousands pick the colour: 2001 / 1000 - 1 is 1, Blue. So unit must lie between 1000 and
    // 5999 here.
    show("Colour", std::string("UI/Sign/") + colours[unit / 1000 - 1]);
    icon->Find("Status")->Get<Text>()->text = status;
    icon->Find("View/Foot")->SetActive(!status.empty());
    if (status.empty()) icon->Find("Rarity")->SetAt({9, 7});
    if (cost == 0) return;
    icon->Find("Rarity")->SetActive(false); // screens show one of the two
    icon->Find("Cost")->SetActive(true);
    icon->Find("Cost/Text")->Get<Text>()->text = std::to_string(cost);
}
