/*
 * Sends a closing animation state to the units of the current frame when the battle ends.
 */
#include "presentation/views/AnimationsSystem.h"

namespace presentation {

void AnimationsSystem::PlayEndLevelAnimation(const battle::WinAnimationEvent& event) {
    using namespace battle::AnimState;
    battle::GameFrame& frame = *game->CurrentFrame;
    for (const battle::EntityRef& ref : frame.CurrentEntities) {
        const auto config = frame.GetConfig(ref);
        if (!config) continue;
        const battle::GameEntity& unit = *frame.GetGameEntity(ref);
        const bool wins =
            event.win && (battle::HeroUtils::IsHero(*config) || battle::HeroUtils::IsPet(*config));
        // After a win, heroes and pets get the win state and other units idle. After a loss, all
        // start from idle. Death replaces either choice below, so a dead hero doesn't celebrate.
        int32_t state = wins ? GetWinState() : GetIdleState();
        if (unit.HealthComponent.IsDead()) {
            // Skip units that have no health left, but haven't started to die.
            if (unit.IsAttackable()) continue;
            state = GetDeathState();
            frame.Send(ref, battle::DeathShaderEffectEvent{0});
        }
        frame.Send(ref, battle::InterruptAttackEvent{}, battle::PlayStateEvent{state});
    }
}

}  // namespace presentation
