#pragma once

#include <cstdint>
#include <string>

#include "battle/Math.h"

namespace base {
class JsonValue;
class JsonWriter;
}  // namespace base

namespace battle {

// A player in a duel: the name, avatar and power that the battle screen shows.
struct PvpPlayer {
    explicit PvpPlayer(uint8_t side = 0) : id(side) {}

    // The side: 0 for the player, 1 for the opponent.
    uint8_t id;
    std::string serverID;
    std::string name;
    std::string avatar;
    int32_t colorIndex = 0;
    int32_t power = 0;

    // Writes only the members, without the side. The caller opens and closes the JSON object.
    void Serialize(base::JsonWriter& writer) const;
    void Deserialize(const base::JsonValue& data);

    // Copies everything but the side.
    void UpdateData(const PvpPlayer& other);
    std::string ToString() const;

    void Write(IWriter& writer) const { base::WriteFields(writer, *this); }
    void Read(IReader& reader) { base::ReadFields(reader, *this); }

    friend bool operator==(const PvpPlayer&, const PvpPlayer&) = default;
};

template <class Ar>
void Fields(Ar& ar, PvpPlayer& player) {
    ar(player.id, player.serverID, player.name, player.avatar, player.colorIndex, player.power);
}

}  // namespace battle
