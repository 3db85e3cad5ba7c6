/*
 * Turns what the player does into named reports with parameters and hands them to two services
 * held in this file. The functions fall into layers: the public ones choose names and values,
 * small helpers pack them, and one function at the bottom delivers them or logs them if the
 * service is absent. Battles are reported as a "start" and a "finish" under the same name, while
 * gains and purchases go through shared functions that decide which currencies count. The services
 * have to be set before they can be started, and replacing them allows another start.
 */
#include "net/analytics/AnalyticsManager.h"

#include <fmt/format.h>

#include <initializer_list>
#include <vector>

#include "base/diagnostics/Log.h"
#include "battle/combat/abilities/Boosters.h"
#include "battle/modes/Constants.h"
#include "battle/stepping/QuestGame.h"
#include "engine/Engine.h"
#include "foundation/settings/ApplicationSettings.h"
#include "net/account/Account.h"
#include "net/account/AppEvents.h"
#include "net/account/CupShort.h"
#include "net/account/Profile.h"
#include "net/analytics/AnalyticsPushListener.h"
#include "net/analytics/AnalyticsServiceSettings.h"
#include "net/campaign/Quest.h"
#include "net/chests/Chest.h"
#include "net/chests/ChestInfo.h"
#include "net/chests/ChestsManager.h"
#include "net/clans/Clan.h"
#include "net/daily/DailyRewardInfo.h"
#include "net/daily/DailyTask.h"
#include "net/services/ScriptedPushes.h"
#include "net/shell/IRewardedAds.h"
#include "net/store/ExchangeOffers.h"

namespace Settings = foundation::ApplicationSettings;
using foundation::PriceInfo;
using Currency = foundation::PriceInfo::CurrencyType;

