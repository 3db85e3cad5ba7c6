/*
 * Keeps the state of the advertisement bonuses and claims them from the server. The static
 * UpdateData hands each JSON record to its static object, whose virtual UpdateData reads the
 * fields. A claim sends a command, and when it is granted, the reply is applied to the account
 * before the caller is called back.
 */
#include "net/ads/AdsBonuses.h"

#include "foundation/injection/IoCContainer.h"
#include "net/account/Account.h"
#include "net/account/AccountHelper.h"
#include "net/analytics/AnalyticsManager.h"
#include "net/chests/Chest.h"
#include "net/clans/Clan.h"
#include "net/requests/Replies.h"
#include "net/shell/IRewardedAds.h"

namespace net {

using base::JsonValue;
using Currency = foundation::PriceInfo::CurrencyType;

// The currency given here decides which JSON key and command the object uses: Exp takes "exp" and
// GetFreeExp, Gold takes "gold" and GetFreeGold.
AdsBonuses::FreeCurrency AdsBonuses::Gold{Currency::Gold};
AdsBonuses::FreeCurrency AdsBonuses::Exp{Currency::Exp};
AdsBonuses::FreeChest AdsBonuses::Chest;
AdsBonuses::FreeBase AdsBonuses::ClanStar;
AdsBonuses::FreeBase AdsBonuses::SurvivalLife;
AdsBonuses::FreeBase AdsBonuses::ClanBossFight;
base::DateTime AdsBonuses::chestResetTime = base::MinDateTime;

namespace {

// Sends the command, and calls back with whether the server agreed.
void Claim(std::string_view command, engine::Event<bool> complete) {
    Command(command).Send([complete = std::move(complete)](const JsonValue& reply) {
        // Runs for a refused reply too, and before complete, so that the callback works with the
        // applied data.
        ApplyProfileAndTell(reply);
        complete(!IsRefused(reply));
    });
}

}  // namespace

void AdsBonuses::FreeBase::UpdateData(const JsonValue& data) {
    // A value that isn't a number counts as 0.
    if (data.Find("count")) Count = GetInt(data, "count", 0);
    ResetTime = AccountHelper::GetLocalTime(data, "resetTime");
    // Raised last, so that subscribers read the new count and time.
    EventUpdated();
}

bool AdsBonuses::FreeBase::IsAvailable() const {
    const auto ads = foundation::ObjectExtensions::Find<IRewardedAds>();
    // If no advertisement service is registered, the bonus counts as unavailable.
    return Count > 0 && ads && ads->IsReady();
}

void AdsBonuses::FreeCurrency::UpdateData(const JsonValue& data) {
    // The price is set first, because the base method raises EventUpdated at its end.
    GetInt(data, Price.Currency() == Currency::Exp ? "exp" : "gold", Price.Value);
    FreeBase::UpdateData(data);
}

void AdsBonuses::FreeCurrency::GetReward(engine::Event<bool> complete) {
    Command(Price.Currency() == Currency::Exp ? "GetFreeExp" : "GetFreeGold")
        .Send([complete = std::move(complete)](const JsonValue& reply) {
            if (IsRefused(reply)) return complete(false);
            ApplyProfileAndTell(reply);
            complete(true);
            // Comes after complete, so the caller has been told of the reward before a new level
            // is handled.
            TakeNewLevel(reply);
        });
}

void AdsBonuses::FreeChest::UpdateData(const JsonValue& data) {
    GetIntValue(data, "chest", [&](int32_t type) { Chest = static_cast<foundation::ChestTypeEnum>(type); });
    GetBool(data, "hasAd", HasAd);
    // Has to follow the two reads above, so that subscribers of its event find Chest and HasAd
    // already set.
    FreeBase::UpdateData(data);
}

void AdsBonuses::UpdateData(const JsonValue& data) {
    const std::pair<const char*, FreeBase*> records[] = {{"freeExp", &Exp},
                                                         {"freeGold", &Gold},
                                                         {"freeChest", &Chest},
                                                         {"freeClanStar", &ClanStar},
                                                         {"freeSurvivalLife", &SurvivalLife},
                                                         {"freeClanBossFight", &ClanBossFight}};
    // A record that is missing or isn't an object keeps its old state and raises no event.
    for (const auto& [key, record] : records)
        if (const auto found = data.Find(key, base::JsonType::Object)) record->UpdateData(*found);
    AccountHelper::GetLocalTime(data, "chestResetTime", chestResetTime);
}

void AdsBonuses::GetFreeChest(engine::Event<const net::Chest*> complete) {
    Command("GetFreeChest").Send([complete = std::move(complete)](const JsonValue& reply) {
        ApplyProfileAndTell(reply);
        const auto data = reply.Find("chest", base::JsonType::Object);
        // A reply without a chest object is reported as null, although its profile data has
        // already been applied.
        if (!data) return complete(nullptr);
        const net::Chest chest(*data);
        // The chest lives only until this callback ends, so the receiver must copy what it wants
        // to keep.
        complete(&chest);
    });
}

void AdsBonuses::GetFreeClanStar(engine::Event<bool> complete) {
    Claim("GetFreeClanStar", {nullptr, [complete = std::move(complete)](bool isGiven) {
                                  complete(isGiven);
                                  // Looked up only now, after the reply was applied and the
                                  // callback has run, so the report uses the account's state at
                                  // this point.
                                  const auto account = Account::Instance;
                                  if (!isGiven || !account || !account->clan) return;
                                  const Clan& clan = *account->clan;
                                  REPORT(ClanAddStar, &clan, true, clan.dailyTask.progress);
                              }});
}

void AdsBonuses::GetFreeSurvivalLife(engine::Event<bool> complete) {
    Claim("GetFreeSurvivalLife", std::move(complete));
}

void AdsBonuses::GetAdClanBossFight(engine::Event<bool> complete) {
    Claim("GetAdClanBossFight", std::move(complete));
}

}  // namespace net
