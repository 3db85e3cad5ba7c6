#pragma once

#include <memory>

#include "Options.h"
#include "battle/stepping/QuestGame.h"
#include "battle/stepping/Subscriptions.h"
#include "foundation/battle/GlobalEvents.h"
#include "foundation/injection/IoCContainer.h"
#include "presentation/PresentationEvents.h"

namespace presentation {
class FXSystem;
class PoolSystem;
class VirtualCameraManager;
}  // namespace presentation

// What a battle needs around it until the game has a host and a screen for battles.
class Stage {
public:
    explicit Stage(bool isUltra);

    // Makes a battle visible; for BattlePlay::Settings.
    void AddVisuals(battle::QuestGame& game);
    // Shows it, from its first picture on.
    void Enter(battle::QuestGame& game);
    // The next one starts over in place.
    void Leave(battle::QuestGame& game, bool isRestart);

    presentation::PoolSystem& GetPools() { return *poolSystem; }
    presentation::VirtualCameraManager& GetCamera() { return *camera; }

private:
    void OnGlobalSound(const presentation::PlayGlobalSoundEvent& event);
    void OnBossMusic(const presentation::PlayBossMusicEvent& event);
    void OnBattleMusic(const presentation::PlayBattleMusicEvent&);

    std::shared_ptr<foundation::IoCContainer> services = std::make_shared<foundation::IoCContainer>();
    std::shared_ptr<foundation::GlobalEvents> globalEvents = std::make_shared<foundation::GlobalEvents>();
    std::shared_ptr<presentation::PoolSystem> poolSystem;
    std::shared_ptr<presentation::FXSystem> fxSystem;
    presentation::VirtualCameraManager* camera = nullptr;
    std::string map;
    battle::Subscriptions subscriptions;
};
