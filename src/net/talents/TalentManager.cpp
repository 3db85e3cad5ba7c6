/*
 * Keeps the talents and the price of the next point in step with the server's replies, and sends
 * the commands to buy a point or reset the price. A purchase is a round trip: UpgradeTalent()
 * sends the command, and TakeUpgrade() reports the payment, calls back and only then applies the
 * reply.
 */
#include "net/talents/TalentManager.h"

#include <algorithm>
#include <cmath>

#include "net/account/Account.h"
#include "net/account/AccountHelper.h"
#include "net/account/Events.h"
#include "net/analytics/AnalyticsManager.h"
#include "net/requests/Replies.h"

namespace net {

using base::JsonType, base::JsonValue;
using foundation::PriceInfo;

TalentManager::TalentManager(std::shared_ptr<Profile> profile)
    : profile(std::move(profile)), talentsInfo(this->profile) {}

void TalentManager::UpdateData(const JsonValue& data) {
    talentsInfo.UpdateData(data);
    GetInt(data, "totalTalents", TotalTalents);
    // Has to follow the update of the talents and precede the discount, which depends on it.
    IsMaxLevel = std::ranges::all_of(Talents(), [](const auto& talent) { return talent->IsMaxLevel(); });
    if (data.Find("discount", JsonType::Double)) GetDouble(data, "discount", Discount);
    const auto discountEnd = data.Find("discountTime");
    // Once all talents are full, there is no discount, whatever the data says. Otherwise, data
    // without "discountTime" leaves the discount as it was.
    if (IsMaxLevel) {
        HasDiscount = false;
    } else if (discountEnd) {
        HasDiscount = discountEnd->Type() != JsonType::Null;
        AccountHelper::GetLocalTime(data, "discountTime", discountTime);
    }
    // Comes after the discount, because UpdatePrice() reads HasDiscount and Discount.
    if (const auto price = data.Find("nextPrice")) UpdatePrice(*price);
    AccountHelper::GetLocalTime(data, "resetTime", resetTime);
    GetBool(data, "hasAdReset", HasAdReset);
}

void TalentManager::UpdatePrice(const JsonValue& price) {
    NextPrice.reset();
    DiscountPrice.reset();
    if (price.Type() == JsonType::Null) return;
    NextPrice = PriceInfo(price);
    if (!HasDiscount) return;
    // Copied before the reduction, to keep the full price. With a price of 25 and a Discount of
    // 0.5, DiscountPrice stays 25 and NextPrice becomes 12.
    DiscountPrice = NextPrice;
    // Rounds halves to even.
    NextPrice->Value = static_cast<int32_t>(std::nearbyint(Discount * NextPrice->Value));
}

void TalentManager::UpgradeTalent(Upgraded callback) {
    // A weak pointer, so that a waiting request doesn't keep the account alive. If the account is
    // gone when the reply comes, the callback isn't called.
    const std::weak_ptr account = Account::Instance;
    Command("UpgradeTalent").Send([account, callback = std::move(callback)](const JsonValue& reply) {
        if (const auto owner = account.lock()) owner->talentManager->TakeUpgrade(reply, callback);
    });
}

void TalentManager::TakeUpgrade(const JsonValue& reply, const Upgraded& callback) {
    const bool isDone = !IsRefused(reply);
    // Reported before the reply is applied, as the update can replace NextPrice with the price of
    // the following point. A free point isn't reported.
    if (isDone && NextPrice)
        REPORT(InAppPurchase, "UpgradeTalent", InAppPurchaseType::UpgradeHero, 1, *NextPrice);
    const auto talent = reply.Find("talent", JsonType::Object);
    if (!isDone || !talent) {
        callback(nullptr, nullptr, 0);
        return ApplyAndTell(reply);
    }
    std::string id;
    GetString(*talent, "id", id);
    const auto known = GetTalent(id);
    const int32_t power = GetInt(reply, "deltaPower", 100);
    // The clone keeps the old values, while UpdateTalent() below changes the known talent itself.
    // "Before" is null if the player didn't have this talent yet.
    callback(known ? std::make_shared<Talent>(known->Clone()) : nullptr,
             std::make_shared<Talent>(profile, *talent), power);
    talentsInfo.UpdateTalent(*talent);
    ApplyAndTell(reply);
}

void TalentManager::ResetPrice() { Command("ResetPrice").Send(ApplyAndTell); }

}  // namespace net
