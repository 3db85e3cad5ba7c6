/*
 * Stores the server's booster settings and sends the commands that activate or use boosters. Each
 * activation waits for the reply, applies the profile in it and then calls back with whether the
 * server agreed. Where a purchase is possible, it is reported before the profile is applied,
 * because the profile can replace the count and the price that the report reads. The handlers look
 * up the account when the reply arrives, as it may be gone by then.
 */
#include "net/boosters/BoostersManager.h"

#include "battle/modes/Constants.h"
#include "net/account/Account.h"
#include "net/analytics/AnalyticsManager.h"
#include "net/events/Tournament.h"
#include "net/requests/Replies.h"

namespace net {

using base::JsonValue;
using foundation::PriceInfo;

void BoostersManager::UpdateData(const JsonValue& data) {
    GetString(data, "FreeEnergyX3", FreeEnergyX3);
    GetObject(data, "energyX3Price", [&](JsonValue price) { EnergyX3Price = PriceInfo(price); });
    // The check is needed because this GetInt() gives 0 for a missing field, which would wipe the
    // known count in a partial update.
    if (data.Find("availableEnergyX3")) AvailableEnergyX3 = GetInt(data, "availableEnergyX3", int32_t{0});
    if (data.Type() == base::JsonType::Object) battle::Constants::ParseBoosterConfig(data, Configs);
}

bool BoostersManager::IsSurvivalTournament() {
    const auto& account = Account::Instance;
    return account && account->survivalTournament && account->survivalTournament->Started();
}

namespace {

// The common end of the activations. The profile comes first, so that the callback sees the
// updated account.
void OnBoosterX3(const JsonValue& reply, const BoostersManager::Activated& complete) {
    ApplyProfileAndTell(reply);
    complete(!IsRefused(reply));
}

void ReportPurchase(const JsonValue& reply, const char* name, const PriceInfo& price) {
    if (!IsRefused(reply)) REPORT(InAppPurchase, name, InAppPurchaseType::Accelerator, 1, price);
}

}  // namespace

void BoostersManager::ActivateCampaignBooster(std::string_view tower, Activated complete) {
    Command("ActivateCampaignBooster").Add("tower", tower).Send([complete](const JsonValue& reply) {
        // This must stay ahead of OnBoosterX3(). With one activation left the count still reads 1
        // here, so using it up isn't reported as a purchase, even if the reply lowers the count to
        // 0.
        const auto account = Account::Instance;
        // The player only pays when no activations for advertisements are left.
        if (account && account->boostersManager->AvailableEnergyX3 < 1)
            ReportPurchase(reply, "CampaignEnergyX3", account->boostersManager->EnergyX3Price);
        OnBoosterX3(reply, complete);
    });
}

void BoostersManager::AdActivateSurvivalBooster(Activated complete) {
    Command("AdActivateSurvivalBooster").Send([complete](const JsonValue& reply) {
        OnBoosterX3(reply, complete);
    });
}

void BoostersManager::AdActivateClanBossBooster(Activated complete) {
    Command("AdActivateClanBossBooster").Send([complete](const JsonValue& reply) {
        OnBoosterX3(reply, complete);
    });
}

void BoostersManager::AdActivateDuelBooster(std::string_view opponentId, Activated complete) {
    Command("ActivateDuelBooster").Add("opponentID", opponentId).Send([complete](const JsonValue& reply) {
        if (Account::Instance) ReportPurchase(reply, "ArenaEnergyX3", Account::Instance->ArenaEnergyX3Price);
        OnBoosterX3(reply, complete);
    });
}

void BoostersManager::UseBooster(battle::GlobalAbilityEnum booster, std::string_view gameId,
                                 engine::Event<> complete) {
    Command("UseBooster")
        .Add("gameID", gameId)
        .Add("booster", base::EnumName(booster))
        .Send([complete](const JsonValue& reply) {
            ApplyProfileAndTell(reply);
            // Called after a refusal too, and without a result: it only tells that the reply has
            // been handled.
            complete();
        });
}

}  // namespace net
