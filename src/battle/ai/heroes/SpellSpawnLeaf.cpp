/*
 * Creates a special's spell in two steps: MakeSpell() prepares a configuration, which a derived
 * special can still adjust, and Spawn() turns it into a unit.
 */
#include "battle/ai/heroes/SpellSpawnLeaf.h"

#include "battle/ai/attacks/Spawning.h"
#include "battle/modes/Constants.h"
#include "battle/world/GameFrame.h"

namespace battle {

SpellSpawnLeaf::SpellSpawnLeaf(GameFrame& gameFrame, const EntityRef& entityRef, FP startDistance)
    : HeroSpecialLeaf(gameFrame, entityRef),
      direction(MarchDirection(entity()->AgentController.controllerID).AsFPVector2()),
      startDistance(startDistance) {}

std::shared_ptr<EntityConfig> SpellSpawnLeaf::MakeSpell(std::string_view name) const {
    auto spell = MakeChild(gameFrame, entityRef, name, direction, startDistance);
    spell->AbilityPower = config()->AbilityPower;
    return spell;
}

EntityRef SpellSpawnLeaf::Spawn(const std::shared_ptr<EntityConfig>& spell) {
    const EntityRef spellRef = SpawnChild(gameFrame, entityRef, spell);
    // SpawnChild() can fail for lack of room, so the hero's damage increase is passed on only to a
    // valid child.
    if (spellRef.IsValid()) Constants::AddIncreaseDamageEffectToChild(gameFrame, entityRef, spellRef);
    return spellRef;
}

}  // namespace battle
