#pragma once

#include <boost/describe/enum.hpp>
#include <cstdint>
#include <optional>
#include <string_view>

namespace battle {

// The groups of effects that units can be immune to. Values are those of the first effect in EntityTypes.
enum class Immunity : int32_t { Freezing = 110, Knockback = 124, Stun = 127 };
BOOST_DESCRIBE_ENUM(Immunity, Freezing, Knockback, Stun)

// Returns a value of EntityTypes. "name" is that of an immunity or of an effect, or a number.
std::optional<int32_t> ParseImmunity(std::string_view name);

}  // namespace battle
