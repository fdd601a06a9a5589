/*
 * Splits a table by cutting pieces off the front of a view; only the finished cells are copies.
 * CsvToArrayList has TakeRow cut off a row and TakeCell cut the cells off that row. TakeCell tries
 * TakeQuoted where a cell begins with a quote, and falls back to the plain text up to the comma
 * when the quotes don't fit.
 */
#include "framework/data/CSVParser.h"
#include "engine/data/TextTools.h"
#include "framework/log/Log.h"

namespace Kesh {
namespace {
std::string_view TrimLineBreaks(std::string_view text) {
    auto from = text.find_first_not_of("\r\n");
    return from == text.npos ? "" : text.substr(from, text.find_last_not_of("\r\n") + 1 - from);
}

// One row, over as many lines as its quotes keep open; it is taken off the text.
std::string_view TakeRow(std::string_view& text, std::string_view whole) {
    size_t end = 0;
    for (int quotes = 0;;) {
        size_t next = std::min(text.find('\n', end), text.size() - 1) + 1;
        quotes += CSVParser::CountString(text.substr(end, next - end), "\"");
        end = next;
        // A doubled quote counts as two, so an even sum means that no quote is open: a,"x has one
        // and draws in the next line, while "a ""b""" has six and ends here.
        if (quotes % 2 == 0) break;
        if (end < text.size()) continue;
        Log::Error("CSV解析エラー\n{0}", whole);
        break;
    }
    auto row = text.substr(0, end);
    text.remove_prefix(end);
    return row;
}

// The text in the quotes that a cell begins with, and what follows up to the next comma; false when the quotes don't
// fill the cell.
bool TakeQuoted(std::string_view& row, std::string& cell) {
    size_t at = 1;
    // For "a ""b""",c the rounds add a and a quote, then b and a quote, then nothing, and stop at
    // the comma behind the last quote.
    for (;; ++at) {
        size_t quote = row.find('"', at);
        if (quote == row.npos) return false;
        cell += row.substr(at, quote - at);
        at = quote + 1;
        if (at == row.size() || row[at] != '"') break;
        cell += '"';
    }
    size_t comma = std::min(row.find(',', at), row.size());
    if (!TextTools::Trim(row.substr(at, comma - at)).empty()) return false;
    row.remove_prefix(comma);
    return true;
}

std::string TakeCell(std::string_view& row) {
    size_t comma = std::min(row.find(','), row.size());
    std::string_view plain = TextTools::Trim(row.substr(0, comma));
    if (plain.starts_with('"')) {
        std::string_view rest = row.substr(size_t(plain.data() - row.data()));
        // Works on a copy of the view, so a failed try leaves the row whole for the plain reading
        // below.
        if (std::string cell; TakeQuoted(rest, cell)) {
            row = rest;
            return cell;
        }
    }
    row.remove_prefix(comma);
    return std::string(plain);
}
} // namespace

CSVParser::Rows CSVParser::CsvToArrayList(std::string_view csvtext) {
    const std::string_view whole = TrimLineBreaks(csvtext);
    Rows rows;
    std::string_view text = whole;
    // Runs at least once: an empty text gives one row with one empty cell, as an empty line within
    // the text does.
    do {
        std::string_view row = text.empty() ? text : TrimLineBreaks(TakeRow(text, whole));
        std::vector<std::string> cells{TakeCell(row)};
        // TakeCell leaves the row empty or at a comma, so a closing comma adds an empty cell: "a,"
        // makes two.
        while (!row.empty()) {
            row.remove_prefix(1); // the comma
            cells.push_back(TakeCell(row));
        }
        if (!cells[0].starts_with('#')) rows.push_back(std::move(cells));
    } while (!text.empty());
    return rows;
}

int CSVParser::CountString(std::string_view strInput, std::string_view strFind) {
    int count = 0;
    // The search moves on by one place, so overlapping finds count too: "aa" is found twice in
    // "aaa".
    for (size_t at = 0; (at = strInput.find(strFind, at)) != strInput.npos; ++at) ++count;
    return count;
}

} // namespace Kesh
