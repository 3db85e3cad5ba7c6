#pragma once

#include <boost/describe/enum.hpp>
#include <cstdint>
#include <optional>
#include <string_view>

namespace battle {

// The groups of effects that units can be immune to, each by the number of its first effect.
enum class Immunity : int32_t { Freezing = 110, Knockback = 124, Stun = 127 };
BOOST_DESCRIBE_ENUM(Immunity, Freezing, Knockback, Stun)

// Returns the kind of effect for the name of an immunity, the name of an effect, or a number.
std::optional<int32_t> ParseImmunity(std::string_view name);

}  // namespace battle
