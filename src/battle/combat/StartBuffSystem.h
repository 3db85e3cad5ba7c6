#pragma once

#include "battle/stepping/EcsSystems.h"
#include "battle/world/AgentController.h"
#include "battle/world/TalentsData.h"
#include "math/fixed_point/PseudoRandomDistribution.h"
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
    // What one side's heroes get. A talent without a chance keeps an empty distribution.
    struct Team {
        TalentsData talents;
        math::PseudoRandomDistribution healthRecoveryRandom;
        math::PseudoRandomDistribution criticalRandom;
        math::PseudoRandomDistribution freeAbilityRandom;
    };

    void Initialize();
    // The player's, or that of every other side.
    const Team& TeamOf(AgentType side) const { return side == AgentType::Player ? team0 : team1; }

    Team team0;
    Team team1;
};

}  // namespace battle
