/*
 * Keeps a countdown in steps for each hero that has cast. StartCooldownForHero sets it, Simulate
 * lowers it, and CanCast allows the next spell at 0 or if the hero has no entry.
 */
#include "battle/combat/abilities/HeroesCooldownSystem.h"

#include "battle/stepping/QuestGame.h"
#include "battle/stepping/SimulationEvents.h"

namespace battle {

HeroesCooldownSystem::HeroesCooldownSystem(int32_t seconds)
    : CooldownDurationTicks(FramesOf(seconds)), CooldownDuration(seconds) {}

void HeroesCooldownSystem::Inject(Injector& inject) { inject(game); }

void HeroesCooldownSystem::StartCooldownForHero(const EntityRef& hero) {
    // Without a duration there is neither an entry nor an event, so CanCast stays true.
    if (CooldownDurationTicks < 1) return;
    heroCooldownTicks[hero] = CooldownDurationTicks;
    game->Send(HeroCooldownBeginSecondsEvent{hero, CooldownDuration});
}

bool HeroesCooldownSystem::CanCast(const EntityRef& hero) const {
    const int32_t* ticks = heroCooldownTicks.Find(hero);
    return !ticks || *ticks < 1;
}

void HeroesCooldownSystem::Simulate(GameFrame& frame) {
    for (int32_t i = 0; i < frame.Heroes.Count(); i++) {
        int32_t* ticks = heroCooldownTicks.Find(frame.Heroes[i]);
        // Stops at 0. A hero missing from frame.Heroes keeps its remaining steps.
        if (ticks && *ticks > 0) --*ticks;
    }
}

void HeroesCooldownSystem::State(base::Archive& ar) {
    ar(CooldownDurationTicks, CooldownDuration, heroCooldownTicks);
}

}  // namespace battle
