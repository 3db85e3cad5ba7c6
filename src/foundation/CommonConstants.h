#pragma once

#include "engine/graphics/Color.h"

// Switches for what battles draw, and colours that mean the same throughout the game.
namespace foundation::CommonConstants {

// Set by QualityManager to what the device can handle, and by the debug panel of battles.
inline bool isShadowEnabled = true;
inline bool isFXEnabled = true;
inline bool isAnimatorEnabled = true;
inline bool isBodyVisible = true;
inline bool isFastShadow = false;
inline bool isEnvironmentEnable = true;
inline bool isEnvironmentFXEnable = true;

// The colours of the ability qualities, in the order of AbilityQualityType.
inline constexpr engine::Color color0{0.625f, 0.63671875f, 0.72265625f, 1};
inline constexpr engine::Color color1{0.1953125f, 0.64453125f, 0, 1};
inline constexpr engine::Color color2{0.00390625f, 0.58203125f, 0.828125f, 1};
inline constexpr engine::Color color3{0.7734375f, 0.23828125f, 0.76171875f, 1};
inline constexpr engine::Color color4{0.99609375f, 0.60546875f, 0, 1};
inline constexpr engine::Color color5{0.99609375f, 0.23046875f, 0, 1};

inline constexpr engine::Color healingColor{0.39607844f, 0.8f, 0, 1};
inline constexpr engine::Color myTeamDamageColor{1, 0, 0, 1};
inline constexpr engine::Color criticalDamageColor{1, 0, 0, 1};
inline constexpr engine::Color normalDamageColor{1, 1, 1, 1};

// The colours of the rings under units.
inline constexpr engine::Color RadiusBlueColor{0.5254902f, 0.9607843f, 1, 1};
inline constexpr engine::Color RadiusRedColor{1, 0.05882353f, 0, 1};
inline constexpr engine::Color RadiusBluePvpColor{0, 0.80784315f, 1, 1};
inline constexpr engine::Color RadiusRedPvpColor{1, 0.05882353f, 0, 1};
inline constexpr engine::Color HideColor{1, 1, 1, 0};
inline constexpr engine::Color RangeColor{1, 1, 1, 1};

// These two return white for an unknown quality. Texts of the lowest quality are white, too.
engine::Color GetAbilityColor(int index);
engine::Color GetTextAbilityColor(int index);

}  // namespace foundation::CommonConstants