namespace net {
namespace {

using Parameter = std::pair<std::string_view, ReportValue>;
using Parameters = std::initializer_list<Parameter>;

// Both are null until UseServices() is called, so code that uses them directly has to check them
// first.
std::unique_ptr<IAnalyticsService> analytics, attribution;
// Lets Create() do its work once per pair of services; UseServices() clears it.
bool isInitialized = false;

// The parameters are views and pointers into the caller's data, often its local variables. A
// service that needs them after this call returns must copy them before that.
void Call(const std::unique_ptr<IAnalyticsService>& service, std::string_view function, std::string_view name,
          ReportParameters parameters) {
    // The log line holds just the function and the name, not the parameters.
    if (service)
        service->Call(function, name, parameters);
    else if (Settings::IsDebugActive.Value())
        base::LogInfo(fmt::format("Analytics: {} {}", function, name));
}

// Without parameters the default is an empty list, which reaches the service as a range of size
// zero.
void Tell(std::string_view function, std::string_view name, Parameters parameters = {}) {
    Call(analytics, function, name, {parameters.begin(), parameters.size()});
}
void TellAttribution(std::string_view name, Parameters parameters) {
    // Unlike Tell(), this leaves no trace in the log if the service is missing.
    if (attribution) attribution->Call("event", name, {parameters.begin(), parameters.size()});
}
// An event is one kind of call, with "event" as the function; the event's own name travels as the
// second argument.
void Event(std::string_view name, Parameters parameters = {}) { Tell("event", name, parameters); }
// Properties use one fixed parameter key, "value", whatever the type of the value.
void Property(std::string_view name, ReportValue value) { Tell("property", name, {{"value", value}}); }

// Decides which currencies take part in "accrual" and "purchase" reports. Adding a currency here
// changes both Income() and InAppPurchase().
bool IsSpendable(Currency currency) { return currency == Currency::Gold || currency == Currency::Gems; }

std::string NameOf(const Quest& quest) {
    // Indexed by the number of the quest type, so the order must match the enum, and a new quest
    // type needs an entry here or the index reads past the end. Type 1 with the name "A" gives
    // "Challenge_A".
    constexpr std::string_view types[] = {"Quest", "Challenge", "Bonus"};
    return fmt::format("{}_{}", types[static_cast<size_t>(quest.type)], quest.name);
}

// The number of the league is part of the reported name, as in "Arena_3", so renumbering the enum
// would file old and new battles under different names.
std::string NameOf(battle::LeagueType league) { return fmt::format("Arena_{}", static_cast<int>(league)); }

// No reward gives an empty map. Callers that hold a plain SimpleReward can pass it too, because it
// converts to an optional.
Amounts GetEarned(const std::optional<SimpleReward>& reward) {
    Amounts earned;
    if (reward) reward->GetEarned(earned);
    return earned;
}

void Finish(std::string_view name, bool isSuccess, int32_t duration, const Amounts& spent,
            const Amounts& earned) {
    // The two maps are passed by address, so they have to stay alive until Tell() returns. The
    // callers' local variables and temporaries do.
    Tell("finish", name,
         {{"success", isSuccess}, {"duration", int64_t{duration}}, {"spent", &spent}, {"earned", &earned}});
}

// Returns whether this is a new best result. Adds "Restart", "Stars" or "Death" to the report.
bool Judge(Amounts& spent, int32_t stars, int32_t bestStars, bool isRestart) {
    // Equalling the best result is no success: 3 stars after a best of 3 gives false, and so does
    // 0 after 0.
    const bool isSuccess = stars > bestStars;
    // "Restart" is chosen only if the level has never earned a star and this attempt earned none
    // either. A restart with 0 stars after a best of 2 counts as "Death". With 2 stars after a
    // best of 3, "Stars" is 3, the higher of the two, though the function returns false.
    if (isRestart && stars == 0 && bestStars == 0)
        spent["Restart"] = 0;
    else if (stars != 0)
        spent["Stars"] = std::max(stars, bestStars);
    else
        spent["Death"] = 0;
    return isSuccess;
}

// Adds the clan's level in front of the event's own parameters. A null clan is reported as level
// 0.
void TellLevel(std::string_view name, const Clan* clan, std::initializer_list<Parameter> more = {}) {
    // A vector is needed because an initializer list can't be extended with the elements of
    // another one.
    std::vector<Parameter> parameters{{"level", int64_t{clan ? clan->level : 0}}};
    parameters.insert(parameters.end(), more);
    Call(analytics, "event", name, parameters);
}

}  // namespace

// Frames are counted as 32 milliseconds each and the division drops the fraction: 1000 frames give
// 32 seconds, and 100 frames give 3.
PlayedBattle Describe(const battle::QuestGame& game) {
    return {game.FrameCount() * 32 / 1000, game.CurrentFrame->statistics.spellCastCount};
}

namespace AnalyticsManager {

void UseServices(std::unique_ptr<IAnalyticsService> newAnalytics,
                 std::unique_ptr<IAnalyticsService> newAttribution) {
    // Moving in the new services destroys the previous ones. Clearing the flag afterwards lets the
    // next Create() start the new pair.
    analytics = std::move(newAnalytics);
    attribution = std::move(newAttribution);
    isInitialized = false;
}

void Create() {
    // Both services must be present. If one is missing, the flag stays false, so a later call can
    // still succeed.
    if (isInitialized || !analytics || !attribution) return;
    // Set before the account is checked. If the account or its settings are missing now, later
    // calls won't start the analytics service until UseServices() is called again.
    isInitialized = true;
    const auto& account = Account::Instance;
    // Reads the file's variables at each call instead of capturing the services, so it also
    // reaches services that were set after the subscription was made.
    const auto setDebug = [](bool isDebug) {
        if (analytics) analytics->SetDebug(isDebug);
        if (attribution) attribution->SetDebug(isDebug);
    };
    // Being static, the subscription is made once and lives until the program ends, even if
    // Create() runs again for new services. Without that, each run would add another handler.
    [[maybe_unused]] static const engine::Subscription debugChanges =
        Settings::IsDebugAnalytics.EventValueChanged.Add(nullptr, setDebug);
    // The subscription reports later changes, so the current value is applied by hand, before
    // either service starts.
    setDebug(Settings::IsDebugAnalytics.Value());
    // The key is empty, because the attribution service needs none.
    attribution->Start({}, account ? account->AttributionHost : std::string());
    // The attribution service is already running at this point, so it works even without analytics
    // settings. Scripted pushes are skipped along with the analytics service.
    if (!account || !account->analyticsSettings) return;
    analytics->Start(account->analyticsSettings->AppKey, {});
    ScriptedPushes::Get().Start(AnalyticsPushListener::Get());
}

// Tells both services the account's id, then sends the log-in event and the data about
// notifications. Without an account it reports nothing.
void Auth(bool areNotificationsAllowed) {
    const auto& account = Account::Instance;
    if (!account) return;
    if (attribution) attribution->Call("user", account->id, {});
    // The level is sent one higher than the stored number, as in LevelUp(): a stored 4 is reported
    // as 5.
    Tell("user", account->id, {{"level", int64_t{account->profile->level + 1}}});
    Event("Auth");
    AnalyticsPushListener::Get().UpdatePushToken();
    NotificationsEnabled(areNotificationsAllowed);
}

// Handles up to four sections of the payload in a fixed order: set, unset, increment, clear.
// Missing sections are skipped, so one payload may combine several of them.
void ProcessCustomProperties(const base::JsonValue& payload) {
    // Shared by "property" and "increment". Values that aren't numbers are ignored here, which is
    // why SetUserData handles text and booleans itself and Increment drops them.
    const auto tellNumbers = [](std::string_view function, const base::JsonMember& member) {
        const auto [name, value] = member;
        if (value.Type() == base::JsonType::Int || value.Type() == base::JsonType::Long)
            Tell(function, name, {{"value", value.AsLong()}});
        else if (value.Type() == base::JsonType::Double)
            Tell(function, name, {{"value", value.AsDouble()}});
    };
    if (const auto data = payload.Find("SetUserData", base::JsonType::Object)) {
        for (const base::JsonMember member : data->Members()) {
            tellNumbers("property", member);
            // A member has one type, so at most one of these branches or the number case above
            // reports it. Nulls, arrays and objects report nothing.
            if (member.value.Type() == base::JsonType::String)
                Property(member.name, member.value.AsString());
            else if (member.value.Type() == base::JsonType::Boolean)
                Property(member.name, member.value.AsBool());
        }
        // Sent once after all the properties rather than after each one, and also if the object
        // has no members.
        Tell("send", {});
    }
    if (const auto names = payload.Find("UnsetUserData", base::JsonType::Array)) {
        // The names are gathered into a single "unset" call, each under the same key "name".
        // Elements that aren't strings are left out, and the call is made even if none remain.
        std::vector<Parameter> removed;
        GetArray(*names, [&](base::JsonValue name) {
            if (name.Type() == base::JsonType::String) removed.emplace_back("name", name.AsString());
        });
        Call(analytics, "unset", {}, removed);
    }
    if (const auto data = payload.Find("Increment", base::JsonType::Object))
        for (const base::JsonMember member : data->Members()) tellNumbers("increment", member);
    // The value of this member isn't read. It comes last, so "clear" follows any properties set by
    // the same payload.
    if (payload.Find("ClearUserData")) Tell("clear", {});
}

// Gold and gems produce two reports, an "accrual" and a "CurrencyEarned" event; other currencies
// produce just the event. So 10 gems are reported twice and 10 stars once. A zero amount isn't
// filtered out here.
void Income(std::string_view source, Currency currency, int32_t amount, AccrualType type) {
    const std::string_view name = base::EnumName(currency);
    if (IsSpendable(currency))
        Tell("accrual", name,
             {{"amount", int64_t{amount}}, {"source", source}, {"type", base::EnumName(type)}});
    Event("CurrencyEarned", {{"from", source}, {"currency", name}, {"value", int64_t{amount}}});
}

// Splits a reward into one report per currency and skips zeros. A reward of 5 stars and 100 gold
// makes two calls, both marked as earned.
void Income(std::string_view source, const SimpleReward& reward) {
    const std::pair<Currency, int32_t> amounts[] = {{Currency::Stars, reward.Stars},
                                                    {Currency::Gold, reward.Gold},
                                                    {Currency::Gems, reward.Gems},
                                                    {Currency::ArenaPointsRating, reward.Rating},
                                                    {Currency::ArenaPointsCrown, reward.Crown}};
    for (const auto& [currency, amount] : amounts)
        if (amount != 0) Income(source, currency, amount, AccrualType::Earned);
}

void InAppPurchase(std::string_view purchaseId, InAppPurchaseType type, int32_t amount,
                   const PriceInfo& price) {
    // Free choice of currency ends here: callers may pass a price in real money or any other
    // currency, and the report is simply dropped.
    if (!IsSpendable(price.Currency())) return;
    // The service expects a map from currency to sum, so the single price becomes a map with one
    // entry. "amount" is the quantity bought, not the cost.
    const Amounts prices{{std::string(base::EnumName(price.Currency())), price.Value}};
    Tell("purchase", purchaseId,
         {{"type", base::EnumName(type)}, {"amount", int64_t{amount}}, {"price", &prices}});
}

// Reports a payment to both services. Analytics gets the price as a number, attribution gets it as
// text.
void Payment(std::string_view paymentId, double price, std::string_view product, std::string_view currency) {
    Tell("payment", paymentId, {{"price", price}, {"product", product}, {"currency", currency}});
    // Kept in a variable because the parameter only views the text, which must outlive the call. A
    // price of 4.99 becomes "4.99".
    const std::string revenue = fmt::format("{}", price);
    TellAttribution("purchase", {{"revenue", std::string_view(revenue)},
                                 {"content", paymentId},
                                 {"currency", currency},
                                 {"quantity", std::string_view("1")}});
}

// Analytics receives a subscription as an ordinary event, not as a "payment", so the two are
// counted separately there.
void Subscribe(double price, std::string_view currency) {
    Event("PurchaseSubscription", {{"inAppPrice", price}, {"inAppCurrencyISOCode", currency}});
    const std::string revenue = fmt::format("{}", price);
    TellAttribution("subscribe", {{"revenue", std::string_view(revenue)}, {"currency", currency}});
}

void BeginQuest(const Quest& quest) { Tell("start", NameOf(quest)); }

// Sends the income, then "finish" under the name used by BeginQuest(), then the taps on spells.
// Both names come from NameOf(), which keeps the start and the finish paired.
void CompleteQuest(const Quest& quest, const PlayedBattle& battle, const std::optional<SimpleReward>& reward,
                   int32_t stars, bool isRestart, const std::optional<SpellClicks>& clicks) {
    const std::string name = NameOf(quest);
    Amounts spent{{"SpellCast", battle.spellCastCount}};
    // The quest's completionStatus serves as the best number of stars so far. If it were already
    // updated with this battle, no result could exceed it.
    const bool isSuccess = Judge(spent, stars, quest.completionStatus, isRestart);
    if (reward) Income(quest.type == QuestType::Bonus ? "Bonus" : "Campaign", *reward);
    Finish(name, isSuccess, battle.seconds, spent, GetEarned(reward));
    // By now the income and the finish are already sent, so missing clicks cost just the
    // "ClickInfo" event.
    if (!clicks) return base::LogError("clickInfo == null");
    Event("ClickInfo", {{"id", name},
                        {"Success", int64_t{clicks->Success}},
                        {"NoMana", int64_t{clicks->NoMana}},
                        {"Cooldown", int64_t{clicks->Cooldown}},
                        {"Miss", int64_t{clicks->Miss}},
                        {"Stunned", int64_t{clicks->Stunned}}});
}

void BeginDuel(battle::LeagueType league) { Tell("start", NameOf(league)); }

// Works like CompleteQuest(), but the best result is passed in, and the number of spells cast
// isn't reported.
void CompleteDuel(battle::LeagueType league, int32_t bestStars, const PlayedBattle& battle,
                  const std::optional<SimpleReward>& reward, int32_t stars, bool isRestart) {
    Amounts spent;
    const bool isSuccess = Judge(spent, stars, bestStars, isRestart);
    if (reward) Income("Arena", *reward);
    Finish(NameOf(league), isSuccess, battle.seconds, spent, GetEarned(reward));
}

void BeginSurvival(int32_t stage, int32_t) { Tell("start", fmt::format("Survival_{}", stage)); }

void CompleteSurvival(int32_t stage, int32_t distance, const SimpleReward& reward,
                      const battle::Boosters& boosters, bool isRecord) {
    Amounts spent;
    // Only boosters that were used appear in the report; a count of zero adds no entry.
    for (const auto& [booster, count] : boosters.Map())
        if (count > 0) spent[std::string(base::EnumName(booster))] = count;
    Income("Survival", reward);
    Finish(fmt::format("Survival_{}", stage), isRecord, distance, spent, GetEarned(reward));
}

void CompleteBossFight(int32_t bossLevel, bool isWin, const SimpleReward& reward) {
    const std::string name = fmt::format("ClanBoss_{}", bossLevel);
    // The start is sent together with the finish, since there is no separate function for the
    // beginning of this fight. The duration is therefore given as 0.
    Tell("start", name);
    Income("ClanBoss", reward);
    Finish(name, isWin, 0, {}, GetEarned(reward));
}

void ViewHintQuest(const Quest& quest) {
    Event("ViewHintQuest", {{"quest", quest.id}, {"name", quest.name}});
}
void GatherQuest(const SimpleReward& reward) { Income("GatherQuest", reward); }
void QuestAdReward(const SimpleReward& reward) { Income("QuestAdReward", reward); }
void SurvivalResurrect(const PriceInfo& price) {
    InAppPurchase("SurvivalResurrect", InAppPurchaseType::Accelerator, 1, price);
}

void LevelUp(const LevelUpArgs& args) {
    // Stays empty if there is no account; the level and the reward are reported all the same.
    Amounts balances;
    if (const auto& account = Account::Instance)
        balances = {{"Gold", account->goldController.Real()}, {"Gems", account->gemsController.Real()}};
    Tell("level", {}, {{"level", int64_t{args.level + 1}}, {"balances", &balances}});
    Income("LevelUp", args.reward);
}

void LeagueUp(const LeagueUpEvent& event) {
    Event("NewLeagueArena", {{"league", base::EnumName(event.league)}});
    Income("NewLeagueArena", event.reward);
}

void CompleteTask(const DailyTask& task) {
    if (task.Reward()) Income("Tasks", *task.Reward());
    // The bonus is sent as text, and the variable keeps that text alive during the call.
    const std::string bonus = std::to_string(task.Bonus());
    Event("CompleteTask", {{"name", task.Name()}, {"bonus", std::string_view(bonus)}});
}

void DailyReward(const DailyRewardInfo& slot) {
    using Type = DailyRewardInfo::RewardType;
    // Serves both as the event's name and as the source of the income, so VIP rewards stay apart
    // from ordinary ones in both reports.
    const std::string_view name = slot.isVip ? "DailyRewardVip" : "DailyReward";
    Event(name, {{"index", int64_t{slot.index}}, {"type", base::EnumName(slot.type)}});
    // Ordinary and big rewards of a currency are treated alike. Other types of reward are reported
    // by the event above and add no income.
    if (slot.type == Type::GEMS || slot.type == Type::GEMS_BIG)
        Income(name, Currency::Gems, slot.value, AccrualType::Earned);
    else if (slot.type == Type::GOLD || slot.type == Type::GOLD_BIG)
        Income(name, Currency::Gold, slot.value, AccrualType::Earned);
    else if (slot.type == Type::STARS || slot.type == Type::STARS_BIG)
        Income(name, Currency::Stars, slot.value, AccrualType::Earned);
}

void CompleteCup(CupNameEnum cup) { Event("CompleteCup", {{"cup", base::EnumName(cup)}}); }

void OpenChest(const Chest& chest) {
    const std::string_view type = base::EnumName(chest.type);
    const ChestInfo* const info =
        Account::Instance ? Account::Instance->chestsManager->GetInfo(chest.type) : nullptr;
    // The chest's own price comes first, then the usual price for its type, then an empty price.
    // The information may be null without an account, so it is tested before use.
    const PriceInfo price = chest.price ? *chest.price : info ? info->Price : PriceInfo();
    if (price.Value != 0) InAppPurchase(type, InAppPurchaseType::Chests, 1, price);
    // Only gems and real money make the contents count as bought. A chest that costs 100 gold is
    // reported as a purchase, yet the gold inside it counts as earned.
    const bool isBought = price.Currency() == Currency::Gems || price.Currency() == Currency::Real;
    const AccrualType accrual = isBought ? AccrualType::Bought : AccrualType::Earned;
    if (chest.gold != 0) Income("Chests", Currency::Gold, chest.gold, accrual);
    // Gold that comes from the ability cards has its own source, so it can be told from the
    // chest's direct gold.
    if (const int32_t gold = chest.GetGoldFromAbilities(); gold > 0)
        Income("Chests_Ability", Currency::Gold, gold, accrual);
    if (!chest.from.empty()) Event("OpenChest", {{"from", chest.from}, {"type", type}});
    // One event per card, so a chest with three cards sends three. The quality is derived from the
    // card's power.
    for (const AbilityPowerReward& card : chest.abilityPowers)
        Event("HeroAbility", {{"chestFrom", chest.from},
                              {"chestType", type},
                              {"type", base::EnumName(card.type)},
                              {"power", int64_t{card.power}},
                              {"quality", base::EnumName(battle::Constants::GetAbilityQuality(card.power))},
                              {"gold", int64_t{card.gold}}});
    if (Settings::IsDebugActive.Value()) base::LogInfo("Chest from " + chest.from);
}

void UpgradeHero(const battle::Hero&, const PriceInfo& price, int32_t additionalGold, int32_t requiredGems) {
    // The player lacked gold and paid gems for the rest. With 300 gold missing at 5 gems, this
    // reports a purchase of 300 gold for 5 gems and an income of 300 bought gold. The upgrade's
    // full price follows, so the extra gold is counted as received before it is spent.
    if (additionalGold != 0) {
        InAppPurchase("Gold_Exchange", InAppPurchaseType::Gold, additionalGold,
                      {Currency::Gems, requiredGems});
        Income("Gold_Exchange", Currency::Gold, additionalGold, AccrualType::Bought);
    }
    InAppPurchase("UpgradeHero", InAppPurchaseType::UpgradeHero, 1, price);
}

// The amount is part of the purchase id, as in "Gold_500", so each pack size is listed separately.
void BuyGold(const StoreItemGold& item) {
    InAppPurchase(fmt::format("Gold_{}", item.Amount), InAppPurchaseType::Gold, item.Amount, item.Price);
    Income("Shop", Currency::Gold, item.Amount, AccrualType::Bought);
}

void BuyExp(const StoreItemExp& item) {
    InAppPurchase(fmt::format("Exp_{}", item.Amount), InAppPurchaseType::Exp, item.Amount, item.Price);
    // Experience isn't spendable, so this income sends the "CurrencyEarned" event but no
    // "accrual".
    Income("Shop", Currency::Exp, item.Amount, AccrualType::Bought);
}

void FreeCurrency(const PriceInfo& price) {
    // The currency becomes part of the source: free gems are reported as coming from "FreeGems".
    const std::string source = fmt::format("Free{}", base::EnumName(price.Currency()));
    Income(source, price.Currency(), price.Value, AccrualType::Earned);
}

void DuelPassOpen() { Event("DuelPassOpen"); }
void DuelPassReward(const SimpleReward& reward) { Income("DuelPassReward", reward); }
void DuelPassGetReward(std::string_view type) { Event("DuelPassGetReward", {{"reward", type}}); }
void DuelsClickFastFight() { Event("DuelsClickFastFight"); }
void DuelsClickListFight() { Event("DuelsClickListFight"); }
void DuelsBeginAutoFight() { Event("DuelsBeginAutoFight"); }
void ShowDuelsLeaderBoard() { Event("ShowDuelsLeaderBoard"); }

void ClanGetReward(const Clan* clan, const SimpleReward& reward) {
    // The event carries just the stars; the other parts of the reward are reported by Income().
    TellLevel("ClanGetReward", clan, {{"reward", int64_t{reward.Stars}}});
    Income("ClanReward", reward);
}
void ClanAddStar(const Clan* clan, bool byAd, int32_t count) {
    // A boolean is sent as a number here: 1 if the star came from an advertisement, otherwise 0.
    TellLevel("ClanAddStar", clan, {{"ad", int64_t{byAd}}, {"count", int64_t{count}}});
}
void ClanCreate() { Event("ClanCreate"); }
void ClanUpdateSettings(const Clan* clan, std::optional<std::string_view> locale,
                        std::optional<std::string_view> emblem, std::optional<int32_t> joinLevel) {
    std::vector<Parameter> parameters{{"level", int64_t{clan ? clan->level : 0}}};
    // A setting without a value is left out of the report, which keeps it distinct from one that
    // was set to an empty text or to 0.
    if (locale) parameters.emplace_back("regionCode", *locale);
    if (emblem) parameters.emplace_back("emblem", *emblem);
    if (joinLevel) parameters.emplace_back("joinLevel", int64_t{*joinLevel});
    Call(analytics, "event", "ClanUpdateSettings", parameters);
}
void ClanLeave(const Clan& clan) { TellLevel("ClanLeave", &clan); }
void ClanKick(const Clan& clan, std::string_view) { TellLevel("ClanKick", &clan); }
void ClanJoin(const Clan& clan) { TellLevel("ClanJoin", &clan); }
void ClanInvite(const Profile&, std::string_view from) { Event("ClanInvite", {{"from", from}}); }
void ClanFindEmpty() { Event("ClanFindEmpty"); }
void ShowInviteDialog() { Event("ShowInviteDialog"); }

void ShowStarsTournamentDialog(int32_t place, int32_t points) {
    Event("ShowStarsTournamentDialog", {{"place", int64_t{place}}, {"stars", int64_t{points}}});
}
void ShowSurvivalTournamentDialog(int32_t place, int32_t points) {
    Event("ShowSurvivalTournamentDialog", {{"place", int64_t{place}}, {"points", int64_t{points}}});
}
void GetRewardStarsTournament(int32_t place, int32_t points, const SimpleReward& reward) {
    Event("GetRewardStarsTournament", {{"place", int64_t{place}}, {"stars", int64_t{points}}});
    // The event above describes the result, while the reward itself is reported here, one income
    // per currency that isn't zero.
    Income("GetRewardStarsTournament", reward);
}
void GetRewardSurvivalTournament(int32_t place, int32_t points, const SimpleReward& reward) {
    Event("GetRewardSurvivalTournament", {{"place", int64_t{place}}, {"stars", int64_t{points}}});
    Income("GetRewardSurvivalTournament", reward);
}
void GetRewardClanBossEvent(int32_t bossLevel, const SimpleReward& reward) {
    Event("GetRewardClanBoss", {{"bossLevel", int64_t{bossLevel}}});
    Income("GetRewardClanBoss", reward);
}

void AdView(AdType type, std::string_view source, AdShowResult result) {
    // These views are shared by both reports, which use different keys for the same value: "type"
    // for analytics and "adType" for attribution.
    const std::string_view name = base::EnumName(type), end = base::EnumName(result);
    Event("AdView", {{"type", name}, {"source", source}, {"result", end}});
    TellAttribution("adView", {{"adType", name}, {"source", source}, {"result", end}});
}
void ShowShop() { Event("ShowShop"); }
void ShowOffer(std::string_view type, bool isLastChance) {
    Event("ShowOffer", {{"type", type}, {"lastChance", isLastChance}});
}
// Shares its event name with ShowOffer(); the missing "lastChance" is what tells the two apart.
void ShowOfferAds(std::string_view type) { Event("ShowOffer", {{"type", type}}); }
void ViewChestShop(ViewChestShopEnum from) { Event("ViewChestShop", {{"from", base::EnumName(from)}}); }
void UIClick(std::string_view type) { Event("UIClick", {{"type", type}}); }
void UIShowView(std::string_view type) { Event("UIShowView", {{"type", type}}); }

void ShowDisconnect() { Event("ShowDisconnect"); }
void SetName() { Event("SetName"); }
void RateUs(bool isSuccess, const RateUsEvent& event) {
    // The reward is reported as income whether or not "isSuccess" is set.
    Income("RateUs", event.reward);
    Event("RateUs", {{"name", event.name}, {"form", int64_t{event.form}}, {"success", int64_t{isSuccess}}});
}
void LinkAccount(std::string_view service) { Event("LinkAccount", {{"service", service}}); }
void ExitAccount() { Event("ExitAccount"); }
void StartedFromNotification(std::string_view id) { Event("StartedFromNotification", {{"id", id}}); }

// Each step goes to analytics, but attribution hears only of the end of the tutorial. Steps 0 and
// -2 both count as completion, so -2 sends two reports and step 3 sends one.
void Tutorial(int32_t value) {
    if (Settings::IsDebugActive.Value()) base::LogInfo(fmt::format("TUTORIAL !!!! STEP # {}", value));
    Tell("tutorial", {}, {{"step", int64_t{value}}});
    constexpr int32_t skipped = 0, finished = -2;
    if (value == skipped || value == finished)
        TellAttribution("tutorialCompletion", {{"success", std::string_view("true")}});
}

// The 32-bit numbers of these properties are widened explicitly, so that integers reach the
// service as a single type.
void PropertyCampaignQuest(int32_t towers) { Property("CampaignQuest", int64_t{towers}); }
void PropertyLanguage(std::string_view code) { Property("InterfaceLanguage", code); }
void PropertyArenaRating(int32_t value) { Property("ArenaRating", int64_t{value}); }
void PropertyGems(int64_t value) { Property("Gems", value); }
void PropertyGold(int64_t value) { Property("Gold", value); }
void PropertyStars(int64_t value) { Property("Stars", value); }
void PropertyPower(int64_t value) { Property("Power", value); }
void PropertyDamageText(bool value) { Property("DamageTextState", value); }
void PropertyTalents(int32_t value) { Property("Talents", int64_t{value}); }
// Also called by Auth(), so the value is sent at each log-in with an account.
void NotificationsEnabled(bool value) { Property("NotificationsEnabled", value); }

}  // namespace AnalyticsManager
}  // namespace net
