#pragma once
#include "engine/scene/ClassInfo.h"
#include "framework/data/CSVParser.h"

#include <functional>
#include <map>
#include <typeindex>
#include <unordered_map>

namespace Kesh {

template <class Value> using ImporterFunc = std::function<Value(const std::string& cell)>;
using InternalImporterFunc = std::function<void(const std::string& cell, void* field)>;

// Makes records of a table's rows. The first row names the fields; an importer for a field's type reads its cells. A
// name with "#" in it marks a column of remarks.
class CSVMapper {
public:
    CSVMapper() { UnRegisterImporters(); }

    bool ignoreEmptyLine = false;

    template <class Value> void RegisterImporter(ImporterFunc<Value> importer) {
        importerTable[typeid(Value)] = [importer](const std::string& cell, void* field) {
            *static_cast<Value*>(field) = importer(cell);
        };
    }
    void UnRegisterImporters(); // but the one for texts
    static std::string StringToString(const std::string& str) { return str; }

    // T is a record with a FIELDS line, or a map of texts.
    template <class T> std::vector<T> ToObject(std::string_view str);

private:
    struct Column { // a field of the record
        void* field;
        const std::type_info* type;
    };
    using Columns = std::unordered_map<std::string_view, Column>;
    using Dictionary = std::map<std::string, std::string>;

    void Parse(std::string_view str);
    void FillAll(const std::function<void(const std::vector<std::string>& row)>& fill);
    void Fill(const std::vector<std::string>& row, const Columns& columns, Dictionary* dictionary);

    CSVParser::Rows csvRawData;
    std::vector<std::string> csvFieldName;
    std::unordered_map<std::type_index, InternalImporterFunc> importerTable;
};

template <class T> std::vector<T> CSVMapper::ToObject(std::string_view str) {
    Parse(str);
    std::vector<T> records;
    FillAll([&](const std::vector<std::string>& row) {
        T record{};
        if constexpr (std::is_same_v<T, Dictionary>) {
            Fill(row, {}, &record);
        } else {
            Columns columns;
            record.VisitFields([&]<class F>(std::string_view name, F& field) { columns[name] = {&field, &typeid(F)}; });
            Fill(row, columns, nullptr);
        }
        records.push_back(std::move(record));
    });
    return records;
}

} // namespace Kesh
