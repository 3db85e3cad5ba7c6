/*
 * Feeds three numbers with the values of two configurations and reports once when all three have
 * finished an animated count. Both UpdateData() variants end in the one that takes configurations,
 * and a missing next level is replaced by the current one, which makes every bonus 0.
 */
#include "meta/heroes/UICharacterParamsControl.h"

#include "engine/types/DefineType.h"
#include "net/account/Account.h"
#include "net/heroes/HeroManager.h"

namespace meta {

ENGINE_TYPE(UICharacterParamsControl);
ENGINE_TYPE(UIHeroParametersHintContent);

void UICharacterParamsControl::OnCreated() {
    for (const auto& text : {health, damage, dps})
        text->Completed.Add<&UICharacterParamsControl::OnCompleted>(this);
}

void UICharacterParamsControl::OnCompleted(TextWithBonus&) {
    constexpr int32_t texts = 3;
    // Tests for equality, so the event is raised once for each reset of completeCount in
    // UpdateData().
    if (++completeCount == texts) Completed(true);
}

void UICharacterParamsControl::UpdateData(const battle::EntityConfig& current,
                                          const battle::EntityConfig* next, bool isUpgrading) {
    // Reset before the counters start, so that counts of an interrupted animation aren't added to
    // the new ones.
    completeCount = 0;
    // Show no bonus at the highest level.
    if (!next || net::Account::Instance->heroManager->MaxLevelAchieved(current.level)) next = &current;
    const auto show = [&](TextWithBonus& text, battle::FP now, battle::FP then) {
        // Both values become integers before they are subtracted, so the number and its bonus add
        // up to exactly the integer shown after the upgrade.
        text.CurrValue = now.AsInt();
        text.NextValue = then.AsInt();
        text.UpdateValue(isUpgrading);
    };
    show(*health, current.GetHealthAmountFP(), next->GetHealthAmountFP());
    show(*damage, current.GetHeroDamageFP(), next->GetHeroDamageFP());
    show(*dps, current.GetHeroDPSFP(), next->GetHeroDPSFP());
}

void UICharacterParamsControl::UpdateData(const battle::Hero& hero, bool isUpgrading) {
    const net::Account& account = *net::Account::Instance;
    const auto current = account.CreateConfig(hero);
    const auto next = account.CreateConfig(hero);
    // The next level is described by a second configuration of the same hero, one level higher.
    next->level++;
    UpdateData(*current, account.heroManager->HeroHasExpForUpgrade(hero) ? next.get() : nullptr, isUpgrading);
}

void UICharacterParamsControl::Complete() {
    for (const auto& text : {health, damage, dps}) text->Complete();
}

void UICharacterParamsControl::PrepareCounterNext() {
    for (const auto& text : {health, damage, dps}) text->PrepareCounterNext();
}

}  // namespace meta
