/*
 * Keeps a map from an address's path to the function that answers it, so host and query do not
 * count in the choice; a fixed answer is stored as a function that returns a copy.
 */
#include "engine/net/HttpStandIn.h"
#include "engine/core/PerRun.h"
#include "engine/net/Uri.h"

#include <map>

static PerRun<std::map<std::string, HttpStandIn::Server>> servers;

void HttpStandIn::Set(const std::string& path, Answer answer) {
    (*servers)[path] = [answer = std::move(answer)](const Call&) { return answer; };
}

void HttpStandIn::Set(const std::string& path, Server server) {
    (*servers)[path] = std::move(server);
}

void HttpStandIn::Clear() {
    servers->clear();
}

bool HttpStandIn::IsUsed() {
    return !servers->empty();
}

HttpStandIn::Answer HttpStandIn::Ask(const Call& call) {
    auto uri = Uri::Parse(call.url);
    auto found = uri ? servers->find(uri->path) : servers->end();
    // An address that cannot be parsed also gets status 0 and this text.
    return found == servers->end() ? Answer{0, "no answer is set for " + call.url} : found->second(call);
}
