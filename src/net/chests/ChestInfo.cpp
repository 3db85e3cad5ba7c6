/*
 * Reads the price and contents of one kind of chest from JSON. The abilities keep the order of the
 * data, which GetAbility() relies on for its index.
 */
#include "net/chests/ChestInfo.h"

#include <algorithm>

#include "base/json/JsonExtensions.h"

namespace net {
namespace {

void ReadRange(const base::JsonValue& data, const char* key, int32_t& min, int32_t& max) {
    GetObject(data, key, [&](base::JsonValue range) {
        GetInt(range, "min", min);
        GetInt(range, "max", max);
    });
}

}  // namespace

ChestInfo::ChestInfo(const base::JsonValue& data)
    : ChestType(static_cast<foundation::ChestTypeEnum>(data["type"].AsInt())),
      HeroesCardsCount(data["heroes"].AsInt()),
      Price(data["price"]) {
    ReadRange(data, "gold", GoldMin, GoldMax);
    ReadRange(data, "exp", ExpMin, ExpMax);
    GetArray(data, "abilities", [&](base::JsonValue ability) {
        abilities.push_back({ability["chance"].AsDouble(),
                             static_cast<battle::AbilityQualityType>(ability["quality"].AsInt())});
    });
}

// Chances of 70 and 30 give 100 and count as guaranteed, 60 and 30 don't. An empty list sums to 0.
bool ChestInfo::IsGuaranteed() const {
    double sum = 0;
    for (const AbilityInfo& ability : abilities) sum += ability.Chance;
    return sum >= 100;
}

const ChestInfo::AbilityInfo* ChestInfo::GetAbility(int32_t index) const {
    // Must come before the clamp, whose upper bound would otherwise be -1, below the lower one.
    // With three abilities, index 5 becomes 2.
    if (abilities.empty()) return nullptr;
    return &abilities[static_cast<size_t>(std::clamp(index, 0, AbilitiesCount() - 1))];
}

}  // namespace net
