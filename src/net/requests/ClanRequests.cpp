#include "net/requests/ClanRequests.h"

#include "net/account/Account.h"
#include "net/account/Events.h"
#include "net/analytics/AnalyticsManager.h"
#include "net/clans/Clan.h"
#include "net/requests/Replies.h"

namespace net::ServerRequest {

using base::JsonValue;

namespace {

std::shared_ptr<Clan> OwnClan() { return Account::Instance ? Account::Instance->clan : nullptr; }

void ApplyAnswerTell(const JsonValue& reply, const Agreed& callback) {
    ApplyProfile(reply);
    callback(!IsRefused(reply));
    Events::EventAccountUpdated();
}

Clans ReadClans(const JsonValue& reply) {
    Clans clans;
    GetArray(reply, "list", [&](JsonValue entry) { clans.push_back(std::make_shared<Clan>(entry)); });
    return clans;
}

}  // namespace

void ClanRating(int32_t skip, int32_t limit,
                engine::Event<const std::shared_ptr<Clan>&, const Clans&> callback) {
    Command("ClanRating")
        .Add("skip", skip)
        .Add("limit", limit)
        .Send([callback = std::move(callback)](const JsonValue& reply) {
            const Clans clans = ReadClans(reply);
            const auto me = reply.Find("me");
            callback(me ? std::make_shared<Clan>(*me) : nullptr, clans);
        });
}

void ClanGetTaskReward(engine::Event<const Reward&> callback) {
    Command("ClanGetTaskReward").Send([callback = std::move(callback)](const JsonValue& reply) {
        const auto data = reply.Find("reward");
        const Reward reward = data ? Reward(SimpleReward(*data)) : std::nullopt;
        ApplyProfile(reply);
        callback(reward);
        Events::EventAccountUpdated();
        if (reward && !IsRefused(reply)) REPORT(ClanGetReward, OwnClan().get(), *reward);
    });
}

void ClanDailyComplete(Agreed callback) {
    Command("ClanDailyComplete").Send([callback = std::move(callback)](const JsonValue& reply) {
        ApplyAnswerTell(reply, callback);
        if (IsRefused(reply)) return;
        const auto clan = OwnClan();
        REPORT(ClanAddStar, clan.get(), false, clan ? clan->dailyTask.progress : 0);
    });
}

void ClanCreate(std::string_view name, std::string_view region, std::string_view emblem,
                std::string_view title, Agreed callback) {
    Command("ClanCreate")
        .Add("name", name)
        .Add("region", region)
        .Add("emblem", emblem)
        .Add("title", title)
        .Send([callback = std::move(callback)](const JsonValue& reply) {
            ApplyAnswerTell(reply, callback);
            if (!IsRefused(reply)) REPORT(ClanCreate);
        });
}

void ClanUpdateSettings(std::string_view clanId, const ClanSettings& settings, Done callback) {
    Command("ClanUpdateSettings")
        .Add("id", clanId)
        .Add("name", settings.name)
        .Add("locale", settings.locale)
        .Add("emblem", settings.emblem)
        .Add("title", settings.title)
        .Add("joinLevel", settings.joinLevel)
        .Send([settings, callback = std::move(callback)](const JsonValue& reply) {
            ApplyCallTell(reply, callback);
            if (IsRefused(reply)) return;
            REPORT(ClanUpdateSettings, OwnClan().get(), settings.locale, settings.emblem, settings.joinLevel);
        });
}

void ClanLeave(Done callback) {
    if (!OwnClan()) return;
    Command("ClanLeave").Send([callback = std::move(callback)](const JsonValue& reply) {
        if (const auto clan = OwnClan(); clan && !IsRefused(reply)) {
            REPORT(ClanLeave, *clan);
            Account::Instance->clan = nullptr;
        }
        ApplyTellCall(reply, callback);
    });
}

void ClanInvite(std::string_view profileId, std::string_view message, Agreed callback) {
    Command("ClanInvite")
        .Add("profileID", profileId)
        .Add("message", message)
        .Send([callback = std::move(callback)](const JsonValue& reply) {
            const auto account = Account::Instance;
            // Don't apply a refusal: it has no "serverTime", so the clock correction would be reset.
            if (account && !IsRefused(reply)) account->UpdateData(reply);
            Events::EventAccountUpdated();
            callback(!IsRefused(reply));
        });
}

void ClanInviteRemove(std::string_view profileId, Agreed callback) {
    Command("ClanInviteRemove")
        .Add("profileID", profileId)
        .Send([callback = std::move(callback)](const JsonValue& reply) {
            ApplyAndTell(reply);
            callback(!IsRefused(reply));
        });
}

void ClanKick(std::string_view profileId, Done callback) {
    Command("ClanKick")
        .Add("profileID", profileId)
        .Send([callback = std::move(callback)](const JsonValue& reply) {
            const auto clan = OwnClan();
            if (!clan || !reply.Find("target") || !reply.Find("actor")) return;
            std::string target;
            GetStringAnyway(reply, "target", target);
            clan->RemoveMember(target);
            ApplyTellCall(reply, callback);
            REPORT(ClanKick, *clan, target);
        });
}

void ClanRank(std::string_view profileId, bool isUp, Done callback) {
    Command("ClanRank")
        .Add("profileID", profileId)
        .Add("type", isUp ? "up" : "down")
        .Send([callback = std::move(callback)](const JsonValue& reply) {
            ApplyProfileAndTell(reply);
            callback();
        });
}

void ClanSetLeader(std::string_view profileId, Done callback) {
    Command("ClanSetLeader")
        .Add("id", profileId)
        .Send([callback = std::move(callback)](const JsonValue& reply) {
            ApplyProfileAndTell(reply);
            callback();
        });
}

void ClanGetOpen(engine::Event<const Clans&> callback, std::optional<std::string> region) {
    Command("ClanGetOpen")
        .Add("locale", region)
        .Send([callback = std::move(callback)](const JsonValue& reply) { callback(ReadClans(reply)); });
}

void ClanJoin(std::string_view clanId, engine::Event<int32_t> callback) {
    Command("ClanJoin").Add("id", clanId).Send([callback = std::move(callback)](const JsonValue& reply) {
        ApplyProfile(reply);
        callback(IsRefused(reply) ? RefusalCode(reply) : GetInt(reply, "result", int32_t{0}));
        Events::EventAccountUpdated();
        if (const auto clan = OwnClan(); clan && !IsRefused(reply)) REPORT(ClanJoin, *clan);
    });
}

void ClanNotice(std::string_view message) { Command("ClanNotice").Add("message", message).Send(); }

}  // namespace net::ServerRequest
