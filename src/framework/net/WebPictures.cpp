/*
 * Fetches pictures into a cache by address, and shows one only if its image still exists and still
 * wants that address once the download is over.
 */
#include "framework/net/WebPictures.h"
#include "engine/draw/Image.h"
#include "engine/net/HttpRequest.h"
#include "framework/log/Log.h"

namespace Kesh {

Routine WebPictures::Show(Ref<Image> image, std::string url) {
    // Taken before the wait, because the image may be gone after it.
    const uint64_t key = image.Key();
    _wanted[key] = url;
    // The empty address has been noted by now, so a download still running for this image finds
    // that its own is no longer wanted.
    if (url.empty()) co_return;
    if (!_pictures.contains(url)) {
        const auto picture = std::make_shared<Shared<Picture>>();
        const auto request = HttpRequest::Get(url, [picture](std::string& body) { *picture = Picture::Read(body); });
        co_await Until{[request] { return request->IsDone(); }};
        if (!request->Error().empty()) {
            Log::Info("No picture from {0}: {1}", url, request->Error());
            co_return;
        }
        _pictures[url] = std::make_shared<Sprite>(*picture);
    }
    if (!image || _wanted[key] != url) co_return;
    image->sprite = _pictures[url];
    image->SetEnabled(true);
}

Routine WebPictures::Show(Ref<Image> image, std::string url, const Shared<Sprite>& own) {
    if (url.empty()) {
        image->sprite = own;
        image->SetEnabled(bool(own));
    }
    return Show(image, std::move(url)); // also without one: what is still on its way must not come any more
}

} // namespace Kesh
