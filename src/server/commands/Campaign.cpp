#include <fmt/format.h>

#include <charconv>
#include <chrono>
#include <random>

#include "base/diagnostics/Log.h"
#include "base/json/JsonDocument.h"
#include "base/serialization/Compressor.h"
#include "battle/characters/EntityConfig.h"
#include "battle/levels/ReplayInfo.h"
#include "server/Rematch.h"
#include "server/Secrets.h"
#include "server/commands/Families.h"
#include "server/commands/Heroes.h"

// Towers, and the battles for them. The server pays for what it has fought again itself.

namespace server {

using base::JsonValue;
using base::JsonWriter;
using base::Compressor::CompressToString;
using base::Compressor::DecompressToString;

namespace {

constexpr int32_t maxStars = 3;

// Towers are known by their number, from 1.
int32_t TowerOf(Call& call, std::string_view id) {
    int32_t number = 0;
    const auto [end, error] = std::from_chars(id.data(), id.data() + id.size(), number);
    if (error != std::errc() || end != id.data() + id.size() || number < 1 ||
        number > std::ssize(call.tables.towers))
        Call::Refuse("There is no such tower");
    return number;
}

const Tower& RowOf(Call& call, int32_t tower) { return call.tables.towers[static_cast<size_t>(tower - 1)]; }

int32_t StarsOf(Call& call, int32_t tower) {
    return call.db
        .Find<int32_t>("SELECT stars FROM tower WHERE player = ?1 AND number = ?2", call.player, tower)
        .value_or(0);
}

// The first win opens the next one.
bool IsOpen(Call& call, int32_t tower) { return tower == 1 || StarsOf(call, tower - 1) > 0; }

void CheckTower(Call& call, int32_t tower) {
    const int64_t stars =
        call.db.Find("SELECT sum(stars) FROM tower WHERE player = ?1", call.player).value_or(0);
    if (!IsOpen(call, tower) || stars < RowOf(call, tower).starsForOpen) Call::Refuse("The tower is locked");
}

int32_t DrawSeed() {
    static std::random_device random;
    return std::uniform_int_distribution<int32_t>(1, std::numeric_limits<int32_t>::max())(random);
}

void WritePlaces(JsonWriter& writer, const std::vector<Place>& places) {
    writer.StartArray();
    for (const Place& place : places) {
        WriteObject(writer, [&] {
            WriteProperty(writer, "id", place.id);
            WriteProperty(writer, "x", place.position.X.RawValue);
            WriteProperty(writer, "y", place.position.Y.RawValue);
        });
    }
    writer.EndArray();
}

std::vector<Place> ReadPlaces(const JsonValue& data) {
    std::vector<Place> places;
    GetArray(data, [&](JsonValue hero) {
        places.push_back(
            {std::string(hero["id"].AsString()),
             {battle::FP::FromRaw(hero["x"].AsLong()), battle::FP::FromRaw(hero["y"].AsLong())}});
    });
    return places;
}

void GetGameInfo(Call& call) {
    if (call.Text("gameType") != "campaign") Call::Refuse("This mode isn't served yet");
    const int32_t tower = TowerOf(call, call.Text("questID"));
    CheckTower(call, tower);
    bool isNew = true;
    GetBool(call.request, "update", isNew);
    const char* const store = isNew ? "INSERT OR REPLACE INTO seeds (player, tower, seed, gameSeed) "
                                      "VALUES (?1, ?2, ?3, ?4)"
                                    : "INSERT OR IGNORE INTO seeds (player, tower, seed, gameSeed) "
                                      "VALUES (?1, ?2, ?3, ?4)";
    call.db.Run(store, call.player, tower, DrawSeed(), DrawSeed());
    call.db.Each(
        "SELECT seed, gameSeed FROM seeds WHERE player = ?1 AND tower = ?2",
        [&](const Row& row) {
            WriteProperty(call.reply, "seed", row.Number(0));
            WriteProperty(call.reply, "gameSeed", row.Number(1));
        },
        call.player, tower);
    WriteProperty(call.reply, "questInfo", RowOf(call, tower).level);
    const auto last = call.db.Find<std::string>(
        "SELECT places FROM battle WHERE player = ?1 ORDER BY id DESC LIMIT 1", call.player);
    const base::JsonDocument places(last.value_or("[]"));
    call.reply.Name("heroes");
    WriteJson(call.reply, places.Root());
}

std::string WriteRoster(const battle::Configs& heroes) {
    JsonWriter writer;
    battle::ReplayInfo::SerializeHeroes(writer, "agent", heroes);
    return writer.ToString();
}

void BeginQuest(Call& call) {
    const int32_t tower = TowerOf(call, call.Text("questID"));
    CheckTower(call, tower);
    const auto heroes = call.request.Find("heroes", base::JsonType::Array);
    if (!heroes) Call::Refuse("The squad is missing");
    Start start;
    start.level = RowOf(call, tower).level;
    start.heroes = ReadHeroes(call);
    start.places = ReadPlaces(*heroes);
    CheckPlaces(start);
    call.db.Each(
        "SELECT seed, gameSeed FROM seeds WHERE player = ?1 AND tower = ?2",
        [&](const Row& row) {
            start.seed = static_cast<int32_t>(row.Number(0));
            start.gameSeed = static_cast<int32_t>(row.Number(1));
        },
        call.player, tower);
    if (start.seed == 0) Call::Refuse("The battle wasn't asked for");
    JsonWriter places;
    WritePlaces(places, start.places);
    call.db.Run(
        "INSERT INTO battle (player, tower, level, seed, gameSeed, heroes, places, time) "
        "VALUES (?1, ?2, ?3, ?4, ?5, ?6, ?7, ?8)",
        call.player, tower, start.level, start.seed, start.gameSeed, WriteRoster(start.heroes),
        places.ToString(), call.ServerTime());
    WriteProperty(call.reply, "gameID", std::to_string(call.db.LastRow()));
}

struct Begun {
    int64_t id = 0;
    int32_t tower = 0;
    Start start;
};

Begun FindBegun(Call& call) {
    Begun begun;
    const std::string id = call.Text("gameID");
    call.db.Each(
        "SELECT id, tower, level, seed, gameSeed, heroes, places FROM battle "
        "WHERE CAST(id AS TEXT) = ?1 AND player = ?2 AND stars IS NULL",
        [&](const Row& row) {
            begun.id = row.Number(0);
            begun.tower = static_cast<int32_t>(row.Number(1));
            begun.start.level = row.Text(2);
            begun.start.seed = static_cast<int32_t>(row.Number(3));
            begun.start.gameSeed = static_cast<int32_t>(row.Number(4));
            const base::JsonDocument heroes(row.Text(5));
            begun.start.heroes = battle::ReplayInfo::DeserializeSquad(heroes.Root());
            const base::JsonDocument places(row.Text(6));
            begun.start.places = ReadPlaces(places.Root());
        },
        id, call.player);
    if (begun.id == 0 || std::to_string(begun.tower) != call.Text("questID"))
        Call::Refuse("There is no such battle to complete");
    return begun;
}

void WriteQuest(Call& call, JsonWriter& writer, int32_t tower) {
    const Tower& row = RowOf(call, tower);
    const int32_t stars = StarsOf(call, tower);
    WriteObject(writer, [&] {
        WriteProperty(writer, "id", std::to_string(tower));
        WriteProperty(writer, "name", std::to_string(tower));
        WriteProperty(writer, "type", 0);
        WriteProperty(writer, "state", stars > 0 ? "COMPLETE" : "OPEN");
        WriteProperty(writer, "completionStatus", stars);
        WriteProperty(writer, "starsForOpen", row.starsForOpen);
        WriteObject(writer, "public", [&] { WriteProperty(writer, "heroesLimit", row.heroesLimit); });
    });
}

// Each star is paid for once.
void PayStars(Call& call, int64_t battle, int32_t tower, int32_t stars) {
    const int32_t before = StarsOf(call, tower);
    const int32_t won = std::max(stars - before, 0);
    const Tower& row = RowOf(call, tower);
    const Money reward{.gold = row.gold * won / maxStars, .stars = won, .exp = row.exp * won / maxStars};
    WriteObject(call.reply, "reward", [&] { WriteMoney(call.reply, reward); });
    if (won == 0) return;
    WriteObject(call.reply, "rewardAD", [&] { WriteProperty(call.reply, "gold", reward.gold); });
    call.db.Run("UPDATE battle SET adGold = ?2 WHERE id = ?1", battle, reward.gold);
    call.db.Run("INSERT OR REPLACE INTO tower (player, number, stars) VALUES (?1, ?2, ?3)", call.player,
                tower, stars);
    Pay(call, reward);
    call.Did(Deed::StarsWon, won);
    call.Changed("quests");
    if (before == 0 && tower < std::ssize(call.tables.towers))
        WriteArray(call.reply, "newQuests", [&] { WriteQuest(call, call.reply, tower + 1); });
}

// Without a battle, for testers.
void CompleteUnfought(Call& call, const Begun& begun) {
    const int64_t stars = call.Number("completionStatus");
    if (stars < 0 || stars > maxStars) Call::Refuse("So many stars there aren't");
    call.db.Run("UPDATE battle SET stars = ?2 WHERE id = ?1", begun.id, stars);
    PayStars(call, begun.id, begun.tower, static_cast<int32_t>(stars));
}

void LogResult(Call& call, const Begun& begun, const Result& result, int64_t milliseconds) {
    const int32_t claimed = GetInt(call.request, "completionStatus", int32_t{-1});
    base::LogInfo(
        fmt::format("{} CompleteQuest {}: {}, {} stars{}, {} kills, hash {:016x}, fought again in {} ms",
                    call.player, begun.tower, result.stars > 0 ? "won" : "lost", result.stars,
                    claimed == result.stars ? "" : fmt::format(" (the client says {})", claimed),
                    result.statistics.killedMobsCount, result.hash, milliseconds));
}

// The step of the tutorial that a win earns comes with it.
void RecordTutorialStep(Call& call) {
    GetIntValue(call.request, "tooltips", [&](int32_t step) {
        call.db.Run("UPDATE player SET tooltips = max(tooltips, ?2) WHERE id = ?1", call.player, step);
        call.Changed("tooltips");
    });
}

void CompleteQuest(Call& call) {
    const Begun begun = FindBegun(call);
    bool isDebug = false;
    GetBool(call.request, "debug", isDebug);
    const std::string log = call.Text("replay");
    const bool isAdministrator =
        call.db.Find("SELECT role FROM player WHERE id = ?1", call.player).value_or(0) == 1;
    if (log.empty() && isDebug && isAdministrator) return CompleteUnfought(call, begun);

    // A restart shares the seeds: the same commands are the same battle then.
    const std::string logHash = HashToken(log);
    const bool isKnown = call.db
                             .Find(
                                 "SELECT id FROM battle WHERE player = ?1 AND tower = ?2 AND seed = ?3 AND "
                                 "gameSeed = ?4 AND log = ?5",
                                 call.player, begun.tower, begun.start.seed, begun.start.gameSeed, logHash)
                             .has_value();
    if (isKnown) Call::Refuse("This battle was counted already");

    const auto before = std::chrono::steady_clock::now();
    const Result result = FightAgain(begun.start, log, call.Text("replayInfo"));
    const auto taken = std::chrono::steady_clock::now() - before;
    LogResult(call, begun, result, std::chrono::duration_cast<std::chrono::milliseconds>(taken).count());

    call.db.Run("UPDATE battle SET stars = ?2, log = ?3, record = ?4 WHERE id = ?1", begun.id, result.stars,
                logHash, CompressToString(result.record));
    PayStars(call, begun.id, begun.tower, result.stars);
    call.Did(Deed::EnemiesKilled, result.statistics.killedMobsCount);
    if (result.stars > 0) RecordTutorialStep(call);
}

void CompleteQuestAD(Call& call) {
    const int32_t tower = TowerOf(call, call.Text("questID"));
    const auto battle = call.db.Find(
        "SELECT id FROM battle WHERE player = ?1 AND tower = ?2 AND adGold > 0 ORDER BY id DESC LIMIT 1",
        call.player, tower);
    if (!battle) Call::Refuse("There is no win to add to");
    const Money reward{.gold =
                           call.db.Find<int32_t>("SELECT adGold FROM battle WHERE id = ?1", *battle).value()};
    call.db.Run("UPDATE battle SET adGold = 0 WHERE id = ?1", *battle);
    WriteObject(call.reply, "reward", [&] { WriteMoney(call.reply, reward); });
    Pay(call, reward);
}

struct Stored {
    std::string id;
    std::string player;
    std::string tower;
    std::string level;
    std::string record;
};

Stored ReadStored(const Row& row) {
    return {row.Text(0), row.Text(1), row.Text(2), row.Text(3), DecompressToString(row.Text(4))};
}

Stored FindStored(Call& call) {
    std::optional<Stored> stored;
    call.db.Each(
        "SELECT id, player, tower, level, record FROM battle WHERE CAST(id AS TEXT) = ?1 AND record IS NOT "
        "NULL",
        [&](const Row& row) { stored = ReadStored(row); }, call.Text("replayID"));
    if (!stored) Call::Refuse("There is no such battle");
    return *stored;
}

void WriteRecord(JsonWriter& writer, const Stored& stored, bool hasLog) {
    using battle::ReplayInfo;
    WriteProperty(writer, ReplayInfo::ReplayIdKey, stored.id);
    WriteProperty(writer, ReplayInfo::QuestIdKey, stored.tower);
    WriteProperty(writer, ReplayInfo::ProfileIdKey, stored.player);
    WriteProperty(writer, ReplayInfo::GameIdKey, stored.id);
    const base::JsonDocument record(stored.record);
    for (const auto [name, value] : record.Root().Members()) {
        const bool isId = name == ReplayInfo::QuestIdKey || name == ReplayInfo::ProfileIdKey ||
                          name == ReplayInfo::GameIdKey;
        if (isId || (name == ReplayInfo::ReplayKey && !hasLog)) continue;
        writer.Name(name);
        WriteJson(writer, value);
    }
}

void WriteLevel(JsonWriter& writer, const Stored& stored) {
    const base::JsonDocument level(DecompressToString(stored.level));
    writer.Name(battle::ReplayInfo::QuestInfoKey);
    WriteJson(writer, level.Root());
}

void GetSavedReplay(Call& call) {
    const Stored stored = FindStored(call);
    WriteObject(call.reply, "replay", [&] {
        WriteRecord(call.reply, stored, true);
        WriteLevel(call.reply, stored);
    });
}

void GetReplay(Call& call) {
    const Stored stored = FindStored(call);
    const base::JsonDocument record(stored.record);
    WriteLevel(call.reply, stored);
    call.reply.Name(battle::ReplayInfo::ReplayKey);
    WriteJson(call.reply, record.Root()[battle::ReplayInfo::ReplayKey]);
    WriteProperty(call.reply, "questId", stored.tower);
}

// Who is stuck sees how others won.
void QuestGetHelpReplays(Call& call) {
    const int32_t tower = TowerOf(call, call.Text("questID"));
    WriteArray(call.reply, "list", [&] {
        call.db.Each(
            "SELECT id, player, tower, level, record FROM battle WHERE tower = ?1 AND stars = ?2 AND "
            "record IS NOT NULL ORDER BY id DESC LIMIT 3",
            [&](const Row& row) {
                WriteObject(call.reply, [&] { WriteRecord(call.reply, ReadStored(row), false); });
            },
            tower, maxStars);
    });
}

void WriteQuests(Call& call, JsonWriter& writer) {
    writer.StartArray();
    for (int32_t tower = 1; tower <= std::ssize(call.tables.towers) && IsOpen(call, tower); tower++)
        WriteQuest(call, writer, tower);
    writer.EndArray();
}

void WriteNone(Call&, JsonWriter& writer) {
    writer.StartArray();
    writer.EndArray();
}

}  // namespace

const Family campaign{
    .name = "campaign",
    .schema =
        {"CREATE TABLE tower (player INTEGER NOT NULL, number INTEGER NOT NULL, stars INTEGER NOT NULL, "
         "PRIMARY KEY (player, number))",
         "CREATE TABLE seeds (player INTEGER NOT NULL, tower INTEGER NOT NULL, seed INTEGER NOT NULL, "
         "gameSeed INTEGER NOT NULL, PRIMARY KEY (player, tower))",
         // Stars are NULL until it is completed. Of the log only the hash is compared.
         "CREATE TABLE battle (id INTEGER PRIMARY KEY AUTOINCREMENT, player INTEGER NOT NULL, "
         "tower INTEGER NOT NULL, level TEXT NOT NULL, seed INTEGER NOT NULL, gameSeed INTEGER NOT NULL, "
         "heroes TEXT NOT NULL, places TEXT NOT NULL, time INTEGER NOT NULL, stars INTEGER, log TEXT, "
         "record TEXT, adGold INTEGER NOT NULL DEFAULT 0)",
         "CREATE INDEX battleOfPlayer ON battle (player, tower)",
         "CREATE INDEX battleOfTower ON battle (tower, stars)"},
    .members = {{"quests", WriteQuests}},
    .document = {{"questsLocks", WriteNone}, {"campaignBosses", WriteNone}},
    .commands = {{"GetGameInfo", GetGameInfo},
                 {"BeginQuest", BeginQuest},
                 {"CompleteQuest", CompleteQuest},
                 {"CompleteQuestAD", CompleteQuestAD},
                 {"GetReplay", GetReplay},
                 {"GetSavedReplay", GetSavedReplay},
                 {"QuestGetHelpReplays", QuestGetHelpReplays}},
};

}  // namespace server
