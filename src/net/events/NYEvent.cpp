/*
 * Reads the player's points and the shop's items from JSON, replacing the item list as a whole.
 */
#include "net/events/NYEvent.h"

#include "base/json/JsonExtensions.h"

namespace net {

using base::JsonValue;
using foundation::PriceInfo;

NYEvent::ItemData::ItemData(const JsonValue& data) {
    GetObject(data, "price", [&](JsonValue value) { price = PriceInfo(value); });
    GetString(data, "id", id);
    GetString(data, "inapp", inapp);
    GetInt(data, "state", state);
    const auto drop = data.Find("drop", base::JsonType::Object);
    if (!drop) return;
    using Type = PriceInfo::CurrencyType;
    // The drop holds bare amounts, so the currency is added here: a "gold" of 50 becomes a
    // PriceInfo of 50 Gold.
    GetIntValue(*drop, "gold", [&](int32_t amount) { gold = PriceInfo(Type::Gold, amount); });
    GetIntValue(*drop, "gems", [&](int32_t amount) { gems = PriceInfo(Type::Gems, amount); });
    GetIntValue(*drop, "exp", [&](int32_t amount) { exp = PriceInfo(Type::Exp, amount); });
}

void NYEvent::UpdateData(const JsonValue& data) {
    GetInt(data, "points", points);
    const auto shop = data.Find("shop", base::JsonType::Array);
    // An update without a shop array keeps the current items, while an empty array removes them
    // all.
    if (!shop) return;
    items.clear();
    GetArray(*shop, [&](JsonValue item) { items.emplace_back(item); });
}

}  // namespace net
