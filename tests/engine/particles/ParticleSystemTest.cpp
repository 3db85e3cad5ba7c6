/*
 * Runs particle systems, trails and world drawing for a set number of frames and checks what is
 * left or shown. The particle tests build an effect from template fields, move time on with
 * engine.Step or Advance, and then read the particles. The drawing tests set up a scene before an
 * orthographic camera and compare single pixels of a picture of 200 by 200. Expected values follow
 * from step length times number of steps, so changing either means working them out again.
 */
#include "engine/particles/ParticleSystem.h"

#include <gtest/gtest.h>

#include "engine/Engine.h"
#include "engine/Probe.h"
#include "engine/canvas/Image.h"
#include "engine/core/Random.h"
#include "engine/graphics/TestWindow.h"
#include "engine/particles/LineRenderer.h"
#include "engine/resources/Resources.h"
#include "engine/scene/Billboard.h"
#include "engine/scene/Camera.h"
#include "engine/scene/Light.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/SpriteRenderer.h"
#include "engine/scene/Transform.h"

namespace engine {
namespace {

struct ParticleSystemTest : testing::Test {
    // Wraps the fields in a template with a single ParticleSystem and returns its instance. The
    // template's name is fixed, so a test calls this once and adds further effects under names of
    // its own.
    ParticleSystem& Make(const std::string& fields) {
        engine.resources.Add("Effect", [=] { return "{ \"ParticleSystem\": { " + fields + " } }"; });
        return Instantiate(engine.resources.Load<ParticleSystem>("Effect"));
    }
    Engine engine;
};

TEST_F(ParticleSystemTest, APauseRepeatsNoBurst) {
    auto& effect = Make(R"("duration": 0.6, "loops": false, "bursts": [{ "count": 5 }], "life": 1)");
    // Ten steps make 0.5 s, within the duration of 0.6, and the burst at the start has given its 5
    // particles.
    for (int i = 0; i < 10; ++i) engine.Step(0.05f);
    EXPECT_EQ(effect.GetParticles().size(), 5u);
    effect.Pause();
    // Three seconds pass, far more than the life of 1. The particles survive because a paused
    // system doesn't age them.
    for (int i = 0; i < 60; ++i) engine.Step(0.05f);
    EXPECT_TRUE(effect.IsPaused());
    effect.Play();
    // The second call finds the system playing and must not start it over.
    effect.Play();
    // Now 0.95 s have been played: past the duration, so the system has stopped, but short of the
    // life of 1, so its particles remain. The next 0.1 s ends them.
    for (int i = 0; i < 9; ++i) engine.Step(0.05f);
    EXPECT_EQ(effect.GetParticles().size(), 5u);
    EXPECT_TRUE(effect.IsStopped());
    EXPECT_TRUE(effect.IsAlive());
    engine.Step(0.1f);
    EXPECT_FALSE(effect.IsAlive());
    effect.Play();
    engine.Step(0.05f);
    EXPECT_EQ(effect.GetParticles().size(), 5u) << "anew";

    engine.resources.Add("Flash", [] {
        return R"({ "ParticleSystem": { "loops": false, "duration": 0.1, "bursts": [{}], "life": 0.2 },
                    "children": { "Glow": { "ParticleSystem": { "bursts": [{}], "life": 1 } } } })";
    });
    auto& flash = Instantiate(engine.resources.Load<ParticleSystem>("Flash"));
    for (int i = 0; i < 10; ++i) engine.Step(0.05f);
    // Pause and Play reach the child as well. The parent ended long ago and must stay empty, while
    // the child's particle with its life of 1 keeps the whole effect alive.
    flash.Pause();
    flash.Play();
    engine.Step(0.05f);
    EXPECT_EQ(flash.GetParticles().size(), 0u) << "a system that had ended isn't restarted";
    EXPECT_TRUE(flash.IsAlive());
}

