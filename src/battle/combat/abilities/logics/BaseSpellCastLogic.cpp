/*
 * Holds what the spell logics share: which hero casts, for which side, and how the cast is passed
 * to the spell system. CanCast() and Cast() address the hero by its index in the team, so
 * ChangeIndex() must run before them and again whenever the team changes. LS_Cast() goes by hero
 * type and doesn't need the index.
 */
#include "battle/combat/abilities/logics/BaseSpellCastLogic.h"

#include "battle/combat/abilities/ISpellCastEcsSystem.h"
#include "battle/world/GameFrame.h"

namespace battle {

void BaseSpellCastLogic::ChangeIndex(GameFrame& frame) {
    index = frame.GetTeamByController(static_cast<int32_t>(id)).IndexOf(entityRef);
}

bool BaseSpellCastLogic::CanCast(GameFrame& frame, const ISpellCastEcsSystem& spellCastSystem) const {
    const GameEntity& hero = *frame.GetGameEntity(entityRef);
    // The spell system has to be given a place for the reason, but here only the yes or no
    // matters.
    CastProblemType problem;
    return !hero.SpellCasted && !hero.HealthComponent.IsDead() && hero.IsAttackable() &&
           hero.ParametersComponent.IsTargetable &&
           spellCastSystem.CanCast(static_cast<uint8_t>(id), index, problem);
}

void BaseSpellCastLogic::Cast(ISpellCastEcsSystem& spellCastSystem) const {
    spellCastSystem.UseAbility(static_cast<uint8_t>(id), index);
}

void BaseSpellCastLogic::LS_Cast(GameFrame& frame, ISpellCastEcsSystem& spellCastSystem) const {
    const HeroEnum type = frame.GetConfig(entityRef)->HeroType();
    spellCastSystem.LS_UseAbility(static_cast<uint8_t>(id), static_cast<int32_t>(type));
}

void BaseSpellCastLogic::State(base::Archive& ar) {
    ar(entityRef, index);
    ar.Byte(id);
    // A byte can hold values that stand for no side, and id is later used to select a team.
    ar.Require(id <= AgentType::Enemy, "A spell logic belongs to no side");
}

}  // namespace battle
