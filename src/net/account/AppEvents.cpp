/*
 * Builds the arguments of account events from JSON; a member that the data lacks keeps the default
 * from its declaration.
 */
#include "net/account/AppEvents.h"

#include "base/json/JsonExtensions.h"

namespace net {

// isEmpty tells data without a level from a real level 0.
LevelUpArgs::LevelUpArgs(const base::JsonValue& data) : isEmpty(!data.Find("level")) {
    GetInt(data, "level", level);
    GetInt(data, "gold", reward.Gold);
    GetInt(data, "gems", reward.Gems);
}

LeagueUpEvent::LeagueUpEvent(const base::JsonValue& data) {
    GetEnum(data, "league", league);
    GetInt(data, "gems", reward.Gems);
    GetInt(data, "gold", reward.Gold);
}

RateUsEvent::RateUsEvent(const base::JsonValue& data) {
    GetString(data, "name", name);
    GetInt(data, "form", form);
    GetObject(data, "reward", [&](base::JsonValue value) { reward = SimpleReward(value); });
}

}  // namespace net
