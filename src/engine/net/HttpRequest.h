#pragma once
#include "engine/core/Shared.h"

#include <cstdint>
#include <functional>
#include <string>
#include <utility>
#include <vector>

struct Transfer;

// One HTTP request. It starts when it is made; ask it once a frame whether it is done. Letting go of the handle aborts
// it. Nothing is cached or tried again, certificates are checked, and a GET also reads "file:" addresses.
class HttpRequest {
public:
    using Form = std::vector<std::pair<std::string, std::string>>;

    // The last step of a GET that went well. It runs on the network's thread; what it throws is the request's error.
    using Finish = std::function<void(std::string& body)>;

    static Shared<HttpRequest> Get(std::string url, Finish finish = nullptr);
    static Shared<HttpRequest> Post(std::string url, const Form& form, float timeout = 30);
    static Shared<HttpRequest> PostBytes(std::string url, std::string bytes, std::string contentType, float timeout);

    explicit HttpRequest(std::shared_ptr<Transfer> transfer);
    ~HttpRequest();

    bool IsDone() const;
    float Progress() const; // 0 to 1; grows whenever bytes arrive, also when their number is not known

    // The rest can be read when the request is done.
    const std::string& Error() const; // empty when all went well; an error status is an error too
    int64_t Status() const;           // 0 when no whole answer came, and for a file
    const std::string& Body() const;  // untouched, whatever the status

    // For tests: no request waits longer than this for its server. 0 goes back to the usual times.
    static void LimitTimeouts(float seconds);
    // For tests: what a server answers to a POST is seen so much later, in the game's time.
    static void DelayAnswers(float seconds);

private:
    std::shared_ptr<Transfer> _transfer;
};
