#pragma once

#include <cstdint>

#include "base/json/JsonValue.h"
#include "foundation/account/PriceInfo.h"

namespace net {

// Gold or experience for gems. Both throw without an amount.
struct StoreItemGold {
    explicit StoreItemGold(const base::JsonValue& data);

    int32_t Amount = 0;
    foundation::PriceInfo Price;
};

struct StoreItemExp {
    explicit StoreItemExp(const base::JsonValue& data);

    int32_t Amount = 0;
    foundation::PriceInfo Price;
};

}  // namespace net
