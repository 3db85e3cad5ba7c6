#pragma once

#include <cstdint>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/Event.h"
#include "foundation/tables/ClanEmblemEnum.h"
#include "net/clans/ClanDailyTask.h"
#include "net/clans/Member.h"
#include "net/rankings/ContainerData.h"

namespace engine {
class Material;
}

namespace net {

struct InviteMemberInfo {
    std::shared_ptr<Profile> Target;
    // The member who sent the invitation.
    std::shared_ptr<Profile> Actor;
    base::DateTime ct = base::MinDateTime;

    explicit InviteMemberInfo(const base::JsonValue& data);
};

// The player's clan, or another one that a screen shows.
class Clan : public IDataID, public std::enable_shared_from_this<Clan> {
public:
    Clan() = default;
    explicit Clan(const base::JsonValue& data) { UpdateData(data); }
    Clan(const Clan&) = delete;
    Clan& operator=(const Clan&) = delete;

    engine::Event<const std::string&> eventRemoveMember;
    engine::Event<const std::string&> eventNewMember;

    std::string name;
    std::string id;
    foundation::ClanEmblemEnum emblem = foundation::ClanEmblemEnum::Base;
    // From 0.
    int32_t level = 0;
    // The clan's place in the rating, from 1.
    int32_t place = 0;
    int32_t maxMembers = 0;
    int32_t membersCount = 0;
    std::string title;
    std::string locale = "ANY";
    int32_t exp = 0;
    // -1 at the last level.
    int32_t nextLevelExp = 0;
    // The minimum level of new members, counted from 1; 0 for any.
    int32_t joinLevel = 0;
    int32_t unreadCount = 0;
    int32_t bossLevel = 0;
    base::DateTime noticeTime = base::MinDateTime;
    // In milliseconds since 1970.
    std::string noticeTimeString;
    std::optional<std::string> noticeText;
    int32_t nameColorIndex = 0;
    Clans::DailyTask dailyTask;
    std::vector<std::shared_ptr<Member>> members;
    std::vector<InviteMemberInfo> invites;

    std::string GetID() const override { return id; }
    // The player's own entry in the list of members, or null.
    const Member* Me() const { return me.get(); }
    int32_t FreeSlots() const { return maxMembers - membersCount - static_cast<int32_t>(invites.size()); }
    bool HasPlacesForInvite() const { return FreeSlots() > 0; }
    engine::Material* NameFontMaterialForList() const;

    void UpdateData(const base::JsonValue& data);
    Member& GetOrCreateMember(std::string_view memberId);
    // Returns null if the clan has no such member.
    Member* GetMember(std::string_view memberId) const;
    void AddMember(const base::JsonValue& data);
    void RemoveMember(std::string_view memberId);
    // These two return false if there is no such member. SetOnline() also ignores the player's own entry.
    bool SetOnline(std::string_view memberId, base::DateTime lastActionTime);
    bool SetOffline(std::string_view memberId, base::DateTime lastActionTime);
    // Requests the members and all other details from the server.
    void LoadFullInfo(engine::Event<> complete);

private:
    void ReadMembers(const base::JsonValue& data);
    void ReadNotice(const base::JsonValue& notice);
    void CountMembers() { membersCount = static_cast<int32_t>(members.size()); }

    std::shared_ptr<Member> me;
};

// The key of a value stored on the server: the time of the last clan notice that the player has confirmed.
inline constexpr const char* ConfirmedNoticeKey = "pressedOkClanNoticeTime";
// Whether the player's clan has a notice that the player hasn't confirmed.
bool IsClanNoticeNew();

}  // namespace net
