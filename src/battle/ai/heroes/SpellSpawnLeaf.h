#pragma once

#include <memory>
#include <string_view>

#include "battle/ai/heroes/HeroSpecial.h"

namespace battle {

// A special that sends out a spell as a unit of its own, along the march of the hero's side.
class SpellSpawnLeaf : public HeroSpecialLeaf {
protected:
    // The spell begins so far ahead of the hero.
    SpellSpawnLeaf(GameFrame& gameFrame, const EntityRef& entityRef, FP startDistance);

    // A spell's unit as strong as the hero, at its place and facing where the hero looks.
    std::shared_ptr<EntityConfig> MakeSpell(std::string_view name) const;
    // Lets the spell take part. Invalid when there is no room for another unit.
    EntityRef Spawn(const std::shared_ptr<EntityConfig>& spell);

    FPVector2 direction;

private:
    FP startDistance;
};

}  // namespace battle
