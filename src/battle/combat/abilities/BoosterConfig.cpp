#include "battle/combat/abilities/BoosterConfig.h"

#include "battle/modes/Constants.h"
#include "math/json/JsonExtensions.h"

namespace battle {

BoosterConfig::BoosterConfig(int32_t duration, int32_t type, int32_t preparationTime, int32_t power,
                             bool isAvailable, bool enabled)
    : durationRaw(duration),
      preparationTimeRaw(preparationTime),
      DurationTicks(Constants::ToTicks(duration)),
      preparationTimeTicks(Constants::ToTicks(preparationTime)),
      PowerValue(power),
      IsAvailable(isAvailable),
      Enabled(enabled),
      Type(type) {}

void BoosterConfig::Serialize(math::JsonWriter& writer) const {
    math::WriteProperty(writer, "duration", durationRaw);
    math::WriteProperty(writer, "preparationTime", preparationTimeRaw);
    math::WriteProperty(writer, "type", Type);
    math::WriteProperty(writer, "available", IsAvailable);
    math::WriteProperty(writer, "enabled", Enabled);
    math::WriteProperty(writer, "power", PowerValue);
}

}  // namespace battle
