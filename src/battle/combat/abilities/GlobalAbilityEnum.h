#pragma once

#include <boost/describe/enum.hpp>
#include <cstdint>
#include <optional>
#include <string_view>

namespace battle {

// The boosters, and the same effects when a dying barrel gives them.
enum class GlobalAbilityEnum : int32_t {
    None = -2,
    EnergyX3 = -1,
    Resurrection = 0,
    Heal = 1,
    Energy = 2,
    InfinityEnergy = 3,
    Strike = 4,
    Shield = 5,
    Damage = 6,
};
BOOST_DESCRIBE_ENUM(GlobalAbilityEnum, None, EnergyX3, Resurrection, Heal, Energy, InfinityEnergy, Strike,
                    Shield, Damage)

// Finds a booster by its name, ignoring case.
std::optional<GlobalAbilityEnum> ToGlobalAbilityEnum(std::string_view abilityName);

}  // namespace battle
