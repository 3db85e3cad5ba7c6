#include "battle/modes/bonus/CustomLevelStorageSystem.h"

#include "battle/stepping/EcsSystems.h"
#include "battle/stepping/QuestGame.h"

namespace battle {

void CustomLevelStorageSystem::Inject(Injector& inject) { inject(game); }

void CustomLevelStorageSystem::State(base::Archive& ar) {
    ar(Customlevel);
    // Snapshots lack the units that triggers spawn: take them from the generated level.
    if (!ar.Reading()) return;
    game->QuestInfo->entitiesInGroups.FastClear();
    for (const auto& unit : Customlevel.entitiesInGroups)
        game->QuestInfo->entitiesInGroups.Add(unit->Clone());
}

}  // namespace battle
