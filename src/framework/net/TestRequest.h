#pragma once
#include "framework/net/RequestParam.h"

namespace Kesh::Test {

// Posts what is put into it, and takes every answer.
class TestRequest : public RequestParam {
public:
    std::string url;
    Action<const std::string&> endAction; // with the answer
    std::string& operator[](const std::string& name) { return postVariable[name]; }

    std::string GetURL() override { return url; }
    RequestHttpString::Variables GetVariable() override { return postVariable; }
    bool Verification(const std::string& recvstring) override {
        recvString = recvstring;
        return true;
    }
    void OnSuccess() override { endAction(recvString); }

private:
    RequestHttpString::Variables postVariable;
    std::string recvString;
};

} // namespace Kesh::Test
