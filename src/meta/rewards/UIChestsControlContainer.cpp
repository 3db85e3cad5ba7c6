/*
 * Runs a page of the chest shop: it finds the page's chest, shows its picture and price, checks
 * the payment and requests the opening. Account updates redraw the page through UpdateData(),
 * except while isBlockChangeChest is set, from Open() until the result is shown.
 * CompleteOpenAndCloseChestCallback() then either redraws at once or has ChangeChest() replace
 * chest by nextChest. EndChange() completes or cancels such a change and leaves one picture.
 */
#include "meta/rewards/UIChestsControlContainer.h"

#include <fmt/format.h>

#include "base/text/EnumNames.h"
#include "engine/canvas/CanvasGroup.h"
#include "engine/canvas/Graphic.h"
#include "engine/core/Names.h"
#include "engine/tweens/Shortcuts.h"
#include "engine/types/DefineType.h"
#include "foundation/formatting/Terms.h"
#include "foundation/injection/IoCContainer.h"
#include "net/account/Account.h"
#include "net/account/Events.h"
#include "net/chests/ChestKeysManager.h"
#include "net/chests/ChestsManager.h"
#include "net/requests/ChestRequests.h"
#include "net/shell/IRewardedAds.h"
#include "net/shell/IStoreScreens.h"
#include "ui/controls/FlowTooltip.h"
#include "widgets/hints/ChestHint.h"

using foundation::ChestTypeEnum;
using foundation::ObjectExtensions::Find;
using net::Account;
using ui::FlowTooltip;

