#include "framework/net/RequestDataConvert.h"
#include "engine/data/TextTools.h"

namespace Kesh {

std::string RequestDataConvertUTF8::VariableToData(const Variables& variable) {
    std::string data;
    for (auto& [name, value] : variable) data += (data.empty() ? "" : "&") + name + "=" + TextTools::EscapeData(value);
    return data;
}

} // namespace Kesh
