/*
 * Applies a document from the server to the account through two tables that pair member names with
 * handlers. UpdateData runs the outer table, "members": many of its entries hand their value to a
 * manager, "shared" runs the inner table, "settings", over its own object, and "profile" goes on
 * to Account::UpdateProfile. The initialize flag is passed along and separates the first load from
 * later updates. The shared settings must be in place before the profile is taken, because
 * UpdateProfile compares the player's level with RUStoreOpenLevel.
 */
#include "base/text/ParseNumber.h"
#include "foundation/settings/ApplicationSettings.h"
#include "foundation/time/Clock.h"
#include "net/account/Account.h"
#include "net/account/Members.h"
#include "net/analytics/AnalyticsServiceSettings.h"
#include "net/campaign/Campaign.h"
#include "net/chests/ChestsManager.h"
#include "net/clans/ClanInfo.h"
#include "net/duels/DuelsManager.h"
#include "net/events/MedalReward.h"
#include "net/heroes/HeroManager.h"
#include "net/link/TCPConnection.h"
#include "net/survival/SurvivalManager.h"

namespace net {
namespace {

// Calls "take" if the value is a string, and ignores it otherwise.
template <class Take>
void TakeText(const Part& part, const Take& take) {
    GetStringValue(part.data, part.key, take);
}

// Sets the field to the number in the string. An invalid string leaves it unchanged.
template <auto Field>
void Number(Account& account, const Part& part) {
    // The number type is taken from the field itself, so one template serves fields of different
    // types. For example, "12" stores 12, while "abc" yields no number and the field is assigned
    // its own old value.
    TakeText(part, [&](std::string_view text) {
        auto& field = account.*Field;
        field = base::ParseNumber<std::decay_t<decltype(field)>>(text).value_or(field);
    });
}
template <auto Field>
void NumberOr0(Account& account, const Part& part) {
    // The field is cleared first because Number keeps the old value when parsing fails: "7" ends
    // as 7 and "abc" as 0, whatever was there before. A value that isn't a string skips both steps
    // and leaves the field alone.
    TakeText(part, [&](std::string_view) { account.*Field = 0; });
    Number<Field>(account, part);
}
template <auto Field>
void Switch(Account& account, const Part& part) {
    // Only the exact text "0" turns the switch off; even "false" turns it on.
    TakeText(part, [&](std::string_view text) { account.*Field = text != "0"; });
}

constexpr Taker settings[] = {
    {"useRUStore", NumberOr0<&Account::RUStoreOpenLevel>},
    {"dataCenter", Into<&Account::DataCenter>},
    {"locFile", Into<&Account::LocalizationFile>},
    {"inventorySkins", Switch<&Account::InventorySkins>},
    {"useClanInvite", Switch<&Account::UseClanInvite>},
    {"useNameValidation", Switch<&Account::UseNameValidation>},
    {"socialLinksEnabled", Switch<&Account::SocialLinksEnabled>},
    {"useTranslator", Switch<&Account::UseTranslator>},
    {"updateVersion", Into<&Account::AvailableUpdateVersion>},
    {"updateMessage", Into<&Account::AvailableUpdateMessage>},
    {"url_iOS", Into<&Account::Url_iOS>},
    {"url_Android", Into<&Account::Url_Android>},
    {"zendeskURL", Into<&Account::SupportDeskURL>},
    {"zendeskAppID", Into<&Account::SupportDeskAppID>},
    {"zendeskClientID", Into<&Account::SupportDeskClientID>},
    {"zendeskIdField", NumberOr0<&Account::SupportDeskIdField>},
    {"appsFlyerHost", Into<&Account::AttributionHost>},
    {"discountName", Into<&Account::DiscountName>},
    {"zipLimit", NumberOr0<&Account::ZipLimit>},
    // Unlike the other switches, this one is turned on by any string, even "0".
    {"multithreading",
     [](Account& account, const Part& part) {
         // No entry of this table sets the field back to false, so later settings can't turn it
         // off.
         TakeText(part, [&](std::string_view) { account.Multithreading = true; });
     }},
    {"starterOffer", Number<&Account::StarterOffer>},
    {"selfAdDuration", Number<&Account::SelfAdDuration>},
    {"speedAutoMinLevel", Number<&Account::SpeedAutoMinLevel>},
    {"selfAdPeriod", Number<&Account::SelfAdPeriod>},
    {"hintUpgrade", Number<&Account::hintUpgrade>},
    {"hintBaloon", Number<&Account::hintBaloon>},
    {"defaultDTS", Switch<&Account::DefaultDTS>},
    {"showBossEvent", Switch<&Account::ShowBossEvent>},
};

// Without "serverTime" in the data, the device's clock is taken as correct: correctSpan becomes 0.
void TakeServerTime(Account& account, const Part& part) {
    // correctSpan compares the server's time with the clock at the moment of handling, so a delay
    // before handling would count as clock error. While the connection is catching up, the earlier
    // span is therefore kept, except on initialization, which measures regardless.
    if (!part.initialize && TCPConnection::Instance && TCPConnection::Instance->IsCatchingUp()) return;
    // The clock is read once and used for both roles, so a missing time gives exactly 0. With the
    // server at 12:00:05 and the device at 12:00:00, correctSpan becomes +5 seconds.
    const base::DateTime now = foundation::Now();
    base::DateTime serverTime = now;
    GetTime(part.data, "serverTime", serverTime);
    account.correctSpan = serverTime - now;
}

constexpr Taker members[] = {
    {"maxLevel", Into<&Account::maxLevel>},
    {"arenaEnergyX3Price",
     [](Account& account, const Part& part) {
         account.ArenaEnergyX3Price = foundation::PriceInfo(part.value);
     }},
    {"", TakeServerTime},
    {"tournaments",
     [](Account& account, const Part& part) {
         GetObject(part.value, "survival", [&](base::JsonValue survival) {
             MedalReward::ParseMedalsInfo(survival, account.survivalMedalRewards);
         });
         GetObject(part.value, "duels", [&](base::JsonValue duels) {
             MedalReward::ParseMedalsInfo(duels, account.duelsMedalRewards);
         });
     }},
    {"devtodev",
     [](Account& account, const Part& part) {
         // The settings are built anew and replace the former object, so nothing from an earlier
         // document is merged into them.
         account.analyticsSettings = std::make_unique<AnalyticsServiceSettings>(part.value);
     }},
    {"gemsToGold", Into<&Account::gemsToGold>},
    {"questsLocks", To<&Account::campaign, &Campaign::UpdateQuestsLocks>},
    {"campaignBosses", To<&Account::campaign, &Campaign::UpdateBosses>},
    {"campaignTowers", To<&Account::campaign, &Campaign::UpdateTowersCount>},
    {"", To<&Account::heroManager, &HeroManager::UpdateStaticData>},
    {"chests", To<&Account::chestsManager, &ChestsManager::UpdateData>},
    {"clanInfo",
     [](Account& account, const Part& part) { account.clanInfo = std::make_unique<ClanInfo>(part.value); }},
    {"duelsPass", To<&Account::duelsManager, &DuelsManager::InitPass>},
    {"duels", To<&Account::duelsManager, &DuelsManager::InitLeaguesInfo>},
    {"survival", To<&Account::survivalManager, &SurvivalManager::UpdateStaticData>},
    {"newVersionGems",
     [](Account& account, const Part& part) {
         // A null resets the count before the read, so that the amount from an earlier document
         // doesn't outlast it.
         if (part.value.Type() == base::JsonType::Null) account.newVersionGems = 0;
         GetInt(part.data, part.key, account.newVersionGems);
     }},
    {"otherProfiles", To<&Account::sharedProfiles, &SharedProfiles::UpdateOtherProfiles>},
    {"shared",
     [](Account& account, const Part& part) {
         // This comes first because the two calls below pass on fields that the table fills. If
         // the object lacks them, the account's current values are passed on again.
         TakeMembers(account, part.value, part.initialize, settings);
         foundation::ApplicationSettings::IsDamageTextActive.SetDefault(account.DefaultDTS);
         if (TCPConnection::Instance) TCPConnection::Instance->SetZipLimit(account.ZipLimit);
     }},
    {"profile",
     [](Account& account, const Part& part) { account.UpdateProfile(part.value, part.initialize); }},
};

}  // namespace

void Account::UpdateData(const base::JsonValue& document, bool initialize) {
    TakeMembers(*this, document, initialize, members);
}

}  // namespace net
