/*
 * Offers the store's gems, gold and experience in dialogs that can be opened to cover a price.
 * Open() stores the price and a callback. Watch() follows the counter of the bought currency, and
 * as soon as the price can be paid, the dialog closes itself, and the callback gets true once the
 * amount has arrived on the counter. If the player closes the dialog without being able to pay,
 * the callback gets false.
 */
#include "meta/store/BuyDialogs.h"

#include "engine/routines/Routines.h"
#include "engine/types/DefineType.h"
#include "net/account/Account.h"
#include "net/store/StoreManager.h"
#include "ui/dialogs/UIControlStack.h"

using foundation::PriceInfo;
using net::Account;
using ui::UIControlStack;

namespace meta {

ENGINE_TYPE(BaseBuyDialog);
ENGINE_TYPE(BuyGemsDialog);
ENGINE_TYPE(BuyGoldDialog);
ENGINE_TYPE(BuyExpDialog);

namespace {

int64_t HeldBack(const widgets::Currency& currency) {
    const net::CurrencyController& counter = currency(*Account::Instance);
    // The part of the balance that isn't shown yet: 150 real and 100 visible leave 50.
    return counter.Real() - counter.Visual();
}

// Calls back when the purchased amount has flown to its counter. The flight starts only after this call, so
// wait a frame first. Amounts that were already flying are ignored.
engine::Routine AwaitCounter(BaseBuyDialog::Callback callback, widgets::Currency currency) {
    const int64_t before = HeldBack(currency);
    co_await engine::NextFrame();
    // If 20 were in flight before and the purchase adds 50, this waits until the 70 have sunk to
    // 20 again. It also ends if the account disappears, and then nobody is called back.
    co_await engine::Until([=] { return !Account::Instance || HeldBack(currency) <= before; });
    if (Account::Instance) callback(true);
}

}  // namespace

template <class Dialog>
void BaseBuyDialog::Open(const Callback& callback, std::optional<PriceInfo> price) {
    const auto fill = [&](BaseBuyDialog& dialog) {
        dialog.callback = callback;
        dialog.requaired = price;
    };
    if (!UIControlStack::GetActive()->Show<Dialog>(ui::DialogMode::FullscreenTransparentCustom, fill))
        callback(false);
}

void BaseBuyDialog::Watch(widgets::Currency newCurrency) {
    currency = newCurrency;
    if (Account::Instance)
        subscription = currency(*Account::Instance).eventRealChanged.Add(this, [this] { OnChange(); });
}

void BaseBuyDialog::OnStart() {
    if (!positionTween) return;
    // Jumps to the hidden position first, so that Show() has a way to animate.
    positionTween->Hide(false);
    positionTween->Show(true);
}

bool BaseBuyDialog::CanPay() const {
    return requaired && currency && Account::Instance && Account::Instance->CheckPrice(*requaired);
}

void BaseBuyDialog::GoOn() {
    // Runs on the shared host, because the dialog closes while the amount is still flying. Taking
    // the callback out leaves none behind for a second call.
    engine::StartRoutine(engine::Routines::Get().GetHost(),
                         AwaitCounter(std::exchange(callback, {}), currency));
}

void BaseBuyDialog::OnChange() {
    if (IsHidden() || !CanPay()) return;
    GoOn();
    // Makes CanPay() false, so neither another change nor the hiding of the dialog starts a second
    // wait.
    requaired.reset();
    UIControlStack::GetActive()->RemoveFromHierarchy(false, {&GetType()});
}

void BaseBuyDialog::OnHide(bool animated) {
    UIControl::OnHide(animated);
    CanPay() ? GoOn() : std::exchange(callback, {})(false);
}

void BaseBuyDialog::OnDestroyed() {
    if (currency && Account::Instance) currency(*Account::Instance).eventRealChanged.Remove(subscription);
    UIControl::OnDestroyed();
}

void ShowGems(const std::vector<engine::Ref<UIStoreItemGems>>& cards) {
    const auto& packs = Account::Instance->storeManager->GetGemsItems();
    // With four packs and six cards, the last two cards are hidden. Packs beyond the number of
    // cards aren't shown.
    for (size_t i = 0; i < cards.size(); i++) {
        cards[i]->GetSceneObject().SetActive(i < packs.size());
        if (i < packs.size()) cards[i]->Initialize(packs[i]);
    }
}

void BuyGemsDialog::Show(const Callback& callback, std::optional<PriceInfo> price) {
    Open<BuyGemsDialog>(callback, price);
}

void BuyGemsDialog::OnStart() {
    if (Account::Instance) {
        // The list is also drawn at once, because the event reports only later updates.
        Account::Instance->storeManager->eventGemsListUpdated.Add<&BuyGemsDialog::Draw>(this);
        Draw();
    }
    Watch(&Account::gemsController);
    BaseBuyDialog::OnStart();
}

void BuyGemsDialog::Draw() { ShowGems(gemsItems); }

void BuyGemsDialog::OnDestroyed() {
    if (Account::Instance)
        Account::Instance->storeManager->eventGemsListUpdated.Remove<&BuyGemsDialog::Draw>(this);
    BaseBuyDialog::OnDestroyed();
}

void BuyGoldDialog::Show(const Callback& callback, std::optional<PriceInfo> price) {
    Open<BuyGoldDialog>(callback, price);
}

void BuyGoldDialog::OnStart() {
    if (Account::Instance) {
        Account::Instance->storeManager->eventGoldListUpdated.Add<&BuyGoldDialog::Draw>(this);
        Draw();
    }
    Watch(&Account::goldController);
    BaseBuyDialog::OnStart();
}

void BuyGoldDialog::Draw() { ShowExchanges(storeItemViews, Account::Instance->storeManager->GoldItems()); }

void BuyGoldDialog::OnDestroyed() {
    if (Account::Instance)
        Account::Instance->storeManager->eventGoldListUpdated.Remove<&BuyGoldDialog::Draw>(this);
    BaseBuyDialog::OnDestroyed();
}

void BuyExpDialog::OnStart() {
    if (Account::Instance) {
        Account::Instance->storeManager->eventExpListUpdated.Add<&BuyExpDialog::Draw>(this);
        Draw();
    }
    // There is no Watch() before this, so a change of the balance doesn't close this dialog.
    BaseBuyDialog::OnStart();
}

void BuyExpDialog::Draw() { ShowExchanges(storeItemViews, Account::Instance->storeManager->ExpItems()); }

void BuyExpDialog::OnDestroyed() {
    if (Account::Instance)
        Account::Instance->storeManager->eventExpListUpdated.Remove<&BuyExpDialog::Draw>(this);
    BaseBuyDialog::OnDestroyed();
}

}  // namespace meta
