/*
 * Checks how a camera maps world points to the screen and back. A point goes through
 * WorldToScreen, then returns through ScreenToWorld and ScreenToRay, with and without perspective.
 * A second test replaces the projection and the world-to-camera matrix to see that both are
 * honoured.
 */
#include "engine/graphics/CameraView.h"

#include <cmath>
#include <glm/gtc/matrix_transform.hpp>

namespace engine {
namespace {

void ExpectNear(const glm::vec3& actual, const glm::vec3& expected, float tolerance = 1e-3f) {
    for (int i = 0; i < 3; ++i) EXPECT_NEAR(actual[i], expected[i], tolerance) << "component " << i;
}

TEST(CameraViewTest, FindsThePlaceOnTheScreenAndBack) {
    CameraView view;
    view.pictureSize = {1000, 500};
    view.viewport = {0.5f, 0, 0.5f, 1};
    view.position = {10, 20, -30};
    // Turned to the right by 90 degrees, the camera looks along x.
    view.rotation = glm::angleAxis(glm::radians(90.0f), glm::vec3(0, 1, 0));
    // The viewport is the right half of 1000 pixels, so its middle is at x = 500 + 250 = 750. The
    // point lies straight ahead, 5 units away.
    ExpectNear(view.WorldToScreen({15, 20, -30}), {750, 250, 5});
    EXPECT_GT(view.WorldToScreen({15, 20, -31}).x, 750) << "smaller z is further to the right";
    EXPECT_GT(view.WorldToScreen({15, 21, -30}).y, 250);
    for (const bool isOrthographic : {false, true}) {
        view.isOrthographic = isOrthographic;
        const glm::vec3 point(40, 23, -28);
        const glm::vec3 place = view.WorldToScreen(point);
        ExpectNear(view.ScreenToWorld(place), point, 0.01f);
        const Ray ray = view.ScreenToRay(place);
        // Dividing by direction.x finds the point on the ray whatever the direction's length.
        ExpectNear(ray.At((point.x - ray.origin.x) / ray.direction.x), point, 0.01f);
    }
}

TEST(CameraViewTest, ShiftsTheOpticalCenterWithAnOffCenterProjection) {
    CameraView view;
    view.pictureSize = {900, 1600};
    const float height = 2 * view.nearPlane * std::tan(glm::radians(view.fieldOfView) / 2);
    const float width = height * view.GetAspect();
    const float shift = 0.5f * width;  // moves the optical center to the right edge
    // The horizontal planes become -width and 0, which puts the axis at the right edge, at 1 in
    // the viewport.
    view.projection = PerspectiveOffCenter(-width / 2 - shift, width / 2 - shift, -height / 2, height / 2,
                                           view.nearPlane, view.farPlane);
    ExpectNear(view.WorldToViewport({0, 0, 50}), {1, 0.5f, 50});
    // Halves the depth of everything.
    view.worldToCamera = glm::scale(glm::mat4(1), {1, 1, -0.5f});
    ExpectNear(view.WorldToViewport({0, 0, 50}), {1, 0.5f, 25});
}

}  // namespace
}  // namespace engine
