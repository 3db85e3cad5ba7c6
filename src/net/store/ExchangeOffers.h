#pragma once

#include <cstdint>

#include "base/json/JsonValue.h"
#include "foundation/account/PriceInfo.h"

namespace net {

// Offers of gold and experience for gems. Both constructors throw if the amount is missing.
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
