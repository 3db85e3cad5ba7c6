/*
 * Carries out the requests of the network layer to show chests, cups, ranks, stages and purchases.
 * Most of them go either to the active control stack or to INavigation, which is looked up for
 * each call and may be absent; then nothing is shown. A chest or a cup has a second step, so those
 * paths also handle a screen that has closed or never appeared, and the sequence still reaches its
 * end.
 */
#include "shell/main/RewardScreens.h"

#include "foundation/injection/IoCContainer.h"
#include "meta/barrack/UIInventoryWindow.h"
#include "meta/clans/UINewRankScreen.h"
#include "meta/cups/UINewAvatarScreen.h"
#include "meta/rewards/UIChestsControl.h"
#include "meta/rewards/UIConfirmBuyKey.h"
#include "meta/rewards/UIOpenChestControl.h"
#include "meta/store/BuyDialogs.h"
#include "net/account/Account.h"
#include "net/analytics/AnalyticsManager.h"
#include "shell/popups/UILeagueUpSurvivalScreen.h"
#include "widgets/INavigation.h"

using foundation::ObjectExtensions::Find;
using meta::UIInventoryWindow;
using ui::DialogMode;
using ui::UIControlStack;
using widgets::INavigation;

namespace shell {

namespace {

// The screen on which a chest opens. If it has closed before the server replies, or couldn't be shown at all,
// its close events are raised immediately, and MetaLoop opens the chest later.
class OpenChestControl : public net::IOpenChestControl {
public:
    explicit OpenChestControl(meta::UIOpenChestControl* screen) : screen(screen) {}

    void ProcessReward(const net::Chest& chest) override {
        if (IsOpen()) return screen->ProcessReward(chest);
        // The chest is stored before the events are raised, so their handlers already find it in
        // the account.
        net::Account::Instance->processingChest = std::make_unique<net::Chest>(chest);
        lateClose();
        lateHidden();
    }
    void HideNow() override {
        if (screen) screen->Hide(false);
    }
    // The event is chosen at the moment of the call. A handler added while the screen is open
    // belongs to the screen's event, and isn't moved to the late one when the screen closes.
    engine::Event<>& EventClose() override { return IsOpen() ? screen->EventClose : lateClose; }
    engine::Event<>& EventHidden() override { return IsOpen() ? screen->EventHidden : lateHidden; }

private:
    bool IsOpen() const { return screen && !screen->IsHidden(); }

    engine::Ref<meta::UIOpenChestControl> screen;
    // These two replace the screen's events after it has closed.
    engine::Event<> lateClose, lateHidden;
};

}  // namespace

// The result is never null, even if Show() returns no screen. In that case the wrapper answers
// through its own events from the start.
std::shared_ptr<net::IOpenChestControl> RewardScreens::ShowOpenChest(net::OpenNextEnum next) {
    const auto create = [next](meta::UIOpenChestControl& screen) {
        screen.Create();
        screen.OpenNext = next;
    };
    return std::make_shared<OpenChestControl>(
        UIControlStack::GetActive()->Show<meta::UIOpenChestControl>(DialogMode::Fullscreen, create));
}

void RewardScreens::ShowNewRank(net::ClanRankEnum rank) {
    if (const auto navigation = Find<INavigation>())
        navigation->LazyCreateDialog<meta::UINewRankScreen>(
            DialogMode::FullscreenTransparent, [rank](meta::UINewRankScreen& screen) { screen.Init(rank); },
            {.isLocking = true});
}

bool RewardScreens::IsChestShopOpen() { return meta::UIChestsControl::Has(); }

void RewardScreens::ShowChestShop() {
    meta::UIChestsControl::OpenWindow();
    REPORT(ViewChestShop, net::ViewChestShopEnum::Campaign);
}

// UIInventoryWindow exists only after the barrack was opened for the first time.
void RewardScreens::AwaitCup(net::CupNameEnum cup) {
    // A negative index means that the cup isn't one of the campaign's, and then the inventory has
    // nothing to prepare.
    if (net::GetCampaignCupIndex(cup) >= 0 && UIInventoryWindow::Instance)
        UIInventoryWindow::Instance->PrepareShowNewCup(cup);
}

// Celebrates a new cup, and shows it in its place in the barrack.
void RewardScreens::ShowCup(net::CupNameEnum cup, bool hasAvatar, bool hasReward) {
    const bool isOfCampaign = net::GetCampaignCupIndex(cup) >= 0;
    if (isOfCampaign && !hasReward) {
        // Going to the barrack comes first, because that can create the inventory window that
        // AwaitCup() needs. Without the window AwaitCup() does nothing.
        if (const auto navigation = Find<INavigation>()) navigation->GoToBarrack();
        AwaitCup(cup);
    }
    // This may run long after ShowCup() has returned, so it captures copies, and looks for the
    // inventory window only when it runs.
    const auto arrive = [cup, isOfCampaign] {
        if (isOfCampaign && UIInventoryWindow::Instance) UIInventoryWindow::Instance->ShowNewCup(cup);
    };
    // With hasAvatar set, the avatar screen is skipped and the cup is placed immediately.
    if (hasAvatar) return arrive();
    UIControlStack& stack = *UIControlStack::GetActive();
    const auto fill = [&](meta::UINewAvatarScreen& screen) {
        stack.LockInterfaceAuto(screen);
        screen.Init(std::string(base::EnumName(cup)));
        // The handler owns a copy of arrive, since the local one is gone by the time the screen
        // has been hidden.
        screen.HideCompleteEvent.Add(nullptr, [arrive](ui::UIControl&) { arrive(); });
    };
    // If the screen can't be shown, its HideCompleteEvent won't come, so the cup is placed now.
    if (!stack.Show<meta::UINewAvatarScreen>(DialogMode::FullscreenTransparent, fill)) arrive();
}

void RewardScreens::ConfirmChestKeys(const foundation::PriceInfo& price, const foundation::PriceInfo& goods,
                                     engine::Event<> confirmed) {
    UIControlStack::GetActive()->Show<meta::UIConfirmBuyKey>(
        DialogMode::Popup, [&](meta::UIConfirmBuyKey& dialog) {
            // The event is moved into the handler because it has to outlive this call. The outer
            // function can therefore fill only one dialog.
            dialog.EventConfirm.Add(&dialog, [&dialog, confirmed = std::move(confirmed)] {
                dialog.Hide();
                confirmed();
            });
            dialog.Init(price, goods);
        });
}

void RewardScreens::ShowSurvivalNewStage(int32_t stage) {
    const auto navigation = Find<INavigation>();
    if (!navigation) return;
    navigation->LazyCreateDialog<UILeagueUpSurvivalScreen>(
        DialogMode::FullscreenTransparent, [stage](UILeagueUpSurvivalScreen& screen) { screen.Init(stage); });
}

void RewardScreens::ShowGemShop(const foundation::PriceInfo& price, engine::Event<bool> closed) {
    meta::BuyGemsDialog::Show(closed, price);
}

}  // namespace shell
