#pragma once

#include <cstdint>

namespace battle {

// Knows the gold of a battle. Found through GetSystem.
class IGoldAmountSystem {
public:
    virtual ~IGoldAmountSystem() = default;
    virtual int32_t GetGoldAmount() const = 0;
    // The most that there can be.
    virtual int32_t GetMaxGoldAmount() const = 0;
};

}  // namespace battle
