/*
 * Converts booster counts to and from JSON members keyed by enum name; zero counts aren't written,
 * and reading leaves entries that the data doesn't mention as they were.
 */
#include "battle/combat/abilities/Boosters.h"

#include "base/json/JsonExtensions.h"

namespace battle {

void Boosters::Serialize(base::JsonWriter& writer) const {
    for (const auto& [booster, count] : map) {
        if (count != 0) base::WriteProperty(writer, base::EnumName(booster), count);
    }
}

void Boosters::Deserialize(const base::JsonValue& data) {
    for (const auto [key, count] : data.Members())
        if (const auto booster = base::EnumFromName<GlobalAbilityEnum>(key)) map[*booster] = count.AsInt();
}

}  // namespace battle
