#pragma once

#include <memory>
#include <vector>

#include "battle/levels/LeagueType.h"
#include "net/account/CupShort.h"
#include "net/account/Profile.h"
#include "net/clans/ClanRankEnum.h"
#include "net/talents/TalentsInfo.h"

namespace battle {
struct Hero;
}

namespace net {

class Clan;

// All that the profile screen shows of another player.
class ProfileFullInfo {
public:
    explicit ProfileFullInfo(const base::JsonValue& data);

    std::shared_ptr<Profile> profile;
    std::vector<std::shared_ptr<battle::Hero>> heroes;
    bool canInvite = false;
    int32_t survivalRecord = 0;
    int32_t survivalPlace = 0;
    int32_t duelsRating = 0;
    int32_t duelsMedal = 0;
    int32_t survivalMedal = 0;
    std::vector<CupShort> cups;
    TalentsInfo talents;
    // Null if the player has no clan.
    std::shared_ptr<Clan> clan;
    battle::LeagueType duelsLeague{};
    ClanRankEnum clanRank{};

    // Returns null if the player doesn't have this cup.
    const CupShort* GetCup(CupNameEnum name) const;
};

}  // namespace net
