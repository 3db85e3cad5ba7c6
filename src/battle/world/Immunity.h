#pragma once

#include <boost/describe/enum.hpp>
#include <cstdint>
#include <optional>
#include <string_view>

namespace battle {

// What a unit can refuse, as configurations name it: the kind of the first effect that it refuses.
enum class Immunity : int32_t { Freezing = 110, Knockback = 124, Stun = 127 };
BOOST_DESCRIBE_ENUM(Immunity, Freezing, Knockback, Stun)

// The kind of effect that a name stands for: an immunity's, an effect's own, or its number.
std::optional<int32_t> ParseImmunity(std::string_view name);

}  // namespace battle
