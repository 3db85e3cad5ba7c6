/*
 * Creates the units of both squads when play begins, each squad in its own start area and under
 * its own controller. PlaceHeroes goes through a squad twice: first it reserves the places of the
 * gold heroes, then it creates whatever fits around them.
 */
#include "battle/modes/duel/PvpAgentSystem.h"

#include "battle/levels/HeroesLocation.h"
#include "battle/world/GameFrame.h"

namespace battle {

void PvpAgentSystem::PlayGame(GameFrame& frame) {
    PlaceHeroes(frame, frame.AllegianceData.PlayerController, frame.heroes, HeroesLocation::startArea1);
    PlaceHeroes(frame, frame.AllegianceData.EnemyController, frame.enemies, HeroesLocation::startArea2);
}

// If two heroes overlap, only the first is created. The gold hero always is, because it decides the duel.
void PvpAgentSystem::PlaceHeroes(GameFrame& frame, const AgentController& controller, const Configs& squad,
                                 const math::Area& area) {
    Configs placed;
    // Gold heroes go in first, wherever they stand in the squad, so a hero that overlaps one is
    // dropped even if it comes earlier in the list.
    for (const auto& hero : squad)
        if (HeroUtils::IsGoldHero(*hero)) placed.Add(hero);
    for (const auto& hero : squad) {
        const bool isGold = HeroUtils::IsGoldHero(*hero);
        if (!isGold && (!hero->IsValidPosition() ||
                        !HeroesLocation::CanLocateCharacter(area, *hero, hero->position, placed))) {
            continue;
        }
        // A gold hero is in the list already. Heroes that were skipped are never added, so they
        // block nobody.
        if (!isGold) placed.Add(hero);
        frame.CreateEntity(hero, controller, {});
    }
}

}  // namespace battle
