#pragma once
#include "engine/net/HttpRequest.h"

// A GET whose body becomes something else: a texture, a bundle. Ask it once a frame whether it is done.
template <class T> class Download {
public:
    // Runs on the network's thread; what it throws is the download's error.
    using Make = std::function<Shared<T>(std::string body)>;

    Download(std::string url, Make make)
        : _result(std::make_shared<Shared<T>>()),
          _request(HttpRequest::Get(std::move(url),
              [result = _result, make = std::move(make)](std::string& body) { *result = make(std::move(body)); })) {}
    explicit Download(Shared<T> held) : _result(std::make_shared<Shared<T>>(std::move(held))) {} // nothing to fetch

    bool IsDone() const { return !_request || _request->IsDone(); }
    float Progress() const { return _request ? _request->Progress() : 1; }
    std::string Error() const { return _request ? _request->Error() : ""; } // empty when all went well
    Shared<T> Result() const { return IsDone() ? *_result : nullptr; }      // none after an error

private:
    Shared<Shared<T>> _result;
    Shared<HttpRequest> _request;
};
