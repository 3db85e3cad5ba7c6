#pragma once

#include <cstdint>
#include <map>
#include <vector>

#include "foundation/account/PriceInfo.h"
#include "net/clans/ClanRankEnum.h"

namespace net {

struct Profile;

// The rules of all clans.
class ClanInfo {
public:
    // The permissions of a rank. The lists name the ranks that its members can kick, promote and demote.
    struct ClanRoleRules {
        std::vector<ClanRankEnum> canRankKick;
        std::vector<ClanRankEnum> canRankUp;
        std::vector<ClanRankEnum> canRankDown;
        bool canInvite = false;
        bool canUpdateSettings = false;

        explicit ClanRoleRules(const base::JsonValue& data);
    };
    struct Invitation {
        bool isPossible = false;
        bool isInvited = false;
        bool isMember = false;
    };

    explicit ClanInfo(const base::JsonValue& data);

    // A rank without an entry has no permissions.
    std::map<ClanRankEnum, ClanRoleRules> rules;
    foundation::PriceInfo createPrice;
    // From 0.
    int32_t maxLevel = 25;

    bool CanKick(ClanRankEnum actor, ClanRankEnum target) const {
        return Has<&ClanRoleRules::canRankKick>(actor, target);
    }
    bool CanRankUp(ClanRankEnum actor, ClanRankEnum target) const {
        return Has<&ClanRoleRules::canRankUp>(actor, target);
    }
    bool CanRankDown(ClanRankEnum actor, ClanRankEnum target) const {
        return Has<&ClanRoleRules::canRankDown>(actor, target);
    }
    bool CanUpdateSettings(ClanRankEnum actor) const;
    bool CanInvite(ClanRankEnum actor) const;

    // Whether the player can invite somebody to their clan, and if not, the reason.
    static Invitation CanInviteToMyClan(const Profile& profile);

private:
    const ClanRoleRules* Find(ClanRankEnum actor) const;
    template <auto List>
    bool Has(ClanRankEnum actor, ClanRankEnum target) const;
};

}  // namespace net
