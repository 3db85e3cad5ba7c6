/*
 * Translates between parameters and their names, using a table cut from parameterKeys at compile
 * time.
 */
#include "battle/characters/Parameter.h"

#include <algorithm>
#include <array>

namespace battle {
namespace {

constexpr auto keys = [] {
    std::array<std::string_view, parameterCount> split;
    std::string_view rest = parameterKeys;
    for (std::string_view& key : split) {
        key = rest.substr(0, rest.find(','));
        // Skips the name, the comma and the space. No separator follows the last name, hence the
        // limit.
        rest.remove_prefix(std::min(rest.size(), key.size() + 2));
    }
    return split;
}();

// FindParameter() uses a binary search.
static_assert(std::ranges::is_sorted(keys));

}  // namespace

std::string_view GetParameterKey(Parameter parameter) { return keys[static_cast<size_t>(parameter)]; }

std::optional<Parameter> FindParameter(std::string_view key) {
    const auto found = std::ranges::lower_bound(keys, key);
    // lower_bound() returns the next greater key if there is no match: "ability2" finds
    // "ability2_reload".
    if (found == keys.end() || *found != key) return std::nullopt;
    return static_cast<Parameter>(found - keys.begin());
}

}  // namespace battle
