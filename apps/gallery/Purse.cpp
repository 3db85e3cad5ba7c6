#include "Purse.h"

#include <map>

#include "base/json/JsonDocument.h"
#include "engine/routines/Routines.h"
#include "engine/types/DefineType.h"
#include "net/account/Account.h"
#include "net/account/Events.h"
#include "net/chests/ChestsManager.h"
#include "widgets/rewards/ResourcePanel.h"
#include "widgets/rewards/RewardItemCreator.h"

ENGINE_TYPE(Purse);

using foundation::PriceInfo;
using net::Account;

namespace {

struct Earning {
    PriceInfo::CurrencyType currency;
    int32_t amount;
    // What the server has told by the time that it flies.
    void (*credit)(Account& account, int32_t amount);
};

const std::map<std::string_view, Earning> earnings{
    {"Gold",
     {PriceInfo::CurrencyType::Gold, 250,
      [](Account& account, int32_t amount) {
          account.goldController.UpdateValue(account.goldController.Real() + amount);
      }}},
    {"Gems",
     {PriceInfo::CurrencyType::Gems, 20,
      [](Account& account, int32_t amount) {
          account.gemsController.UpdateValue(account.gemsController.Real() + amount);
      }}},
    {"Exp",
     {PriceInfo::CurrencyType::Exp, 40, [](Account& account, int32_t amount) { account.exp += amount; }}},
    {"Stars",
     {PriceInfo::CurrencyType::Stars, 3,
      [](Account& account, int32_t amount) {
          account.starsController.UpdateValue(account.starsController.Real() + amount);
      }}},
};

}  // namespace

void Purse::Earn(const std::string& currency) {
    const Earning& earning = earnings.at(currency);
    // The bar doesn't show it yet: the item holds it back in the same moment.
    earning.credit(*Account::Instance, earning.amount);
    auto* item = widgets::RewardItemCreator::CreateReward(PriceInfo(earning.currency, earning.amount));
    if (item) item->StartAnimation(false, widgets::TypeStartAnimation::ScaleFade, true);
}

void Purse::EarnAll() {
    engine::StartRoutine(*this, [this]() -> engine::Routine {
        for (const char* currency : {"Gold", "Gems", "Exp", "Stars"}) {
            Earn(currency);
            co_await engine::Seconds(0.3f);
        }
    });
}

void Purse::ImproveChest() {
    Account::Instance->chestsManager->nextStarsChestType = foundation::ChestTypeEnum::StarBlue;
    net::Events::EventAccountUpdated();
}

void Purse::ShowBar() { widgets::ShowResourceWindow(); }
void Purse::HideBar() { widgets::HideResourceWindow(false, {}, true); }
