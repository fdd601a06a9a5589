/*
 * Shows web pages with a way back and forward. Load, Reload, GoBack and GoForward all end in GoTo,
 * which stops the running routine and starts Open for the chosen visit. Open fetches the page, has
 * it laid out in the background, and repeats that with more sheets, picture sizes or another
 * width. Show puts the result on the screen, and the sheets in _sheets are kept from page to page.
 */
#include "engine/web/WebView.h"
#include "engine/app/Device.h"
#include "engine/core/Background.h"
#include "engine/core/Report.h"
#include "engine/net/TextureDownload.h"
#include "engine/net/Uri.h"

#include <deque>

CLASS(WebView)

static bool IsWebAddress(const std::string& address) {
    const auto uri = Uri::Parse(address);
    return uri && (uri->scheme == "http" || uri->scheme == "https");
}

static bool IsSameHost(const std::string& one, const std::string& other) {
    const auto a = Uri::Parse(one), b = Uri::Parse(other);
    // Scheme and port count too: from http to https is another host here.
    return a && b && a->scheme == b->scheme && a->host == b->host && a->port == b->port;
}

// ---- the pictures of a page

class WebView::Pictures {
public:
    void Add(const PageLayout& page) { // fetches those that are new
        // An address is taken up only once, however often a page is laid out. One that isn't a web
        // address gets its entry, but is never fetched.
        for (const std::string& address : page.pictureAddresses)
            if (_all.try_emplace(address).second && IsWebAddress(address)) _waiting.push_back(address);
    }
    void Give(PageLayout& page) const { // all that have arrived
        for (auto* part : page.pictures)
            if (auto found = _all.find(part->address); found != _all.end()) part->texture = found->second;
        Changes::drawing = true;
    }
    // True when there are new ones to give.
    bool Step() {
        // Fills the free places, so at most atOnce downloads run side by side.
        while (_running.size() < atOnce && !_waiting.empty()) {
            _running.emplace_back(_waiting.front(), _waiting.front());
            _waiting.pop_front();
        }
        return std::erase_if(_running, [&](const auto& running) {
            const auto& [address, download] = running;
            // The result is stored before the download is erased. A failed one also counts as
            // news, since it ends the waiting.
            if (download.IsDone()) _all[address] = download.Result();
            return download.IsDone();
        }) > 0;
    }
    size_t Count() const { return _all.size(); }
    bool HaveArrived() const { return _running.empty() && _waiting.empty(); }
    std::map<std::string, Vector2> Sizes() const {
        std::map<std::string, Vector2> sizes;
        for (const auto& [address, texture] : _all)
            sizes[address] = texture ? Vector2(texture->Width(), texture->Height()) : Vector2();
        return sizes;
    }

private:
    static constexpr size_t atOnce = 6;
    std::map<std::string, Shared<Texture>> _all; // none for one that did not come
    std::deque<std::string> _waiting;
    std::vector<std::pair<std::string, TextureDownload>> _running;
};

// ---- the way

void WebView::OnCreated() {
    _page->onLink += {this, &WebView::Follow};
}

void WebView::Load(std::string address) {
    // Drops the visits ahead: with three visits and the second on show, the third goes and the new
    // one takes its place. The current one stays, as GoTo still writes its position.
    const size_t next = _visited.empty() ? 0 : _now + 1;
    _visited.resize(next);
    _visited.push_back({std::move(address)});
    GoTo(next);
}

void WebView::Reload() {
    // Or else the old styles would be used again.
    _sheets.clear();
    if (!_visited.empty()) GoTo(_now);
}

void WebView::GoBack() {
    if (CanGoBack()) GoTo(_now - 1);
}

void WebView::GoForward() {
    if (CanGoForward()) GoTo(_now + 1);
}

void WebView::Follow(const std::string& address) {
    // Other hosts are left to the device, outside this view.
    if (IsSameHost(address, _visited[_now].address)) {
        Load(address);
    } else {
        Device::OpenAddress(address);
    }
}

void WebView::GoTo(size_t visit) {
    // Must come before _now changes. Without a shown page, the list's position says nothing about
    // this visit.
    if (std::exchange(_isShown, false)) _visited[_now].position = _list->VerticalPosition();
    _now = visit;
    _waiting->SetActive(true);
    _failure->SetActive(false);
    // An older Open could otherwise show its page over the new one.
    StopRoutines();
    StartRoutine(Open(_visited[_now].address));
}

// ---- a page

Routine WebView::Open(std::string address) {
    const auto html = HttpRequest::Get(IsWebAddress(address) ? address : "");
    co_await Until{[html] { return html->IsDone(); }};
    if (!html->Error().empty()) {
        Report::Plain("The page " + address + " did not come: " + html->Error());
        co_return Show(nullptr);
    }

    const auto source = std::make_shared<PageSource>(PageSource{.html = html->Body(), .address = address});
    Pictures pictures;
    for (;;) {
        source->sheets = _sheets;
        source->pictureSizes = pictures.Sizes();
        const Vector2 size = _page->Object()->Parent()->Size();
        // Shared with the background work, which can still be running when this routine is
        // stopped.
        const auto result = std::make_shared<Shared<PageLayout>>();
        const auto isDone = std::make_shared<bool>(false);
        Background::Share([=] { *result = PageLayout::Make(*source, size); }, [=] { *isDone = true; });
        co_await Until{[=] { return *isDone; }};

        const Shared<PageLayout> page = *result;
        if (page && !page->missingSheets.empty()) {
            // The page isn't shown before its sheets are there. Each round enters all the missing
            // ones into _sheets, so the next can only lack others, such as those that they import.
            co_await FetchSheets(page->missingSheets);
            continue;
        }
        if (!page) co_return Show(nullptr);
        pictures.Add(*page);
        // Pictures from an earlier round are there at once; the new layout has parts without
        // textures.
        pictures.Give(*page);
        Show(page);
        co_await Until{[&] {
            if (pictures.Step()) pictures.Give(*page);
            // A new layout waits for all pictures, not for each. After it the sizes are as many as
            // the pictures, so it doesn't start again by itself.
            const bool knowsMore = pictures.HaveArrived() && pictures.Count() > source->pictureSizes.size();
            // Only the width counts: a change of height alone doesn't lay the page out anew.
            return (page->isWaitingForPictures && knowsMore) || _page->Object()->Parent()->Size().x != size.x;
        }};
    }
}

// One that does not come counts as empty.
Routine WebView::FetchSheets(std::vector<std::string> addresses) {
    for (const std::string& address : addresses) {
        const auto request = HttpRequest::Get(IsWebAddress(address) ? address : "");
        co_await Until{[request] { return request->IsDone(); }};
        // The empty entry keeps a failed sheet from being missed, and fetched, in every round.
        _sheets[address] = request->Error().empty() ? request->Body() : "";
    }
}

void WebView::Show(const Shared<PageLayout>& page) {
    _waiting->SetActive(false);
    _failure->SetActive(!page);
    _page->Show(page);
    // Only the first showing of a visit restores its position; later layouts leave the list where
    // the user has scrolled. The page comes first, as it sets the length.
    if (!std::exchange(_isShown, true)) _list->SetVerticalPosition(_visited[_now].position);
}
