// Lists of which only the rows exist that can be seen.
#include "Fixture.h"

#include "engine/data/Format.h"
#include "engine/ui/ScrollView.h"
#include "ui/layout/LongList.h"

using namespace Game;

// Scrolls a list of 1000 places from one end to the other and reads from the scene which rows are
// seen and where. LongList gets one function that makes a row and one that fills it for a place;
// here filling only names the row after its place, so RowsIn can tell them apart.
struct Lists : WidgetTest {
    // The rows that can be seen, and how far below the upper edge of the view each begins.
    static std::string RowsIn(const ScrollView& list) {
        const SceneObject& view = *list.content->Parent();
        std::map<int, std::string> rows;
        for (size_t i = 0; i < list.content->ChildCount(); ++i) {
            const SceneObject& row = *list.content->Child(i);
            // The scene's y grows upwards, so the sign is turned to get a depth.
            const float depth = -view.ToLocal(row.ToWorld(Vector3(row.Rectangle().Max()))).y;
            // Rows seen only in part count too: one of 90 at -50 still shows 40.
            if (row.IsActive() && depth > -row.Size().y && depth < view.Size().y)
                rows[int(std::round(depth))] += row.Name();
        }
        std::string all;
        for (auto& [depth, names] : rows) all += Format("{0} at {1}, ", names, depth);
        return all;
    }
};

TEST_F(Lists, ThatAreLongPlaceTheirRowsWhateverTheirFilesSay) {
    for (const std::string anchor : {"center", "top", "bottom"}) {
        const auto view = Put<ScrollView>(R"({ "from": "Control/List", "rect": { "size": [640, 250] } })");
        const auto content = view->content; // it has a layout
        LongList list(
            [&] {
                const auto row = Put(R"({ "rect": { "anchor": ")" + anchor + R"(", "size": [600, 90] } })");
                row->SetParent(content, Keep::local);
                return row;
            },
            [&](size_t row, int place) { content->Child(row)->SetName(Format("{0}", place)); }, 10);
        const auto rowsAt = [&](float position) {
            view->SetVerticalPosition(position);
            // Show has to be called in each frame, and the list gets three to settle after a jump.
            for (int frame = 0; frame < 3; ++frame) {
                list.Show(*content, 1000);
                Step();
            }
            return RowsIn(*view);
        };
        rowsAt(1);
        // A row of 90 begins every 100. The last ends at 240, 10 above the lower edge of the view.
        EXPECT_EQ(rowsAt(0), "997 at -50, 998 at 50, 999 at 150, ") << anchor;
        EXPECT_EQ(rowsAt(1), "0 at 10, 1 at 110, 2 at 210, ") << anchor;
    }
}
