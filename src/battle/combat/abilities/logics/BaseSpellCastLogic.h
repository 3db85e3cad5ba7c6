#pragma once

#include "base/serialization/Archive.h"
#include "battle/stepping/RegisteredType.h"
#include "battle/world/AgentController.h"
#include "battle/world/EntityRef.h"

namespace battle {

class EntityConfig;
class GameFrame;
class ISpellCastEcsSystem;

// Estimates for the automatic caster what a hero's spell would achieve now.
class BaseSpellCastLogic : public base::SerializableState {
public:
    virtual RegisteredType Type() const = 0;
    // The value of a cast now, to compare heroes: about the damage or healing that it does. 0 if useless.
    virtual FP GetCoefficient(GameFrame& frame) = 0;

    const EntityRef& Hero() const { return entityRef; }
    // Looks up the hero's place in its side's list, which changes with every hero that comes or goes.
    void ChangeIndex(GameFrame& frame);

    bool CanCast(GameFrame& frame, const ISpellCastEcsSystem& spellCastSystem) const;
    // Casts by sending a command.
    void Cast(ISpellCastEcsSystem& spellCastSystem) const;
    // Casts immediately, inside a step.
    void LS_Cast(GameFrame& frame, ISpellCastEcsSystem& spellCastSystem) const;

protected:
    // Creates an empty logic, to be read from a snapshot.
    BaseSpellCastLogic() = default;
    BaseSpellCastLogic(const EntityRef& hero, AgentType side) : entityRef(hero), id(side) {}

    // A subclass first calls this, then adds its own fields.
    void State(base::Archive& ar) override;

    EntityRef entityRef;
    AgentType id = AgentType::Neutral;

private:
    int32_t index = -1;
};

}  // namespace battle
