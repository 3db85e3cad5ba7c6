#include "battle/combat/CombatLogSystem.h"

#include <algorithm>

#include "battle/stepping/QuestGame.h"

namespace battle {
namespace {

// Each hero's last hits are kept. All those of an hour's run would outweigh the rest of its snapshot.
constexpr int32_t maxHits = 1024;

void DropOlderHalf(FastList<DamageBlock>& hits) {
    const int32_t kept = hits.Count() / 2;
    std::copy_n(&hits[hits.Count() - kept], kept, &hits[0]);
    while (hits.Count() > kept) hits.RemoveAt(hits.Count() - 1);
}

}  // namespace

void CombatLogSystem::Inject(Injector& inject) { inject(game); }

void CombatLogSystem::Initialize() { game->Subscribe<&CombatLogSystem::WriteEntryToLog>(this); }

void CombatLogSystem::Deactivate() {
    game->UnSubscribe<&CombatLogSystem::WriteEntryToLog>(this);
    expAmount = 0;
}

void CombatLogSystem::WriteEntryToLog(const DamageSentEvent& event) {
    const auto source = game->CurrentFrame->GetConfig(event.damageBlock.sourceRef);
    const auto target = game->CurrentFrame->GetConfig(event.damageBlock.targetRef);
    if (!source || !HeroUtils::IsHero(*source)) return;
    const FP amount = event.damageBlock.GrabDamage();
    expAmount += amount;
    if (target && target->IsClanBoss()) ClanBossDamageAmount += amount;
    FastList<DamageBlock>& hits = heroesDamage[source->GetGuid()];
    if (hits.Count() >= maxHits) DropOlderHalf(hits);
    hits.Add(event.damageBlock);
}

void CombatLogSystem::State(math::Archive& ar) { ar(ClanBossDamageAmount, expAmount, heroesDamage); }

}  // namespace battle
