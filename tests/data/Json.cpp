/*
 * Reads records from JSON and writes them back, using the names listed in FIELDS. Fields that are
 * missing keep their defaults and unknown ones are skipped, while damaged text or a value that
 * does not fit throws a FatalError.
 */
#include "engine/core/Report.h"
#include "engine/data/Fields.h"

#include <gtest/gtest.h>

namespace {
enum class Kind : int { red, blue = 3 };
struct Item {
    int count = 1;
    std::string name;
    FIELDS(NoBase, count, name)
};
// FIELDS names Item as the base, so the inherited count and name are read too, and written before
// its own fields.
struct Bag : Item {
    std::vector<Item> items;
    Kind kind = Kind::red;
    float weight = 0.1f;
    int64_t id = 0;
    uint64_t mask = 0;
    Color color;
    bool open = false;
    FIELDS(Item, items, kind, weight, id, mask, color, open)
};
} // namespace

TEST(Json, FillsRecordsByName) {
    // Numbers and texts are taken for each other, and 1 for true. The id is 2^53 + 1, which would
    // change if it passed through a double.
    auto bag = FromJson<Bag>(std::string_view(R"({"count": "7", "other": [1], "name": 12, "items": [{"count": 2}, {}],
        "kind": 3, "weight": 0.3, "id": 9007199254740993, "mask": 18446744073709551615, "open": 1})"));
    EXPECT_EQ(bag.count, 7);
    EXPECT_EQ(bag.name, "12");
    EXPECT_EQ(bag.items.at(0).count, 2);
    EXPECT_EQ(bag.items.at(1).count, 1);
    EXPECT_EQ(bag.kind, Kind::blue);
    EXPECT_EQ(bag.id, 9007199254740993);
    EXPECT_EQ(bag.mask, ~uint64_t());
    EXPECT_TRUE(bag.open);
    EXPECT_EQ(ToJson(bag),
        R"({"count":7,"name":"12","items":[{"count":2,"name":""},{"count":1,"name":""}],"kind":3,)"
        R"("weight":0.3,"id":9007199254740993,"mask":18446744073709551615,"color":"#FFFFFFFF","open":true})");
    EXPECT_EQ(FromJson<Bag>(std::string_view(ToJson(bag))).weight, 0.3f);
    // A null empties lists and texts and is no error.
    auto empty = FromJson<Bag>(std::string_view(R"({"items": null, "name": null})"));
    EXPECT_TRUE(empty.items.empty() && empty.name.empty());
}

TEST(Json, KeepsTextsWithEverythingInThem) {
    std::string odd = "\"\\\n\t\x01/翠🌙";
    EXPECT_EQ(FromJson<Item>(std::string_view(ToJson(Item{1, odd}))).name, odd);
    // The two halves of a surrogate pair become one character.
    EXPECT_EQ(Document::Parse(R"("\u7fe0\ud83c\udf19")")->Root().Text(), "翠🌙");
}

TEST(Json, DamagedTextsAreErrors) {
    for (std::string text : {"", "{", "{\"a\":}", "[1,]", "{\"count\": {}}", "{\"count\": \"x\"}", "{\"items\": 5}",
             "7", "{\"count\": 1e99}", "\"\xff\""})
        EXPECT_THROW(FromJson<Bag>(std::string_view(text)), FatalError) << text;
    // Such deep nesting has to end in an error before it uses up the stack.
    EXPECT_THROW(Document::Parse(std::string(100000, '[')), FatalError);
}
