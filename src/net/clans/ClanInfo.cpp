/*
 * Reads the clan rules from JSON and answers what each rank may do. The permission checks go
 * through Find(), so a rank without rules is refused everywhere. CanInviteToMyClan() combines
 * these rules with the state of the player's own clan.
 */
#include "net/clans/ClanInfo.h"

#include <algorithm>

#include "base/json/JsonExtensions.h"
#include "net/account/Account.h"
#include "net/account/Profile.h"
#include "net/clans/Clan.h"

namespace net {
namespace {

std::vector<ClanRankEnum> ReadRanks(const base::JsonValue& data, const char* key) {
    std::vector<ClanRankEnum> ranks;
    GetArray(data, key, [&](base::JsonValue name) {
        ClanRankEnum rank{};
        // Names that match no rank are skipped. Adding them anyway would put LEADER in the list,
        // since that is the value of an empty rank.
        if (base::GetEnumValue(name, rank)) ranks.push_back(rank);
    });
    return ranks;
}

}  // namespace

ClanInfo::ClanRoleRules::ClanRoleRules(const base::JsonValue& data)
    : canRankKick(ReadRanks(data, "canRankKick")),
      canRankUp(ReadRanks(data, "canRankUp")),
      canRankDown(ReadRanks(data, "canRankDown")) {
    GetBool(data, "canInvite", canInvite);
    GetBool(data, "canUpdateSettings", canUpdateSettings);
}

ClanInfo::ClanInfo(const base::JsonValue& data) {
    GetObject(data, "creationPrice",
              [&](base::JsonValue price) { createPrice = foundation::PriceInfo(price); });
    if (const auto ranks = data.Find("rankRules", base::JsonType::Object)) {
        for (const auto [name, value] : ranks->Members()) {
            // Rules for an unknown rank are ignored, and the other ranks are still read.
            if (const auto rank = base::EnumFromName<ClanRankEnum>(name))
                rules.insert_or_assign(*rank, ClanRoleRules(value));
        }
    }
    GetInt(data, "maxLevel", maxLevel);
}

const ClanInfo::ClanRoleRules* ClanInfo::Find(ClanRankEnum actor) const {
    const auto found = rules.find(actor);
    return found == rules.end() ? nullptr : &found->second;
}

// List is a pointer to one of the vectors in ClanRoleRules, chosen at compile time. An officer can
// kick a soldier only if SOLDIER is in the canRankKick list of OFFICER.
template <auto List>
bool ClanInfo::Has(ClanRankEnum actor, ClanRankEnum target) const {
    const ClanRoleRules* rule = Find(actor);
    return rule && std::ranges::count(rule->*List, target) > 0;
}
// The template's body is in this source file, but inline methods in the header call it. These
// instantiations let other files link, and a further list would need its own line.
template bool ClanInfo::Has<&ClanInfo::ClanRoleRules::canRankKick>(ClanRankEnum, ClanRankEnum) const;
template bool ClanInfo::Has<&ClanInfo::ClanRoleRules::canRankUp>(ClanRankEnum, ClanRankEnum) const;
template bool ClanInfo::Has<&ClanInfo::ClanRoleRules::canRankDown>(ClanRankEnum, ClanRankEnum) const;

bool ClanInfo::CanUpdateSettings(ClanRankEnum actor) const {
    const ClanRoleRules* rule = Find(actor);
    return rule && rule->canUpdateSettings;
}

bool ClanInfo::CanInvite(ClanRankEnum actor) const {
    const ClanRoleRules* rule = Find(actor);
    return rule && rule->canInvite;
}

ClanInfo::Invitation ClanInfo::CanInviteToMyClan(const Profile& profile) {
    // Counted from 0. Players below this level can't be invited.
    constexpr int32_t leastLevel = 4;
    // Starts with all flags false. If it is returned like that, the cause is the account, the
    // level, the free places or the rank.
    Invitation invitation;
    const auto& account = Account::Instance;
    if (!account || !account->clan || !account->clanInfo) return invitation;
    const Clan& clan = *account->clan;
    // Pending invites take up places too. With 50 places, 45 members and 5 invites, nobody else
    // can be invited.
    if (profile.level < leastLevel || !clan.HasPlacesForInvite()) return invitation;
    if (!account->clanInfo->CanInvite(account->ClanRank())) return invitation;
    invitation.isInvited = std::ranges::any_of(
        clan.invites, [&](const InviteMemberInfo& invite) { return invite.Target->id == profile.id; });
    if (invitation.isInvited) return invitation;
    invitation.isMember = std::ranges::any_of(
        clan.members, [&](const auto& member) { return member->profile->id == profile.id; });
    invitation.isPossible = !invitation.isMember;
    return invitation;
}

}  // namespace net
