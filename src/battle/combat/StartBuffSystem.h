#pragma once

#include "battle/stepping/EcsSystems.h"
#include "battle/world/AgentController.h"
#include "battle/world/TalentsData.h"
#include "math/serialization/Archive.h"

namespace battle {

class EntityConfig;

// Turns the players' talents into strength and lasting effects of their heroes.
class StartBuffSystem : public IEcsSystem, public math::SerializableState {
public:
    StartBuffSystem() = default;
    explicit StartBuffSystem(const TalentsData& player) : StartBuffSystem(player, {}) {}
    StartBuffSystem(const TalentsData& side0, const TalentsData& side1);

    int32_t GetPriority() const override { return Priority(SystemPriority::Low); }

    // Before a unit is created: writes its side's talents into a hero's configuration.
    void OnEntityPreCreate(AgentType side, EntityConfig& config) const;
    // What a snapshot leaves out of a unit's configuration.
    void RestoreAbilitiesPower(AgentType side, EntityConfig& config) const;

protected:
    void State(math::Archive& ar) override;

private:
    const TalentsData& TalentsOf(AgentType side) const;
};

}  // namespace battle
