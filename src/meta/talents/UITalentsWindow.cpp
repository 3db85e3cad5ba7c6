/*
 * Sells talent points and reveals which talent received each one. A purchase goes from
 * ClickUpgrade through Accept to the talent manager; its answer reaches TakeReply, which starts
 * Roll, and the roll ends in StopOnWinIcon and ShowDialog. Their "finished" event then refreshes
 * the prices and icons. activeData holds the result during the roll and keeps the icons from
 * changing, while awaited counts the points still to be revealed and drives the interface lock.
 */
#include "meta/talents/UITalentsWindow.h"

#include <algorithm>

#include "engine/core/Random.h"
#include "engine/routines/Routines.h"
#include "engine/types/DefineType.h"
#include "foundation/formatting/Terms.h"
#include "meta/store/BuyDialogs.h"
#include "meta/talents/TalentDialogs.h"
#include "net/account/Account.h"
#include "net/analytics/AnalyticsManager.h"
#include "net/shell/IRewardedAds.h"
#include "net/talents/TalentManager.h"
#include "ui/controls/FlowTooltip.h"
#include "ui/controls/FlowTooltipBase.h"
#include "ui/dialogs/UIControlStack.h"
#include "widgets/INavigation.h"

using foundation::PriceInfo;
using foundation::ObjectExtensions::Find;

