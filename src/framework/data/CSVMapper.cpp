/*
 * Turns parsed rows into records. ToObject calls Parse to split the text and take the column
 * names, then FillAll to walk the rows; each row comes back to ToObject's callback and goes on to
 * Fill, which has the importer for a field's type write the cell. Rows and names are members, so
 * each Parse replaces those of the call before.
 */
#include "framework/data/CSVMapper.h"
#include "framework/log/Log.h"

namespace Kesh {

void CSVMapper::UnRegisterImporters() {
    importerTable.clear();
    RegisterImporter<std::string>(StringToString);
}

void CSVMapper::Parse(std::string_view str) {
    csvRawData = CSVParser::CsvToArrayList(str);
    Log::Assert(!csvRawData.empty(), "CsvHeaderError");
    csvFieldName.clear();
    // The names end at the first empty header cell: of "id,name,,note" only id and name count, and
    // Fill passes over the cells beyond.
    for (size_t i = 0; !csvRawData.empty() && i < csvRawData[0].size() && !csvRawData[0][i].empty(); ++i)
        csvFieldName.push_back(csvRawData[0][i]);
}

void CSVMapper::FillAll(const std::function<void(const std::vector<std::string>& row)>& fill) {
    for (size_t line = 1; line < csvRawData.size(); ++line) {
        auto& row = csvRawData[line];
        if (ignoreEmptyLine && std::ranges::all_of(row, &std::string::empty)) continue;
        try {
            fill(row);
        } catch (const std::exception& error) {
            // The number counts parsed rows, with the header as 0, so remarks and quoted line
            // breaks shift it against the text.
            Log::Warning("CSVエラー line:{0} e:{1}", line, error.what());
            throw;
        }
    }
}

void CSVMapper::Fill(const std::vector<std::string>& row, const Columns& columns, Dictionary* dictionary) {
    for (size_t i = 0; i < row.size() && i < csvFieldName.size(); ++i) {
        const std::string& name = csvFieldName[i];
        if (name.find('#') != name.npos) continue;
        if (auto column = columns.find(name); column != columns.end()) {
            auto& [field, type] = column->second;
            auto importer = importerTable.find(*type);
            Log::Assert(importer != importerTable.end(), "{0}型へ変換できません。", ClassInfo::FullNameOf(*type));
            importer->second(row[i], field);
        } else if (dictionary && !dictionary->emplace(name, row[i]).second) {
            throw FatalError("the column " + name + " stands there twice");
        }
    }
}

} // namespace Kesh
