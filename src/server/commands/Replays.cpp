#include <fmt/format.h>

#include <algorithm>

#include "base/json/JsonDocument.h"
#include "base/serialization/Compressor.h"
#include "battle/levels/ReplayInfo.h"
#include "server/Rematch.h"
#include "server/commands/Campaign.h"
#include "server/commands/Families.h"

// Replays of finished battles.

namespace server {

using base::JsonWriter;
using base::Compressor::CompressToString;
using base::Compressor::DecompressToString;

namespace {

struct Stored {
    int64_t id = 0;
    int64_t player = 0;
    std::string quest;
    Setup setup;
    std::string record;
};

constexpr std::string_view selectStored = "SELECT id, player, quest, level, setup, record FROM fight ";

Stored ReadStored(const Row& row) {
    return {row.Number(0),
            row.Number(1),
            row.Text(2),
            {row.Text(3), row.Text(4)},
            DecompressToString(row.Text(5))};
}

Stored FindStored(Call& call) {
    std::optional<Stored> stored;
    call.db.Each(
        std::string(selectStored) + "WHERE id = ?1 AND record IS NOT NULL",
        [&](const Row& row) { stored = ReadStored(row); }, ToId(call.Text("replayID")));
    if (!stored) Call::Refuse("There is no such battle");
    return *stored;
}

void WriteRecord(JsonWriter& writer, const Stored& stored, bool hasLog) {
    using battle::ReplayInfo;
    const std::pair<std::string_view, std::string> ids[] = {
        {ReplayInfo::ReplayIdKey, std::to_string(stored.id)},
        {ReplayInfo::QuestIdKey, stored.quest},
        {ReplayInfo::ProfileIdKey, std::to_string(stored.player)},
        {ReplayInfo::GameIdKey, std::to_string(stored.id)}};
    for (const auto& [name, id] : ids) WriteProperty(writer, name, id);
    const base::JsonDocument record(stored.record);
    for (const auto [name, value] : record.Root().Members()) {
        if (std::ranges::count(ids, name, [](const auto& id) { return id.first; }) > 0) continue;
        if (name == ReplayInfo::ReplayKey && !hasLog) continue;
        writer.Name(name);
        CopyValue(writer, value);
    }
    // Add the settings of the battle's mode that the record leaves out.
    const base::JsonDocument setup(stored.setup.record);
    for (const auto [name, value] : setup.Root().Members()) {
        if (record.Root().Find(name)) continue;
        writer.Name(name);
        CopyValue(writer, value);
    }
}

void WriteLevel(JsonWriter& writer, const Stored& stored) {
    if (stored.setup.level.empty()) return;
    const base::JsonDocument level(DecompressToString(stored.setup.level));
    writer.Name(battle::ReplayInfo::QuestInfoKey);
    CopyValue(writer, level.Root());
}

void GetSavedReplay(Call& call) {
    const Stored stored = FindStored(call);
    WriteObject(call.reply, "replay", [&] {
        WriteRecord(call.reply, stored, true);
        WriteLevel(call.reply, stored);
    });
}

// Writes the level and the log of commands, which the records in a list lack.
void GetReplay(Call& call) {
    const Stored stored = FindStored(call);
    WriteLevel(call.reply, stored);
    const base::JsonDocument record(stored.record);
    call.reply.Name(battle::ReplayInfo::ReplayKey);
    CopyValue(call.reply, record.Root()[battle::ReplayInfo::ReplayKey]);
    WriteProperty(call.reply, "questId", stored.quest);
}

// Lists won battles to help a player. The rules may have changed between versions, so players only get
// battles of their own version, and then the records that come with the server, which have no version.
void QuestGetHelpReplays(Call& call) {
    constexpr int32_t mostLooks = 30;
    const std::string quest = call.Text("questID");
    const QuestLevel* const level = FindCampaignLevel(call, quest);
    int64_t left = 3;
    WriteArray(call.reply, "list", [&] {
        for (const char* const version : {"= (SELECT version FROM player WHERE id = ?2)", "IS NULL"}) {
            call.db.Each(
                fmt::format("{}WHERE mode = 'campaign' AND quest = ?1 AND stars = 3 AND record IS NOT NULL "
                            "AND version {} ORDER BY id DESC LIMIT ?3",
                            selectStored, version),
                [&](const Row& row) {
                    // The mobs may have been lowered for the winner, and others would lose with that squad.
                    if (left == 0 || !level || row.Text(3) != level->level) return;
                    WriteObject(call.reply, [&] { WriteRecord(call.reply, ReadStored(row), false); });
                    left--;
                },
                quest, call.player, mostLooks);
        }
    });
}

// Stores or replaces a record that comes with the server. The level or the rules may have changed. An earlier
// record may belong to another resident.
void StoreRecord(Call& call, const std::string& quest, const QuestLevel& level) {
    if (level.record.empty()) return;
    const std::string record = CompressToString(level.record);
    if (const auto known =
            call.db.Find("SELECT id FROM fight WHERE player <= ?1 AND mode = 'campaign' AND quest = ?2",
                         std::ssize(call.tables.residents), quest)) {
        call.db.Run("UPDATE fight SET level = ?2, record = ?3 WHERE id = ?1", *known, level.level, record);
        return;
    }
    call.db.Run(
        "INSERT INTO fight (player, mode, quest, level, setup, seed, gameSeed, heroes, places, time, stars, "
        "record) VALUES (?1, 'campaign', ?2, ?3, '{}', 0, 0, '[]', '[]', ?4, 3, ?5)",
        call.player, quest, level.level, call.ServerTime(), record);
}

// Stores won battles for residents, so that there is help before any player has won.
void BringRecords(Call& call) {
    if (call.tables.residents.empty()) return;
    int64_t count = 0;
    const auto add = [&](const auto& quests, const char* letters) {
        for (size_t i = 0; i < quests.size(); i++) {
            Call theirs(call.world, 1 + count++ % std::ssize(call.tables.residents));
            StoreRecord(theirs, fmt::format("{}{}", letters, i + 1), quests[i].quest);
        }
    };
    add(call.tables.campaign.towers, "");
    add(call.tables.campaign.challenges, "c");
}

// The client's numbers for modes in a list of battles. Adventures are shown as towers.
constexpr std::pair<std::string_view, int32_t> replayTypes[] = {
    {"campaign", 0}, {"adventure", 0}, {"bonus", 2}, {"survival", 3}, {"arena", 4}, {"clanBoss", 5}};
constexpr int32_t challengeType = 1;

int32_t FindReplayType(std::string_view mode, std::string_view quest) {
    if (mode == "campaign" && quest.starts_with('c')) return challengeType;
    return std::ranges::find(replayTypes, mode, [](const auto& entry) { return entry.first; })->second;
}

void GetProfileReplays(Call& call) {
    const int64_t from = call.Number("from");
    const int64_t count = call.Number("count");
    if (from < 0 || count < 0 || count > 100)
        Call::Refuse("\"from\" is negative, or \"count\" isn't from 0 to 100");
    WriteArray(call.reply, "list", [&] {
        call.db.Each(
            "SELECT id, mode, time, version, details, quest FROM fight "
            "WHERE player = ?1 AND record IS NOT NULL ORDER BY id DESC LIMIT ?3 OFFSET ?2",
            [&](const Row& row) {
                WriteObject(call.reply, [&] {
                    WriteProperty(call.reply, "type", FindReplayType(row.Text(1), row.Text(5)));
                    WriteProperty(call.reply, "id", std::to_string(row.Number(0)));
                    WriteProperty(call.reply, "date", row.Number(2));
                    WriteProperty(call.reply, "version", row.Text(3));
                    WriteMembers(call.reply, row.Text(4));
                });
            },
            call.player, from, count);
    });
}

}  // namespace

const Family replays{
    .name = "replays",
    .commands = {{"GetReplay", GetReplay},
                 {"GetSavedReplay", GetSavedReplay},
                 {"GetProfileReplays", GetProfileReplays},
                 {"QuestGetHelpReplays", QuestGetHelpReplays}},
    .start = BringRecords,
};

}  // namespace server
