/*
 * Holds the player's chest keys and runs their purchase. ShowBuyDialog() asks the player to
 * confirm the total price, then OnConfirm() either sends the purchase or leads to the gem shop.
 */
#include "net/chests/ChestKeysManager.h"

#include "base/json/JsonExtensions.h"
#include "foundation/injection/IoCContainer.h"
#include "foundation/time/Clock.h"
#include "net/account/Account.h"
#include "net/account/AccountHelper.h"
#include "net/requests/ChestRequests.h"
#include "net/shell/IRewardScreens.h"
#include "ui/dialogs/MakeWay.h"

namespace net {

using foundation::PriceInfo;
using foundation::ObjectExtensions::Find;

// Until UpdateData() brings a time, the next key is expected five minutes after construction.
ChestKeysManager::ChestKeysManager() : nextKeyReturnTime(foundation::Now() + std::chrono::minutes(5)) {}

void ChestKeysManager::UpdateData(const base::JsonValue& data) {
    GetInt(data, "keys", keys);
    GetInt(data, "maxKeys", maxKeys);
    GetInt(data, "recommendedKeys", recomendedKeys);
    GetObject(data, "keysPrice", [&](base::JsonValue price) { keysPrice = PriceInfo(price); });
    AccountHelper::GetLocalTime(data, "nextKeyReturnTime", nextKeyReturnTime);
}

// Needs keysPrice to be set, which ShowBuyDialog() checks first. A price of 20 and 5 recommended
// keys give 100.
PriceInfo ChestKeysManager::TotalPrice() const {
    return {keysPrice->Currency(), keysPrice->Value * recomendedKeys};
}

void ChestKeysManager::ShowBuyDialog() {
    const auto screens = Find<IRewardScreens>();
    if (!screens || !keysPrice) return;
    screens->ConfirmChestKeys(TotalPrice(), {PriceInfo::CurrencyType::ChestKey, recomendedKeys},
                              {this, [this] { OnConfirm(); }});
}

// Computes the total again, so an update that arrives while the dialog is open changes what is
// checked here.
void ChestKeysManager::OnConfirm() {
    if (Account::Instance->CheckPrice(TotalPrice())) {
        ServerRequest::BuyChestKeys(recomendedKeys);
    } else if (const auto screens = Find<IRewardScreens>()) {
        ui::MakeWay();
        screens->ShowGemShop(TotalPrice());
    }
}

}  // namespace net
