/*
 * Connects the end of a battle to the closing animations of its units, by subscribing to the win
 * event for as long as the system is active.
 */
#pragma once

#include "battle/stepping/QuestGame.h"
#include "battle/stepping/SimulationEvents.h"
#include "battle/stepping/Subscriptions.h"

namespace presentation {

// Plays the last animation of each unit when the battle is won or lost.
class AnimationsSystem : public battle::IEcsSystem,
                         public battle::IEcsInitializeSystem,
                         public battle::IEcsDeactivateSystem {
public:
    int32_t GetPriority() const override { return Priority(battle::SystemPriority::Low); }
    void Inject(battle::Injector& inject) override { inject(game); }
    void Initialize() override {
        // Inject() has to run first, because the mediator is reached through the game. The
        // subscription refers to this object, so Deactivate() drops it.
        subscriptions.AddView<&AnimationsSystem::PlayEndLevelAnimation>(game->Mediator(), this);
    }
    void Deactivate() override { subscriptions.Clear(); }

    void PlayEndLevelAnimation(const battle::WinAnimationEvent& event);

private:
    battle::Ptr<battle::QuestGame> game;
    battle::Subscriptions subscriptions;
};

}  // namespace presentation
