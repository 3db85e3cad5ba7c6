/*
 * Picks colours by quality index: 2 gives color2, while -1 and 6 give white. For texts, 0 gives
 * white as well.
 */
#include "foundation/CommonConstants.h"

namespace foundation::CommonConstants {

engine::Color GetAbilityColor(int index) {
    constexpr engine::Color colors[] = {color0, color1, color2, color3, color4, color5};
    return index >= 0 && index < 6 ? colors[index] : engine::white;
}

engine::Color GetTextAbilityColor(int index) { return index == 0 ? engine::white : GetAbilityColor(index); }

}  // namespace foundation::CommonConstants
