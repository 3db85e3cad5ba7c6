/*
 * Reads the points and the chest shop from JSON, replacing all items whenever a shop array
 * arrives.
 */
#include "net/events/SVEvent.h"

#include "base/json/JsonExtensions.h"

namespace net {

using base::JsonValue;

SVEvent::ItemData::ItemData(const JsonValue& data) {
    GetInt(data, "id", id);
    GetObject(data, "price", [&](JsonValue value) { price = foundation::PriceInfo(value); });
    GetInt(data, "count", count);
    // Read through a callback because the target is an enum, not an int32_t.
    GetIntValue(data, "chest", [&](int32_t type) { chest = static_cast<foundation::ChestTypeEnum>(type); });
}

void SVEvent::UpdateData(const JsonValue& data) {
    GetInt(data, "points", points);
    const auto shop = data.Find("shop", base::JsonType::Array);
    if (!shop) return;
    // Without this, each update would append the items again.
    items.clear();
    GetArray(*shop, [&](JsonValue item) { items.emplace_back(item); });
}

}  // namespace net
