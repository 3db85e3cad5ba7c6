/*
 * Shields the monster and keeps the spell running until the shield is gone. The node has three
 * phases, told apart by started and completed: it waits for delay and casts, waits while the
 * effect lasts, then idles for delay once more. The melee and splash sequences at the end build on
 * the ogre's nodes with settings of their own.
 */
#include "battle/ai/bosses/AI_SwampMonsterSpell.h"

#include "battle/ai/bosses/AI_BossOgreMeleeAttack.h"
#include "battle/ai/bosses/AI_SplashAttackByDistance.h"
#include "battle/ai/leaves/ReloadLeaves.h"
#include "battle/ai/leaves/TurnLeaves.h"
#include "battle/combat/DamageEffectsSystem.h"
#include "battle/combat/EffectsExtension.h"
#include "battle/stepping/SimulationEvents.h"
#include "battle/world/GameFrame.h"

namespace battle {
namespace {

constexpr int32_t restAfterBlows = 32;
constexpr int32_t splashReload = 128;

}  // namespace

AI_SwampMonsterSpell::AI_SwampMonsterSpell(GameFrame& gameFrame, const EntityRef& entityRef)
    : BehaviourTreeNode(gameFrame, entityRef), delay(config()->GetSpellDelay(0)) {}

void AI_SwampMonsterSpell::Visit() {
    if (status == BTStatus::NODE_READY) {
        gameFrame.Send(entityRef, PlayStateEvent{AnimState::GetSpecialAttackState()});
        frameCount = 0;
        started = false;
        completed = false;
        status = BTStatus::NODE_RUNNING;
    } else if (status == BTStatus::NODE_RUNNING) {
        Run();
    }
}

// With a delay of 20, the shield comes at step 20. If it is found gone 50 steps later, the node
// ends 20 steps after that.
void AI_SwampMonsterSpell::Run() {
    frameCount++;
    if (frameCount >= delay && !started) CastShield();
    // Also runs in the very step of the cast, so AddEffect() has to make the shield visible to
    // HasShield() at once, or the spell would take it for lost.
    if (started && !completed && !HasShield()) {
        gameFrame.Send(entityRef, PlayStateEvent{AnimState::GetIdleState()});
        // Without this, the steps that passed under the shield would count towards the final rest
        // and could end the node at once.
        frameCount = 0;
        completed = true;
    }
    if (frameCount >= delay && completed) status = BTStatus::NODE_SUCCESS;
}

void AI_SwampMonsterSpell::CastShield() {
    started = true;
    frameCount = 0;
    const auto shield = EffectsExtension::CreateSwampMonsterShieldEffect(gameFrame, entityRef);
    gameFrame.GetSystem<DamageEffectsSystem>()->AddEffect(entityRef, EffectsExtension::RefOf(shield));
}

// Looks for the type of effect, not for the one that was cast, so no reference to the shield has
// to be stored.
bool AI_SwampMonsterSpell::HasShield() const {
    return gameFrame.GetSystem<DamageEffectsSystem>()->ContainsDamageEffect(
        entityRef, EntityTypes::SwampMonsterShieldEffect);
}

void AI_SwampMonsterSpell::State(base::Archive& ar) {
    BehaviourTreeNode::State(ar);
    ar(frameCount, started, completed);
}

AI_SwampMonsterSpellSequence::AI_SwampMonsterSpellSequence(GameFrame& gameFrame, const EntityRef& entityRef)
    : TargetedSequence(gameFrame, entityRef) {
    SetChildren({IfLoaded(), LookFor(0, config()->GetSplashDistance()),
                 Make<AI_TurnToDirection>(FPVector3::Back), Make<AI_SwampMonsterSpell>(),
                 Make<AI_Reload>(config()->GetSpellDurationInFrameTime())});
}

AI_SwampMonsterMeleeAttackSequence::AI_SwampMonsterMeleeAttackSequence(GameFrame& gameFrame,
                                                                       const EntityRef& entityRef)
    : TargetedSequence(gameFrame, entityRef) {
    // The attack shares the sequence's own scan, and AI_Count takes the place that AI_Reload has
    // in the other two sequences.
    SetChildren({IfLoaded(), LookFor(0, config()->GetAttackRangeFP()),
                 Make<AI_BossOgreMeleeAttack>(true, scan), Make<AI_Count>(restAfterBlows, 3)});
}

AI_SwampMonsterSplashAttackSequence::AI_SwampMonsterSplashAttackSequence(GameFrame& gameFrame,
                                                                         const EntityRef& entityRef)
    : TargetedSequence(gameFrame, entityRef) {
    // Read here because AI_SplashAttackByDistance takes its damage from its creator. The reload is
    // a constant, unlike that of the spell, which comes from the configuration.
    const FP damage = config()->GetFixedFloatValue(Parameter::splash_damage, 0);
    SetChildren({IfLoaded(), LookFor(0, config()->GetSplashDistance()),
                 Make<AI_TurnToDirection>(FPVector3::Back), Make<AI_SplashAttackByDistance>(damage),
                 Make<AI_Reload>(splashReload)});
}

}  // namespace battle
