/*
 * Resolves a name by trying immunities, then effects, then plain numbers, so "Stun" gives 127
 * whatever EntityTypes calls its own values.
 */
#include "battle/world/Immunity.h"

#include "base/text/EnumNames.h"
#include "base/text/ParseNumber.h"
#include "battle/world/EntityRef.h"

namespace battle {

std::optional<int32_t> ParseImmunity(std::string_view name) {
    if (auto immunity = base::EnumFromName<Immunity>(name)) return static_cast<int32_t>(*immunity);
    if (auto type = base::EnumFromName<EntityTypes>(name)) return static_cast<int32_t>(*type);
    return base::ParseNumber<int32_t>(name);
}

}  // namespace battle
