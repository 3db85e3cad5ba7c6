#include "battle/world/Immunity.h"

#include <charconv>

#include "battle/world/EntityRef.h"
#include "math/text/EnumNames.h"

namespace battle {

std::optional<int32_t> ParseImmunity(std::string_view name) {
    if (auto immunity = math::EnumFromName<Immunity>(name)) return static_cast<int32_t>(*immunity);
    if (auto type = math::EnumFromName<EntityTypes>(name)) return static_cast<int32_t>(*type);
    int32_t number = 0;
    const auto [end, error] = std::from_chars(name.data(), name.data() + name.size(), number);
    if (error != std::errc() || end != name.data() + name.size()) return std::nullopt;
    return number;
}

}  // namespace battle
