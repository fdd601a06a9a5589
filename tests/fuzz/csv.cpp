/*
 * Tests the CSV reader twice: with the bytes as a whole table, and with the bytes as one quoted
 * cell that must come back unchanged.
 */
#include "framework/data/CSVUtil.h"

static void Expect(bool holds) {
    if (!holds) __builtin_trap();
}

namespace {
struct Row {
    std::string ID, path;
    int32_t count = 0;
    float share = 0;
    Clock::Time from;
    FIELDS(NoBase, ID, path, count, share, from)
};
} // namespace

// Any bytes are a table or an error, and any text fits into a quoted cell.
extern "C" int LLVMFuzzerTestOneInput(const uint8_t* data, size_t size) {
    static const bool quiet = [] {
        Report::Listen([](Severity, const std::string&) {});
        return Kesh::Log::showErrorMessage = false;
    }();
    const std::string text(reinterpret_cast<const char*>(data), size);
    try {
        auto rows = Kesh::CSVParser::CsvToArrayList(text);
        for (auto& row : rows) Expect(!row.empty());
        // The first row names the fields, so there are fewer objects than rows. For no rows,
        // ToObject has to throw, as 0 < 0 would trap.
        Expect(Kesh::CSVUtil::ToObject<Row>(text).size() < rows.size());
    } catch (const FatalError&) {
    }

    std::string cell = "\"";
    // Inside quotes a quote is doubled: a"b becomes a""b.
    for (char letter : text) cell += letter == '"' ? "\"\"" : std::string(1, letter);
    auto rows = Kesh::CSVParser::CsvToArrayList("first\n1," + cell + "\" ,last");
    Expect(rows.size() == 2 && rows[1] == std::vector<std::string>{"1", text, "last"});
    // quiet holds the assigned false, so this is 0.
    return quiet;
}
