#pragma once
#include "engine/web/PageParts.h"

#include <map>

// A web page as it came from the network, with what belongs to it.
struct PageSource {
    std::string html, address;
    std::map<std::string, std::string> sheets;   // styles by their addresses
    std::map<std::string, Vector2> pictureSizes; // of those that have arrived, in units
};

// What stands where on a web page of a certain width, ready to be drawn.
struct PageLayout {
    // Any thread may call this, with any bytes. It gives none when they can't be read as a page. HTML and CSS as
    // litehtml knows them; lengths are units.
    static Shared<PageLayout> Make(const PageSource& source, Vector2 view);

    struct Link {
        std::string address;
        std::vector<Rect> places; // y downwards, as in all parts
    };

    Vector2 size;
    std::vector<std::unique_ptr<PagePart>> parts; // in the order in which they are drawn
    std::vector<PicturePart*> pictures;           // those among them
    std::vector<std::string> pictureAddresses;    // also of those that need their size to be seen
    std::vector<Link> links;
    std::vector<std::string> missingSheets; // the page looks different with them
    bool isWaitingForPictures = false;      // some have no size in the page: when they arrive, it is laid out anew
};
