/*
 * Reads, writes and copies the profile of a duel's player. The JSON and UpdateData() leave the
 * side alone, so new data can't move a player to the other side.
 */
#include "battle/levels/PvpPlayer.h"

#include <fmt/format.h>

#include "base/json/JsonExtensions.h"

namespace battle {

void PvpPlayer::Serialize(base::JsonWriter& writer) const {
    // The key "id" holds serverID, not the member id, which is the side.
    WriteProperty(writer, "id", serverID);
    WriteProperty(writer, "name", name);
    WriteProperty(writer, "color", colorIndex);
    WriteProperty(writer, "power", power);
    WriteProperty(writer, "avatar", avatar);
}

void PvpPlayer::Deserialize(const base::JsonValue& data) {
    GetString(data, "id", serverID);
    GetString(data, "name", name);
    GetInt(data, "color", colorIndex);
    GetInt(data, "power", power);
    GetString(data, "avatar", avatar);
}

void PvpPlayer::UpdateData(const PvpPlayer& other) {
    const uint8_t side = id;
    *this = other;
    // The assignment above copies the side as well, so the old one is put back.
    id = side;
}

std::string PvpPlayer::ToString() const {
    return fmt::format("id: {}, name: {}, serverID: {}, Avatar: {}, colorIndex: {}, power: {}", id, name,
                       serverID, avatar, colorIndex, power);
}

}  // namespace battle
