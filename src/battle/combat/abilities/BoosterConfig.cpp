/*
 * Holds a booster's settings, with its times both as given and in ticks, and writes them as JSON.
 */
#include "battle/combat/abilities/BoosterConfig.h"

#include "base/json/JsonExtensions.h"
#include "battle/modes/Constants.h"

namespace battle {

// The first four parameters share a type, so swapped arguments compile unnoticed; type comes
// between the two times.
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

// Writes the raw times, not the ticks, so that constructing from the output doesn't convert them
// twice.
void BoosterConfig::Serialize(base::JsonWriter& writer) const {
    base::WriteProperty(writer, "duration", durationRaw);
    base::WriteProperty(writer, "preparationTime", preparationTimeRaw);
    base::WriteProperty(writer, "type", Type);
    base::WriteProperty(writer, "available", IsAvailable);
    base::WriteProperty(writer, "enabled", Enabled);
    base::WriteProperty(writer, "power", PowerValue);
}

}  // namespace battle
