/*
 * Rates a cast by the health that it would restore to friends in range, counted twice. A friend or
 * healer near death overrides the sum with the highest possible value, so that this spell comes
 * before the others.
 */
#include "battle/combat/abilities/logics/HealerSpellCastLogic.h"

#include <algorithm>

#include "battle/world/GameFrame.h"

namespace battle {

HealerSpellCastLogic::HealerSpellCastLogic(const EntityRef& hero, const EntityConfig& config, AgentType side)
    : BaseSpellCastLogic(hero, side),
      fastScanDistance(config.GetSpellRangeFP() * config.GetSpellRangeFP()),
      health(config.GetSpellDamageFP(0)) {}

FP HealerSpellCastLogic::GetCoefficient(GameFrame& frame) {
    const FPVector2 position = frame.GetGameEntity(entityRef)->GetPosition();
    const auto& friends = frame.SearchEntities(entityRef, AllegianceType::Friendly);
    FP healed;
    for (int32_t i = 0; i < friends.Count(); i++) {
        // Comes before the range and gold hero checks, so it holds for each friend in the list.
        // The healer's own health is tested here too, but only if the list isn't empty.
        if (Condition(frame, friends[i])) return FP::MaxValue;
        const GameEntity& unit = *frame.GetGameEntity(friends[i]);
        if (FPVector2::DistanceSquared(position, unit.GetPosition()) >= fastScanDistance ||
            HeroUtils::IsGoldHero(*frame.GetConfig(friends[i])))
            continue;
        // A booster can lift the health above its maximum.
        const FP missing =
            std::max(unit.HealthComponent.MaxHealthAmount - unit.HealthComponent.healthAmount, FP::_0);
        // Healing beyond the maximum has no value. If a cast gives 50 and two friends lack 80 and
        // 20, the sum is 50 + 20 = 70 and the result 140.
        healed += std::min(missing, health);
    }
    return healed * 2;
}

bool HealerSpellCastLogic::Condition(GameFrame& frame, const EntityRef& friendRef) const {
    auto nearDeath = [&](const EntityRef& unit) {
        // Exactly 25 percent is not near death yet.
        return frame.GetGameEntity(unit)->HealthComponent.GetHpPercent() < 25;
    };
    return nearDeath(friendRef) || nearDeath(entityRef);
}

void HealerSpellCastLogic::State(base::Archive& ar) {
    BaseSpellCastLogic::State(ar);
    ar(fastScanDistance, health);
}

}  // namespace battle
