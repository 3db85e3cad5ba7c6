/*
 * Converts hero positions between JSON, battle configs and a map by hero id. Coordinates travel as
 * the raw integers of the fixed-point numbers, so they lose no precision on the way. Both public
 * writers go through WritePlaces() and differ in the filter they pass and in whether the hero's
 * type can be written.
 */
#include "net/battles/HeroPlaces.h"

#include "base/json/JsonExtensions.h"
#include "battle/characters/EntityConfig.h"

namespace net {

using battle::Configs;
using battle::EntityConfig;
using battle::FP;

namespace {

void WritePlaces(base::JsonWriter& writer, const Configs& heroes, bool (*isLeftOut)(const EntityConfig&),
                 bool withTypes) {
    WriteArray(writer, "heroes", [&] {
        for (const auto& hero : heroes) {
            if (isLeftOut(*hero) || !hero->IsValidPosition()) continue;
            WriteObject(writer, [&] {
                WriteProperty(writer, "id", hero->GetGuid());
                if (withTypes) WriteProperty(writer, "type", base::EnumName(hero->HeroType()));
                WriteProperty(writer, "x", hero->position.X.RawValue);
                WriteProperty(writer, "y", hero->position.Y.RawValue);
                if (hero->HasChosenSkin()) WriteProperty(writer, "skin", hero->SkinName());
            });
        }
    });
}

}  // namespace

HeroPlaces ReadHeroPlaces(const base::JsonValue& list) {
    HeroPlaces places;
    GetArray(list, [&](base::JsonValue hero) {
        std::string id;
        GetString(hero, "id", id);
        int64_t x = 0, y = 0;
        GetLong(hero, "x", x);
        GetLong(hero, "y", y);
        // emplace() keeps an entry that already exists, which is why the first position of a
        // repeated id counts.
        places.emplace(std::move(id), battle::FPVector2{FP::FromRaw(x), FP::FromRaw(y)});
    });
    return places;
}

HeroPlaces GetHeroPlaces(const Configs& squad) {
    HeroPlaces places;
    // The assignment works the other way round from ReadHeroPlaces(): a later hero with the same
    // id would replace the earlier one.
    for (const auto& hero : squad)
        if (!battle::HeroUtils::IsGoldRunner(*hero)) places[hero->GetGuid()] = hero->position;
    return places;
}

void WriteHeroes(base::JsonWriter& writer, const Configs& heroes) {
    WritePlaces(writer, heroes, battle::HeroUtils::IsGoldRunner, false);
}

void WriteDuelHeroes(base::JsonWriter& writer, const Configs& heroes, bool withTypes) {
    WritePlaces(writer, heroes, battle::HeroUtils::IsGoldStaff, withTypes);
}

}  // namespace net
