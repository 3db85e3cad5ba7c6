/*
 * Builds an opponent from the server's JSON: first the profile, then the squad, then the details
 * of the duel. The profile and the heroes are required, while absent details keep the defaults
 * from the class. isShownAd and replayInfo aren't read here; DuelsManager::UpdateEnemies carries
 * them over from the opponent it already knows.
 */
#include "net/duels/DuelData.h"

#include "base/json/JsonExtensions.h"
#include "battle/characters/EntityConfig.h"
#include "net/account/Profile.h"

namespace net {

using battle::EntityConfig;
using battle::FP;

namespace {

std::shared_ptr<EntityConfig> ReadHero(const base::JsonValue& data) {
    auto hero = std::make_shared<EntityConfig>(data["type"].AsString(), data["level"].AsInt(), "",
                                               data["abilityPower"].AsInt());
    hero->NewGuid();
    // The coordinates arrive in the raw form of FP, so they must not be converted like ordinary
    // numbers.
    hero->position = {FP::FromRaw(data["x"].AsLong()), FP::FromRaw(data["y"].AsLong())};
    return hero;
}

}  // namespace

DuelData::DuelData(const base::JsonValue& data) : profile(std::make_shared<Profile>(data["profile"])) {
    GetArray(data["heroes"], [&](base::JsonValue hero) { heroes.Add(ReadHero(hero)); });
    GetString(data, "id", id);
    GetEnum(data, "league", league);
    GetInt(data, "rating", rating);
    GetInt(data, "result", result);
    GetInt(data, "stars", stars);
    GetInt(data, "lastRating", lastRating);
    GetBool(data, "withAD", withAD);
    GetBool(data, "ny", ny);
    GetBool(data, "energyX3", EnergyX3);
    GetObject(data, "gameData", [&](base::JsonValue talents) { gameData.UpdateData(talents); });
    GetObject(data, "positions", [&](base::JsonValue places) { HeroesPositions = ReadHeroPlaces(places); });
}

}  // namespace net
