/*
 * Converts an interrupted battle to JSON and back. Both directions use the same member names, so a
 * name has to be changed in both. The survival reward and the cached positions are optional and
 * are written only if there are any. A missing record or a repeated hero makes reading fail with
 * an exception, so no half-read battle reaches the caller.
 */
#include "battle_host/saving/TempReplay.h"

#include <stdexcept>

#include "base/json/JsonExtensions.h"

namespace battle_host {

TempReplay::TempReplay(const base::JsonValue& data) {
    GetString(data, "GameTitle", title);
    GetString(data, "GameName", gameName);
    GetString(data, "uuid", uuid);
    GetLong(data, "ticketId", ticketId);
    GetBool(data, "shouldStartAutomatically", shouldStartAutomatically);
    GetBool(data, "isOver", isOver);
    GetObject(data, "survivalReward", [&](const base::JsonValue& reward) { SurvivalReward.emplace(reward); });
    GetObject(data, "replayInfo", [&](const base::JsonValue& record) {
        ReplayInfo = battle::ReplayInfo::CreateFromJson(record);
    });
    GetObject(data, "boostersData", [&](const base::JsonValue& counts) { boosters.Deserialize(counts); });
    // Tested after the read, which covers both an absent member and a record that came back as
    // null. Serialize and the code that continues the battle use the pointer without a check.
    if (!ReplayInfo) throw std::runtime_error("A saved battle has no record");
    GetArray(data, "cachedPositions", [&](const base::JsonValue& place) {
        // Created with the first entry, so a missing or empty list leaves the optional without a
        // value.
        if (!cachedPositions) cachedPositions.emplace();
        int64_t x = 0, y = 0;
        std::string id;
        GetLong(place, "x", x);
        GetLong(place, "y", y);
        GetString(place, "id", id);
        const battle::FPVector2 position(battle::FP::FromRaw(x), battle::FP::FromRaw(y));
        // emplace() doesn't replace an existing entry, and its "second" is false if the id was
        // there already.
        if (!cachedPositions->emplace(id, position).second)
            throw std::runtime_error("A saved battle has two positions for a hero");
    });
}

void TempReplay::Serialize(base::JsonWriter& writer) const {
    WriteProperty(writer, "GameTitle", title);
    WriteProperty(writer, "GameName", gameName);
    WriteProperty(writer, "shouldStartAutomatically", shouldStartAutomatically);
    WriteProperty(writer, "isOver", isOver);
    WriteProperty(writer, "uuid", uuid);
    WriteProperty(writer, "ticketId", ticketId);
    if (SurvivalReward) WriteObject(writer, "survivalReward", [&] { SurvivalReward->Serialize(writer); });
    // ReplayInfo has to be set before this is called, unlike the optional reward above.
    WriteObject(writer, "replayInfo", [&] { ReplayInfo->Serialize(writer); });
    WriteObject(writer, "boostersData", [&] { boosters.Serialize(writer); });
    // This leaves the whole method, so members added later have to be written above it. An empty
    // map isn't written and comes back as no value.
    if (!cachedPositions || cachedPositions->empty()) return;
    WriteArray(writer, "cachedPositions", [&] {
        for (const auto& [id, position] : *cachedPositions) {
            WriteObject(writer, [&] {
                WriteProperty(writer, "id", id);
                // Raw fixed-point integers, which FromRaw turns back into exactly the same
                // position.
                WriteProperty(writer, "x", position.X.RawValue);
                WriteProperty(writer, "y", position.Y.RawValue);
            });
        }
    });
}

}  // namespace battle_host
