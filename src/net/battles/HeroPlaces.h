#pragma once

#include <map>
#include <string>

#include "base/json/JsonValue.h"
#include "battle/characters/Configs.h"

namespace base {
class JsonWriter;
}

namespace net {

// Where heroes stand, by their ids.
using HeroPlaces = std::map<std::string, battle::FPVector2>;

// Of a hero who is in the list twice the first place counts.
HeroPlaces ReadHeroPlaces(const base::JsonValue& list);
// Of a squad. The gold runner has no place of his own.
HeroPlaces GetHeroPlaces(const battle::Configs& squad);

// Writes "heroes": the gold runner is left out, and whoever has no place yet.
void WriteHeroes(base::JsonWriter& writer, const battle::Configs& heroes);
// For duels, to which the server adds the gold hero itself.
void WriteDuelHeroes(base::JsonWriter& writer, const battle::Configs& heroes, bool withTypes);

}  // namespace net
