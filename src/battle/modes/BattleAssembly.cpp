/*
 * Prepares the frame of a battle and the enemies that go into it. The threading flag is stored
 * first, because AddMoveSystem reads it to choose the system.
 */
#include "battle/modes/BattleAssembly.h"

#include "battle/modes/Constants.h"
#include "battle/movement/MoveSystem.h"

namespace battle {

BattleAssembly::BattleAssembly(QuestGame& game, bool multithreading) : frame(*game.CurrentFrame) {
    frame.Multithreading = multithreading;
}

BattleAssembly& BattleAssembly::AddMoveSystem() {
    return frame.Multithreading ? Add<ParallelMoveSystem>() : Add<NotParallelMoveSystem>();
}

Configs Copies(const Configs& units) {
    Configs copies;
    for (const auto& unit : units) copies.Add(unit->Clone());
    return copies;
}

Configs ScaledEnemies(const QuestInfo& level) {
    // UpdateMobsConfig changes units in place, so it gets clones instead of the level's own.
    Configs enemies = Copies(level.entities);
    Constants::UpdateMobsConfig(enemies, level.difficulty);
    return enemies;
}

}  // namespace battle
