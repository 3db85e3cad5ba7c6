/*
 * Reads a ranking row's profile, place and score, with "points" overriding "stars" if both are
 * present.
 */
#include "net/events/TournamentPlayerData.h"

#include "base/json/JsonExtensions.h"

namespace net {

void TournamentPlayerData::UpdateData(const base::JsonValue& data) {
    EventPlayerData::UpdateData(data);
    GetInt(data, "place", Place);
    GetInt(data, "stars", Value);
    GetInt(data, "points", Value);
}

}  // namespace net
