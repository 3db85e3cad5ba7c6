/*
 * Runs a special that alternates between finding an enemy and striking it after a delay. Visit
 * drives it one step at a time: Start resets the counters and adds an invulnerability effect, then
 * FindTarget and Strike take turns, with currentDelay telling which is due. It ends after
 * targetCount strikes, when scanFramesCount runs out, or when no further enemy is found. Stop
 * takes the effect off again, so it has to follow a started run.
 */
#include "battle/ai/heroes/AI_RogueSpellAttack.h"

#include "battle/combat/DamageEffectsSystem.h"
#include "battle/combat/DamageSystem.h"
#include "battle/combat/EffectsExtension.h"
#include "battle/combat/targeting/SearchEnemyExtension.h"
#include "battle/stepping/SimulationEvents.h"
#include "battle/world/GameFrame.h"

namespace battle {

AI_RogueSpellAttack::AI_RogueSpellAttack(GameFrame& gameFrame, const EntityRef& entityRef)
    : HeroSpecialLeaf(gameFrame, entityRef),
      targetCount(config()->GetTargetCount(4)),
      delay(config()->GetSpellDelay(0)),
      damage(config()->GetSpellDamageFP(0)),
      scanRadius(config()->GetSpellRangeFP()),
      scanFramesCount(config()->GetIntValue(Parameter::spell_scan_frames, 0)) {}

void AI_RogueSpellAttack::Visit() {
    KeepPaceWithSquad();
    if (status == BTStatus::NODE_READY) {
        Start();
    } else if (status == BTStatus::NODE_RUNNING) {
        currentFrame++;
        // Comes before the countdown, so a strike still waiting when the time is up is dropped.
        if (currentFrame >= scanFramesCount) {
            status = BTStatus::NODE_SUCCESS;
        } else if (currentDelay == 0) {
            FindTarget();
        } else if (--currentDelay <= 0) {
            // With a delay of 3, the strike falls on the third visit after the one that found the
            // target.
            Strike();
        }
    }
}

void AI_RogueSpellAttack::Start() {
    const EntityRef effect =
        EffectsExtension::RefOf(EffectsExtension::CreateInvulnerabilityEffect(gameFrame));
    if (effect.IsValid()) {
        // Kept so that Stop can remove this very effect.
        effectRef = effect;
        gameFrame.GetSystem<DamageEffectsSystem>()->AddEffect(entityRef, effect);
    }
    count = currentFrame = currentDelay = 0;
    ShowEffects(true, 0.2f);
    status = BTStatus::NODE_RUNNING;
}

void AI_RogueSpellAttack::FindTarget() {
    currentTargetRef = SearchEnemyExtension::RogueSpellScan(gameFrame, entityRef, scanRadius);
    if (currentTargetRef.IsValid()) {
        const FPVector3& place = gameFrame.GetGameEntity(currentTargetRef)->TransformComponent.position;
        gameFrame.Send(entityRef, RogueSpellAttackEvent{place});
        currentDelay = delay;
    } else if (count > 0) {
        // Before the first strike the search goes on instead, until a target appears or the time
        // runs out.
        status = BTStatus::NODE_SUCCESS;
    }
}

void AI_RogueSpellAttack::Strike() {
    gameFrame.GetSystem<DamageSystem>()->SendSpecialDamage(entityRef, currentTargetRef, damage);
    currentTargetRef = {};
    count++;
    if (count >= targetCount) status = BTStatus::NODE_SUCCESS;
}

void AI_RogueSpellAttack::Stop() {
    gameFrame.GetSystem<DamageEffectsSystem>()->RemoveEffect(entityRef, effectRef);
    ShowEffects(false, 0.5f);
}

void AI_RogueSpellAttack::RestoreVisual() {
    if (status == BTStatus::NODE_RUNNING) ShowEffects(true, 0);
}

void AI_RogueSpellAttack::ShowEffects(bool show, float time) {
    gameFrame.Send(entityRef, TransparentVisualEffectEvent{show, time}, ShadowVisualEffectEvent{show},
                   SpecialEffectEvent{show});
}

void AI_RogueSpellAttack::State(base::Archive& ar) {
    HeroSpecialLeaf::State(ar);
    ar(currentTargetRef, effectRef, count, currentFrame, currentDelay);
}

}  // namespace battle
