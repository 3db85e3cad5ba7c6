#include "battle/combat/StartBuffSystem.h"

#include "battle/world/EntityConfig.h"

namespace battle {

StartBuffSystem::StartBuffSystem(const TalentsData& side0, const TalentsData& side1) {
    team0.talents = side0;
    team1.talents = side1;
    Initialize();
}

void StartBuffSystem::Initialize() {
    for (Team* team : {&team0, &team1}) {
        const TalentsData& talents = team->talents;
        const auto build = [](math::PseudoRandomDistribution& random, FP chance) {
            if (chance > 0) random = math::PseudoRandomDistribution(chance);
        };
        build(team->healthRecoveryRandom, talents.passiveResurrectionChance);
        build(team->freeAbilityRandom, talents.passiveFreeAbilityChance);
        build(team->criticalRandom, talents.passiveCritChance);
    }
}

void StartBuffSystem::OnEntityPreCreate(AgentType side, EntityConfig& config) const {
    if (!HeroUtils::IsHero(config)) return;
    const TalentsData& talents = TeamOf(side).talents;
    config.AdditionalHealth = talents.heroesHealth;
    config.AdditionalDPS = talents.heroesDps;
    config.AdditionalAbilitiesPower = talents.resettableAbilitiesPower;
}

void StartBuffSystem::RestoreAbilitiesPower(AgentType side, EntityConfig& config) const {
    config.AdditionalAbilitiesPower = TeamOf(side).talents.resettableAbilitiesPower;
}

// The order of stored battles.
void StartBuffSystem::State(math::Archive& ar) {
    ar(team0.talents, team1.talents, team0.healthRecoveryRandom, team1.healthRecoveryRandom,
       team0.criticalRandom, team1.criticalRandom, team0.freeAbilityRandom, team1.freeAbilityRandom);
}

}  // namespace battle
