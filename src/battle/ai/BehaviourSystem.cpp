/*
 * Passes each step of the battle on to the action machine of every current unit, and gives other
 * code access to those machines by EntityRef. The queries IsCurrentAction, IsHasAction and
 * GetAction accept a unit without a machine; the calls that change actions use it unchecked, so
 * the unit must still exist. A death goes through OnDeath, which either pushes a death action at
 * once or leaves that to the end of a knock-back.
 */
#include "battle/ai/BehaviourSystem.h"

#include "battle/ai/actions/MobActionKnockBack.h"
#include "battle/ai/death/DeathActionFactory.h"
#include "battle/combat/EffectsExtension.h"
#include "battle/stepping/SimulationEvents.h"
#include "battle/world/GameFrame.h"

namespace battle {
namespace {

// Shows again that a unit is frozen or stunned, after its battle was restored.
void ShowHold(GameFrame& frame, const EntityRef& unit, const BaseAction& action) {
    if (!action.IsStarted()) return;
    if (action.Type() == RegisteredType::MobActionFreeze) frame.Send(unit, EnableAnimatorEvent{false});
    if (action.Type() == RegisteredType::MobActionStun)
        frame.Send(unit, ApplyImpulseEvent{AnimImpulse::Stun, true});
}

}  // namespace

void BehaviourSystem::Inject(Injector& inject) { inject(gameFrame); }

// The index and the repeated Count() let the list grow during the loop: units appended by an
// action still get their turn in this step.
void BehaviourSystem::Simulate(GameFrame& frame) {
    for (int32_t i = 0; i < frame.CurrentEntities.Count(); i++)
        frame.GetActionMachine(frame.CurrentEntities[i])->Simulate(frame);
}

void BehaviourSystem::RestoreVisual() {
    for (const EntityRef& unit : gameFrame->CurrentEntities) {
        const auto actions = gameFrame->GetActionMachine(unit);
        actions->RestoreVisual();
        if (const auto current = actions->GetCurrentAction()) ShowHold(*gameFrame, unit, *current);
    }
}

bool BehaviourSystem::IsCurrentAction(const EntityRef& unit, std::string_view actionName) const {
    const auto actions = gameFrame->GetActionMachine(unit);
    // A missing unit counts as a match here, while IsHasAction returns false for it.
    if (!actions) return true;
    const auto current = actions->GetCurrentAction();
    return current && current->Name() == actionName;
}

bool BehaviourSystem::IsHasAction(const EntityRef& unit) const {
    const auto actions = gameFrame->GetActionMachine(unit);
    return actions && actions->GetCurrentAction();
}

void BehaviourSystem::ResetToDefaultAction(const EntityRef& unit) {
    gameFrame->GetActionMachine(unit)->ResetToDefaultAction(*gameFrame);
}

void BehaviourSystem::PushAction(const EntityRef& unit, CharacterActionMachine::Action action) {
    gameFrame->GetActionMachine(unit)->PushAction(*gameFrame, std::move(action));
}

Ptr<BaseAction> BehaviourSystem::GetAction(const EntityRef& unit, const EntityRef& effectRef) const {
    const auto actions = gameFrame->GetActionMachine(unit);
    return actions ? actions->GetAction(effectRef) : nullptr;
}

void BehaviourSystem::OnDeath(const EntityRef& unit) {
    const auto dying = gameFrame->GetGameEntity(unit);
    dying->ParametersComponent.IsAttackable = false;
    dying->MoveComponent.StopMove();
    gameFrame->Send(unit, HeroSpellEffectEvent{});
    // A unit in a knock-back keeps that action: only the impulse is switched off here, and the
    // death action has to be pushed later, once it lands.
    if (IsCurrentAction(unit, MobActionKnockBack::name)) {
        gameFrame->Send(unit, ApplyImpulseEvent{AnimImpulse::Knockback, false});
    } else {
        PushDeathAction(unit);
    }
}

void BehaviourSystem::PushDeathAction(const EntityRef& unit) {
    const auto isFreezing = [](const EntityRef& effect) {
        return EffectsExtension::IsFreezing(effect.entityType);
    };
    // One active freezing effect is enough to choose the frost death.
    const bool frozen =
        gameFrame->GetGameEntity(unit)->DamageEffectComponent.activeEffects.Contains(isFreezing);
    PushAction(unit, frozen ? DeathActionFactory::FetchFrostDeathAction(*gameFrame, unit)
                            : DeathActionFactory::FetchDeathAction(*gameFrame, unit));
}

}  // namespace battle
