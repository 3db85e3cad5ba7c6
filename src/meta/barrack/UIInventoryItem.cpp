/*
 * Fills a hero's card and refreshes its progress when the language changes or a caller reports new
 * experience or money. Progress takes one of two ways: in an opened chest the card only counts
 * towards the next level, and elsewhere HeroProgress may also offer the upgrade arrow. A card
 * without a hero is either not filled yet or announces a coming hero; UpdateHeroProgress(), the
 * chest methods and Click() do nothing for it.
 */
#include "meta/barrack/UIInventoryItem.h"

#include <fmt/format.h>

#include <algorithm>

#include "base/text/EnumNames.h"
#include "battle/modes/Constants.h"
#include "engine/text/Localization.h"
#include "engine/types/DefineType.h"
#include "foundation/SceneHelpers.h"
#include "meta/heroes/UIUpgradeControl.h"
#include "net/account/Account.h"
#include "net/heroes/HeroExtension.h"
#include "net/heroes/HeroManager.h"

using foundation::SetActiveIfNot;
namespace HeroExtension = net::HeroExtension;

namespace meta {

ENGINE_TYPE(UIInventoryItem);

namespace {

const net::HeroManager& Heroes() { return *net::Account::Instance->heroManager; }

}  // namespace

void UIInventoryItem::OnCreated() {
    // The label at the top level is a translated text set from code, so it must be written again
    // in the new language.
    engine::Engine::Get().localization.languageChanged.Add<&UIInventoryItem::UpdateHeroProgress>(this);
}

// ---- The hero.

void UIInventoryItem::UpdateData(std::shared_ptr<battle::Hero> data) {
    // Without a hero the card may still look like a coming one. This must be tested before the new
    // hero is stored, and undone before SetGrayState() below, because SetComing() turns the level
    // text and image on.
    if (!hero) SetComing(false);
    hero = std::move(data);
    heroIcon->SetSprite(unitItemSprites->GetUnitIcon(base::EnumName(hero->heroType)));
    // Heroes that the player doesn't have yet are at level -1, but shown with the first level.
    levelText->SetText(std::to_string(std::max(hero->level, 0) + 1));
    powerText->SetText(fmt::format("{}%", hero->abilityPower));
    UpdateBorder();
    UpdateHeroProgress();
    SetGrayState(hero->level < 0 || hero->IsLocked());
    ShowBadges(hero->abilityPower);
}

void UIInventoryItem::UpdateBorder() {
    const auto frame = unitItemSprites->GetFrameData(hero->abilityPower);
    // If the frame has no border or corner sprite, the card keeps the one it shows.
    if (frame.border) border->SetSprite(frame.border);
    if (frame.corner && cornerStuff) cornerStuff->SetSprite(frame.corner);
}

void UIInventoryItem::ShowBadges(int32_t abilityPower) {
    constexpr int32_t master = 250;
    constexpr int epic = 3;
    // At most one badge is visible. Above the epic quality, a power of 249 gives the legend badge
    // and 250 the master badge.
    const int quality = battle::Constants::GetAbilityIndex(abilityPower);
    SetActiveIfNot(epicObject.Get(), quality == epic);
    SetActiveIfNot(legendObject.Get(), quality > epic && abilityPower < master);
    SetActiveIfNot(masterObject.Get(), quality > epic && abilityPower >= master);
}

void UIInventoryItem::SetGrayState(bool isGray) {
    levelText->GetSceneObject().SetActive(!isGray);
    levelImage->GetSceneObject().SetActive(!isGray);
    SetActiveIfNot(disableObject.Get(), isGray);
}

void UIInventoryItem::SetComing(bool isComing) {
    for (const auto& part : {levelText, powerText}) part->GetSceneObject().SetActive(!isComing);
    for (const auto& part : {levelImage, cornerStuff})
        if (part) part->GetSceneObject().SetActive(!isComing);
    for (const auto& part : {heroIcon, border}) part->SetMaterial(isComing ? grayMaterial.Get() : nullptr);
    progress->Icon().GetSceneObject().SetActive(!isComing);
    if (button) button->SetInteractable(!isComing);
    SetActiveIfNot(labelComingSoon.Get(), isComing);
}

void UIInventoryItem::UpdateDataComingSoon(battle::HeroEnum type) {
    // Dropping the hero makes taps and progress updates do nothing, and tells the next
    // UpdateData() to undo this look.
    hero = nullptr;
    // This pair of flags shows the bar and hides the arrow without needing a hero.
    progress->SetFullEffectState(false, true);
    progress->Root().SetActive(true);
    SetComing(true);
    heroIcon->SetSprite(unitItemSprites->GetUnitIcon(base::EnumName(type)));
    for (const auto& part : {disableObject, legendObject, masterObject, epicObject, unlockGO})
        SetActiveIfNot(part.Get(), false);
    GetProgressBar().SetText("");
    GetProgressBar().SetFakeEmptyState();
}

// ---- Progress to the next level.

void UIInventoryItem::UpdateHeroProgress() {
    if (!hero) return;
    if (isInOpenChest)
        ShowInChest(hero->exp);
    else
        ShowOutsideChests();
}

void UIInventoryItem::ShowOutsideChests() {
    SetActiveIfNot(unlockGO.Get(), hero->IsLocked());
    // HeroProgress::Show() must not get a locked hero, so its progress is hidden and the unlock
    // object stands in for it.
    hero->IsLocked() ? progress->Hide() : progress->Show(*hero);
}

void UIInventoryItem::ShowInChest(int64_t exp) {
    // Hides an arrow that is left from an earlier state, because the branches below work with the
    // bar.
    SetFullEffectState(false);
    SetActiveIfNot(unlockGO.Get(), false);
    if (HeroExtension::IsMaxLevel(*hero)) return SetMaxState();
    if (hero->IsLocked()) return ShowLocked(exp);
    // Enough cards lead to the same full bar as the top level, so no upgrade is offered while the
    // chest is open.
    if (Heroes().HeroHasExpForUpgrade(hero->level, exp)) return SetMaxState();
    GetProgressBar().Init(exp, Heroes().GetHeroNextLevelExp(hero->level));
}

void UIInventoryItem::ShowLocked(int64_t exp) {
    // A locked hero may be at level -1, so the cards are measured against level 0, the first one a
    // player can own.
    GetProgressBar().Init(exp, Heroes().GetHeroNextLevelExp(0));
    GetProgressBar().SetTextByValue();
    GetProgressBar().SetFakeEmptyState();
}

void UIInventoryItem::SetFullEffectState(bool isFull) {
    progress->SetFullEffectState(isFull, HeroExtension::IsMaxLevel(*hero));
}

void UIInventoryItem::SetMaxState() {
    progress->SetMaxState();
    SetActiveIfNot(unlockGO.Get(), false);
}

// ---- Chest opening.

void UIInventoryItem::SetFakeFirstLevel(int64_t exp) {
    constexpr int32_t notOwned = -1;
    if (!hero) return;
    levelText->SetText("1");
    powerText->SetText("100%");
    SetFullEffectState(false);
    // The cards that unlocked the hero are used up, and only the rest counts towards the next
    // level. If unlocking takes 10 cards and the next level 20, an "exp" of 14 shows 4 of 20.
    GetProgressBar().Init(exp - Heroes().GetHeroNextLevelExp(notOwned), Heroes().GetHeroNextLevelExp(0));
    UpdateBorder();
    SetGrayState(false);
}

void UIInventoryItem::SetHeroExpForChestAnimation(int64_t exp) {
    // The value is only displayed, not stored in the hero, so the next UpdateHeroProgress() shows
    // the hero's own experience again.
    if (hero) ShowInChest(exp);
}

// ---- Taps.

void UIInventoryItem::Click() {
    // The flag is set only for a locked hero that can't be unlocked yet.
    if (hero) UIUpgradeControl::Open(hero, hero->IsLocked() && !HeroExtension::IsUnlockAvailable(*hero));
}

}  // namespace meta
