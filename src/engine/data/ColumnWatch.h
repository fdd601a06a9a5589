#pragma once
#include "engine/data/Value.h"

#include <map>
#include <set>

class FieldTable;

// For developers: while it lives, it looks at all records that this thread reads from JSON. A field that no row of a
// whole text had is mostly spelled wrongly, here or there.
class ColumnWatch {
public:
    explicit ColumnWatch(const FieldTable& elsewhere); // these fields come from somewhere else
    ~ColumnWatch();
    ColumnWatch(const ColumnWatch&) = delete;

    std::string Missing() const; // fields that no row had, and members that no field reads; empty when all are there

    static void Look(const FieldTable& fields, Value row);

private:
    const FieldTable& _elsewhere;
    std::map<const FieldTable*, std::set<std::string, std::less<>>> _columns; // of all rows for one kind of record
};