TEST_F(ParticleSystemTest, AShortLoopKeepsItsRate) {
    auto& effect = Make(R"("duration": 0.01, "rate": 200, "bursts": [{ "count": 1 }], "life": 9)");
    for (int i = 0; i < 25; ++i) engine.Step(0.04f);
    // One second at a rate of 200 gives 200 particles. It also holds 100 loops of 0.01 s with a
    // burst of one each, four loops in every step, which makes 300.
    EXPECT_NEAR(static_cast<double>(effect.GetParticles().size()), 300, 3);
    // Set while running, a duration of zero must not keep the step looping forever; returning from
    // it is the test. In a template it is reported as one error.
    effect.duration = 0;
    engine.Step(0.04f);

    engine.resources.Add("None", [] { return R"({ "ParticleSystem": { "duration": 0 } })"; });
    const ErrorLog log;
    Instantiate(engine.resources.Load<ParticleSystem>("None"));
    EXPECT_EQ(log.errors.size(), 1u);
}

TEST_F(ParticleSystemTest, ComesToRestOnTheGround) {
    auto& effect = Make(
        R"("space": "World", "bursts": [{}], "life": 9, "size": 0.4, "shape": "Point", "speed": 4, "gravity": 10, "bounce": 0.5)");
    // Tilts the direction upwards. Of the speed 4 about 2.8 goes up, which under a gravity of 10
    // rises about 0.4, above the 0.3 asked for below.
    effect.GetTransform().RotateAbout({1, 0, 0}, -45);
    float highest = 0;
    for (int i = 0; i < 100; ++i) {
        engine.Step(0.03f);
        highest = std::max(highest, effect.GetParticles()[0].position.y);
    }
    EXPECT_GT(highest, 0.3f);
    // The centre rests half the size of 0.4 above the ground. The life of 9 outlasts the 3 s of
    // this test, so the first particle is still there to be read.
    EXPECT_NEAR(effect.GetParticles()[0].position.y, 0.2f, 0.01f);
    EXPECT_LT(glm::length(effect.GetParticles()[0].velocity), 0.5f);
}

TEST_F(ParticleSystemTest, IsAliveInTheFrameInWhichItIsStarted) {
    auto& effect = Make(
        R"("playsWhenEnabled": false, "loops": false, "duration": 0.1, "bursts": [{ "time": 0.05 }], "life": 0.1)");
    EXPECT_FALSE(effect.IsAlive());
    auto& probe = effect.GetSceneObject().AddComponent<Probe>();
    std::string seen;
    bool isFirst = true;
    probe.On("update", [&](Probe&) {
        // Starts the effect in the first update alone, since the exchange clears the flag as it
        // reads it.
        if (std::exchange(isFirst, false)) effect.Play();
    });
    probe.On("lateUpdate", [&](Probe&) { seen += effect.IsAlive() ? '1' : '0'; });
    for (int i = 0; i < 8; ++i) engine.Step(0.04f);
    // In the first frame the burst at 0.05 s is still to come after a step of 0.04, yet the effect
    // must already count as alive. Burst time plus life make 0.15 s, about four frames.
    EXPECT_EQ(seen, "11110000");
    // With true, Advance starts over before it moves on. 0.06 s passes the burst, while 0 s leaves
    // the effect playing but empty.
    effect.Advance(0.06f, true);
    EXPECT_EQ(effect.GetParticles().size(), 1u);
    effect.Advance(0, true);
    EXPECT_EQ(effect.GetParticles().size(), 0u);
    EXPECT_TRUE(effect.IsPlaying());
}

TEST_F(ParticleSystemTest, ScaleAndSpaceHoldForPlacesAndSizes) {
    auto& effect = Make(
        R"("space": "World", "bursts": [{ "count": 20 }], "life": 9, "speed": 1, "size": 0.5, "shape": { "Circle": { "radius": 1 } })");
    effect.GetTransform().SetLocalScale({3, 3, 3});
    effect.GetTransform().SetPosition({100, 0, 0});
    engine.Step(0.01f);
    ASSERT_EQ(effect.GetParticles().size(), 20u);
    for (const Particle& particle : effect.GetParticles()) {
        // The scale of 3 applies to the circle's radius and to the size, 0.5 times 3. The speed
        // adds a little way within 0.01 s, which the tolerance allows for.
        EXPECT_NEAR(glm::distance(particle.position, glm::vec3(100, 0, 0)), 3, 0.1f);
        EXPECT_EQ(particle.size, 1.5f);
        EXPECT_EQ(particle.custom, glm::vec4(0));
    }
    // The custom values belong to the user of the system, so a step must carry them along
    // unchanged.
    effect.GetParticles()[3].custom.x = 7;
    effect.GetTransform().SetPosition({0, 0, 0});
    engine.Step(0.5f);
    EXPECT_EQ(effect.GetParticles()[3].custom.x, 7);
    EXPECT_GT(effect.GetParticles()[3].position.x, 90) << "this particle stays where it was in the world";
    // With the same seed, starting over must give the same places, so all randomness has to come
    // from this generator.
    SetRandomSeed(1);
    effect.Advance(0.1f, true);
    const glm::vec3 first = effect.GetParticles()[0].position;
    SetRandomSeed(1);
    effect.Advance(0.1f, true);
    EXPECT_EQ(effect.GetParticles()[0].position, first);
}

