/*
 * Checks when a star that flies to the chest is credited to the player: at once if no chest panel
 * is registered, otherwise on arrival, even if the panel has gone by then. Player takes the place
 * of the network service and sums up the stars, while Chest is the target panel and counts its
 * star animations. Fly launches a star through the broker, and Frames lets it travel.
 */
#include "battle_host/HostFixture.h"
#include "battle_host/brokers/NetworkBroker.h"
#include "battle_host/brokers/UIBroker.h"
#include "battle_ui/displays/SurvivalProgressControl.h"
#include "engine/canvas/Canvas.h"
#include "engine/scene/Camera.h"
#include "presentation/effects/FXSystem.h"
#include "presentation/pools/PoolSystem.h"
#include "ui/rewards/IChestPanel.h"

namespace battle_host {
namespace {

struct Player : NetworkBroker {
    void StarsControllerReturn(int64_t delta) override { stars += delta; }
    int64_t stars = 0;
};

struct Chest : ui::IChestPanel {
    engine::RectTransform& GetOver3D() override { return canvas.GetRect(); }
    engine::Camera& GetCameraOver3D() override { return *canvas.GetWorldCamera(); }
    glm::vec2 GetStarScreenPoint() override { return starPoint; }
    void PlayStarAppearAnimation() override { ++appearances; }

    engine::Canvas& canvas = engine::SceneObject::Create("Chest").AddComponent<engine::Canvas>();
    glm::vec2 starPoint{0, 0};
    int appearances = 0;
};

struct StarsToChestTest : HostFixture {
    StarsToChestTest() {
        engine.layers.names.emplace_back("Chest3DUI");
        // The earlier registration is deleted first, so that the stars reported by the broker end
        // up in player.
        services->Delete<battle_ui::INetworkBroker>();
        services->RegisterSingleton<battle_ui::INetworkBroker>(player);
    }
    void Fly() { broker.CreateStarToChest({100, 100}, *control); }

    UIBroker broker;
    Player player;
    engine::Ref<battle_ui::SurvivalProgressControl> control =
        engine.resources.Load<battle_ui::SurvivalProgressControl>("Battle/SurvivalProgress");
};

TEST_F(StarsToChestTest, CountAtOnceWithoutAChest) {
    Fly();
    EXPECT_EQ(player.stars, 1);
}

TEST_F(StarsToChestTest, CountWhenTheyArriveAlsoWhenTheChestHasGone) {
    Chest chest;
    auto& camera = engine::SceneObject::Create("Camera").AddComponent<engine::Camera>();
    chest.canvas.SetMode(engine::CanvasMode::Camera);
    // GetCameraOver3D dereferences the canvas's world camera, so it must be set before a star
    // flies.
    chest.canvas.SetWorldCamera(&camera);
    services->RegisterSingleton<ui::IChestPanel>(chest);
    Fly();
    // After 0.1 seconds the star is still on its way and isn't credited. After 0.6 seconds in
    // total it has arrived.
    Frames(1, 0.1f);
    EXPECT_EQ(player.stars, 0);
    Frames(5, 0.1f);
    EXPECT_EQ(player.stars, 1);
    EXPECT_EQ(chest.appearances, 1);

    Fly();
    Frames(1, 0.1f);
    // The panel disappears in mid-flight. The second star still counts, but the number of
    // animations stays at 1.
    services->Delete<ui::IChestPanel>();
    Frames(6, 0.1f);
    EXPECT_EQ(player.stars, 2);
    EXPECT_EQ(chest.appearances, 1);
}

}  // namespace
}  // namespace battle_host
