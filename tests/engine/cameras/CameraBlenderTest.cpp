/*
 * Moves one real camera between virtual cameras and checks where it stands after each step. The
 * fixture puts "near" at x = 0 and "far" at x = 10 and sets up a blend of one second between
 * whichever cameras change places. Tests change priorities, targets or noise, and Step lets time
 * pass and returns the x that the real camera has reached. The last test looks through the
 * resulting view at the ground instead.
 */
#include "engine/cameras/CameraBlender.h"

#include <gtest/gtest.h>

#include <algorithm>
#include <cmath>

#include "engine/Engine.h"
#include "engine/scene/Camera.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/Transform.h"

namespace engine {
namespace {

struct CameraBlenderTest : testing::Test {
    // Both virtual cameras are created in the initialiser list, which works because the engine is
    // declared before them.
    CameraBlenderTest() : near(Add({0, 0, 0})), far(Add({10, 0, 0})) {
        SceneObject& object = SceneObject::Create("Camera");
        camera = &object.AddComponent<Camera>();
        blender = &object.AddComponent<CameraBlender>();
        // Null on both sides fits any pair of cameras; the 1 is the length of the blend in
        // seconds.
        blender->SetBlends({{nullptr, nullptr, 1}});
        near.priority = 1;
    }
    static VirtualCamera& Add(const glm::vec3& place) {
        auto& added = SceneObject::Create("Place").AddComponent<VirtualCamera>();
        added.GetTransform().SetPosition(place);
        return added;
    }
    // The default step is a twentieth of a second, so a blend takes 20 frames.
    float Step(float seconds = 0.05f) {
        engine.Step(seconds);
        return camera->GetTransform().GetPosition().x;
    }

    Engine engine;
    VirtualCamera& near;
    VirtualCamera& far;
    Camera* camera;
    CameraBlender* blender;
};

TEST_F(CameraBlenderTest, GoesThereAndBackWithoutAJump) {
    EXPECT_EQ(Step(), 0);
    far.priority = 2;
    far.fieldOfView = 30;
    float before = 0, largest = 0, reached = 0;
    // After 10 frames, or 0.5 s, the camera is about half way when the priorities turn round. An
    // evenly paced blend moves 0.5 in a frame, so a step of 1 or more would be a jump. The
    // remaining 2.5 s are plenty to get back to exactly 0.
    for (int frame = 0; frame < 60; ++frame) {
        if (frame == 10) far.priority = 0;  // in the middle of the blend
        const float now = Step();
        largest = std::max(largest, std::abs(now - before));
        reached = std::max(reached, now);
        before = now;
    }
    EXPECT_GT(reached, 4);
    EXPECT_LT(largest, 1);
    EXPECT_EQ(before, 0);

    far.priority = 2;
    blender->SetEnabled(false);
    blender->SetEnabled(true);
    EXPECT_EQ(Step(), 10) << "no blend after the component was enabled again";
    EXPECT_EQ(camera->fieldOfView, 30);
    Add({3, 0, 0}).priority = 2;
    // Without blends the change is a cut, so the new camera's place is reached in one step.
    blender->SetBlends({});
    EXPECT_EQ(Step(), 3) << "the latest of the cameras with the same priority";
}

TEST_F(CameraBlenderTest, FollowsInTheWorldsDirectionsAndShakes) {
    Transform& target = SceneObject::Create("Target").GetTransform();
    near.follow = &target;
    near.offset = {0, 0, -5};
    target.SetPosition({4, 0, 0});
    target.SetRotation(RotationFromAngles({0, 90, 0}));
    // The target is turned by 90 degrees about y. Had the offset turned with it, the camera would
    // stand 5 away along x and have z = 0.
    EXPECT_EQ(Step(), 4);
    EXPECT_EQ(camera->GetTransform().GetPosition().z, -5);
    near.secondsToCatchUp = 0.3f;
    target.SetPosition({8, 0, 0});
    // One step of 0.05 s against 0.3 s to catch up covers some of the way from 4 to 8, but less
    // than half.
    const float soon = Step();
    EXPECT_GT(soon, 4);
    EXPECT_LT(soon, 6);
    for (int i = 0; i < 60; ++i) Step();
    EXPECT_NEAR(Step(), 8, 0.01f);

    blender->noiseAmplitude = 8;
    blender->noiseFrequency = 2;
    // Both start at the resting place, so the spread measured below always includes it.
    float low = 8, high = 8;
    for (int i = 0; i < 40; ++i) {
        const float x = Step(0.01f);
        low = std::min(low, x);
        high = std::max(high, x);
    }
    EXPECT_NEAR(high - low, 0.3f, 0.15f);
    // The shake is added on top of the followed place and isn't kept, so the camera is back at 8
    // in the next step.
    blender->noiseAmplitude = 0;
    EXPECT_NEAR(Step(), 8, 0.01f);
}

// The battle's view: pitch 55, shift 5, length 34 on 9:16.
TEST_F(CameraBlenderTest, SeesTheFieldAsTheBattleWantsIt) {
    engine.SetScreen({1080, 1920});
    near.fieldOfView = 30;
    near.GetTransform().SetPosition({0, 41.07f, -19.95f});
    near.GetTransform().SetRotation(RotationFromAngles({55, 0, 0}));
    // The real camera takes over the place and field of view of "near" only in a step, so the view
    // must be read after it.
    Step();
    const CameraView view = camera->GetView();
    const auto onGround = [&](const glm::vec2& point) {
        // The ray meets the ground where origin.y + t * direction.y = 0. Its direction must not be
        // level, which holds here because the whole picture looks down.
        const auto ray = view.ScreenToRay(point);
        return ray.origin + ray.direction * (-ray.origin.y / ray.direction.y);
    };
    // Screen y counts from the bottom. The lowest ray points 55 + 15 = 70 degrees down and lands
    // at z = -19.95 + 41.07 / tan 70 = -5; the highest points 40 degrees down and lands at 29.
    EXPECT_NEAR(onGround({540, 0}).z, -5, 0.5f);
    EXPECT_NEAR(onGround({540, 1920}).z, 29, 0.5f);
    EXPECT_NEAR(onGround({1080, 0}).x - onGround({0, 0}).x, 12.7f, 0.3f);
    EXPECT_NEAR(onGround({1080, 1920}).x - onGround({0, 1920}).x, 18.6f, 0.4f);
}

}  // namespace
}  // namespace engine