TEST_F(ParticleSystemTest, ATrailForgetsItsWay) {
    auto& trail = SceneObject::Create("Shot").AddComponent<TrailRenderer>();
    trail.seconds = 0.2f;
    for (int i = 0; i < 10; ++i) {
        trail.GetTransform().SetPosition({static_cast<float>(i), 0, 0});
        engine.Step(0.05f);
    }
    Mesh mesh;
    trail.BuildMesh(mesh, CameraView());
    // Points up to 0.2 s old are kept. At steps of 0.05 s these are five, the newest at x 9, with
    // two vertices each.
    EXPECT_EQ(mesh.GetVertexCount(), 2 * 5);
    EXPECT_NEAR(mesh.GetHigh().x, 9, 0.01f);
    // Standing still for 0.25 s outlasts every point. Building again must also clear the vertices
    // of the mesh from before.
    for (int i = 0; i < 5; ++i) engine.Step(0.05f);
    trail.BuildMesh(mesh, CameraView());
    EXPECT_EQ(mesh.GetVertexCount(), 0);
}

// DrawnEngine comes first among the bases, so the engine is there when the constructor creates the
// camera in its scene.
struct WorldDrawingTest : DrawnEngine, testing::Test {
    WorldDrawingTest() : DrawnEngine({200, 200}) {
        camera = &SceneObject::Create("Camera").AddComponent<Camera>();
        camera->GetTransform().SetPosition({0, 0, -10});
        camera->isOrthographic = true;
        camera->orthographicSize = 5;
    }
    SpriteRenderer& AddSquare(const glm::vec3& place, const Color& color) {
        // Static because the renderers are given the sprite's address and live on after this call.
        // All squares share it, so a change to it shows in all of them.
        static Sprite square(GetWhiteTexture());
        square.pixelsPerUnit = 0.5f;
        auto& renderer = SceneObject::Create("Square").AddComponent<SpriteRenderer>();
        renderer.SetSprite(&square);
        renderer.SetColor(color);
        renderer.GetTransform().SetPosition(place);
        return renderer;
    }
    Camera* camera;
};

TEST_F(WorldDrawingTest, MaterialSlotsAreDrawnOneAfterAnotherAndTakenAwayAgain) {
    auto& square = AddSquare({0, 0, 0}, {1, 0, 0, 1});
    ExpectNear(Draw().At(100, 100), {255, 0, 0, 255});
    Material cover(Shader::GetBuiltIn("Sprite"));
    cover.SetFloat(GetNameId("_Cover"), 1);
    cover.SetColor(GetNameId("_CoverColor"), {0, 0, 1, 1});
    // Added twice on purpose: one removal must take away both, leaving just the square's first
    // slot.
    square.AddMaterial(&cover);
    square.AddMaterial(&cover);
    ExpectNear(Draw().At(100, 100), {0, 0, 255, 255});
    square.RemoveMaterial(&cover);
    EXPECT_EQ(square.GetMaterialCount(), 1);
    Material& own = square.GetOwnMaterial();
    EXPECT_EQ(&square.GetOwnMaterial(), &own);
    // The material's color multiplies the renderer's, so red at half opacity over black gives 128.
    // The second call above returned the same material, so the change is kept.
    own.SetColor(GetNameId("_Color"), {1, 1, 1, 0.5f});
    ExpectNear(Draw().At(100, 100), {128, 0, 0, 255});
    // Setting another material drops the own one. The next request makes a fresh one with an alpha
    // of 1.
    square.SetMaterial(nullptr);
    EXPECT_EQ(square.GetOwnMaterial().GetColor(GetNameId("_Color")).a, 1);
}

