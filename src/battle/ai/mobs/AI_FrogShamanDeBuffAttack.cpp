/*
 * Casts a slowing effect over the enemies, the gold runner and the pets, and hurts the enemies
 * once. A slowing effect is shared between casters: each shaman registers as a follower when its
 * cast takes hold and signs off in Stop(). The node never reports success, so it stays running
 * after the cast and keeps its hold on the effect until it is stopped.
 */
#include "battle/ai/mobs/AI_FrogShamanDeBuffAttack.h"

#include "battle/ai/leaves/ReloadLeaves.h"
#include "battle/combat/DamageEffectsSystem.h"
#include "battle/combat/DamageSystem.h"
#include "battle/combat/EffectsExtension.h"
#include "battle/stepping/SimulationEvents.h"
#include "battle/world/GameFrame.h"

namespace battle {

AI_FrogShamanDeBuffAttack::AI_FrogShamanDeBuffAttack(GameFrame& gameFrame, const EntityRef& entityRef)
    : BehaviourTreeNode(gameFrame, entityRef),
      count{config()->GetAttackDelay()},
      damage(config()->GetDamage(0)) {}

// The attackComplete test keeps the cast from taking hold twice. After that the visits do nothing,
// but the status stays NODE_RUNNING.
void AI_FrogShamanDeBuffAttack::Visit() {
    if (status == BTStatus::NODE_READY) {
        count.Start();
        ShowCast();
        status = BTStatus::NODE_RUNNING;
    } else if (status == BTStatus::NODE_RUNNING && !count.attackComplete && count.Strikes()) {
        ForEachTarget(&AI_FrogShamanDeBuffAttack::CreateEffect);
    }
}

// Takes the action as a member pointer, so that casting and signing off go through the same groups
// of units. The units are gathered anew on each call, so Stop() can also meet some that came after
// the cast.
void AI_FrogShamanDeBuffAttack::ForEachTarget(Deed deed) {
    for (const EntityRef& enemy : gameFrame.SearchEntities(entityRef, AllegianceType::Enemy))
        (this->*deed)(enemy);
    // SearchEntities() doesn't find the gold runner and the pets, which have to stay with the slowed squad.
    if (FindUnit(gameFrame.GoldHero)) (this->*deed)(gameFrame.GoldHero);
    for (const EntityRef& pet : gameFrame.Pets) (this->*deed)(pet);
}

void AI_FrogShamanDeBuffAttack::CreateEffect(const EntityRef& target) {
    const auto effects = gameFrame.GetSystem<DamageEffectsSystem>();
    // With two shamans, the first creates the effect and follows it, and the second finds it
    // present and just adds itself. A target thus doesn't get a second slowing effect from the
    // second cast.
    if (const auto present = effects->GetDamageEffect<SlowSpeedEffect>(target)) {
        present->Follow(entityRef);
    } else if (const auto effect = EffectsExtension::CreateSlowSpeedEffect(gameFrame, target)) {
        // Followed before it is added, so the effect already has a follower when the system
        // receives it.
        effect->Follow(entityRef);
        effects->AddEffect(target, effect);
    }
    // The gold runner and the pets are slowed but not hurt. For the others the damage is sent even
    // if no effect could be created.
    const EntityConfig& config = *gameFrame.GetConfig(target);
    if (!HeroUtils::IsGoldRunner(config) && !HeroUtils::IsPet(config))
        gameFrame.GetSystem<DamageSystem>()->SendDamage(entityRef, target, damage, DamageType::Normal);
}

// Withdraws this shaman only. Other followers of the same effect stay registered.
void AI_FrogShamanDeBuffAttack::UnFollowEffect(const EntityRef& target) {
    const auto effects = gameFrame.GetSystem<DamageEffectsSystem>();
    if (const auto effect = effects->GetDamageEffect<SlowSpeedEffect>(target)) effect->UnFollow(entityRef);
}

void AI_FrogShamanDeBuffAttack::ShowCast() {
    gameFrame.Send(entityRef, ApplyImpulseEvent{AnimImpulse::Attack, false});
}

void AI_FrogShamanDeBuffAttack::Stop() {
    ForEachTarget(&AI_FrogShamanDeBuffAttack::UnFollowEffect);
    gameFrame.Send(entityRef, PreparePuddleEvent{});
}

// A restored node that is already running doesn't pass through the NODE_READY branch again, so the
// animation has to be sent from here.
void AI_FrogShamanDeBuffAttack::RestoreVisual() {
    if (status == BTStatus::NODE_RUNNING) ShowCast();
}

void AI_FrogShamanDeBuffAttack::State(base::Archive& ar) {
    BehaviourTreeNode::State(ar);
    ar(count.frameCount, count.attackComplete);
}

AI_FrogShamanDeBuffAttackSequence::AI_FrogShamanDeBuffAttackSequence(GameFrame& gameFrame,
                                                                     const EntityRef& entityRef)
    : TargetedSequence(gameFrame, entityRef) {
    // The reload comes before the cast and never ends, so there is only one cast.
    SetChildren({IfLoaded(), LookFor(config()->GetAttackRangeFP()), Make<AI_Reload>(never),
                 Make<AI_FrogShamanDeBuffAttack>()});
}

}  // namespace battle
