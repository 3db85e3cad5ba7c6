#include "battle/ai/heroes/SpellSpawnLeaf.h"

#include "battle/modes/Constants.h"
#include "battle/world/GameFrame.h"

namespace battle {

SpellSpawnLeaf::SpellSpawnLeaf(GameFrame& gameFrame, const EntityRef& entityRef, FP startDistance)
    : HeroSpecialLeaf(gameFrame, entityRef),
      direction(MarchDirection(entity()->AgentController.controllerID).AsFPVector2()),
      startDistance(startDistance) {}

std::shared_ptr<EntityConfig> SpellSpawnLeaf::MakeSpell(std::string_view name) const {
    auto spell =
        std::make_shared<EntityConfig>(name, config()->level, std::string_view(), config()->AbilityPower);
    spell->NewGuid();
    spell->position = entity()->GetPosition() + direction * startDistance;
    // A configuration holds a facing with its two components swapped.
    const FPVector2 forward = entity()->GetForward();
    spell->rotation = {forward.Y, forward.X};
    return spell;
}

EntityRef SpellSpawnLeaf::Spawn(const std::shared_ptr<EntityConfig>& spell) {
    const auto unit = gameFrame.CreateEntity(spell, entity()->AgentController, {});
    if (!unit) return {};
    const EntityRef spellRef = unit->entity.entityRef;
    Constants::AddIncreaseDamageEffectToChild(gameFrame, entityRef, spellRef);
    return spellRef;
}

}  // namespace battle
