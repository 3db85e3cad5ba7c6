/*
 * Checks how the quality flags switch parts of the scene on and off. The flags are globals, and a
 * QualityManager applies them when it is created, when the settings change, and on events from the
 * hub or its own static event. The fixture therefore makes the services active before a test
 * creates its manager. Some tests write the flags directly and then raise an event to have them
 * applied.
 */
#include "engine/scene/Light.h"
#include "foundation/CommonConstants.h"
#include "foundation/TestGamePlayer.h"
#include "foundation/TestSettings.h"
#include "foundation/settings/StoredValues.h"
#include "presentation/QualityManager.h"
#include "presentation/Stage.h"

namespace presentation {
namespace {

using namespace foundation::CommonConstants;

struct QualityTest : Stage {
    QualityTest() {
        foundation::OpenPreferences(":memory:");
        services->RegisterSingleton(hub);
        services->RegisterSingleton<foundation::ISettingsBroker>(
            std::shared_ptr<foundation::ISettingsBroker>(settings));
        services->RegisterSingleton<foundation::IGamePlayer>(
            std::shared_ptr<foundation::IGamePlayer>(player));
        foundation::ObjectExtensions::SetActive(services);
        // The player gets a plain pointer. The battle belongs to the base class and so outlives
        // the members of this fixture.
        player->game = &battle.game;
        battle.game.QuestInfo->questType = battle::GameType::campaign;
    }
    ~QualityTest() override {
        // The active container and the flags outlive the fixture. Left as they are, a test that
        // turned effects off would change the outcome of those after it.
        foundation::ObjectExtensions::SetActive(nullptr);
        isEnvironmentEnable = isFXEnabled = isShadowEnabled = isEnvironmentFXEnable = true;
        isFastShadow = false;
    }

    std::shared_ptr<foundation::IoCContainer> services = std::make_shared<foundation::IoCContainer>();
    std::shared_ptr<foundation::GlobalEvents> hub = std::make_shared<foundation::GlobalEvents>();
    std::shared_ptr<foundation::TestSettings> settings = std::make_shared<foundation::TestSettings>();
    std::shared_ptr<foundation::TestGamePlayer> player = std::make_shared<foundation::TestGamePlayer>();
};

TEST_F(QualityTest, FollowsThePlayersWish) {
    auto& level = engine::SceneObject::Create("Level");
    auto& fire = engine::SceneObject::Create("FX", &level);
    auto& light = engine::SceneObject::Create("Sun").AddComponent<engine::Light>();
    QualityManager quality;
    // No event has been raised yet: the constructor itself has applied the settings, which begin
    // with low quality.
    EXPECT_TRUE(isFastShadow);
    EXPECT_FALSE(fire.IsActive());
    EXPECT_FALSE(light.IsEnabled());

    fire.SetActive(true);
    hub->GameRestored();
    EXPECT_FALSE(fire.IsActive()) << "a restored battle has a new landscape";

    isFXEnabled = isEnvironmentEnable = false;
    QualityManager::eventQualityChanged();
    EXPECT_FALSE(level.IsActive());
    // The setting overwrites the flags that were set by hand above and takes effect without a
    // further event.
    settings->ultra.SetValue(true);
    EXPECT_TRUE(isFXEnabled && !isFastShadow);
    EXPECT_TRUE(level.IsActive()) << "the inactive landscape must be found again";
    EXPECT_TRUE(fire.IsActive());
    EXPECT_TRUE(light.IsEnabled());

    isShadowEnabled = false;
    hub->gamePrepare();
    EXPECT_FALSE(light.IsEnabled());
    // A destroyed manager must no longer listen. The flag now asks for shadows, yet the light has
    // to stay as it was.
    quality.Destroy();
    isShadowEnabled = true;
    hub->gamePrepare();
    EXPECT_FALSE(light.IsEnabled());
}

TEST_F(QualityTest, WithoutEffectsNoneGoesOn) {
    Add("Pool/Fire", R"({ "FXEntity": {}, "ParticleSystem": { "playsWhenEnabled": false, "rate": 10 } })");
    QualityManager quality;
    effects->Play("Fire", {}, nullptr, Placement::Global);
    // The first event comes while effects are allowed and must leave the fire burning, so the
    // later stop is due to the flag and not to the event.
    QualityManager::eventQualityChanged();
    EXPECT_EQ(effects->GetRunningCount(), 1u);
    isFXEnabled = false;
    QualityManager::eventQualityChanged();
    // No frame has been shown since, so the effect is ended at once and its last particles aren't
    // waited for.
    EXPECT_EQ(effects->GetRunningCount(), 0u);
}

}  // namespace
}  // namespace presentation
