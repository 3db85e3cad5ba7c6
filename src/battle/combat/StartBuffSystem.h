#pragma once

#include "base/serialization/Archive.h"
#include "battle/characters/TalentsData.h"
#include "battle/stepping/EcsSystems.h"
#include "battle/world/AgentController.h"
#include "math/PseudoRandomDistribution.h"

namespace battle {

class DamageEffectsSystem;
class EntityConfig;

// Applies the players' talents to their heroes: raises the heroes' values, and attaches lasting effects.
class StartBuffSystem : public IEcsSystem, public IEcsEntityCreateSystem, public base::SerializableState {
public:
    StartBuffSystem() = default;
    explicit StartBuffSystem(const TalentsData& player) : StartBuffSystem(player, {}) {}
    StartBuffSystem(const TalentsData& side0, const TalentsData& side1);

    int32_t GetPriority() const override { return Priority(SystemPriority::Low); }
    void Inject(Injector& inject) override;

    // Called before a unit is created. Writes its side's talents into a hero's configuration.
    void OnEntityPreCreate(AgentType side, EntityConfig& config) const;
    void OnEntityCreate(const EntityRef& entityRef) override;
    const TalentsData& GetTalents(AgentType side) const { return TeamOf(side).talents; }
    // Sets AdditionalAbilitiesPower of a restored hero or spell, because snapshots lack it.
    void RestoreAbilitiesPower(AgentType side, EntityConfig& config) const;

protected:
    void State(base::Archive& ar) override;

private:
    // The talents of one side. A distribution stays empty if the chance of its talent is 0.
    struct Team {
        TalentsData talents;
        math::PseudoRandomDistribution healthRecoveryRandom;
        math::PseudoRandomDistribution criticalRandom;
        math::PseudoRandomDistribution freeAbilityRandom;
    };

    void Initialize();
    void InitializeDamageEffectsForHeroes(const EntityRef& hero);
    void InitializeDamageEffectsForGoldHeroes(const EntityRef& goldHero, const EntityConfig& config);
    void InitializeDamageEffectsForMobs(const EntityRef& mob, const EntityConfig& config);
    // The player's team, or the one that all other sides share.
    const Team& TeamOf(AgentType side) const { return side == AgentType::Player ? team0 : team1; }

    Ptr<GameFrame> gameFrame;
    Ptr<DamageEffectsSystem> damageEffectSystem;
    Team team0;
    Team team1;
};

}  // namespace battle
