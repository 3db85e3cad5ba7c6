#pragma once

#include <cstdint>
#include <string_view>

namespace battle {

// The looped effects that a unit's view can show.
enum class EffectId : int32_t {
    None = 0,
    ShieldEffect = 1,
    LoveShieldEffect = 2,
    IncreaseDamageEffect = 3,
    BubbleEffect = 4,
    BubbleEffect_Hit = 5,
};

namespace EffectIdUtils {

// The name by which a view looks the effect up.
std::string_view GetEffectIdName(EffectId id);

}  // namespace EffectIdUtils
}  // namespace battle
