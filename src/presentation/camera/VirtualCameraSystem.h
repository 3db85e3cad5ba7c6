/*
 * Declares the system that listens to a battle's events and turns them into calls on the shared
 * camera manager. Initialize uses both the game and the manager, so Inject has to run before it.
 */
#pragma once

#include <memory>

#include "battle/stepping/EcsRoles.h"
#include "battle/stepping/QuestGame.h"
#include "battle/stepping/SimulationEvents.h"
#include "battle/stepping/Subscriptions.h"
#include "foundation/injection/IoCContainer.h"
#include "presentation/PresentationEvents.h"

namespace presentation {

// A forward declaration is enough here, as a shared_ptr member may name an incomplete type.
class VirtualCameraManager;

// Passes events of the battle to VirtualCameraManager.
class VirtualCameraSystem : public battle::IEcsSystem,
                            public battle::IEcsInitializeSystem,
                            public battle::IEcsDeactivateSystem {
public:
    VirtualCameraSystem();

    int32_t GetPriority() const override { return Priority(battle::SystemPriority::Low); }
    void Inject(battle::Injector& inject) override { inject(game); }
    void Initialize() override;
    void Deactivate() override;

private:
    void OnEnableCamera(const battle::EnableCameraEvent& event);
    void OnShakeCamera(const ShakeCameraEvent&);
    void OnChangeCameraTarget(const ChangeCameraTargetEvent& event);
    void OnGameEnter(const battle::UI_GameEnterEvent&);
    void OnPlayGame(const battle::PlayGameEvent&);

    // Requested in the constructor, not in Inject. It may be null, and the system then does
    // nothing.
    std::shared_ptr<VirtualCameraManager> manager;
    battle::Ptr<battle::QuestGame> game;
    battle::Subscriptions subscriptions;

    INJECTED(manager)
};

}  // namespace presentation
