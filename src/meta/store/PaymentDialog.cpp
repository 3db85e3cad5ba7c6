/*
 * Runs the payment sheet from opening to closing. PaymentDialog::Init fills in the item, offers
 * the bank buttons whose apps are installed, hides the panel and starts AwaitLinks, which either
 * slides the sheet in or gives up with a hint. The card and sber buttons go straight to UPay,
 * while OnClickSbp opens SBPDialog and hears back from it through two events. The banks reach that
 * dialog through its static list, which Init fills beforehand.
 */
#include "meta/store/PaymentDialog.h"

#include <algorithm>

#include "engine/layout/LayoutRebuilder.h"
#include "engine/routines/Routines.h"
#include "engine/types/DefineType.h"
#include "foundation/injection/IoCContainer.h"
#include "meta/store/SBPDialog.h"
#include "net/services/IPackageManager.h"
#include "ui/controls/FlowTooltip.h"
#include "ui/dialogs/UIControlStack.h"

namespace meta {

ENGINE_TYPE(SlidingSheet);
ENGINE_TYPE(PaymentDialog);

void SlidingSheet::PrepareToSlide() {
    engine::RectTransform& panel = positionTween->GetRect();
    // The slider's range comes from the panel's height, so the layout must be up to date first. A
    // panel 600 units high gets the positions 0 and -600.
    engine::RebuildLayoutNow(panel);
    sliderControl->SetPositions(0, -panel.GetSize().y);
    positionTween->Hide(false);
}

void SlidingSheet::OnClickHide(bool animated) {
    // A sheet that hasn't appeared yet needn't slide out.
    if (!positionTween->GetSceneObject().IsActive()) return Hide(animated);
    // Set the callback before the tween starts, so that the control itself hides only once the
    // slide is complete.
    positionTween->EventHideComplete.Set(this, [this, animated] { Hide(animated); });
    positionTween->Hide(true);
}

void PaymentDialog::Init(std::shared_ptr<net::StoreItem> item) {
    storeItem = std::move(item);
    priceText->SetText(storeItem->LocalizedPriceString());
    ShowTitle();
    storeItem->EventUpdated.Add<&PaymentDialog::ShowTitle>(this);
    sberButton->GetSceneObject().SetActive(IsAppInstalled("ru.sberbankmobile"));
    // This must precede HasBanks(), which reads the list stored here.
    SBPDialog::UpdateBanks(GetSBPBanks());
    sbpButton->GetSceneObject().SetActive(SBPDialog::HasBanks());
    PrepareToSlide();
    engine::StartRoutine(*this, AwaitLinks());
}

engine::Routine PaymentDialog::AwaitLinks() {
    constexpr double longestWait = 15;
    // The limit is in real seconds: a wait that starts at 100 ends after 115, even if the item has
    // reported neither links nor the lack of one.
    const double end = engine::Engine::Get().time.realSeconds + longestWait;
    co_await engine::Until([this, end] {
        return storeItem->HasLinks() || storeItem->LacksLink() ||
               engine::Engine::Get().time.realSeconds > end;
    });
    // The player may have closed the sheet during the wait.
    if (IsHidden()) co_return;
    waitObject->SetActive(false);
    if (storeItem->HasLinks()) co_return SlideIn();
    ui::FlowTooltip::ShowHint("HINTS/NO_PAYMENT");
    Hide();
}

bool PaymentDialog::IsAppInstalled(std::string_view name) {
    static std::vector<std::string> packages;
    const auto manager = foundation::ObjectExtensions::Find<net::IPackageManager>();
    // A list that isn't empty is kept for the rest of the run, so apps installed later aren't
    // noticed. Without a manager the list stays empty and no app counts as installed.
    if (packages.empty() && manager) packages = manager->GetInstalledPackages();
    return std::ranges::any_of(
        packages, [name](const std::string& package) { return package.find(name) != std::string::npos; });
}

std::vector<BankInfo> PaymentDialog::GetSBPBanks() const {
    std::vector<BankInfo> installed;
    std::ranges::copy_if(banks, std::back_inserter(installed),
                         [](const BankInfo& bank) { return IsAppInstalled(bank.Package); });
    // Banks with equal usage keep their configured order: A, B and C used 2, 5 and 2 times become
    // B, A, C.
    std::ranges::stable_sort(installed, std::greater(), &BankInfo::Usage);
    return installed;
}

void PaymentDialog::OnClickPay(net::UKassaMode mode) {
    storeItem->UPay(mode, "");
    Hide(false);
}

void PaymentDialog::OnClickSbp() {
    sbpButton->SetInteractable(false);
    sbpButton->SetWaiterActive(true);
    ui::UIControlStack& stack = *ui::UIControlStack::GetActive();
    ui::DialogSettings settings(ui::DialogMode::Popup);
    settings.BackAlpha = 0;
    const engine::Event<> ready(this, [this] {
        sbpButton->SetInteractable(true);
        sbpButton->SetWaiterActive(false);
    });
    const auto open = [&](SBPDialog& dialog) {
        dialog.Show();
        stack.LockInterfaceAuto(dialog);
        dialog.Init(storeItem, ready, {this, [this] { Hide(false); }});
    };
    // If no dialog was filled, nothing else would raise the event, and the button would stay
    // locked with its waiter.
    if (!stack.Fill<SBPDialog>(settings, open)) ready();
}

void PaymentDialog::OnHide(bool animated) {
    UIControl::OnHide(animated);
    storeItem->PurchaseFailed(net::PurchaseFailureReason::UserCancelled);
}

}  // namespace meta
