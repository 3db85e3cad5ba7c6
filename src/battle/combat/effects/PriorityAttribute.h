#pragma once

#include <compare>
#include <cstdint>
#include <limits>

namespace battle {

// The order in which effects change a hit: by "Order", then by "Priority", the lowest first. Effects that
// change no hit keep the defaults and come last.
struct PriorityAttribute {
    int32_t Order = std::numeric_limits<int32_t>::max();
    int32_t Priority = std::numeric_limits<int32_t>::max();

    friend constexpr auto operator<=>(const PriorityAttribute&, const PriorityAttribute&) = default;
};

// For the effects of the unit that hits.
constexpr PriorityAttribute ProcessDamagePriorityAttribute(int32_t priority) { return {0, priority}; }
// For the effects of the unit that is hit, first those that add damage.
constexpr PriorityAttribute ReceiveDamagePriorityAttribute(int32_t priority) { return {1, priority}; }
constexpr PriorityAttribute PostReceiveDamagePriorityAttribute(int32_t priority) { return {2, priority}; }

// Effects with these two priorities see a hit after all others have changed its amounts.
inline constexpr int32_t lastPriority = std::numeric_limits<int32_t>::max();
inline constexpr int32_t invulnerabilityPriority = lastPriority - 1;

}  // namespace battle
