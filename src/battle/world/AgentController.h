/*
 * Tells which side a unit belongs to and how that side regards the others. The side's number is
 * also the index into the attitudes, so looking one up takes a single array access. AllegianceData
 * holds one controller for each side, and its attitudes mean nothing until Initialize() sets them
 * or Read() loads them.
 */
#pragma once

#include <array>
#include <cstdint>

#include "battle/Math.h"
#include "battle/world/AgentType.h"

namespace battle {

// The direction in which a side marches.
constexpr FPVector3 MarchDirection(AgentType side) {
    // Gold heroes and neutral units get the same direction as enemies.
    return side == AgentType::Player ? FPVector3::Forward : FPVector3::Back;
}

// The attitude of one side toward another. "All" is only used in searches.
enum class AllegianceType : int32_t { All = -1, Neutral = 1, Friendly = 2, Enemy = 4 };

// A side and its attitude toward each side. Every unit carries a copy.
struct AgentController {
    static constexpr int32_t count = 4;

    AgentType controllerID = AgentType::Player;
    // Starts as 0, which is no AllegianceType, until SetAllegiance() or Read() fills it. The
    // values from -1 to 4 fit in a byte.
    std::array<int8_t, count> diplomacyFlags{};

    AgentController() = default;
    explicit AgentController(AgentType type) : controllerID(type) {}

    void SetAllegiance(const AgentController& other, AllegianceType type) {
        diplomacyFlags[static_cast<size_t>(other.controllerID)] = static_cast<int8_t>(type);
    }
    AllegianceType GetAllegiance(AgentType id) const {
        return static_cast<AllegianceType>(diplomacyFlags[static_cast<size_t>(id)]);
    }
    AllegianceType GetAllegiance(const AgentController& other) const {
        return GetAllegiance(other.controllerID);
    }

    void Write(IWriter& writer) const { base::WriteFields(writer, *this); }
    void Read(IReader& reader) { base::ReadFields(reader, *this); }

    friend bool operator==(const AgentController&, const AgentController&) = default;
};

template <class Ar>
void Fields(Ar& ar, AgentController& controller) {
    ar.Byte(controller.controllerID);
    // The number is used as an index into four attitudes, so a stored 4 would reach past the end.
    ar.Require(controller.controllerID <= AgentType::Neutral, "A unit belongs to no side");
    for (int8_t& flag : controller.diplomacyFlags) ar.Byte(flag);
}

// The four sides of a battle.
struct AllegianceData {
    AgentController PlayerController;
    AgentController EnemyController;
    AgentController GoldHeroController;
    AgentController NeutralAgentController;

    void Initialize();

    void Write(IWriter& writer) const { base::WriteFields(writer, *this); }
    void Read(IReader& reader) { base::ReadFields(reader, *this); }
};

template <class Ar>
void Fields(Ar& ar, AllegianceData& data) {
    // The order here is the order in the serialized data.
    ar(data.PlayerController, data.EnemyController, data.GoldHeroController, data.NeutralAgentController);
}

}  // namespace battle
