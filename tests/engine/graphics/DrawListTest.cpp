/*
 * Checks how a draw list joins items into draw calls, leaves out unseen ones and reuses its
 * vertices. Tests fill the list, Draw runs it through one frame, and the device's statistics for
 * that frame give the result. Nothing here looks at pixels.
 */
#include "engine/graphics/DrawList.h"

#include <glm/gtc/matrix_transform.hpp>

#include "engine/graphics/GraphicsDevice.h"
#include "engine/graphics/ImageMesh.h"

namespace engine {
namespace {

struct DrawListTest : testing::Test {
    GraphicsDevice device{1000, 1000};
    CameraView view;
    DrawList list;
    Material back{Shader::GetBuiltIn("UI")};
    Material text{Shader::GetBuiltIn("Text")};
    Mesh mesh;

    DrawListTest() {
        // Half the height is 500 and the center is at 500, so world units match the 1000 x 1000
        // pixels.
        view.isOrthographic = true;
        view.orthographicSize = 500;
        view.position = {500, 500, -10};
        view.pictureSize = {1000, 1000};
        BuildSimpleImage(mesh, {.rect = {0, 0, 100, 20}});
    }

    DrawItem At(Material& material, float x, float y) {
        return {.mesh = &mesh, .material = &material, .matrix = glm::translate(glm::mat4(1), {x, y, 0})};
    }
    int Draw() {
        device.BeginFrame();
        // Drawing does not empty the list, so a test that wants other content clears it first.
        list.Draw(device, view);
        device.EndFrame();
        return device.GetStatistics().drawCalls;
    }
};

// Rows are 25 apart and quads 20 high, so rows never touch. The 80 items can therefore become one
// call of backs followed by one of texts.
TEST_F(DrawListTest, JoinsRowsOfDifferentMaterials) {
    for (int row = 0; row < 40; ++row) {
        list.Add(At(back, 0, static_cast<float>(row) * 25));
        list.Add(At(text, 0, static_cast<float>(row) * 25));
    }
    EXPECT_EQ(Draw(), 2);
    EXPECT_EQ(device.GetStatistics().vertices, 40 * 2 * 4);
    EXPECT_GT(device.GetStatistics().glCalls, 0);
}

// The text spans 50 to 150 and overlaps both backs. Joining the backs would put the second one
// under the text.
TEST_F(DrawListTest, KeepsTheOrderOfWhatOverlaps) {
    list.Add(At(back, 0, 0));
    list.Add(At(text, 50, 0));
    list.Add(At(back, 100, 0));
    EXPECT_EQ(Draw(), 3);
}

TEST_F(DrawListTest, JoinsEqualMaterialsUntilOneChanges) {
    Material copy(back);
    const int color = GetNameId("_Anything");
    const auto fill = [&] {
        list.Clear();
        list.Add(At(back, 0, 0));
        list.Add(At(copy, 0, 10));
    };
    fill();
    EXPECT_EQ(Draw(), 1);
    copy.SetFloat(color, 1);
    fill();
    EXPECT_EQ(Draw(), 2);
}

TEST_F(DrawListTest, LeavesOutWhatIsNotSeen) {
    DrawItem item = At(back, 0, 0);
    item.clip = PixelRect{0, 0, 500, 500};
    list.Add(item);  // inside its clip, which changes nothing
    list.Add(At(back, 300, 300));
    list.Add(At(back, 1000, 0));  // beside the screen
    item.matrix = glm::translate(glm::mat4(1), {600, 0, 0});
    list.Add(item);  // outside its clip
    item.matrix = glm::mat4(1);
    item.alpha = 0;
    list.Add(item);
    EXPECT_EQ(Draw(), 1);
    // Two visible quads of four vertices remain. They share one call although just one of them has
    // a clip.
    EXPECT_EQ(device.GetStatistics().vertices, 8);
}

TEST_F(DrawListTest, BuildsNothingForAStillPicture) {
    const auto fill = [&](float x) {
        list.Clear();
        DrawItem item = At(back, x, 0);
        item.clip = PixelRect{0, 0, 500, 500};
        list.Add(item);
    };
    fill(0);
    Draw();
    const uint32_t built = list.GetBuildCount();
    fill(0);
    EXPECT_EQ(Draw(), 1);
    EXPECT_EQ(list.GetBuildCount(), built);
    // The still picture is drawn again, but from the vertices of the frame before, so none are
    // counted.
    EXPECT_EQ(device.GetStatistics().vertices, 0);

    // The item still has the same mesh pointer and place, so the list must notice the edit inside
    // the mesh.
    mesh.EditVertices()[0].color = {1, 2, 3, 4};
    fill(0);
    Draw();
    EXPECT_EQ(list.GetBuildCount(), built + 1);
    fill(5);
    Draw();
    EXPECT_EQ(list.GetBuildCount(), built + 2);
    // The list is not refilled here: moving the camera is enough to force a new build.
    view.position.x += 1;
    Draw();
    EXPECT_EQ(list.GetBuildCount(), built + 3);
}

}  // namespace
}  // namespace engine
