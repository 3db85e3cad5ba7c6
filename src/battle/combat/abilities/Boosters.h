#pragma once

#include "base/collections/OrderedMap.h"
#include "battle/combat/abilities/GlobalAbilityEnum.h"

namespace base {
class JsonValue;
class JsonWriter;
}  // namespace base

namespace battle {

// How often each booster was used in a battle.
class Boosters {
public:
    // Adds a booster with 0 uses if it isn't in the map yet.
    int32_t& operator[](GlobalAbilityEnum booster) { return map[booster]; }
    const base::OrderedMap<GlobalAbilityEnum, int32_t>& Map() const { return map; }
    void Clear() { map.Clear(); }

    // Writes a member for each booster that was used, into an object that the caller has opened.
    void Serialize(base::JsonWriter& writer) const;
    // Reads the members that are named after boosters, and ignores all others.
    void Deserialize(const base::JsonValue& data);

private:
    base::OrderedMap<GlobalAbilityEnum, int32_t> map;
};

}  // namespace battle
