// Tables and JSON texts, and the records made of them.
#include "framework/data/CSVUtil.h"
#include "framework/data/JsonUtil.h"
#include "harness/TestGame.h"

#include <gmock/gmock.h>

using namespace Kesh;
using testing::ElementsAre;
using testing::EndsWith;
using testing::HasSubstr;

namespace {
// Checks the way from text to records in its stages: cutting into cells, matching columns to
// fields, converting values, and reporting what fails. A failure in a table is reported where it
// arises and again by the outer call with the full text, and then thrown. JSON goes through its
// own calls, where the caller chooses between an exception and an empty result.
struct Item {
    // The defaults differ from empty and zero, so a field that was not touched can be told from
    // one that was set to nothing.
    std::string ID, path = "none";
    int32_t count = 7;
    int64_t total = 0;
    float share = 0;
    bool open = false;
    Clock::Time from;
    FIELDS(NoBase, ID, path, count, total, share, open, from)
};
struct Receipt {
    std::string id;
    int price = 0;
    FIELDS(NoBase, id, price)
};
using Tables = TestGame;
} // namespace

TEST_F(Tables, RowsAreCutIntoCells) {
    // Empty lines at both ends vanish, but one in the middle becomes a row with a single empty
    // cell. Blanks around a cell are cut off unless they stand within quotes. A line whose first
    // cell begins with # is dropped, even if the cell is quoted or indented; in a later cell the
    // sign is plain text.
    const std::pair<std::string, CSVParser::Rows> cases[] = {
        {"", {{""}}},
        {"\r\nID,path\r\nID_A,/a.png\r\n\r\n", {{"ID", "path"}, {"ID_A", "/a.png"}}},
        {"a\n\nb", {{"a"}, {""}, {"b"}}},
        {" a , b\t,,", {{"a", "b", "", ""}}},
        {"\"a, \"\"b\"\" \" ,c", {{"a, \"b\" ", "c"}}},
        {"\"one\r\ntwo\",x\ny", {{"one\r\ntwo", "x"}, {"y"}}},
        {"say \"a\" b,\"a\"b,\"a\"b\"\"", {{"say \"a\" b", "\"a\"b", "\"a\"b\"\""}}}, // quotes inside a plain cell stay
        {"a\n#b,c\n  # d\n\"#e\",f\ng,#h", {{"a"}, {"g", "#h"}}},
    };
    for (auto& [text, rows] : cases) EXPECT_EQ(CSVParser::CsvToArrayList(text), rows) << text;
}

TEST_F(Tables, RecordsTakeTheColumnsOfTheirFields) {
    // The empty heading ends the table, so the path column after it is not read and path keeps
    // "none".
    auto items = CSVUtil::ToObject<Item>("ID,#memo,count,unknown,total,share,from,,path\n"
                                         "A,x, -3 ,y,9000000000,0.25,2019-05-30 14:00:00,z,never read\n"
                                         "B,x,NULL,y,null,Null,9999-12-31 23:59:59\n"
                                         "C");
    ASSERT_EQ(items.size(), 3u);
    // The cell NULL sets the count to 0, while the row "C", which has no such cell, keeps the
    // default 7.
    EXPECT_THAT((std::vector{items[0].count, items[1].count, items[2].count}), ElementsAre(-3, 0, 7));
    EXPECT_EQ(items[0].total, 9000000000);
    EXPECT_EQ(items[0].share, 0.25f);
    EXPECT_EQ(items[0].path, "none");
    EXPECT_EQ(Format("{0:yyyy-MM-dd HH:mm:ss}", items[0].from), "2019-05-30 14:00:00");
    EXPECT_EQ(Format("{0:yyyy-MM-dd HH:mm:ss}", items[1].from), "9999-12-31 23:59:59");

    using Dictionary = std::map<std::string, std::string>;
    EXPECT_THAT(CSVUtil::ToObject<Dictionary>("a,b\n1,2"), ElementsAre(Dictionary{{"a", "1"}, {"b", "2"}}));
    EXPECT_TRUE(CSVUtil::ToObject<Item>("").empty());

    CSVMapper mapper;
    mapper.ignoreEmptyLine = true;
    EXPECT_EQ(mapper.ToObject<Item>("ID\nA\n\nB").size(), 2u);
}

TEST_F(Tables, DamageIsAnErrorWithItsLine) {
    const std::pair<std::string, std::string> cases[] = {
        {"ID,count\n#\nA,1\nB,", "CSVエラー line:2 e:"},
        {"ID,count\nA,99999999999", "CSVエラー line:1 e:"},
        {"open\ntrue", "bool型へ変換できません。"},
        {"from\n2019/05/30 14:00:00", "convertStringToDateTime str:2019/05/30 14:00:00 Failure e:"},
        {"from\n2019-02-30 14:00:00", "convertStringToDateTime"},
        {"ID\n\"A\nB\nC", "CSV解析エラー\nID\n\"A\nB\nC"},
        {"#only\n#remarks", "CsvHeaderError"},
    };
    for (auto& [text, first] : cases) {
        EXPECT_THROW(CSVUtil::ToObject<Item>(text), FatalError) << text;
        auto reports = Reports();
        ASSERT_FALSE(reports.empty());
        EXPECT_THAT(reports[0], HasSubstr(first));
        // The first report names the cause, the last one comes from the outer call and ends with
        // the whole text.
        EXPECT_THAT(reports.back(), HasSubstr("ToObject Failure e:"));
        EXPECT_THAT(reports.back(), EndsWith("text:" + text));
    }
    using Dictionary = std::map<std::string, std::string>;
    // Two columns of the same name cannot both be kept in a dictionary.
    EXPECT_THROW(CSVUtil::ToObject<Dictionary>("a,a\n1,2"), FatalError);
    EXPECT_EQ(Reports().size(), 2u);
}

TEST_F(Tables, JsonFailuresAreToldAsAsked) {
    EXPECT_EQ(JsonUtil::FromJson<Receipt>("{\"price\":3,\"other\":1}", true)->price, 3);
    EXPECT_EQ(JsonUtil::ToJson(Receipt{"a", 1}, false, true), "{\"id\":\"a\",\"price\":1}");

    // The missing quotes around the last value break the text. With lengthOnly the report gives
    // its 29 characters as a number and none of its content.
    const std::string damaged = "{\"id\":\"a\",\"signature\":SECRET}";
    EXPECT_FALSE(JsonUtil::FromJson<Receipt>(damaged, false));
    EXPECT_THAT(Reports(), ElementsAre(HasSubstr("FromJson Error\n\n---" + damaged + "\n---\n")));
    EXPECT_THROW(JsonUtil::FromJson<Receipt>(damaged, true), FatalError);
    EXPECT_THAT(Reports(), ElementsAre(HasSubstr("Error")));
    EXPECT_FALSE(JsonUtil::FromJson<Receipt>(damaged, false, JsonUtil::LogText::lengthOnly));
    EXPECT_THAT(
        Reports(), ElementsAre(testing::AllOf(HasSubstr("---29 characters\n"), testing::Not(HasSubstr("SECRET")))));

    const std::string longest(1024, 'x');
    // Exactly 1024 characters pass unchanged; one more is cut off and replaced by three dots.
    EXPECT_EQ(JsonUtil::SplitJsonErrorString(longest), longest);
    EXPECT_EQ(JsonUtil::SplitJsonErrorString(longest + "y"), longest + "...");
}
