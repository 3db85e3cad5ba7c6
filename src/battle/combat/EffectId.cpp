/*
 * Gives each looped effect its lookup name, as a view of a string literal that stays valid for the
 * whole run.
 */
#include "battle/combat/EffectId.h"

namespace battle::EffectIdUtils {

std::string_view GetEffectIdName(EffectId id) {
    switch (id) {
        case EffectId::ShieldEffect:
            return "ShieldEffect";
        case EffectId::LoveShieldEffect:
            return "LoveShieldEffect";
        case EffectId::IncreaseDamageEffect:
            return "IncreaseDamageEffect";
        case EffectId::BubbleEffect:
            return "BubbleEffect";
        case EffectId::BubbleEffect_Hit:
            return "BubbleEffect_Hit";
        // A number outside the enum ends here too, so callers get a usable string for any value.
        case EffectId::None:
        default:
            return "None";
    }
}

}  // namespace battle::EffectIdUtils
