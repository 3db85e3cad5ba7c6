/*
 * Sells gold and experience for gems. Each card keeps a copy of its offer, and a tap hands the
 * price, the goods, the picture and an analytics report to Ask. Ask checks the gems and opens a
 * confirmation popup, and confirming it runs Exchange. The account changes when the server's reply
 * is applied, not at the tap.
 */
#include "meta/store/ExchangeItems.h"

#include "engine/types/DefineType.h"
#include "foundation/injection/IoCContainer.h"
#include "meta/store/PurchaseDialogs.h"
#include "net/account/Account.h"
#include "net/account/Events.h"
#include "net/analytics/AnalyticsManager.h"
#include "net/link/TCPConnection.h"
#include "net/requests/Replies.h"
#include "net/shell/IStoreScreens.h"
#include "ui/dialogs/UIControlStack.h"
#include "widgets/rewards/RewardItemCreator.h"

using foundation::PriceInfo;
using Currency = foundation::PriceInfo::CurrencyType;

namespace meta {

ENGINE_TYPE(GoldConvertItem);
ENGINE_TYPE(ExpConvertItem);

namespace {

// If the server refuses the exchange, nothing flies to the counter and nothing is reported.
void Exchange(const PriceInfo& goods, std::function<void()> report) {
    // Sends the kind of goods and the amount, but not the price in gems. Whatever isn't gold goes
    // out as experience.
    net::Command("ExchangeCurrency")
        .Add(goods.Currency() == Currency::Gold ? "gold" : "exp", goods.Value)
        .Send([goods, report = std::move(report)](const base::JsonValue& reply) {
            if (net::IsRefused(reply)) return;
            net::TakeNewLevel(reply);
            net::ApplyProfile(reply);
            if (auto* const item = widgets::RewardItemCreator::CreateReward(goods))
                item->StartAnimation(false, widgets::TypeStartAnimation::ScaleFade, true);
            // Comes after ApplyProfile, so that listeners already see the new balance.
            net::Events::EventAccountUpdated();
            report();
        });
}

void Ask(const PriceInfo& price, const PriceInfo& goods, engine::Sprite* picture,
         std::function<void()> report) {
    const auto& account = net::Account::Instance;
    // Ignore taps during a request: nothing on the screen changes before the reply, so players may tap twice.
    if (!account || net::TCPConnection::Instance->HasAnyRequests()) return;
    // Compares before asking, so a player who is short of gems gets the screen for that and never
    // sees the confirmation. Having exactly the price is enough.
    if (account->gemsController.Real() < price.Value) {
        if (const auto screens = foundation::ObjectExtensions::Find<net::IStoreScreens>())
            screens->ShowNotEnoughGems();
        return;
    }
    const auto fill = [&](UIConfirmWithIconDialog& dialog) {
        dialog.Init(price, goods, picture);
        // The handler copies the goods and the report, because it runs after Ask has returned.
        dialog.EventConfirm.Add(&dialog, [goods, report] { Exchange(goods, report); });
    };
    ui::UIControlStack::GetActive()->Show<UIConfirmWithIconDialog>(ui::DialogMode::Popup, fill);
}

}  // namespace

void GoldConvertItem::UpdateData(const net::StoreItemGold& offer) {
    // Until this is set, Click does nothing.
    data = offer;
    gemText->SetText(offer.Price.ToRichString());
    goldText->SetText(PriceInfo::ToRichString(Currency::Gold, offer.Amount));
}

void GoldConvertItem::Click() {
    if (data)
        Ask(data->Price, {Currency::Gold, data->Amount}, goldImage->GetSprite(),
            [offer = *data] { REPORT(BuyGold, offer); });
}

void ExpConvertItem::UpdateData(const net::StoreItemExp& offer) {
    data = offer;
    gemText->SetText(offer.Price.ToRichString());
    valueText->SetText(PriceInfo::ToRichString(Currency::Exp, offer.Amount));
}

void ExpConvertItem::Click() {
    if (data)
        Ask(data->Price, {Currency::Exp, data->Amount}, goldImage->GetSprite(),
            [offer = *data] { REPORT(BuyExp, offer); });
}

}  // namespace meta
