/*
 * Checks where the inventory grid puts its cells for different views and canvas shapes. Lay writes
 * a small scene as JSON, loads it and waits until the grid is laid out. The tests then read
 * positions and sizes through Grid and PlaceOf. The canvas argument sets the shape, high or wide,
 * by which the layout is chosen, and the view sets the room for the cells.
 */
#include <fmt/format.h>

#include "engine/types/DefineType.h"
#include "meta/barrack/UIInventoryLayout.h"
#include "shell/SceneFixture.h"

namespace meta {
namespace {

struct InventoryLayoutTest : SceneFixture {
    // Lays out cells of 100 x 100, 10 apart, in a view of this size.
    void Lay(int count, glm::vec2 view, const std::string& canvas) {
        std::string cells;
        for (int i = 0; i < count; i++) cells += fmt::format(R"("{}": {{ "rect": "center 100 100" }},)", i);
        // The number gives each call a scene name of its own, so a test can lay out several grids.
        // The lambda copies its values and doesn't depend on the locals of this call.
        engine.resources.Add("Scenes/grid" + std::to_string(++scenes), [=] {
            return fmt::format(
                R"({{ "children": {{ "Canvas": {{ "Canvas": {{}}, "children": {{
                        "Shape": {{ "rect": "center {2}" }},
                        "View": {{ "rect": "center {0} {1}", "children": {{ "Grid": {{
                            "rect": "top 0",
                            "UIInventoryLayout": {{
                                "viewportRectTransform": "View", "canvasRect": "Shape", "isInventoryStyle": false,
                                "settings": {{ "Spacing": [10, 10], "left": 5, "right": 5, "top": 20, "bottom": 20 }},
                            }},
                            "children": {{ {3} }},
                        }} }} }},
                    }} }} }} }})",
                view.x, view.y, canvas, cells);
        });
        engine.scenes.Load("grid" + std::to_string(scenes));
        Wait(0.1f);
    }
    engine::RectTransform& Grid() const { return Find<UIInventoryLayout>().GetRect(); }
    // Children stand in the order of the JSON, so the index is the number of the cell. Positions
    // are those of the cell centres, with Y negative downwards.
    glm::vec2 PlaceOf(size_t cell) const {
        return engine::As<engine::RectTransform>(&Grid().GetSceneObject().GetChildren()[cell]->GetTransform())
            ->GetAnchoredPosition();
    }

    int scenes = 0;
};

TEST_F(InventoryLayoutTest, FillsTheWidthWithFourInARow) {
    // Four columns have (840 - 5 - 5 - 3 * 10) / 4 = 200 units each. The first centre is at 5 +
    // 100 and 20 + 100, and the next column or row is 210 further. Two rows make 20 + 2 * 200 + 10
    // + 20 = 450.
    Lay(6, {840, 600}, "600 1000");
    // The cells are scaled to 200 x 200.
    EXPECT_EQ(PlaceOf(0), glm::vec2(105, -120));
    EXPECT_EQ(PlaceOf(5), glm::vec2(315, -330));
    EXPECT_EQ(Grid().GetSize().y, 450);
    EXPECT_EQ(Grid().GetSceneObject().GetChildren()[0]->GetTransform().GetLocalScale().x, 2);
}

TEST_F(InventoryLayoutTest, SpreadsThemOverHighScreens) {
    // In the first view eight rows share 300 spare units. In the taller one each row gets the maximum of 50.
    Lay(32, {840, 1350}, "500 1000");
    // 300 / 8 = 37.5 is cut to 37 above the first row but kept whole between rows.
    EXPECT_EQ(PlaceOf(0).y, -120 - 37);
    EXPECT_EQ(PlaceOf(4).y, PlaceOf(0).y - 210 - 37.5f);
    Lay(32, {840, 1650}, "500 1000");
    EXPECT_EQ(PlaceOf(4).y, PlaceOf(0).y - 210 - 50);
    Lay(0, {840, 1650}, "500 1000");
    // The height counts one gap less than there are rows, so without rows the two margins lose one
    // spacing.
    EXPECT_EQ(Grid().GetSize().y, 20 + 20 - 10);
}

TEST_F(InventoryLayoutTest, HasTwoRowsWhereItIsWide) {
    // Two rows share the height: (450 - 20 - 20 - 10) / 2 = 200. Four columns of 210 fit into the
    // width, so cell 4 starts the second row.
    Lay(7, {1000, 450}, "2000 1000");
    EXPECT_EQ(PlaceOf(0).x, PlaceOf(4).x);
    EXPECT_EQ(PlaceOf(0).y - PlaceOf(4).y, 210);
    // There is one column even if no cell fits.
    Lay(3, {60, 450}, "2000 1000");
    EXPECT_EQ(PlaceOf(0).x, PlaceOf(1).x);
}

}  // namespace
}  // namespace meta
