/*
 * Runs the arbalester's special by driving an attack node of its own for a fixed number of steps.
 * Visit() starts only when SpellCasted is set, shows the effect, then visits the attack in each
 * step while currentDuration counts down. Stop() clears SpellCasted, without which
 * RequestInterrupt() would ask for the special again.
 */
#include "battle/ai/heroes/AI_ArbalesterSpellSequence.h"

#include "battle/stepping/SimulationEvents.h"
#include "battle/world/GameFrame.h"

namespace battle {

AI_ArbalesterSpellSequence::AI_ArbalesterSpellSequence(GameFrame& gameFrame, const EntityRef& entityRef)
    : HeroSpecialLeaf(gameFrame, entityRef),
      duration(config()->GetSpellDuration()),
      attackNode(gameFrame, entityRef, true) {}

void AI_ArbalesterSpellSequence::Visit() {
    KeepPaceWithSquad();
    if (status == BTStatus::NODE_READY) {
        if (!entity()->SpellCasted) {
            status = BTStatus::NODE_FAILURE;
            return;
        }
        gameFrame.Send(entityRef, SpecialEffectEvent{true});
        status = BTStatus::NODE_RUNNING;
        currentDuration = duration;
    }

    attackNode.Visit();
    // An attack that has ended or failed is made ready at once, so the next step can begin
    // another.
    if (attackNode.Status() != BTStatus::NODE_RUNNING) {
        attackNode.Reset();
        attackNode.Stop();
    }
    // The starting visit counts too: with a duration of 3, the third visit ends the special.
    if (--currentDuration > 0) return;
    gameFrame.Send(entityRef, SpecialEffectEvent{false});
    status = BTStatus::NODE_SUCCESS;
}

void AI_ArbalesterSpellSequence::Stop() {
    if (entity()->SpellCasted) gameFrame.Send(entityRef, SpecialEffectEvent{false});
    entity()->SpellCasted = false;
}

void AI_ArbalesterSpellSequence::RestoreVisual() {
    if (status == BTStatus::NODE_RUNNING) gameFrame.Send(entityRef, SpecialEffectEvent{true});
}

bool AI_ArbalesterSpellSequence::RequestInterrupt() { return entity()->SpellCasted; }

void AI_ArbalesterSpellSequence::State(base::Archive& ar) {
    HeroSpecialLeaf::State(ar);
    ar(currentDuration, attackNode);
}

}  // namespace battle
