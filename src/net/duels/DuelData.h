#pragma once

#include <cstdint>
#include <memory>
#include <string>

#include "base/json/JsonValue.h"
#include "battle/characters/Configs.h"
#include "battle/levels/LeagueType.h"
#include "net/battles/GameData.h"
#include "net/battles/HeroPlaces.h"

namespace battle {
class ReplayInfo;
}

namespace net {

struct Profile;

// An opponent offered to the player: another player's stored squad, and the result of the duel against it.
struct DuelData {
    // Identifies both the opponent and the duel.
    std::string id;
    std::shared_ptr<Profile> profile;
    battle::LeagueType league{};
    int32_t rating = 0;
    battle::Configs heroes;
    int32_t stars = 0;
    // How much the duel changed the player's rating.
    int32_t lastRating = 0;
    int32_t result = 0;
    // Whether an advertisement has to be watched to fight this opponent, and whether this has been done.
    bool withAD = false;
    bool isShownAd = false;
    bool EnergyX3 = false;
    // A holiday opponent, who is fought in a snowy arena together with Santa.
    bool ny = false;
    // The positions of the player's squad in this duel.
    HeroPlaces HeroesPositions;
    GameData gameData;
    // The record of the last duel against this opponent. The server doesn't send it.
    std::shared_ptr<battle::ReplayInfo> replayInfo;

    // Throws if the profile or the squad is missing, or a hero is incomplete.
    explicit DuelData(const base::JsonValue& data);

    bool HasResult() const { return lastRating != 0 || stars > 0; }
    void SavePositions(const battle::Configs& squad) { HeroesPositions = GetHeroPlaces(squad); }
};

}  // namespace net