namespace meta {

ENGINE_TYPE(UITalentsWindow);

namespace {

net::TalentManager& Talents() { return *net::Account::Instance->talentManager; }

// Roll uses the result as an index, so it relies on values from 0 to count - 1 and on a count of
// at least 1.
int DrawBelow(size_t count) { return engine::RandomInt(0, static_cast<int>(count)); }

}  // namespace

void UITalentsWindow::OnEnabled() {
    // Hidden without animation before the base class takes over, so that an offer from the last
    // visit doesn't linger; ShowPrices brings it back if it still applies.
    adResetTween->Hide(false);
    BaseView::OnEnabled();
}

void UITalentsWindow::OnDisabled() {
    // The result must be dropped along with the routine: if activeData stayed set, CanUpdateItems
    // would remain false and the icons would keep their old points on the next visit.
    roll.Stop();
    activeData.reset();
    AwaitWinners(0);
    ui::FlowTooltip::Clear();
    ui::FlowTooltipBase::Clear();
    BaseView::OnDisabled();
}

// ---- Prices and talents.

void UITalentsWindow::OnUpdateData(bool animated) {
    BaseView::OnUpdateData(animated);
    ShowPrices(true);
    REPORT(PropertyTalents, Talents().TotalTalents);
}

void UITalentsWindow::ShowPrices(bool animated) {
    const net::TalentManager& talents = Talents();
    const auto& price = talents.NextPrice;
    const bool isMax = talents.IsMaxLevel;
    // NextPrice is what the player pays, and without it the point is free. DiscountPrice holds the
    // former, crossed-over amount despite its name, as it goes to oldPriceText.
    const bool isCheaper = price && talents.DiscountPrice;
    resetTimer->GetSceneObject().SetActive(price && !isMax);
    if (price && !isMax) {
        resetTimer->SetCustomText(foundation::Terms::Say("TALENTS/RESET"));
        resetTimer->SetTargetTime(talents.ResetTime());
    }
    // The offer may leave with an animation only while a point is still for sale at a price;
    // otherwise it vanishes at once.
    ShowOffer(price && !isMax && talents.HasAdReset, animated && price && !isMax);
    upgardeButton->GetSceneObject().SetActive(!isMax);
    priceText->GetSceneObject().SetActive(!isCheaper);
    discountGroup->SetActive(isCheaper);
    if (isCheaper) {
        actualPriceText->SetText(price->ToRichString());
        oldPriceText->SetText(talents.DiscountPrice->ToRichString());
    } else {
        priceText->SetText(price ? price->ToRichString() : foundation::Terms::Say("BUTTON/FREE2"));
    }
    // If the next point costs something, ignore taps for a moment, as they may be meant for a free one.
    upgradeGlance->SetEnabled(price.has_value());
    // An update skipped during the roll isn't lost, because ShowPrices runs again when the reveal
    // is finished.
    if (CanUpdateItems()) talentsTree->UpdateData(talents.Talents(), talents.Power());
}

// Leaves a tween alone that already moves the right way, so that repeated updates don't restart
// it. Hiding without animation goes through even while an animated hide is running.
void UITalentsWindow::ShowOffer(bool isOffered, bool animated) {
    if (isOffered) {
        if (!adResetTween->IsActiveAndNotHidding()) adResetTween->Show(true);
    } else if (!animated || !adResetTween->IsHiding()) {
        adResetTween->Hide(animated);
    }
}

// ---- Buying a point.

void UITalentsWindow::ClickUpgrade() {
    // The exchange returns the former value, so a second tap does nothing while a buy dialog is
    // open. The flag stays set until Accept runs, which also has to happen when the player
    // declines.
    if (std::exchange(blockUntilGoldAdded, true)) return;
    const auto& price = Talents().NextPrice;
    if (!price || net::Account::Instance->CheckPrice(*price)) return Accept(true);
    const BaseBuyDialog::Callback bought(this, [this](bool canPay) { Accept(canPay); });
    // Gold and gems have a dialog for buying what is missing. With another currency the tap ends
    // here, and the flag is cleared, or the button would never react again.
    if (price->Currency() == PriceInfo::CurrencyType::Gold)
        BuyGoldDialog::Show(bought, *price);
    else if (price->Currency() == PriceInfo::CurrencyType::Gems)
        BuyGemsDialog::Show(bought, *price);
    else
        blockUntilGoldAdded = false;
}

void UITalentsWindow::Accept(bool isAccepted) {
    blockUntilGoldAdded = false;
    if (!isAccepted) return;
    // The button stays disabled until TakeReply, so it can't send a second request before the
    // first is answered.
    SetBusy(true);
    effectButton->GetSceneObject().SetActive(true);
    effectButton->Play();
    effectPlayer->Play(clipUpgrade.Get());
    Talents().UpgradeTalent({this, [this](const std::shared_ptr<net::Talent>& before,
                                          const std::shared_ptr<net::Talent>& after, int32_t power) {
                                 TakeReply({before, after, power});
                             }});
}

void UITalentsWindow::SetBusy(bool isBusy) {
    upgardeButton->SetInteractable(!isBusy);
    upgardeButtonImage->SetMaterial((isBusy ? grayMaterial : activeMaterial).Get());
}

void UITalentsWindow::TakeReply(Upgrade upgrade) {
    SetBusy(false);
    // Without a resulting talent there is nothing to reveal, so only the button is released.
    if (!upgrade.after) return;
    if (!activeData) return StartRoll(std::move(upgrade));
    // The animation of the previous point is finished first.
    roll.Stop();
    // Emptied before the former point is revealed, so that ShowPrices in the callback may update
    // the icons. The new roll starts only after that, and after any dialog of the former point has
    // closed.
    const Upgrade former = *std::exchange(activeData, std::nullopt);
    StopOnWinIcon(former, {this, [this, upgrade] {
                               ShowPrices(false);
                               StartRoll(upgrade);
                           }});
}

// Doesn't lock the interface if something else has locked it, because a single unlock would end both locks.
void UITalentsWindow::AwaitWinners(int count) {
    // A dialog resets the count to 0 while another reveal may still be running. Its countdown
    // would then give -1, and the next point would only raise that to 0 and lock nothing.
    awaited = std::max(count, 0);
    const bool isHeld = awaited > 0;
    const auto stack = ui::UIControlStack::GetActive();
    // isInterfaceHeld records whether the lock is this window's own, so it is released once and
    // only if it was taken here.
    if (isInterfaceHeld == isHeld || !stack || (isHeld && stack->IsInterfaceLocked())) return;
    isInterfaceHeld = isHeld;
    isHeld ? stack->LockInterface() : stack->UnlockInterface();
}

void UITalentsWindow::StartRoll(Upgrade upgrade) {
    if (!IsActive()) return;
    AwaitWinners(awaited + 1);
    // Has to be set before the routine starts, because Roll reads it first.
    activeData = std::move(upgrade);
    roll = engine::StartRoutine(*this, [this] { return Roll(); });
}

// Usually starts before the talents are updated, so the chosen one is a candidate even at its last point.
engine::Routine UITalentsWindow::Roll() {
    constexpr int fewest = 4, most = 6, tries = 21;
    constexpr float pace = 0.1f;
    // A copy, because activeData is emptied before the win is shown.
    const Upgrade upgrade = *activeData;
    const auto candidates = talentsTree->GetNotMaxes();
    const auto winner = std::ranges::find_if(
        candidates, [&](const auto& icon) { return icon->Talent()->Id() == upgrade.after->Id(); });
    // With a single candidate, or with the winner not among them, the light has nowhere to jump
    // and the win follows at once.
    if (candidates.size() > 1 && winner != candidates.end()) {
        // 4 plus 0 to 2 makes 4 to 6 jumps, or 0.4 to 0.6 seconds.
        const int steps = fewest + DrawBelow(most - fewest + 1);
        int previous = -1;
        for (int step = 0; step < steps; step++) {
            int next = DrawBelow(candidates.size());
            // Draws again if the light would stay where it is, or if the last jump would land on
            // the winner, whose own animation comes next. The limit of 20 new draws is needed
            // because there may be no fitting index: with two candidates and the light on the
            // loser, the last jump can satisfy only one of the two conditions. The final draw is
            // then taken as it is.
            for (int i = 1; i < tries; i++) {
                const bool isWinner = next == winner - candidates.begin();
                if (next != previous && !(step == steps - 1 && isWinner)) break;
                next = DrawBelow(candidates.size());
            }
            previous = next;
            candidates[static_cast<size_t>(next)]->HightlightOn();
            effectPlayer->Play(clipSelect.Get());
            co_await engine::Seconds(pace);
        }
    }
    effectPlayer->Play(clipWin.Get());
    // Emptied before the win animation, so that updates arriving during it reach the icon in time
    // for its redraw.
    activeData.reset();
    StopOnWinIcon(upgrade, {this, [this] { ShowPrices(false); }});
}

void UITalentsWindow::StopOnWinIcon(const Upgrade& upgrade, engine::Event<> finished) {
    UITalentIcon* const icon = talentsTree->Get(upgrade.after->Id());
    // A talent without an icon counts as revealed, and "finished" is still raised, because the
    // price refresh or the next roll depends on it.
    if (!icon) {
        AwaitWinners(awaited - 1);
        return finished();
    }
    icon->AnimateWin(*upgrade.after, {this, [this, upgrade, finished] { ShowDialog(upgrade, finished); }},
                     {this, [this, power = upgrade.power] {
                          powerIndicator->CurrValue = powerIndicator->NextValue = Talents().Power();
                          powerIndicator->FlyMessagePower(power, false);
                          powerIndicator->UpdateValue(true);
                      }});
}

void UITalentsWindow::ShowDialog(const Upgrade& upgrade, const engine::Event<>& finished) {
    // Disabling an icon completes its animation, which can lead here when the window is already
    // closed. Then neither a dialog nor "finished" follows.
    if (!IsActive()) return;
    AwaitWinners(awaited - 1);
    const net::Talent& talent = *upgrade.after;
    // The empty tag carries the dialog's type, since a call to a lambda can't name its template
    // argument directly.
    const auto open = [&]<class Dialog>(std::type_identity<Dialog>) {
        // Hide the message with the gained power, which would cover the dialog.
        ui::FlowTooltipBase::Clear();
        // Unlocks the interface, because the dialog locks it again by itself.
        AwaitWinners(0);
        ui::UIControlStack& stack = *ui::UIControlStack::GetActive();
        const auto fill = [&](Dialog& dialog) {
            stack.LockInterfaceAuto(dialog);
            dialog.Init(talent);
            dialog.HideCompleteEvent.Add(this, [finished](ui::UIControl&) { finished(); });
        };
        // "finished" comes when the dialog has closed, or right away if none was shown, so the
        // chain goes on in both cases.
        if (!stack.Show<Dialog>(ui::DialogMode::Fullscreen, fill)) finished();
    };
    // A talent that the player didn't have before counts as one of the lowest quality.
    const int32_t before = upgrade.before ? upgrade.before->Quality() : 0;
    // Going from quality 1 to 2 opens the first dialog. A new talent of quality 0 fails this test,
    // as 0 < 0 is false, and its Current of 1 opens the second. Another point within the same
    // quality opens none.
    if (before < talent.Quality())
        open(std::type_identity<UITalentNewQualityDialog>());
    else if (talent.Quality() == 0 && talent.Current() == 1)
        open(std::type_identity<UITalentOpenedDialog>());
    else
        finished();
}

// ---- Other buttons.

void UITalentsWindow::ClickReset() {
    // The price is reset in the callback handed to the ad, not by the tap itself. Without an ad
    // service the tap does nothing.
    if (const auto ads = Find<net::IRewardedAds>())
        ads->Show(net::AdType::TalentResetPrice, {}, {this, [] { Talents().ResetPrice(); }});
}

void UITalentsWindow::OnBackClick() {
    if (const auto navigation = Find<widgets::INavigation>()) navigation->GoToMapWindow();
}

}  // namespace meta
