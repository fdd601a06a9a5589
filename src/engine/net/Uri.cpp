/*
 * Lets curl's URL parser take addresses apart and join them, and copies each part into a string of
 * its own; only the query is replaced by hand.
 */
#include "engine/net/Uri.h"

#include <curl/curl.h>
#include <memory>

using Address = std::unique_ptr<CURLU, decltype(&curl_url_cleanup)>;

static std::string Part(CURLU* address, CURLUPart part) {
    char* found = nullptr;
    if (curl_url_get(address, part, &found, 0) != CURLUE_OK) return "";
    std::string text = found;
    curl_free(found);
    return text;
}

std::optional<Uri> Uri::Parse(std::string_view text) {
    Uri uri;
    uri.text = text;
    Address address(curl_url(), curl_url_cleanup);
    // c_str() would end at a zero byte, and curl would judge only the text before it.
    if (text.find('\0') != text.npos) return std::nullopt;
    if (curl_url_set(address.get(), CURLUPART_URL, uri.text.c_str(), CURLU_NON_SUPPORT_SCHEME) != CURLUE_OK)
        return std::nullopt;
    uri.scheme = Part(address.get(), CURLUPART_SCHEME);
    uri.host = Part(address.get(), CURLUPART_HOST);
    uri.port = Part(address.get(), CURLUPART_PORT);
    uri.path = Part(address.get(), CURLUPART_PATH);
    uri.query = Part(address.get(), CURLUPART_QUERY);
    return uri;
}

std::string Uri::Resolve(const std::string& base, const std::string& address) {
    Address whole(curl_url(), curl_url_cleanup);
    curl_url_set(whole.get(), CURLUPART_URL, base.c_str(), CURLU_NON_SUPPORT_SCHEME);
    // A second address set on the same handle is resolved against the first: "../c.png" on the
    // path "/a/b.html" gives "/c.png".
    if (curl_url_set(whole.get(), CURLUPART_URL, address.c_str(), CURLU_NON_SUPPORT_SCHEME) != CURLUE_OK) return "";
    return Part(whole.get(), CURLUPART_URL);
}

// The fragment stays last: "/p?a=1#top" with "b=2" gives "/p?b=2#top". A "?" after the "#" belongs
// to the fragment, so the cut is at whichever comes first.
std::string Uri::WithQuery(std::string_view query) const {
    size_t end = text.find('#');
    std::string result = text.substr(0, std::min(text.find('?'), end));
    if (!query.empty()) result.append("?").append(query);
    return end == text.npos ? result : result + text.substr(end);
}
