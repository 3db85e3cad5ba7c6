/*
 * Stuns and damages the enemies found near the boss by overriding Attack() of AI_SplashAttack. The
 * stun time and the damage are settled before the search, and the timing is left to the base
 * classes.
 */
#include "battle/ai/bosses/AI_KelgonSplashAttack.h"

#include "battle/combat/DamageSystem.h"
#include "battle/combat/EffectsExtension.h"
#include "battle/combat/targeting/SearchEnemyExtension.h"
#include "battle/stepping/RandomSystem.h"
#include "battle/world/GameFrame.h"

namespace battle {

AI_KelgonSplashAttack::AI_KelgonSplashAttack(GameFrame& gameFrame, const EntityRef& entityRef)
    : AI_SplashAttack(gameFrame, entityRef, 0),
      attackDistance(config()->GetSplashDistance()),
      angle(config()->GetAttackAngleFP()),
      stunTimeMin(config()->GetFixedFrameValue(Parameter::stun_time_min, 0)),
      stunTimeMax(config()->GetFixedFrameValue(Parameter::stun_time_max, 0)),
      bossDamage(config()->GetFixedFloatValue(Parameter::damage_percent_splash, FP::_0_50)) {}

void AI_KelgonSplashAttack::Attack() {
    // Draws the random number even if nobody is near, because each draw changes all later ones.
    const int32_t stunTime = gameFrame.GetSystem<RandomSystem>()->GameRandomNext(stunTimeMin, stunTimeMax);
    // Asked for once before the loop, so everybody hit in this attack gets the same amount.
    const FP share = bossDamage.GetShare(gameFrame);
    const auto damageSystem = gameFrame.GetSystem<DamageSystem>();
    // The 0 stands where AI_DragonGroundAttack passes its delay, so this search doesn't look ahead
    // in time.
    for (const EntityRef& enemy : SearchEnemyExtension::ScanSeveralEnemiesByDistanceAndSector(
             gameFrame, entityRef, attackDistance, 0, angle, false)) {
        // Each enemy gets a stun effect of its own, which is sent along with the damage.
        const auto stun = EffectsExtension::CreateStunEffect(gameFrame, enemy, stunTime);
        damageSystem->SendDamage(entityRef, enemy, share, DamageType::Normal, EffectsExtension::RefOf(stun));
    }
}

void AI_KelgonSplashAttack::State(base::Archive& ar) {
    AI_SplashAttack::State(ar);
    ar(bossDamage.initDamage, bossDamage.damage);
}

// The base sequence takes ownership of the attack and builds the rest itself; this class adds no
// steps.
AI_KelgonSplashAttackSequence::AI_KelgonSplashAttackSequence(GameFrame& gameFrame, const EntityRef& entityRef,
                                                             int32_t delay)
    : AI_SplashAttackSequence(gameFrame, entityRef,
                              std::make_unique<AI_KelgonSplashAttack>(gameFrame, entityRef), delay) {}

}  // namespace battle
