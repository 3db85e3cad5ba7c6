#pragma once

#include <cstdint>

#include "battle/modes/Constants.h"

namespace battle {

// Knows the gold of the battle. Found through GetSystem; not every battle has one.
class IGoldAmountSystem {
public:
    virtual ~IGoldAmountSystem() = default;

    virtual int32_t GetGoldAmount() const = 0;
    // The most gold that the battle can hold.
    virtual int32_t GetMaxGoldAmount() const = 0;

    // Converts an amount to a share of the maximum, in percent or on another scale.
    int32_t GoldProgressPercent(int32_t amount, int32_t scale = 100) const {
        return Constants::GoldProgressPercent(*this, amount, scale);
    }
};

}  // namespace battle
