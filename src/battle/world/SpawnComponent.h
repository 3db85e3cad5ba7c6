#pragma once

#include <array>
#include <cstdint>
#include <string>
#include <string_view>

namespace battle {

// Whether a unit was spawned, and the trigger that tells it to spawn others.
struct SpawnComponent {
    static constexpr int32_t MaxTriggerIdSize = 10;

    bool SpawnBehaviorAction = false;
    bool IsSpawned = false;
    std::array<char16_t, MaxTriggerIdSize> TriggerId{};
    int32_t stringArraySize = 0;

    // Keeps the first ten UTF-16 units of the id and lets the spawn behaviour start. An empty id changes
    // nothing.
    void SetTriggerId(std::string_view id);
    std::string GetTriggerId() const;
    void Clear() { stringArraySize = 0; }
};

template <class Ar>
void Fields(Ar& ar, SpawnComponent& spawn) {
    ar(spawn.SpawnBehaviorAction, spawn.IsSpawned, spawn.stringArraySize);
    ar.Require(spawn.stringArraySize >= 0 && spawn.stringArraySize <= SpawnComponent::MaxTriggerIdSize,
               "A trigger id has an impossible length");
    for (char16_t& unit : spawn.TriggerId) ar(unit);
}

}  // namespace battle
