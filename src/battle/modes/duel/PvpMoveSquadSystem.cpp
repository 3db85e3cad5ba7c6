/*
 * Decides in each step whether one side of a duel marches or stands. The whole side shares one
 * decision: a single unit that sees an enemy stops the team, the pets and the gold hero together.
 * Nothing is remembered between steps, so the side marches on as soon as nobody sees an enemy any
 * more.
 */
#include "battle/modes/duel/PvpMoveSquadSystem.h"

#include <algorithm>

#include "battle/combat/targeting/HeroEnemyScanner.h"
#include "battle/world/GameFrame.h"

namespace battle {
namespace {

constexpr FP rangedSight = 3;

void Move(GameFrame& frame, const EntityRef& unit, bool march) {
    if (unit.IsValid()) frame.GetGameEntity(unit)->SquadComponent.SquadMoving = march;
}

}  // namespace

void PvpMoveSquadSystem::Simulate(GameFrame& frame) {
    const auto side = static_cast<int32_t>(type);
    const EntityRef& goldHero = side == 0 ? frame.GoldHero : frame.EnemyGoldHero;
    const FastList<EntityRef>& team = frame.GetTeamByController(side);
    const bool march =
        std::ranges::none_of(team, [&](const EntityRef& unit) { return SeesEnemy(frame, unit); }) &&
        !SeesEnemy(frame, goldHero);
    for (const EntityRef& unit : team) Move(frame, unit, march);
    // Pets follow the decision but have no say in it.
    for (const EntityRef& pet : frame.GetPetsController(side)) Move(frame, pet, march);
    Move(frame, goldHero, march);
}

bool PvpMoveSquadSystem::SeesEnemy(GameFrame& frame, const EntityRef& unit) {
    const auto config = frame.GetConfig(unit);
    // A dead unit sees nothing. Otherwise a fallen hero next to an enemy could hold back the rest.
    if (!config || frame.GetGameEntity(unit)->HealthComponent.IsDead()) return false;
    // Melee units look as far as they can strike. All others stop at a distance of 3, whatever
    // their attack range is.
    const FP distance = config->IsMelee() ? config->GetAttackRangeFP() : rangedSight;
    // Healers always use 1 radian.
    const FP angle = HeroUtils::IsHealer(*config) ? FP::_1 : config->GetAttackAngleFP();
    return HeroEnemyScanner::ScanEnemy(frame, unit, distance, 0, angle).IsValid();
}

}  // namespace battle
