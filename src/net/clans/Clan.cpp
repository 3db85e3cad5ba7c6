/*
 * Keeps a clan's state in step with the server. UpdateData() takes a full or partial description
 * and passes the members, invites, daily task and notice to their own readers, while the smaller
 * methods apply single changes to the list of members. The count of members is refreshed after
 * changes to that list, and events are raised last, so that listeners see the finished state. A
 * notice reaches the player by comparing its time with times kept in the account.
 */
#include "net/clans/Clan.h"

#include <algorithm>

#include "base/json/JsonExtensions.h"
#include "base/text/ParseNumber.h"
#include "foundation/FontLoader.h"
#include "net/account/Account.h"
#include "net/account/AccountHelper.h"
#include "net/account/Events.h"
#include "net/requests/Replies.h"

namespace net {
namespace {

// Reads a player's profile. If there is a shared one, returns that, so that all screens use the same object.
std::shared_ptr<Profile> ReadProfile(const base::JsonValue& data, const char* key) {
    // The data has to be read first, because the lookup needs the id from it. If a shared profile
    // exists, the new one is dropped and its values aren't copied over.
    auto profile = std::make_shared<Profile>();
    GetObject(data, key, [&](base::JsonValue card) { profile->UpdateData(card); });
    auto shared =
        Account::Instance ? Account::Instance->sharedProfiles->GetProfileByID(profile->id) : nullptr;
    return shared ? shared : profile;
}

// Raises EventClanMessageUpdated for a notice that the player hasn't seen.
void CheckNotice(int64_t time, const std::string& text) {
    constexpr const char* key = "readenClanNoticeTime";
    const std::string seen = Account::Instance->GetCachedString(key, "");
    if (!seen.empty()) {
        const auto seenTime = base::ParseNumber<int64_t>(seen);
        // Stops if this notice was seen before, or if the cached value isn't a number.
        if (!seenTime || seenTime == time) return;
    }
    Account::Instance->SetCached(key, std::string_view(text));
    // With nothing cached, time 0 is stored but raises no event. A first notice with time 1000
    // raises it, the same one again doesn't, and a later one with time 2000 does.
    if (!seen.empty() || time != 0) Events::EventClanMessageUpdated();
}

}  // namespace

InviteMemberInfo::InviteMemberInfo(const base::JsonValue& data)
    : Target(ReadProfile(data, "target")), Actor(ReadProfile(data, "actor")) {
    AccountHelper::GetLocalTime(data, "ct", ct);
}

engine::Material* Clan::NameFontMaterialForList() const {
    const auto* fonts = foundation::FontLoader::Instance();
    return fonts ? fonts->GetMaterialForList(nameColorIndex) : nullptr;
}

void Clan::UpdateData(const base::JsonValue& data) {
    GetString(data, "id", id);
    GetString(data, "name", name);
    GetString(data, "locale", locale);
    GetString(data, "title", title);
    GetEnum(data, "emblem", emblem);
    GetInt(data, "level", level);
    GetInt(data, "maxMembers", maxMembers);
    GetInt(data, "place", place);
    GetInt(data, "exp", exp);
    GetInt(data, "nextLevelExp", nextLevelExp);
    GetInt(data, "joinLevel", joinLevel);
    // Another key for the same field. It is read second, so it wins if the data has both.
    GetInt(data, "j_l", joinLevel);
    GetInt(data, "unreadCount", unreadCount);
    GetInt(data, "color", nameColorIndex);
    GetInt(data, "bossLevel", bossLevel);
    GetObject(data, "members", [&](base::JsonValue value) { ReadMembers(value); });
    // Invites are replaced as a whole, but only if the data mentions them. A partial update
    // without the key keeps the old ones, and an empty array removes them.
    if (data.Find("invites")) {
        invites.clear();
        GetArray(data, "invites", [&](base::JsonValue invite) { invites.emplace_back(invite); });
    }
    GetObject(data, "dailyTask", [&](base::JsonValue task) { dailyTask.UpdateData(task); });
    GetObject(data, "notice", [&](base::JsonValue notice) { ReadNotice(notice); });
}

// The data is an array of members, or only their number if the clan comes from a list of clans.
void Clan::ReadMembers(const base::JsonValue& data) {
    if (data.Type() != base::JsonType::Array) {
        membersCount = data.AsInt();
        return;
    }
    // Known members are updated in place, so pointers to them stay good. New ones are appended.
    GetArray(data,
             [&](base::JsonValue entry) { GetOrCreateMember(entry["id"].AsString()).UpdateData(entry); });
    CountMembers();
    const auto mine = std::ranges::find_if(members, [](const auto& member) { return member->IsMe(); });
    if (mine != members.end()) me = *mine;
}

void Clan::ReadNotice(const base::JsonValue& notice) {
    GetString(notice, "message", noticeText);
    // Stays 0 if the notice has no time. The string is then "0", which IsClanNoticeNew() takes as
    // no notice.
    int64_t time = 0;
    GetLong(notice, "time", time);
    noticeTimeString = std::to_string(time);
    AccountHelper::GetLocalTime(notice, "time", noticeTime);
    // Other clans that a screen shows must not change the cached time of the player's own notice.
    if (Account::Instance && Account::Instance->clan.get() == this) CheckNotice(time, noticeTimeString);
}

// Compares with the time of the confirmed notice, which is stored under another key than the seen
// time in CheckNotice(). A notice can thus be seen and still be new here.
bool IsClanNoticeNew() {
    const auto& account = Account::Instance;
    if (!account || !account->clan) return false;
    const std::string& time = account->clan->noticeTimeString;
    return !time.empty() && time != "0" && account->GetCachedString(ConfirmedNoticeKey, "") != time;
}

// The reference stays valid when the list grows, because the vector holds pointers and not the
// members themselves.
Member& Clan::GetOrCreateMember(std::string_view memberId) {
    if (Member* known = GetMember(memberId)) return *known;
    return *members.emplace_back(std::make_shared<Member>(memberId));
}

Member* Clan::GetMember(std::string_view memberId) const {
    for (const auto& member : members) {
        if (member->id == memberId) return member.get();
    }
    return nullptr;
}

// Also accepts a known member, whose entry is then updated. The event is raised in both cases.
void Clan::AddMember(const base::JsonValue& data) {
    Member& member = GetOrCreateMember(data["id"].AsString());
    member.UpdateData(data);
    CountMembers();
    eventNewMember(std::string(member.id));
}

void Clan::RemoveMember(std::string_view memberId) {
    // The argument may be a view of the id inside the member that is erased, so a copy is needed
    // for the comparison and the event.
    const std::string removed(memberId);
    if (std::erase_if(members, [&](const auto& member) { return member->id == removed; }) == 0) return;
    CountMembers();
    eventRemoveMember(removed);
}

bool Clan::SetOnline(std::string_view memberId, base::DateTime lastActionTime) {
    Member* const member = GetMember(memberId);
    if (!member || member->IsMe()) return false;
    member->profile->online = true;
    member->profile->lastActionTime = lastActionTime;
    Events::EventClanMemberOnline(*member->profile);
    return true;
}

// Unlike SetOnline(), this also changes the player's own entry.
bool Clan::SetOffline(std::string_view memberId, base::DateTime lastActionTime) {
    Member* const member = GetMember(memberId);
    if (!member) return false;
    member->profile->online = false;
    member->profile->lastActionTime = lastActionTime;
    Events::EventClanMemberOffline(*member->profile);
    return true;
}

void Clan::LoadFullInfo(engine::Event<> complete) {
    // Captures a weak pointer, because the clan may be destroyed before the reply arrives.
    Command("ClanGetInfo")
        .Add("id", id)
        .Send([clan = weak_from_this(), complete](const base::JsonValue& reply) {
            // Locking keeps the clan alive during the update. The clan must be owned by a
            // shared_ptr, or the weak pointer is empty and the reply is ignored. The completion
            // event is raised even if the clan is gone or the reply has no data, so the caller
            // isn't left waiting.
            const auto kept = clan.lock();
            const auto data = reply.Find("clan");
            if (kept && data) kept->UpdateData(*data);
            complete();
        });
}

}  // namespace net
