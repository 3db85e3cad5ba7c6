#pragma once

#include "base/collections/OrderedMap.h"
#include "battle/combat/abilities/GlobalAbilityEnum.h"
#include "battle/world/CoreConstants.h"

namespace base {
class JsonWriter;
}

namespace battle {

// The settings of a kind of booster, from the account's data.
struct BoosterConfig {
    // In milliseconds.
    int32_t durationRaw = 0;
    int32_t preparationTimeRaw = 0;
    int32_t DurationTicks = 0;
    int32_t preparationTimeTicks = 0;
    // In percent.
    int32_t PowerValue = 0;
    bool IsAvailable = false;
    bool Enabled = false;
    // The kind of survival run that offers the booster; 0 for all.
    int32_t Type = 0;

    BoosterConfig() = default;
    // Takes the times in milliseconds.
    BoosterConfig(int32_t duration, int32_t type, int32_t preparationTime, int32_t power, bool isAvailable,
                  bool enabled);

    // In real seconds. A battle counts 32 steps as a second, but they take 1.024 seconds.
    float DurationSeconds() const { return Seconds(DurationTicks) * 1.024f; }

    // Writes the members of an object that the caller has opened.
    void Serialize(base::JsonWriter& writer) const;

    friend bool operator==(const BoosterConfig&, const BoosterConfig&) = default;
};

template <class Ar>
void Fields(Ar& ar, BoosterConfig& config) {
    ar(config.durationRaw, config.DurationTicks, config.preparationTimeRaw, config.preparationTimeTicks,
       config.Type, config.IsAvailable, config.Enabled, config.PowerValue);
}

using BoosterConfigs = base::OrderedMap<GlobalAbilityEnum, BoosterConfig>;

}  // namespace battle
