#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <vector>

#include "base/json/JsonValue.h"
#include "foundation/account/PriceInfo.h"

namespace net {

// The winter's event: points that are won in play, and a shop in which each thing is bought once.
class NYEvent {
public:
    struct ItemData {
        std::optional<foundation::PriceInfo> price;
        std::string id;
        // Of the platform's store, for what costs real money.
        std::string inapp;
        // 0 while it is on sale, then 1.
        int32_t state = 0;
        // What it may bring.
        std::optional<foundation::PriceInfo> gold;
        std::optional<foundation::PriceInfo> gems;
        std::optional<foundation::PriceInfo> exp;

        explicit ItemData(const base::JsonValue& data);
    };

    int32_t points = 0;
    std::vector<ItemData> items;

    void UpdateData(const base::JsonValue& data);
};

}  // namespace net
