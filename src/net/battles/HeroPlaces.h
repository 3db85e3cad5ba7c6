#pragma once

#include <map>
#include <string>

#include "base/json/JsonValue.h"
#include "battle/characters/Configs.h"

namespace base {
class JsonWriter;
}

namespace net {

// The positions of heroes, by hero id.
using HeroPlaces = std::map<std::string, battle::FPVector2>;

// If a hero is listed twice, the first position counts.
HeroPlaces ReadHeroPlaces(const base::JsonValue& list);
// Returns the positions of a squad. The gold runner is skipped, because it has no position of its own.
HeroPlaces GetHeroPlaces(const battle::Configs& squad);

// Writes "heroes", leaving out the gold runner and all heroes without a position.
void WriteHeroes(base::JsonWriter& writer, const battle::Configs& heroes);
// Like WriteHeroes(), but also leaves out the gold hero, because the league adds it to the squad.
void WriteDuelHeroes(base::JsonWriter& writer, const battle::Configs& heroes, bool withTypes);

}  // namespace net
