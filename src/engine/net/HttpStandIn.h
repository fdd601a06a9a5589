#pragma once
#include "engine/net/HttpRequest.h"

// Takes the network's place in a test. From the first answer on no request leaves the process: one to a path without
// an answer fails.
class HttpStandIn {
public:
    struct Call {
        std::string url;
        bool isPost = false;
        HttpRequest::Form form = {};
        std::string bytes = {}, contentType = {}; // instead of the form
    };
    struct Answer {
        int64_t status = 200; // 0: no answer comes, and the body is the error text
        std::string body;
        int frames = 1; // how many frames later the request is done
    };
    using Server = std::function<Answer(const Call&)>;

    static void Set(const std::string& path, Answer answer);
    static void Set(const std::string& path, Server server);
    static void Clear(); // back to the network

    static bool IsUsed();
    static Answer Ask(const Call& call);
};
