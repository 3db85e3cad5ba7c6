#pragma once

#include <memory>
#include <string_view>

#include "battle/ai/heroes/HeroSpecial.h"

namespace battle {

// A special whose spell is a separate unit, which moves in the direction in which the hero's side marches.
class SpellSpawnLeaf : public HeroSpecialLeaf {
protected:
    // The spell starts at startDistance ahead of the hero.
    SpellSpawnLeaf(GameFrame& gameFrame, const EntityRef& entityRef, FP startDistance);

    // Makes the configuration of a spell, with the hero's level, ability power and facing.
    std::shared_ptr<EntityConfig> MakeSpell(std::string_view name) const;
    // Creates the spell's unit. Returns an invalid reference when there is no room for another unit.
    EntityRef Spawn(const std::shared_ptr<EntityConfig>& spell);

    FPVector2 direction;

private:
    FP startDistance;
};

}  // namespace battle