TEST_F(WorldDrawingTest, FogAndShadowsFollowTheirSettings) {
    AddSquare({0, 0, 0}, {1, 0, 0, 1});
    camera->isOrthographic = false;
    camera->fieldOfView = 20;
    // The square is 10 away, midway between 5 and 15, so fog and color mix in equal parts.
    engine.renderer.fog = {.isOn = true, .color = {0, 1, 0, 1}, .start = 5, .end = 15};
    ExpectNear(Draw().At(100, 100), {128, 128, 0, 255});
    engine.renderer.fog.isOn = false;

    auto& ground = AddSquare({0, 0, 0}, {1, 1, 1, 1});
    ground.GetTransform().SetRotation(RotationFromAngles({90, 0, 0}));
    ground.GetTransform().SetScale({9, 9, 9});
    // Draws the ground before the other squares.
    ground.sortingOrder = -1;
    // The camera now looks straight down and sees the upright body edge on. The light falls at 45
    // degrees, so the shadow lies beside the body, where the ground is visible.
    camera->GetTransform().SetPosition({0, 10, -3});
    camera->GetTransform().SetRotation(RotationFromAngles({90, 0, 0}));
    auto& body = AddSquare({0, 1, -3}, {1, 0, 0, 1});
    body.castsShadow = true;
    auto& light = SceneObject::Create("Light").AddComponent<Light>();
    light.GetTransform().SetRotation(RotationFromAngles({45, 0, 0}));
    EXPECT_LT(Draw().At(100, 140).r, 200) << "in the body's shadow";
    body.GetOwnMaterial().SetFloat(GetNameId("_Level"), 1);
    EXPECT_GT(Draw().At(100, 140).r, 250) << "a dissolved body casts no shadow";
    // The body is made whole again first, so that the missing shadow can be due to the light
    // alone.
    body.GetOwnMaterial().SetFloat(GetNameId("_Level"), 0);
    light.SetEnabled(false);
    EXPECT_GT(Draw().At(100, 140).r, 250);
}

TEST_F(WorldDrawingTest, SparksOnACanvasLieAmongItsPictures) {
    auto& canvas = SceneObject::Create("Canvas").AddComponent<Canvas>();
    const auto addImage = [&](const Color& color) -> Image& {
        auto& image = SceneObject::Create("Image", &canvas).AddComponent<Image>();
        image.SetColor(color);
        return image;
    };
    addImage({1, 0, 0, 1});
    Image& middle = addImage({0, 1, 0, 1});
    auto& spark = AddSquare({0, 0, 0}, {0, 0, 1, 1});
    // As a child of the green image, the spark is drawn after it and before the next image of the
    // canvas, so the yellow one added later covers it.
    spark.GetSceneObject().SetParent(&middle, false);
    spark.GetTransform().SetLocalScale({20, 20, 1});
    ExpectNear(Draw().At(100, 100), {0, 0, 255, 255});
    addImage({1, 1, 0, 1});
    ExpectNear(Draw().At(100, 100), {255, 255, 0, 255});
    // The empty mask hides the spark from the camera but not the canvas's images. With the yellow
    // one, third among the children, gone as well, green is what remains.
    camera->cullingMask = 0;
    DestroyNow(canvas.GetSceneObject().GetChildren()[2].get());
    ExpectNear(Draw().At(100, 100), {0, 255, 0, 255});
}

TEST_F(WorldDrawingTest, ABillboardTurnsItsObject) {
    camera->GetTransform().SetRotation(RotationFromAngles({50, 0, 0}));
    auto& board = SceneObject::Create("Body").AddComponent<Billboard>();
    // The billboard takes over the camera's tilt during a step, whereas mirroring below shows in
    // the scale at once.
    engine.Step(0.01f);
    EXPECT_NEAR(GetAngles(board.GetTransform().GetRotation()).x, 50, 0.01f);
    board.SetMirrored(true);
    EXPECT_EQ(board.GetTransform().GetLocalScale().x, -1);
}

}  // namespace
}  // namespace engine
