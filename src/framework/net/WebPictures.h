#pragma once
#include "engine/core/Shared.h"
#include "engine/scene/Routine.h"

#include <map>
#include <string>

class Image;
class Sprite;

namespace Kesh {

// Pictures that a server names by their addresses. Each is fetched once and kept as long as this object. Of several for
// one image the last one is shown.
//
//     StartRoutine(_pictures.Show(_banner, article.charge_article_image_url));
class WebPictures : public Watched {
public:
    Routine Show(Ref<Image> image, std::string url); // one that can't be had leaves the image as it is
    Routine Show(Ref<Image> image, std::string url, const Shared<Sprite>& own); // which stands there without an address

private:
    std::map<std::string, Shared<Sprite>> _pictures;
    std::map<uint64_t, std::string> _wanted; // by the keys of the images
};

} // namespace Kesh
