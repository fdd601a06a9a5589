#pragma once
#include <string>
#include <string_view>
#include <vector>

namespace Kesh {

// Cuts the text of a table into rows of cells. Cells may stand in quotes and then hold commas, line breaks and doubled
// quotes; rows that begin with "#" are remarks.
class CSVParser {
public:
    using Rows = std::vector<std::vector<std::string>>;
    static Rows CsvToArrayList(std::string_view csvtext);
    static int CountString(std::string_view strInput, std::string_view strFind);
};

} // namespace Kesh
