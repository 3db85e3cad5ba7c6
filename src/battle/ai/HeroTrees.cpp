/*
 * Builds the behaviour trees of the heroes. HeroTree gives the common list, and a hero's function
 * supplies the two node classes in which it differs, its spell and its attack. Trees that lack one
 * of those slots, or need another squad node, write their list out, so a change to the common
 * order has to be repeated there.
 */
#include "battle/ai/heroes/AI_ArbalesterSpellSequence.h"
#include "battle/ai/heroes/AI_AxemanComboAttack.h"
#include "battle/ai/heroes/AI_FireMageRangeAttack.h"
#include "battle/ai/heroes/AI_HealSpecial.h"
#include "battle/ai/heroes/AI_HealerRadialMeleeAttack.h"
#include "battle/ai/heroes/AI_HeroDoubleMeleeAttack.h"
#include "battle/ai/heroes/AI_HeroMeleeAttack.h"
#include "battle/ai/heroes/AI_HeroRangeAttack.h"
#include "battle/ai/heroes/AI_KnightSpell.h"
#include "battle/ai/heroes/AI_MageSpellAttack.h"
#include "battle/ai/heroes/AI_PvpGoldHeroMeleeAttack.h"
#include "battle/ai/heroes/AI_RogueSpellAttack.h"
#include "battle/ai/heroes/AI_SantaRangeAttack.h"
#include "battle/ai/heroes/AI_SpellAttack.h"
#include "battle/ai/heroes/AI_SuccubChanCast.h"
#include "battle/ai/heroes/HeroMoveLeaves.h"
#include "battle/ai/leaves/BasicLeaves.h"
#include "battle/ai/tree/TreeBuilder.h"

namespace battle::AI {
namespace {

// A hero's priorities: stay with its squad, cast its spell, attack.
template <class Special, class Attack>
Tree HeroTree(const TreeBuilder& unit) {
    // Movement stands above spell and attack, so a hero that has to move or stop does this first.
    // Both template classes are made without arguments, so a node that needs some can't be used
    // here. AI_DoNothing comes last and catches the case in which nothing else applies.
    return unit.FirstOf({unit.Make<AI_MoveToSquadPlaceSequence>(), unit.Make<AI_MoveHeroSequence>(),
                         unit.Make<AI_StopHeroSequence>(), unit.Make<Special>(), unit.Make<Attack>(),
                         unit.Make<AI_DoNothing>()});
}

}  // namespace

Tree KnightBTree(GameFrame& frame, const EntityRef& entityRef) {
    // The braces make a temporary TreeBuilder, which lives until HeroTree has returned the
    // finished tree.
    return HeroTree<AI_KnightSpellSequence, AI_HeroMeleeAttackSequence>({frame, entityRef});
}

Tree AxemanBTree(GameFrame& frame, const EntityRef& entityRef) {
    return HeroTree<AI_SpellAttackSequence, AI_HeroAoeMeleeAttackSequence>({frame, entityRef});
}

Tree ArcherBTree(GameFrame& frame, const EntityRef& entityRef) {
    return HeroTree<AI_SpellAttackSequence, AI_HeroRangeAttackSequence>({frame, entityRef});
}

Tree ArbalesterBTree(GameFrame& frame, const EntityRef& entityRef) {
    return HeroTree<AI_ArbalesterSpellSequence, AI_ArbalesterRangeAttackSequence>({frame, entityRef});
}

Tree FireMageBTree(GameFrame& frame, const EntityRef& entityRef) {
    return HeroTree<AI_FireMageSpellAttackSequence, AI_FireMageRangeAttackSequence>({frame, entityRef});
}

Tree FrostMageBTree(GameFrame& frame, const EntityRef& entityRef) {
    return HeroTree<AI_FrostMageSpellAttackSequence, AI_HeroRangeAttackSequence>({frame, entityRef});
}

Tree RogueBTree(GameFrame& frame, const EntityRef& entityRef) {
    return HeroTree<AI_RogueSpellAttackSequence, AI_HeroDoubleMeleeAttackSequence>({frame, entityRef});
}

Tree HealerBTree(GameFrame& frame, const EntityRef& entityRef) {
    return HeroTree<AI_HealerSpecialSequence, AI_HeroRadialMeleeAttackSequence>({frame, entityRef});
}

// The gold hero has no squad place and no spell: it moves, stops or attacks.
Tree GoldHeroBTree(GameFrame& frame, const EntityRef& entityRef) {
    const TreeBuilder unit(frame, entityRef);
    return unit.FirstOf({unit.Make<AI_MoveHeroSequence>(), unit.Make<AI_StopHeroSequence>(),
                         unit.Make<AI_GoldHeroAttackSequence>(), unit.Make<AI_DoNothing>()});
}

// The runner has no attack node, so it moves, stops or does nothing.
Tree GoldRunnerBTree(GameFrame& frame, const EntityRef& entityRef) {
    const TreeBuilder unit(frame, entityRef);
    return unit.FirstOf(
        {unit.Make<AI_MoveHeroSequence>(), unit.Make<AI_StopHeroSequence>(), unit.Make<AI_DoNothing>()});
}

// Santa has no spell node, which HeroTree would require, so the common list is repeated without
// it.
Tree SantaBTree(GameFrame& frame, const EntityRef& entityRef) {
    const TreeBuilder unit(frame, entityRef);
    return unit.FirstOf({unit.Make<AI_MoveToSquadPlaceSequence>(), unit.Make<AI_MoveHeroSequence>(),
                         unit.Make<AI_StopHeroSequence>(), unit.Make<AI_SantaRangeAttackSequence>(),
                         unit.Make<AI_DoNothing>()});
}

// The squad node is a special one, and the cast takes the place of both spell and attack, so
// HeroTree doesn't fit.
Tree SuccubChanBTree(GameFrame& frame, const EntityRef& entityRef) {
    const TreeBuilder unit(frame, entityRef);
    return unit.FirstOf({unit.Make<AI_MoveSuccubToSquadPlaceSequence>(), unit.Make<AI_MoveHeroSequence>(),
                         unit.Make<AI_StopHeroSequence>(), unit.Make<AI_SuccubChanCastSequence>(),
                         unit.Make<AI_DoNothing>()});
}

}  // namespace battle::AI
