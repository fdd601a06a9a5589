#pragma once
#include <map>
#include <optional>
#include <string>

namespace Kesh {

// What goes to a server as form variables, and how its answer is read.
class IRequestDataConvert {
public:
    using Variables = std::map<std::string, std::string>;
    virtual ~IRequestDataConvert() = default;
    virtual std::string VariableToData(const Variables& variable) = 0;
    virtual std::optional<std::string> RecvDataToString(const std::string& data) = 0; // none when it can't be read
};

class RequestDataConvertUTF8 : public IRequestDataConvert {
public:
    std::string VariableToData(const Variables& variable) override; // only the values are escaped
    std::optional<std::string> RecvDataToString(const std::string& data) override { return data; }
};

} // namespace Kesh
