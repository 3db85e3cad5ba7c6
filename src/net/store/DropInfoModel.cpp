/*
 * Turns the JSON description of a pack into three lists: heroes, abilities and currency. Each
 * member's key is matched with a DropItemType, which decides how its value is read.
 */
#include "net/store/DropInfoModel.h"

#include <algorithm>
#include <cctype>

#include "base/json/JsonExtensions.h"
#include "battle/characters/HeroUtils.h"

namespace net {
namespace {

// Ignores case, so "gold" and "Gold" both match. The characters are passed as unsigned char
// because tolower() is undefined for negative values.
std::optional<DropItemType> FindType(std::string_view key) {
    const auto isSame = [](unsigned char a, unsigned char b) { return std::tolower(a) == std::tolower(b); };
    for (const auto& [type, name] : base::EnumEntries<DropItemType>)
        if (std::ranges::equal(name, key, isSame)) return type;
    return std::nullopt;
}

// The keys for hero and value are parameters because the two kinds of cards name them differently.
// A missing value becomes -1.
DropItemModel ReadCards(const base::JsonValue& data, DropItemType type, std::string_view hero,
                        std::string_view value) {
    std::string name;
    bool shouldUnlock = false;
    GetString(data, hero, name);
    GetBool(data, "unlock", shouldUnlock);
    return {type, battle::HeroUtils::ParseType(name), GetInt(data, value, -1), shouldUnlock};
}

}  // namespace

DropInfoModel::DropInfoModel(const base::JsonValue& data) {
    // Anything but an object gives an empty pack.
    if (data.Type() != base::JsonType::Object) return;
    for (const auto [key, value] : data.Members()) {
        const auto type = FindType(key);
        if (!type) continue;
        if (*type == DropItemType::Heroes) {
            GetArray(value, [&](base::JsonValue card) {
                heroes.push_back(ReadCards(card, DropItemType::Heroes, "type", "value"));
            });
        } else if (*type == DropItemType::Abilities) {
            GetArray(value, [&](base::JsonValue card) {
                abilities.push_back(ReadCards(card, DropItemType::Abilities, "hero", "power"));
            });
        } else {
            // The amount is either a plain number or the "max" of an object: 50 and {"max": 50}
            // both give 50.
            const auto add = [&, kind = *type](int32_t amount) { currency.push_back({kind, {}, amount}); };
            if (value.Type() == base::JsonType::Int) add(value.AsInt());
            GetIntValue(value, "max", add);
        }
    }
}

// Searches the currencies alone, so Heroes and Abilities give null. The pointer is valid only
// until the list changes.
const DropItemModel* DropInfoModel::Find(DropItemType type) const {
    const auto found = std::ranges::find(currency, type, &DropItemModel::type);
    return found == currency.end() ? nullptr : &*found;
}

}  // namespace net
