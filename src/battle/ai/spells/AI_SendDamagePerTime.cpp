/*
 * Hurts the units around it at a regular interval, and can end its own life after a set time. The
 * first visit only resets currentTime. Later visits count it up, and it decides both when
 * ApplyDamage() runs and when the unit dies.
 */
#include "battle/ai/spells/AI_SendDamagePerTime.h"

#include "battle/ai/BehaviourSystem.h"
#include "battle/ai/attacks/AttackCount.h"
#include "battle/combat/DamageSystem.h"
#include "battle/world/GameFrame.h"

namespace battle {

// damage is worked out from delayStep, so that field has to stay declared first. For example, 60 a
// second at a FrameRate of 30 with a delayStep of 10 makes 20 a pulse.
AI_SendDamagePerTime::AI_SendDamagePerTime(GameFrame& gameFrame, const EntityRef& entityRef)
    : BehaviourTreeNode(gameFrame, entityRef),
      delayStep(config()->GetSpellPeriod()),
      damage(config()->GetDpsFP() / FrameRate * delayStep),
      radius(config()->GetFixedFloatValue(Parameter::damage_radius, 0)),
      aliveLimit(config()->GetBoolValue(Parameter::alive_limit, false)),
      aliveTime(config()->GetFixedFrameValue(Parameter::alive_time, 0)) {
    // Matches DistanceSquared(): 3 becomes 9, and a unit exactly 3 away is spared. The fallback of
    // 0 hurts nobody.
    radius = radius * radius;
}

void AI_SendDamagePerTime::Visit() {
    if (status == BTStatus::NODE_READY) {
        currentTime = 0;
        status = BTStatus::NODE_RUNNING;
    } else if (status == BTStatus::NODE_RUNNING) {
        if (IsDue(currentTime, delayStep)) ApplyDamage();
        // Comes after the pulse, so one that is due on the last step still counts.
        if (aliveLimit && currentTime >= aliveTime) {
            gameFrame.GetSystem<BehaviourSystem>()->PushDeathAction(entityRef);
            entity()->HealthComponent.SetHealthToZero();
            status = BTStatus::NODE_SUCCESS;
        }
        currentTime++;
    }
}

void AI_SendDamagePerTime::ApplyDamage() {
    const FPVector2 position = entity()->GetPosition();
    const auto& units = gameFrame.SearchEntities(entityRef, AllegianceType::All);
    for (int32_t i = 0; i < units.Count(); i++) {
        const auto unit = gameFrame.GetGameEntity(units[i]);
        if (FPVector2::DistanceSquared(position, unit->GetPosition()) >= radius ||
            unit->HealthComponent.IsDead() || unit->ParametersComponent.IsAir ||
            HeroUtils::IsGoldRunner(*gameFrame.GetConfig(units[i]))) {
            continue;
        }
        // The unit itself is passed as the sender of the damage, not the puddle.
        gameFrame.GetSystem<DamageSystem>()->SendDamage(units[i], units[i], damage, DamageType::Normal);
    }
}

void AI_SendDamagePerTime::State(base::Archive& ar) {
    BehaviourTreeNode::State(ar);
    ar(currentTime);
}

}  // namespace battle
