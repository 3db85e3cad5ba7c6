#pragma once

#include <boost/describe/enum.hpp>
#include <cstdint>

namespace battle {

// How good a hero's ability is, by its power.
enum class AbilityQualityType : int32_t { Gray, Green, Blue, Epic, Legendary, Legend };
BOOST_DESCRIBE_ENUM(AbilityQualityType, Gray, Green, Blue, Epic, Legendary, Legend)

}  // namespace battle
