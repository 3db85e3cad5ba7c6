/*
 * Dispatches named server events to their handlers. HandleEvent looks the name up in the routes
 * table and calls the entry's function with the account and the payload, which then goes to a
 * manager, the clan or the profile. Handlers that raise EventAccountUpdated do so after the data
 * has changed, so listeners read the new state. The clan handlers dereference account.clan without
 * a check and are therefore listed through WithClan. LevelUp also holds back the reward in the
 * money counters before it announces the new level.
 */
#include <span>

#include "foundation/injection/IoCContainer.h"
#include "net/account/Account.h"
#include "net/account/AppEvents.h"
#include "net/account/Events.h"
#include "net/account/Members.h"
#include "net/analytics/AnalyticsManager.h"
#include "net/campaign/BonusesManager.h"
#include "net/campaign/Campaign.h"
#include "net/chat/ChatManager.h"
#include "net/clans/Clan.h"
#include "net/duels/DuelsManager.h"
#include "net/requests/Replies.h"
#include "net/store/StoreManager.h"

namespace net {
namespace {

using base::JsonValue;

// A plain function pointer lets the table be constexpr; lambdas fit as well, as long as they
// capture nothing.
struct Route {
    std::string_view event;
    void (*take)(Account& account, const JsonValue& payload);
};

// The payload has the layout of a whole account document, so it runs through the same table as
// UpdateData's other input.
void TakeDocument(Account& account, const JsonValue& payload) {
    account.UpdateData(payload);
    Events::EventAccountUpdated();
}

// Raises no event, so that a caller with more changes to make can announce them together at the
// end, as KickMember does.
void TakeProfile(Account& account, const JsonValue& payload) {
    if (const auto profile = payload.Find("profile")) account.UpdateProfile(*profile);
}

void TakeProfileAndTell(Account& account, const JsonValue& payload) {
    TakeProfile(account, payload);
    // TakeProfile doesn't report whether it found a profile, so the member is looked up again;
    // without one, nothing is announced.
    if (payload.Find("profile")) Events::EventAccountUpdated();
}

void SendTestCommand(Account&, const JsonValue& payload) {
    SendText(payload["command"].AsString(), ApplyAndTell);
}

void TakeRateUs(Account& account, const JsonValue& payload) {
    // Raised before the profile is taken, so its listeners still see the account as it was before
    // this payload.
    Events::EventRateUs(RateUsEvent(payload));
    TakeProfileAndTell(account, payload);
}

void TakeNewLeague(Account& account, const JsonValue& payload) {
    const LeagueUpEvent event(payload);
    account.duelsManager->UpdateData(payload);
    // Checked only after UpdateData has taken the payload. A drop to a lower league still updates
    // the duels data, but is neither reported nor announced as a league-up.
    if (account.duelsManager->leagueDecreased) return;
    REPORT(LeagueUp, event);
    Events::EventLeagueUp(event);
}

void UpdateClan(Clan& clan, const JsonValue& payload) {
    if (const auto data = payload.Find("clan")) clan.UpdateData(*data);
}

// Ignores clan events while the player has no clan.
template <void (*Take)(Account&, const JsonValue&)>
void WithClan(Account& account, const JsonValue& payload) {
    // The handlers rely on this check, so a new clan handler must be wrapped too or it would
    // dereference a null pointer.
    if (account.clan) Take(account, payload);
}

void TakeClan(Account& account, const JsonValue& payload) {
    if (!payload.Find("clan")) return;
    UpdateClan(*account.clan, payload);
    Events::EventAccountUpdated();
}

void RemoveMembers(Account& account, const JsonValue& payload) {
    Clan& clan = *account.clan;
    const JsonValue target = payload["target"];
    // The target may be one id, as text or as an integer, or an array of text ids. Members are
    // removed by text id, so the integer 42 becomes "42". With a target of another type nobody is
    // removed, but the clan data below is still applied.
    switch (target.Type()) {
        case base::JsonType::String:
            clan.RemoveMember(target.AsString());
            break;
        case base::JsonType::Int:
        case base::JsonType::Long:
            clan.RemoveMember(std::to_string(target.AsLong()));
            break;
        case base::JsonType::Array:
            GetArray(target, [&](JsonValue id) { clan.RemoveMember(id.AsString()); });
            break;
        default:
            break;
    }
    // Applied after the removals, so the clan data in the payload has the last word.
    UpdateClan(clan, payload);
    Events::EventAccountUpdated();
}

void AddMembers(Account& account, const JsonValue& payload) {
    // The new members are added one by one before the clan's own data is applied, and listeners
    // are told once for the whole batch.
    GetArray(payload["members"], [&](JsonValue member) { account.clan->AddMember(member); });
    UpdateClan(*account.clan, payload);
    Events::EventAccountUpdated();
}

template <bool (Clan::*Set)(std::string_view, base::DateTime)>
void SetPresence(Account& account, const JsonValue& payload) {
    // A missing or invalid time arrives here as MinDateTime and is passed on like any other.
    const auto time = AccountHelper::GetLocalTime(payload, "lastActionTime");
    // The setter's result decides whether listeners are told. get() is needed because a shared_ptr
    // has no ->* operator.
    if ((account.clan.get()->*Set)(payload["id"].AsString(), time)) Events::EventAccountUpdated();
}

void KickMember(Account& account, const JsonValue& payload) {
    // The clan must be handled before the profile: a profile with a null "clan" resets
    // account.clan, and UpdateClan would then dereference a null pointer.
    account.clan->RemoveMember(payload["target"].AsString());
    UpdateClan(*account.clan, payload);
    TakeProfile(account, payload);
    Events::EventAccountUpdated();
}

void CompletePurchases(Account& account, const JsonValue& payload) {
    account.storeManager->CompletePurchases(payload);
    Events::EventAccountUpdated();
}

// Names must be unique, since the search stops at the first match and a second entry would never
// run. Some entries, such as "DuelsUpdated", raise no event here and leave that to the method they
// call.
constexpr Route routes[] = {
    {"TestCommand", SendTestCommand},
    {"DuelsUpdated",
     [](Account& account, const JsonValue& payload) { account.duelsManager->UpdateData(payload); }},
    {"UpdateBonuses",
     [](Account& account, const JsonValue& payload) {
         account.bonusesManager->UpdateData(payload);
         Events::EventAccountUpdated();
     }},
    {"UpdateAccount", TakeDocument},
    {"TasksReset", TakeDocument},
    {"NewMessage",
     [](Account& account, const JsonValue& payload) { account.chatManager->HandleNewMessage(payload); }},
    {"NewMessageZendesk", [](Account&, const JsonValue&) { Events::NewMessageSupportDesk(); }},
    {"CompletePurchases", CompletePurchases},
    {"CompletePurchase", CompletePurchases},
    {"RemoveMessage",
     [](Account& account, const JsonValue& payload) { account.chatManager->HandleRemoveMessage(payload); }},
    {"QuestsUpdate",
     [](Account& account, const JsonValue& payload) { account.campaign->UpdateFromQuestsUpdate(payload); }},
    {"NewLevel", [](Account& account, const JsonValue& payload) { account.LevelUp(payload); }},
    {"NewLeague", TakeNewLeague},
    {"RateUs", TakeRateUs},
    {"Devtodev",
     [](Account&, const JsonValue& payload) { AnalyticsManager::ProcessCustomProperties(payload); }},
    {"ClanLeave", WithClan<RemoveMembers>},
    {"ClanNewMember", WithClan<AddMembers>},
    {"ClanOnline", WithClan<SetPresence<&Clan::SetOnline>>},
    {"ClanOffline", WithClan<SetPresence<&Clan::SetOffline>>},
    {"ClanDailyAdded", WithClan<TakeClan>},
    {"ClanDailyReset", WithClan<TakeClan>},
    {"ClanExpAdded", WithClan<TakeClan>},
    {"ClanRankChanged", WithClan<TakeClan>},
    {"ClanRankUp", WithClan<TakeClan>},
    {"ClanSettingsChanged", WithClan<TakeClan>},
    {"ClanUpdate", WithClan<TakeClan>},
    {"ClanKick", WithClan<KickMember>},
    {"SurvivalUpdate", TakeProfileAndTell},
};

}  // namespace

void Account::HandleEvent(std::string_view name, const JsonValue& payload) {
    // A linear search by the event's name, with case counting. An unknown name ends at std::end
    // and is ignored.
    const auto route = std::ranges::find(routes, name, &Route::event);
    if (route != std::end(routes)) route->take(*this, payload);
}

void Account::LevelUp(const JsonValue& payload) {
    const LevelUpArgs args(payload);
    // An empty level-up has nothing to hold back or show, so it ends before anything is reserved
    // or reported.
    if (args.isEmpty) return;
    // The balance already includes the reward. Hide it until the flying coins and gems reach the counters.
    if (args.reward.Gold > 0) goldController.Reserv(args.reward.Gold);
    if (args.reward.Gems > 0) gemsController.Reserv(args.reward.Gems);
    // Both reservations are made by now, so listeners that read the counters during EventLevelUp
    // find the reward already held back.
    REPORT(LevelUp, args);
    Events::EventLevelUp(args);
}

}  // namespace net
