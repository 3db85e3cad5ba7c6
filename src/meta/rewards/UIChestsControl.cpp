/*
 * Opens the chest shop on a chosen tab and keeps its star chest up to date. OpenWindow() stores
 * the tab through InitTab(), and OnStart() activates it. Account updates are followed from
 * OnCreated() to OnDestroyed(), so the star tab also changes while the shop is open.
 */
#include "meta/rewards/UIChestsControl.h"

#include "engine/types/DefineType.h"
#include "net/account/Account.h"
#include "net/account/Events.h"
#include "net/chests/ChestsManager.h"
#include "ui/dialogs/UIControlStack.h"
#include "widgets/rewards/ResourcePanel.h"

namespace meta {

ENGINE_TYPE(UIChestsControl);

void UIChestsControl::OpenWindow(int tab) {
    widgets::SetVisibleChestButtons(false, true);
    const auto fill = [tab](UIChestsControl& shop) {
        shop.InitTab(tab);
        shop.HideEvent.Add(
            nullptr, [](ui::UIControl&, bool animated) { widgets::SetVisibleChestButtons(true, animated); });
    };
    // Without a shop there is no HideEvent to bring the buttons back, so they are restored here.
    if (!ui::UIControlStack::GetActive()->Show<UIChestsControl>(ui::DialogMode::PopupWithPanel, fill))
        widgets::SetVisibleChestButtons(true, true);
}

void UIChestsControl::OnCreated() {
    UITabsWindow::OnCreated();
    Instance = this;
    net::Events::EventAccountUpdated.Add<&UIChestsControl::ShowStarChest>(this);
}

void UIChestsControl::OnStart() {
    UITabsWindow::OnStart();
    // The event only reports later updates, so the first chest type has to be set here.
    ShowStarChest();
    SetActiveTab(initTabNum, false);
}

void UIChestsControl::OnDestroyed() {
    net::Events::EventAccountUpdated.Remove<&UIChestsControl::ShowStarChest>(this);
    UITabsWindow::OnDestroyed();
}

// Ignores taps on the price for a moment, because they may be meant for the screen that has just closed.
void UIChestsControl::OnFocusChanged(bool isActiveFocus) {
    UITabsWindow::OnFocusChanged(isActiveFocus);
    if (isActiveFocus) pricesGlance->Begin();
}

void UIChestsControl::ShowStarChest() {
    if (const auto& account = net::Account::Instance)
        starTabItem->SetChestType(account->chestsManager->nextStarsChestType);
}

}  // namespace meta
