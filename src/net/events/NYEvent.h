#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <vector>

#include "base/json/JsonValue.h"
#include "foundation/account/PriceInfo.h"

namespace net {

// The winter event. Players win points, and spend them in a shop where each item can be bought once.
class NYEvent {
public:
    struct ItemData {
        std::optional<foundation::PriceInfo> price;
        std::string id;
        // The product id in the phone's store, for items that cost real money.
        std::string inapp;
        // 0 while the item is for sale, 1 after it was bought.
        int32_t state = 0;
        // The amounts that the item contains, if any.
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
