/*
 * Parses the server's data for a battle: two seeds, a level packed as compressed text, and the
 * positions of heroes.
 */
#include "net/battles/ServerGameInfo.h"

#include "base/json/JsonError.h"
#include "base/json/JsonExtensions.h"
#include "base/serialization/Compressor.h"

namespace net {

ServerGameInfo::ServerGameInfo(const base::JsonValue& data) {
    GetInt(data, "gameSeed", gameSeed);
    GetInt(data, "seed", seed);
    GetStringValue(data, "questInfo", [&](std::string_view packed) {
        questInfo = battle::QuestInfo::Deserialize(base::Compressor::DecompressToString(packed));
    });
    // Without "heroes" the optional stays unset, while an empty list gives an empty map, so
    // callers can tell the two cases apart.
    if (!data.Find("heroes")) return;
    positions.emplace();
    GetArray(data, "heroes", [&](base::JsonValue hero) {
        const auto place = battle::FPVector2{battle::FP::FromRaw(hero["x"].AsLong()),
                                             battle::FP::FromRaw(hero["y"].AsLong())};
        if (!positions->emplace(hero["id"].AsString(), place).second)
            throw base::JsonError("A hero is listed twice");
    });
}

}  // namespace net
