/*
 * Builds the battle scene, the service container and a small test battle, so that displays loaded
 * from the game's assets can be driven by hand. The constructor loads the scene first, registers
 * the services, then makes the container the active one; after that Open puts a display below the
 * canvas. Tests change the battle or a service and raise the matching event on the hub, which the
 * displays share.
 */
#pragma once

#include "../../apps/gallery/StandIns.h"
#include "battle/TestBattle.h"
#include "battle/combat/DamageEffectsSystem.h"
#include "battle/combat/abilities/ManaSystem.h"
#include "engine/sound/SoundIndex.h"
#include "foundation/battle/GlobalEvents.h"
#include "foundation/formatting/Terms.h"
#include "foundation/injection/IoCContainer.h"
#include "presentation/TimeScaleSystem.h"
#include "presentation/bodies/VisualFactorySystem.h"
#include "presentation/camera/VirtualCameraManager.h"
#include "presentation/effects/FXSystem.h"
#include "presentation/pools/PoolSystem.h"
#include "ui/UiTest.h"

#include <Paths.h>

namespace battle_ui {

// The game's real displays over a battle that has only the systems and units that a test adds.
struct DisplayTest : ui::UiTest {
    DisplayTest() {
        for (const std::string& folder :
             {paths::Assets("/art"), paths::Assets("/bodies"), paths::Templates()})
            engine.resources.AddFolder(folder);
        AddSounds(engine.resources, paths::Assets("/sounds/index.json"));
        foundation::Terms::SetLanguage("en");
        // The camera manager registered below is looked up in this scene, so the scene has to be
        // there first.
        const auto& stage = engine::Instantiate(engine.resources.Load<engine::SceneObject>("Scenes/Battle"));
        services->RegisterSingleton(hub);
        services->RegisterSingleton(battle.game);
        services->RegisterSingleton(*stage.FindComponentBelow<presentation::VirtualCameraManager>());
        services->RegisterSingleton<INetworkBroker>(account);
        services->RegisterSingleton<foundation::ISettingsBroker>(settings);
        foundation::ObjectExtensions::SetActive(services);
        battle.game.GamePlaying = true;
    }
    // Members are destroyed after this body, so the container stops being the active one while
    // everything it refers to still exists.
    ~DisplayTest() override {
        foundation::ObjectExtensions::SetActive(nullptr);
        battle.game.Destroy();
    }

    // Pauses the battle, and raises the event that a real battle would raise.
    void Pause(bool value) {
        battle.game.SetPaused(value);
        hub->GamePaused(value);
    }
    template <class T>
    T& Open(const std::string& name) {
        return engine::Instantiate(engine.resources.Load<T>(name), &canvas);
    }

    float speed = 1;
    // The order of these members matters: the callback writes to the speed above, and the battle
    // below takes this system when it is built.
    std::shared_ptr<presentation::TimeScaleSystem> timeScale =
        std::make_shared<presentation::TimeScaleSystem>([this](battle::FP rate) { speed = rate.AsFloat(); });
    battle::TestBattle battle{{timeScale}};
    std::shared_ptr<foundation::GlobalEvents> hub = std::make_shared<foundation::GlobalEvents>();
    std::shared_ptr<foundation::IoCContainer> services = std::make_shared<foundation::IoCContainer>();
    NoAccount account;
    PlainSettings settings;
};

}  // namespace battle_ui
