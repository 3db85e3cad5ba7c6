/*
 * Builds a ranking row for a clan from JSON; while Clan is null, GetID() returns an empty string
 * instead of dereferencing it.
 */
#include "net/events/ClanData.h"

#include "base/json/JsonExtensions.h"
#include "net/clans/Clan.h"

namespace net {

ClanData::ClanData(const base::JsonValue& data) {
    GetObject(data, "clan", [&](base::JsonValue clan) { Clan = std::make_shared<net::Clan>(clan); });
    GetInt(data, "place", Place);
    GetInt(data, "stars", Stars);
}

std::string ClanData::GetID() const { return Clan ? Clan->id : std::string(); }

}  // namespace net
