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

// An opponent who is offered: another player's squad as it was stored, and how the player did against it.
struct DuelData {
    // Also names the battle.
    std::string id;
    std::shared_ptr<Profile> profile;
    battle::LeagueType league{};
    int32_t rating = 0;
    battle::Configs heroes;
    int32_t stars = 0;
    // What the fight changed of the player's rating.
    int32_t lastRating = 0;
    int32_t result = 0;
    // He can be fought for an advertisement, which was seen already.
    bool withAD = false;
    bool isShownAd = false;
    bool EnergyX3 = false;
    // A guest of the holidays, with an arena and a companion of his own.
    bool ny = false;
    // Of the player's squad in this fight.
    HeroPlaces HeroesPositions;
    GameData gameData;
    // Of the last fight against him. The server doesn't tell it.
    std::shared_ptr<battle::ReplayInfo> replayInfo;

    // Throws without a profile or a squad, or for an incomplete hero.
    explicit DuelData(const base::JsonValue& data);

    bool HasResult() const { return lastRating != 0 || stars > 0; }
    void SavePositions(const battle::Configs& squad) { HeroesPositions = GetHeroPlaces(squad); }
};

}  // namespace net
