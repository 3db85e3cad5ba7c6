/*
 * Builds a chest and its rewards from JSON. The Chest constructor passes each entry of the two
 * card arrays to the matching reward constructor, and both of those resolve the hero through one
 * helper. Fields read through data[...] are required, while the others may be missing.
 */
#include "net/chests/Chest.h"

#include "base/json/JsonExtensions.h"

namespace net {
namespace {

battle::HeroEnum ReadHero(const base::JsonValue& data) {
    return battle::HeroUtils::ParseType(data["type"].AsString());
}

}  // namespace

HeroReward::HeroReward(const base::JsonValue& data) : type(ReadHero(data)), count(data["count"].AsInt()) {
    GetBool(data, "unlock", shouldBeUnlocked);
}

AbilityPowerReward::AbilityPowerReward(const base::JsonValue& data)
    : type(ReadHero(data)), power(data["power"].AsInt()), gold(data["gold"].AsInt()) {
    GetInt(data, "deltaPower", heroDeltaPower);
}

Chest::Chest(const base::JsonValue& data) {
    GetArray(data, "heroes", [&](base::JsonValue card) { heroes.emplace_back(card); });
    GetArray(data, "heroAbilityPowers", [&](base::JsonValue card) { abilityPowers.emplace_back(card); });
    GetInt(data, "gold", gold);
    GetInt(data, "gems", gems);
    GetInt(data, "exp", exp);
    GetInt(data, "adsFree", adsFree);
    GetString(data, "id", id);
    GetString(data, "avatar", avatar);
    // The group exists only if the data has an object under this key, so its presence tells
    // whether the chest belongs to a series.
    if (const auto found = data.Find("group", base::JsonType::Object)) {
        group.emplace();
        GetInt(*found, "current", group->current);
        GetInt(*found, "total", group->total);
    }
    type = static_cast<foundation::ChestTypeEnum>(data["type"].AsInt());
    if (const auto found = data.Find("price", base::JsonType::Object)) price = foundation::PriceInfo(*found);
    GetString(data, "from", from);
}

// Adds up the gold of the ability cards alone, without the chest's own gold. Cards with 50 and 30
// give 80, and no cards give 0.
int32_t Chest::GetGoldFromAbilities() const {
    int32_t sum = 0;
    for (const AbilityPowerReward& card : abilityPowers) sum += card.gold;
    return sum;
}

}  // namespace net
