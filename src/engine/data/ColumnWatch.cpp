/*
 * Gathers, for each field table, the member names that records have while a ColumnWatch lives on
 * this thread, then compares them with the table in both directions. Look is static and finds the
 * live object through the thread-local pointer, so the reading code needs no reference to it.
 */
#include "engine/data/ColumnWatch.h"
#include "engine/data/Fields.h"

static thread_local ColumnWatch* watch = nullptr;

ColumnWatch::ColumnWatch(const FieldTable& elsewhere) : _elsewhere(elsewhere) {
    watch = this;
}
ColumnWatch::~ColumnWatch() {
    watch = nullptr;
}

void ColumnWatch::Look(const FieldTable& fields, Value row) {
    if (!watch || row.Size() == 0) return;
    auto& columns = watch->_columns[&fields];
    for (Value member : row) columns.emplace(member.Name());
}

std::string ColumnWatch::Missing() const {
    std::string text;
    for (auto& [table, columns] : _columns) {
        std::string missing, unread;
        for (auto& field : table->fields)
            if (!columns.contains(field.name) && !_elsewhere.Find(field.name)) missing += " " + std::string(field.name);
        for (auto& column : columns)
            if (!table->Find(column)) unread += " " + column;
        // Members that nobody reads are told only beside a missing field; alone they give no text.
        if (missing.empty()) continue;
        text += (text.empty() ? "no" : "; no") + missing;
        if (!unread.empty()) text += ", and nobody reads" + unread;
    }
    return text;
}
