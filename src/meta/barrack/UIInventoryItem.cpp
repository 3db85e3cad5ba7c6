#include "meta/barrack/UIInventoryItem.h"

#include <fmt/format.h>

#include <algorithm>

#include "base/text/EnumNames.h"
#include "battle/modes/Constants.h"
#include "engine/text/Localization.h"
#include "engine/types/DefineType.h"
#include "foundation/SceneHelpers.h"
#include "net/account/Account.h"
#include "net/heroes/HeroExtension.h"
#include "net/heroes/HeroManager.h"
#include "widgets/NotBuiltYet.h"

using foundation::SetActiveIfNot;
namespace HeroExtension = net::HeroExtension;

namespace meta {

ENGINE_TYPE(UIInventoryItem);

namespace {

const net::HeroManager& Heroes() { return *net::Account::Instance->heroManager; }

}  // namespace

void UIInventoryItem::OnCreated() {
    engine::Engine::Get().localization.languageChanged.Add<&UIInventoryItem::UpdateHeroProgress>(this);
}

// ---- Who he is.

void UIInventoryItem::UpdateData(std::shared_ptr<battle::Hero> data) {
    hero = std::move(data);
    heroIcon->SetSprite(unitItemSprites->GetUnitIcon(base::EnumName(hero->heroType)));
    // Whoever is still to come begins with the first level.
    levelText->SetText(std::to_string(std::max(hero->level, 0) + 1));
    powerText->SetText(fmt::format("{}%", hero->abilityPower));
    UpdateBorder();
    UpdateHeroProgress();
    SetGrayState(hero->level < 0 || hero->IsLocked());
    ShowBadges(hero->abilityPower);
}

void UIInventoryItem::UpdateBorder() {
    const auto frame = unitItemSprites->GetFrameData(hero->abilityPower);
    if (frame.border) border->SetSprite(frame.border);
    if (frame.corner && cornerStuff) cornerStuff->SetSprite(frame.corner);
}

void UIInventoryItem::ShowBadges(int32_t abilityPower) {
    constexpr int32_t master = 250;
    constexpr int epic = 3;
    const int quality = battle::Constants::GetAbilityIndex(abilityPower);
    SetActiveIfNot(epicObject.Get(), quality == epic);
    SetActiveIfNot(legendObject.Get(), quality > epic && abilityPower < master);
    SetActiveIfNot(masterObject.Get(), quality > epic && abilityPower >= master);
}

void UIInventoryItem::SetGrayState(bool isGray) {
    if (!isGray) {
        border->SetMaterial(nullptr);
        heroIcon->SetMaterial(nullptr);
    }
    levelText->GetSceneObject().SetActive(!isGray);
    levelImage->GetSceneObject().SetActive(!isGray);
    SetActiveIfNot(disableObject.Get(), isGray);
}

void UIInventoryItem::UpdateDataComingSoon(battle::HeroEnum type) {
    heroIcon->SetSprite(unitItemSprites->GetUnitIcon(base::EnumName(type)));
    heroIcon->SetMaterial(grayMaterial.Get());
    border->SetMaterial(grayMaterial.Get());
    const auto hide = [](const auto& part) {
        if (part) part->GetSceneObject().SetActive(false);
    };
    hide(levelText);
    hide(levelImage);
    hide(powerText);
    hide(cornerStuff);
    hide(progressIcon);
    for (const auto& part : {disableObject, legendObject, epicObject, upgradeGO, unlockGO})
        SetActiveIfNot(part.Get(), false);
    progressRootGO->SetActive(true);
    progressBar->SetText("");
    progressBar->SetFakeEmptyState();
    if (button) button->SetInteractable(false);
    SetActiveIfNot(labelComingSoon.Get(), true);
}

// ---- What he lacks.

void UIInventoryItem::UpdateHeroProgress() {
    if (!hero) return;
    if (isInOpenChest)
        ShowInChest(hero->exp);
    else
        ShowOutsideChests();
}

void UIInventoryItem::ShowOutsideChests() {
    if (hero->IsLocked()) {
        SetActiveIfNot(unlockGO.Get(), true);
        SetActiveIfNot(upgradeGO.Get(), false);
        progressRootGO->SetActive(false);
        return;
    }
    if (HeroExtension::IsMaxLevel(*hero)) return SetMaxState();
    const bool isOwned = hero->level >= 0;
    SetFullEffectState(isOwned && Heroes().HeroHasExpForUpgrade(*hero));
    const bool isAffordable = isOwned && IsAvailableUpgrade();
    SetActiveIfNot(fxButtonUpgrade.Get(), isAffordable);
    SetActiveIfNot(greenBackUpgradeGO.Get(), isAffordable);
    SetActiveIfNot(blueBackUpgradeGO.Get(), !isAffordable);
    progressBar->Init(hero->exp, Heroes().GetHeroNextLevelExp(hero->level));
    SetActiveIfNot(unlockGO.Get(), false);
    progressRootGO->SetActive(true);
}

void UIInventoryItem::ShowInChest(int64_t exp) {
    SetFullEffectState(false);
    SetActiveIfNot(unlockGO.Get(), false);
    if (HeroExtension::IsMaxLevel(*hero)) return SetMaxState();
    if (hero->IsLocked()) return ShowLocked(exp);
    if (Heroes().HeroHasExpForUpgrade(hero->level, exp)) return SetMaxState();
    progressBar->Init(exp, Heroes().GetHeroNextLevelExp(hero->level));
}

void UIInventoryItem::ShowLocked(int64_t exp) {
    progressBar->Init(exp, Heroes().GetHeroNextLevelExp(0));
    progressBar->SetTextByValue();
    progressBar->SetFakeEmptyState();
}

void UIInventoryItem::SetFullEffectState(bool isFull) {
    progressBar->GetSceneObject().SetActive(!isFull);
    progressIcon->GetSceneObject().SetActive(!isFull);
    SetActiveIfNot(upgradeGO.Get(), isFull && !HeroExtension::IsMaxLevel(*hero));
}

void UIInventoryItem::SetMaxState() {
    SetFullEffectState(false);
    progressBar->Init(1, 1);
    progressBar->SetText(engine::Engine::Get().localization.Translate("MAX_CARD").value_or(""));
    SetActiveIfNot(unlockGO.Get(), false);
    progressRootGO->SetActive(true);
}

// ---- In a chest.

void UIInventoryItem::SetFakeFirstLevel(int64_t exp) {
    constexpr int32_t notOwned = -1;
    if (!hero) return;
    levelText->SetText("1");
    powerText->SetText("100%");
    SetFullEffectState(false);
    progressBar->Init(exp - Heroes().GetHeroNextLevelExp(notOwned), Heroes().GetHeroNextLevelExp(0));
    UpdateBorder();
    SetGrayState(false);
}

void UIInventoryItem::SetHeroExpForChestAnimation(int64_t exp) {
    if (hero) ShowInChest(exp);
}

// ---- What the player can do.

bool UIInventoryItem::IsAvailableUpgradeByPrice() const {
    if (!hero) return false;
    const net::Account& account = *net::Account::Instance;
    const foundation::PriceInfo price = Heroes().GetHeroUpgradePrice(hero->level);
    return account.CheckPrice(price) || price.Value <= account.goldController.Real();
}

bool UIInventoryItem::IsAvailableUpgrade() const {
    return hero && hero->level >= 0 && HeroExtension::HasUpgrade(*hero) && IsAvailableUpgradeByPrice();
}

void UIInventoryItem::Click() {
    if (hero) widgets::NotBuiltYet("UIUpgradeControl");
}

}  // namespace meta
