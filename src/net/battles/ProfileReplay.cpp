/*
 * Reads a stored battle from the server's JSON, where a missing field keeps its default from the
 * class, such as 3 stars.
 */
#include "net/battles/ProfileReplay.h"

#include "base/json/JsonExtensions.h"
#include "net/account/AccountHelper.h"

namespace net {

ProfileReplay::ProfileReplay(const base::JsonValue& data) : Date(AccountHelper::GetLocalTime(data, "date")) {
    // The number is the position in the enum: 0 is campaign and 4 is pvp. A missing type counts as
    // campaign.
    Type = static_cast<ReplayType>(GetInt(data, "type", int32_t{0}));
    GetString(data, "id", Id);
    GetInt(data, "stars", Stars);
    GetInt(data, "gold", Gold);
    GetInt(data, "damage", Damage);
    GetInt(data, "distance", Distance);
    GetInt(data, "rating", Rating);
    GetString(data, "version", Version);
    GetObject(data, "opponentProfile", [&](base::JsonValue banner) { OpponentProfile.Deserialize(banner); });
    GetInt(data, "level", Level);
}

}  // namespace net
