#pragma once

#include <cstdint>
#include <vector>

#include "base/json/JsonValue.h"
#include "foundation/account/ChestTypeEnum.h"
#include "foundation/account/PriceInfo.h"

namespace net {

// An event in which players win points and buy chests with them, a limited number of each kind.
class SVEvent {
public:
    struct ItemData {
        int32_t id = 0;
        foundation::PriceInfo price;
        // How many can still be bought.
        int32_t count = 0;
        foundation::ChestTypeEnum chest{};

        explicit ItemData(const base::JsonValue& data);
    };

    int32_t points = 0;
    std::vector<ItemData> items;

    void UpdateData(const base::JsonValue& data);
};

}  // namespace net
