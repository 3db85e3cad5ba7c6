/*
 * Pays fixed amounts into the account and lets an icon show each payment. Earn() looks the
 * currency up in a table, credits the account and then starts the animation; EarnAll() repeats
 * this in a routine. The other methods change the next chest or show and hide the resource bar,
 * independently of the payments.
 */
#include "Purse.h"

#include <map>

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
    // Points to the account's controller for this currency; null for experience, which is a plain
    // number in the account.
    net::CurrencyController Account::*counter = nullptr;
};

const std::map<std::string_view, Earning> earnings{
    {"Gold", {PriceInfo::CurrencyType::Gold, 250, &Account::goldController}},
    {"Gems", {PriceInfo::CurrencyType::Gems, 20, &Account::gemsController}},
    {"Stars", {PriceInfo::CurrencyType::Stars, 3, &Account::starsController}},
    {"Exp", {PriceInfo::CurrencyType::Exp, 40}},
};

// Updates the account before the icon flies, as a reply of the server does.
void Credit(Account& account, const Earning& earning) {
    if (!earning.counter) {
        account.exp += earning.amount;
        return;
    }
    net::CurrencyController& counter = account.*earning.counter;
    // Adds to the real value: with 100 gold, the counter is updated to 350.
    counter.UpdateValue(counter.Real() + earning.amount);
}

}  // namespace

void Purse::Earn(const std::string& currency) {
    // Throws std::out_of_range for a name that isn't in the table, before anything is paid.
    const Earning& earning = earnings.at(currency);
    Credit(*Account::Instance, earning);
    auto* item = widgets::RewardItemCreator::CreateReward(PriceInfo(earning.currency, earning.amount));
    // The payment stands even if no item was created; only the animation is left out then.
    if (item) item->StartAnimation(false, widgets::TypeStartAnimation::ScaleFade, true);
}

void Purse::EarnAll() {
    engine::StartRoutine(*this, [this]() -> engine::Routine {
        for (const char* currency : {"Gold", "Gems", "Exp", "Stars"}) {
            Earn(currency);
            // Spaces the icons out by 0.3 seconds, while the frames go on.
            co_await engine::Seconds(0.3f);
        }
    });
}

void Purse::ImproveChest() {
    Account::Instance->chestsManager->nextStarsChestType = foundation::ChestTypeEnum::StarBlue;
    // The event follows the change, so that its listeners read the new chest type.
    net::Events::EventAccountUpdated();
}

void Purse::ShowBar() { widgets::ShowResourceWindow(); }
void Purse::HideBar() { widgets::HideResourceWindow(false, {}, true); }
