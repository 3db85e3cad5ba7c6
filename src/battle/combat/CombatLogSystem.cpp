/*
 * Listens for damage events between Initialize() and Deactivate(), and adds those with a hero as
 * their source to the totals and to that hero's list.
 */
#include "battle/combat/CombatLogSystem.h"

#include "battle/stepping/QuestGame.h"

namespace battle {

void CombatLogSystem::Inject(Injector& inject) { inject(game); }

void CombatLogSystem::Initialize() {
    subscriptions.Add<&CombatLogSystem::WriteEntryToLog>(game->Mediator(), this);
}

void CombatLogSystem::Deactivate() {
    subscriptions.Clear();
    // The clan boss total and the heroes' lists are kept.
    expAmount = 0;
}

void CombatLogSystem::WriteEntryToLog(const DamageSentEvent& event) {
    const auto source = game->CurrentFrame->GetConfig(event.damageBlock.sourceRef);
    const auto target = game->CurrentFrame->GetConfig(event.damageBlock.targetRef);
    // A missing target is no reason to skip the event: the damage still counts, just not as clan
    // boss damage.
    if (!source || !HeroUtils::IsHero(*source)) return;
    const FP amount = event.damageBlock.GrabDamage();
    expAmount += amount;
    if (target && target->IsClanBoss()) ClanBossDamageAmount += amount;
    heroesDamage[source->GetGuid()].Add(event.damageBlock);
}

void CombatLogSystem::State(base::Archive& ar) {
    ar(ClanBossDamageAmount, expAmount);
    if (!ar.WantsStateOnly()) return ar(heroesDamage);
    // The state hash includes the damage, but not the heroes' ids, which may be random.
    for (auto& [hero, damage] : heroesDamage) {
        FastList<DamageBlock> dealt = damage;
        ar(dealt);
    }
}

}  // namespace battle
