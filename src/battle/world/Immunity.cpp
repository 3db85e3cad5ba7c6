#include "battle/world/Immunity.h"

#include <charconv>

#include "base/text/EnumNames.h"
#include "battle/world/EntityRef.h"

namespace battle {

std::optional<int32_t> ParseImmunity(std::string_view name) {
    if (auto immunity = base::EnumFromName<Immunity>(name)) return static_cast<int32_t>(*immunity);
    if (auto type = base::EnumFromName<EntityTypes>(name)) return static_cast<int32_t>(*type);
    int32_t number = 0;
    const auto [end, error] = std::from_chars(name.data(), name.data() + name.size(), number);
    if (error != std::errc() || end != name.data() + name.size()) return std::nullopt;
    return number;
}

}  // namespace battle