namespace meta {

ENGINE_TYPE(UIChestsControlContainer);

namespace {

// Changes inactive graphics too, so parts that are shown later don't keep the wrong material.
void SetMaterialBelow(engine::SceneObject& object, engine::Material* material) {
    for (auto* const graphic : object.FindComponentsBelow<engine::Graphic>(engine::Look::InactiveToo))
        graphic->SetMaterial(material);
}

}  // namespace

// ---- The offer.

const net::ChestInfo* UIChestsControlContainer::GetChestInfo() const {
    constexpr std::array forGems{ChestTypeEnum::ShopBlue, ChestTypeEnum::ShopEpic,
                                 ChestTypeEnum::ShopLegendary, ChestTypeEnum::ShopLegend};
    const net::ChestsManager& chests = *Account::Instance->chestsManager;
    if (IsStarPage()) return chests.NextStarChestInfo();
    // Page 0 has returned above, so page 1 maps to the first entry and page 4 to the last. A
    // negative index becomes a huge unsigned number, so the one comparison below rejects it as
    // well.
    const auto index = static_cast<size_t>(chestIndex - 1);
    return index < forGems.size() ? chests.GetInfo(forGems[index]) : nullptr;
}

bool UIChestsControlContainer::HasStars() const {
    const Account& account = *Account::Instance;
    return account.starsController.Real() >= account.chestsManager->StarChestPrice();
}

void UIChestsControlContainer::UpdateData() {
    // An account update during the opening would otherwise show the next chest's title and price
    // beside the old picture.
    if (!Account::Instance || isBlockChangeChest) return;
    const net::ChestInfo* const info = GetChestInfo();
    if (!info) return;
    // Gem chests always get true here, the star chest only when there are enough stars for it.
    if (auto* const animator = chest.GetAnimator())
        animator->Set(engine::GetNameId("isAnimated"), !IsStarPage() || HasStars());
    Account::Instance->isChestADViewed = true;
    const std::string term = fmt::format("CHESTS/{}Full", base::EnumName(info->ChestType));
    mainTitleText->SetText(foundation::Terms::Say(term));
    header->UpdateData(*info);
    // Hide the button for details if there are none, as for the basic chest.
    infoButton->SetActive(!info->abilities.empty());
    if (IsStarPage())
        ShowStarPrice(*info);
    else
        buttonPriceText->SetText(std::to_string(info->Price.Value));
}

// Shows exactly one of three controls. At a price of 100, 100 stars show the open button; 30 stars
// show the ad button if the account has an ad for the chest, otherwise the progress bar.
void UIChestsControlContainer::ShowStarPrice(const net::ChestInfo& info) {
    const Account& account = *Account::Instance;
    const int64_t stars = account.starsController.Real();
    const bool isForAd = !HasStars() && account.hasChestAD;
    openChestButton->GetSceneObject().SetActive(HasStars());
    openChestWithADButton->GetSceneObject().SetActive(isForAd);
    starsProgress->GetSceneObject().SetActive(!HasStars() && !isForAd);
    simpleStarsProgressText->SetText(fmt::format("{}/{}", stars, info.Price.Value));
    starsProgress->UpdateProgressInstant(stars, info.Price.Value, true);
    key->GetSceneObject().SetActive(account.chestKeysManager->maxKeys >= 0);
    UpdateAdButtonWaiter();
}

void UIChestsControlContainer::UpdateAdButtonWaiter() {
    // OnEnabled() connects this method on every page, but only the first page has the button.
    if (!openChestWithADButton) return;
    const auto ads = Find<net::IRewardedAds>();
    isAdButtonDisabled = !ads || !ads->IsReady();
    openChestWithADButton->SetWaiterActive(isAdButtonDisabled);
}

// ---- Buying.

bool UIChestsControlContainer::CanPay(const net::ChestInfo& info) const {
    // Tells the player why the payment is refused, so callers need only the result. For the star
    // chest, keys come before stars, and they are required only if maxKeys is positive.
    const Account& account = *Account::Instance;
    if (info.IsStarChest()) {
        if (account.chestKeysManager->maxKeys > 0 && account.chestKeysManager->keys < 1) {
            account.chestKeysManager->ShowBuyDialog();
            return false;
        }
        if (!HasStars()) FlowTooltip::ShowHint(FlowTooltip::NOT_ENOUGH_STARS);
        return HasStars();
    }
    // Prices in gold are only checked by the server.
    if (info.Price.Currency() != foundation::PriceInfo::CurrencyType::Gems || account.CheckPrice(info.Price))
        return true;
    if (const auto screens = Find<net::IStoreScreens>()) screens->ShowNotEnoughGems();
    return false;
}

void UIChestsControlContainer::UIClickOpen() {
    const net::ChestInfo* const info = GetChestInfo();
    if (info && CanPay(*info)) Open();
}

void UIChestsControlContainer::UIClickOpenWithAD() {
    const auto ads = Find<net::IRewardedAds>();
    if (isAdButtonDisabled || !ads) {
        FlowTooltip::ShowHint(FlowTooltip::AD_SHOP_REWARD);
        return;
    }
    ads->Show(net::AdType::StarsChest, {}, {this, [this] { Open(); }});
}

void UIChestsControlContainer::Open() {
    // Set before the request, so that no account update can slip in between. Each path that shows
    // the result clears it, and so do OnEnabled() and OnDisabled().
    isBlockChangeChest = true;
    net::ServerRequest::OpenChest(*GetChestInfo(), {this, [this] { CompleteOpenAndCloseChestCallback(); }});
}

void UIChestsControlContainer::CompleteOpenAndCloseChestCallback() {
    // The page may have been disabled during the opening. OnDisabled() has then already cleared
    // the flag and the pictures.
    if (!IsActive()) return;
    // Completes a change that is still running, so the comparison below uses the newest picture.
    EndChange();
    const net::ChestInfo* const next = GetChestInfo();
    if (next && next->ChestType != chest.GetType()) return ChangeChest(next->ChestType);
    isBlockChangeChest = false;
    // A star chest of the same type keeps its picture. On a gem page the picture is created again
    // and fades in.
    if (!IsStarPage()) ShowChest();
    UpdateData();
}

// ---- The picture.

void UIChestsControlContainer::ShowChest() {
    const net::ChestInfo* const info = Account::Instance ? GetChestInfo() : nullptr;
    if (!info) return chest.Destroy();
    chest.Create(info->ChestType, *chestRect);
    if (auto* const animator = chest.GetAnimator()) animator->SetMachine(chestMachine.Get());
    fadeTweener.Kill(false);
    auto* const group = chest.GetObject()->FindComponent<engine::CanvasGroup>();
    if (!group) return;
    group->SetAlpha(0);
    // The picture stays invisible for 0.15 seconds and then fades in for 0.2, so it's fully
    // visible after 0.35.
    fadeTweener = engine::MakeSequence().AppendInterval(0.15f).Append(engine::TweenAlpha(group, 1, 0.2f));
}

// Replaces the picture: immediately for a worse chest, otherwise after the same change in the resource panel.
void UIChestsControlContainer::ChangeChest(ChestTypeEnum next) {
    constexpr float afterTheBar = 3.05f;
    constexpr float burning = 0.5f;
    // Relies on ChestTypeEnum listing worse chests before better ones.
    if (next < chest.GetType()) {
        // Cleared before UpdateData(), which would otherwise return without drawing anything.
        isBlockChangeChest = false;
        ShowChest();
        return UpdateData();
    }
    // BeginChange() runs after 3.05 seconds and the burning takes 0.5, so the new chest is in
    // place after 3.55. The old picture stays untouched until then.
    sequenceCompleteOpen =
        engine::MakeSequence()
            .AppendInterval(afterTheBar)
            .AppendCallback(this, [this, next] { BeginChange(next); })
            .Append(engine::TweenValue(this, 0, 1, burning, [this](float share) { Burn(share); })
                        .SetEase(engine::Ease::Linear))
            .OnComplete(this, [this] {
                EndChange();
                isBlockChangeChest = false;
                UpdateData();
            });
}

void UIChestsControlContainer::BeginChange(ChestTypeEnum next) {
    soundPlayer->Play(upgradeEffectClip.Get());
    nextChest.Create(next, *chestRect);
    nextChest.GetAnimator()->SetMachine(chestMachine.Get());
    nextChest.Play("Still");
    // Each picture gets its own copy, because only the new one is inverted. The shared material
    // stays unchanged.
    leaving.CopyFrom(*dissolve);
    coming.CopyFrom(*dissolve);
    coming.SetFloat(engine::GetNameId("_Invert"), 1);
    // Resets the share before the materials are assigned, so neither picture appears with a value
    // left in the copied material.
    Burn(0);
    SetMaterialBelow(*chest.GetObject(), &leaving);
    SetMaterialBelow(*nextChest.GetObject(), &coming);
}

void UIChestsControlContainer::Burn(float share) {
    for (engine::Material* const material : {&leaving, &coming})
        material->SetFloat(engine::GetNameId("_Dissolve"), share);
}

void UIChestsControlContainer::EndChange() {
    // Stopped first, so that no later step of the sequence can work on pictures that are replaced
    // below.
    sequenceCompleteOpen.Kill();
    // During the wait before BeginChange() there is no next picture yet, so the current one simply
    // stays.
    if (!nextChest.GetObject()) return;
    chest.Destroy();
    // Leaves nextChest empty, so another call of EndChange() stops at the check above.
    chest = std::exchange(nextChest, {});
    // Detaches the picture from the container's material, which the next change overwrites.
    SetMaterialBelow(*chest.GetObject(), nullptr);
}

// ---- The details.

void UIChestsControlContainer::UIInfoClick() { header->UIInfoClick(); }

// ---- Lifecycle.

void UIChestsControlContainer::OnEnabled() {
    isBlockChangeChest = false;
    net::Events::EventAccountUpdated.Add<&UIChestsControlContainer::UpdateData>(this);
    if (const auto ads = Find<net::IRewardedAds>())
        ads->AvailableEvent().Add<&UIChestsControlContainer::UpdateAdButtonWaiter>(this);
    ShowChest();
    UpdateData();
}

void UIChestsControlContainer::OnDisabled() {
    net::Events::EventAccountUpdated.Remove<&UIChestsControlContainer::UpdateData>(this);
    if (const auto ads = Find<net::IRewardedAds>())
        ads->AvailableEvent().Remove<&UIChestsControlContainer::UpdateAdButtonWaiter>(this);
    isBlockChangeChest = false;
    fadeTweener.Kill();
    // Has to come before Destroy(): it moves a half-burnt next picture into chest, so that both
    // are gone afterwards.
    EndChange();
    chest.Destroy();
}

}  // namespace meta
