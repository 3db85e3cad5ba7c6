/*
 * Keeps a list of opponents in step with DuelsManager and lets the player ask for others. While
 * the dialog is enabled, EventUpdated redraws everything through UpdateData, and the shared
 * timer's tick refreshes only the price. ResetDuels sends the request; the result isn't drawn
 * there but comes back through the same event.
 */
#include "meta/duels/DuelsEnemiesDialog.h"

#include <utility>

#include "engine/types/DefineType.h"
#include "foundation/formatting/Terms.h"
#include "foundation/injection/IoCContainer.h"
#include "net/account/Account.h"
#include "net/duels/DuelsManager.h"
#include "net/shell/IStoreScreens.h"

using net::Account, net::DuelsManager;

namespace meta {

ENGINE_TYPE(DuelsEnemiesDialog);

void DuelsEnemiesDialog::OnEnabled() {
    UIControl::OnEnabled();
    DuelsManager::EventUpdated.Add<&DuelsEnemiesDialog::UpdateData>(this);
    ui::UITimer::StartTick();
    ui::UITimer::Tick.Add<&DuelsEnemiesDialog::UpdatePrice>(this);
    UpdateData();
}

// Both events are static and hold this dialog, so each Add in OnEnabled needs its Remove here;
// otherwise they would go on calling a disabled dialog.
void DuelsEnemiesDialog::OnDisabled() {
    ui::UITimer::Tick.Remove<&DuelsEnemiesDialog::UpdatePrice>(this);
    DuelsManager::EventUpdated.Remove<&DuelsEnemiesDialog::UpdateData>(this);
    UIControl::OnDisabled();
}

void DuelsEnemiesDialog::UpdateData() {
    if (!Account::Instance) return;
    const DuelsManager& duels = *Account::Instance->duelsManager;
    WaitMode(duels.IsDuelsResetting());
    // Disable the button for a moment when new opponents arrive. A second tap would pay for others again.
    if (std::exchange(wasResetting, duels.IsDuelsResetting())) resetGlance->Begin();
    leagueControl->SetLeague(duels.League(), false);
    pauseElement->SetActive(duels.IsDuelsResetting() || duels.enemiesList.empty());
    duelItemsListController->UpdateData(duels.enemiesList);
    timer->SetTargetTime(duels.nextResetTime);
    // An empty list is never recommended for a reset, so it gets the blue button.
    const bool isRecommended = !duels.enemiesList.empty() && duels.IsResetRecommended();
    greenButtonBack->SetActive(isRecommended);
    blueButtonBack->SetActive(!isRecommended);
    UpdatePrice();
}

void DuelsEnemiesDialog::WaitMode(bool wait) {
    for (const auto& image : grayMaterialImages) image->SetMaterial(wait ? grayMaterial.Get() : nullptr);
}

// Runs on every tick as well as from UpdateData, because the price changes with time. A price of 0
// leaves just the term, without a number.
void DuelsEnemiesDialog::UpdatePrice() {
    if (!Account::Instance) return;
    const foundation::PriceInfo price = Account::Instance->duelsManager->CurrentResetPrice();
    std::string text = foundation::Terms::Say("ARENA/REFRESH");
    if (price.Value != 0) text += " " + price.ToRichString();
    priceText->SetText(text);
    // Only a button that costs something needs protection from a second tap.
    resetGlance->SetEnabled(price.Value != 0);
}

void DuelsEnemiesDialog::ResetDuels() {
    DuelsManager& duels = *Account::Instance->duelsManager;
    if (duels.IsDuelsResetting()) return;
    // The price is read again here, so the check uses the current one and not the one last drawn.
    const foundation::PriceInfo price = duels.CurrentResetPrice();
    if (Account::Instance->CheckPrice(price)) return duels.DuelsReset();
    // Only a lack of gems leads to the store's message; with another currency the tap ends here.
    if (price.Currency() != foundation::PriceInfo::CurrencyType::Gems) return;
    if (const auto screens = foundation::ObjectExtensions::Find<net::IStoreScreens>())
        screens->ShowNotEnoughGems();
}

}  // namespace meta
