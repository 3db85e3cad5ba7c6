/*
 * Carries a battle from its seeds to a stored result, with the database keeping the state between
 * commands. GetGameInfo stores a pair of seeds, BeginBattle copies them into a row of "fight"
 * together with the setup and the squad, and FindBattle or FindLastBattle turns that row back into
 * a Battle. Judge then simulates it from the client's log, and EndBattle stores the stars, which
 * mark the row as finished. The order matters: BeginBattle refuses without seeds, and the two
 * finders skip rows that already have stars.
 */
#include "server/commands/Battles.h"

#include <fmt/format.h>

#include <algorithm>
#include <chrono>
#include <limits>

#include "base/diagnostics/Log.h"
#include "base/json/JsonDocument.h"
#include "base/serialization/Compressor.h"
#include "battle/characters/EntityConfig.h"
#include "battle/levels/ReplayInfo.h"
#include "server/LogText.h"
#include "server/commands/Boosters.h"
#include "server/commands/Families.h"
#include "server/commands/Heroes.h"
#include "server/commands/Talents.h"

// Starts and finishes the battles of all modes. The family of each mode defines what its battles are built
// from, and what they bring.

namespace server {

using base::JsonValue;
using base::JsonWriter;
using base::Compressor::CompressToString;
using base::Compressor::DecompressToString;
using battle::GameType;

namespace {

// Writes the raw fixed-point numbers, so that ReadPlaces restores exactly the same positions.
// Rounded decimals could make the second simulation run differently from the first.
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

// Reads both the squad in a request and the places stored by WritePlaces, so the two must keep the
// same member names. Other members, such as the skin in a request, are passed over here.
std::vector<Place> ReadPlaces(const JsonValue& data) {
    std::vector<Place> places;
    GetArray(data, [&](JsonValue hero) {
        places.push_back(
            {std::string(hero["id"].AsString()),
             {battle::FP::FromRaw(hero["x"].AsLong()), battle::FP::FromRaw(hero["y"].AsLong())}});
    });
    return places;
}

// Sets the heroes' skins, which the client sends with their positions.
void PutOnSkins(Call& call, const JsonValue& places, const battle::Configs& heroes) {
    GetArray(places, [&](JsonValue place) {
        std::string skin;
        GetString(place, "skin", skin);
        // A place without a skin leaves the hero as ReadHeroes returned it.
        if (skin.empty()) return;
        for (const auto& hero : heroes) {
            // The request is matched to the squad by id, not by index, so its order doesn't matter
            // here.
            if (hero->GetGuid() != place["id"].AsString()) continue;
            if (!HasSkin(call, *hero, skin)) Call::Refuse("The hero has no such skin");
            hero->SetSkinName(skin);
        }
    });
}

// Adds the player's talents to a battle's record. They apply in every mode.
std::string AddTalents(Call& call, const std::string& record) {
    using battle::ReplayInfo;
    JsonWriter writer;
    WriteObject(writer, [&] {
        const base::JsonDocument document(record);
        for (const auto [name, value] : document.Root().Members()) {
            // Both keys are left out of the copy, so the talents written below are the only game
            // data in the new record and the key doesn't appear twice.
            if (name == ReplayInfo::GameDataKey || name == ReplayInfo::GameData1Key) continue;
            writer.Name(name);
            CopyValue(writer, value);
        }
        writer.Name(ReplayInfo::GameDataKey);
        WriteMember(call, writer, ReplayInfo::GameDataKey);
    });
    return writer.ToString();
}

// Produces the text for the column "heroes", which ReadBattle later turns back into a squad by
// DeserializeSquad.
std::string WriteRoster(const battle::Configs& heroes) {
    JsonWriter writer;
    battle::ReplayInfo::SerializeHeroes(writer, "agent", heroes);
    return writer.ToString();
}

// Returns the quest under which the last squad is stored. Empty if the quest shares the squad of its mode.
std::string_view SquadOf(const Setup& setup, std::string_view quest) {
    // The empty quest is the key of the shared row in lastSquad. WriteLastPlaces falls back to
    // that row when a quest has none of its own.
    return setup.hasOwnSquad ? quest : std::string_view();
}

// Replies with the seeds, the level and the last squad for a battle that may follow. The mode
// prepares the quest before any seeds are touched, so a quest that it refuses leaves the stored
// seeds as they were.
void GetGameInfo(Call& call) {
    const auto type = base::EnumFromName<GameType>(call.Text("gameType"));
    const Family::Mode* const mode = type ? FindMode(call.world, *type) : nullptr;
    if (!mode) Call::Refuse("There is no such mode");
    std::string quest;
    GetString(call.request, "questID", quest);
    const Setup setup = mode->prepare(call, quest);

    // New seeds are the default. If the request sets "update" to false, the stored pair survives
    // and is sent again, which gives a restarted battle the same seeds.
    bool isNew = true;
    GetBool(call.request, "update", isNew);
    if (isNew)
        call.db.Run("DELETE FROM drawnSeeds WHERE player = ?1 AND mode = ?2 AND quest = ?3", call.player,
                    base::EnumName(*type), quest);
    const int32_t seed = DrawSeed(call), gameSeed = DrawSeed(call);
    // The primary key allows one pair per player, mode and quest. If a pair was kept above, this
    // insert is ignored and the numbers just drawn are dropped, so the reply has to read the table
    // instead of using them.
    call.db.Run(
        "INSERT OR IGNORE INTO drawnSeeds (player, mode, quest, seed, gameSeed) VALUES (?1, ?2, ?3, ?4, ?5)",
        call.player, base::EnumName(*type), quest, seed, gameSeed);
    call.db.Each(
        "SELECT seed, gameSeed FROM drawnSeeds WHERE player = ?1 AND mode = ?2 AND quest = ?3",
        [&](const Row& row) {
            WriteProperty(call.reply, "seed", row.Number(0));
            WriteProperty(call.reply, "gameSeed", row.Number(1));
        },
        call.player, base::EnumName(*type), quest);
    if (!setup.level.empty()) WriteProperty(call.reply, "questInfo", setup.level);
    call.reply.Name("heroes");
    WriteLastPlaces(call, call.reply, *type, SquadOf(setup, quest));
}

void LogSquad(Call& call, std::string_view quest, const Start& start) {
    std::string squad;
    for (const Place& place : start.places) {
        // Four significant digits are enough for reading the log: 12.3456 appears as 12.35. The
        // exact values are in the column "places".
        squad += fmt::format("{}{} {:.4g} {:.4g}", squad.empty() ? "" : ", ", place.id,
                             place.position.X.AsFloat(), place.position.Y.AsFloat());
    }
    base::LogInfo(fmt::format("{} {} {}: {}", call.player, call.Text("cmd"), quest, squad));
}

// ReadBattle addresses these columns by index, so a new one belongs at the end or all indexes
// after it shift. The trailing space separates the text from the condition that Find appends.
constexpr std::string_view selectBattle =
    "SELECT id, mode, quest, level, setup, seed, gameSeed, energyX3, heroes, places FROM fight ";

// Rebuilds the state in which BeginBattle stored the battle. Judge relies on it, because the
// squad, seeds and setup must be those of the start and not what the player has by now.
Battle ReadBattle(const Row& row) {
    Battle battle{.id = row.Number(0), .quest = row.Text(2)};
    Start& start = battle.start;
    // A name that isn't in the enum becomes "unknown" instead of failing, so the row can still be
    // read.
    start.mode = base::EnumFromName<GameType>(row.Text(1)).value_or(GameType::unknown);
    start.setup = {row.Text(3), row.Text(4)};
    start.seed = static_cast<int32_t>(row.Number(5));
    start.gameSeed = static_cast<int32_t>(row.Number(6));
    // BeginBattle stores a boolean here, whose 0 and 1 match None and Active. TakeEnergyX3 later
    // writes the value of Used, so the order of the enum's values must not change.
    battle.energyX3 = static_cast<EnergyX3>(row.Number(7));
    const base::JsonDocument heroes(row.Text(8));
    start.heroes = battle::ReplayInfo::DeserializeSquad(heroes.Root());
    const base::JsonDocument places(row.Text(9));
    start.places = ReadPlaces(places.Root());
    return battle;
}

// Runs the common query with a condition. The player is bound as ?1, so each condition has to test
// it, and the further values start at ?2.
template <class... Values>
Battle Find(Call& call, std::string_view condition, const Values&... values) {
    std::optional<Battle> battle;
    call.db.Each(
        std::string(selectBattle) + std::string(condition),
        [&](const Row& row) {
            // Keeps the first row and ignores the rest, so the order in the condition decides
            // which battle is returned.
            if (!battle) battle = ReadBattle(row);
        },
        call.player, values...);
    if (!battle) Call::Refuse("There is no such battle to complete");
    return *std::move(battle);
}

// Reads a result claimed by a tester, whose battle may be cut short and then can't be simulated again.
std::optional<Result> ReadClaim(Call& call) {
    bool isDebug = false;
    GetBool(call.request, "debug", isDebug);
    // Without the debug flag there is no claim, and Judge goes on to simulate the battle.
    if (!isDebug) return std::nullopt;
    // An empty optional also differs from 1, so a player without a row is refused too.
    if (call.db.Find("SELECT role FROM player WHERE id = ?1", call.player) != 1)
        Call::Refuse("Only administrators may report a result without a replay");
    const Result result = ReadResult(call.request);
    constexpr int32_t most = 1'000'000;
    // Both ends of each range are allowed: 3 stars pass, 4 or -1 are refused. Gold is a
    // percentage, by which CompleteBonus multiplies the gold of a slot, so 100 pays out the whole
    // slot and no more.
    const std::pair<int32_t, int32_t> limits[] = {{result.stars, 3},         {result.gold, 100},
                                                  {result.damage, most},     {result.distance, most},
                                                  {result.checkpoint, most}, {result.continues, 1}};
    for (const auto& [value, limit] : limits)
        if (value < 0 || value > limit) Call::Refuse("A number of the reported result is out of range");
    return result;
}

// Pads the hash with zeros to 16 digits: 255 becomes "00000000000000ff". EndBattle stores this
// text and IsKnown compares it, so with another format battles stored earlier would no longer be
// recognized.
std::string WriteHash(const Result& result) { return fmt::format("{:016x}", result.hash); }

// Survival is described by the distance reached, because it can be reported while still going on.
// In the other modes, zero stars mean a defeat, the same test by which EndBattle counts victories.
std::string Describe(const Battle& battle, const Result& result) {
    if (battle.start.mode == GameType::survival) {
        return fmt::format("{}, {} m, checkpoint {}, {} continues", result.isComplete ? "over" : "on its way",
                           result.distance, result.checkpoint, result.continues);
    }
    return fmt::format("{}, {} stars", result.stars > 0 ? "won" : "lost", result.stars);
}

// Returns text like "battle 12, campaign 5, version 1.3".
std::string Describe(Call& call, const Battle& battle) {
    const auto version = call.db.Find<std::string>("SELECT version FROM player WHERE id = ?1", call.player);
    const std::string quest = battle.quest.empty() ? "" : " " + battle.quest;
    return fmt::format("battle {}, {}{}, version {}", battle.id, base::EnumName(battle.start.mode), quest,
                       LogWord(version.value_or("")));
}

void LogResult(Call& call, const Battle& battle, const Result& result, int64_t milliseconds) {
    base::LogInfo(fmt::format("{} {} {}: {}, {} kills, {} spells, hash {}, fought again in {} ms",
                              call.player, call.Text("cmd"), battle.quest, Describe(battle, result),
                              result.statistics.killedMobsCount, result.statistics.spellCastCount,
                              WriteHash(result), milliseconds));
    // What the client claims about the battle is only compared and logged. The simulated result is
    // the one that Judge returns.
    const std::string differences = FindDifferences(call.request, result);
    if (!differences.empty())
        base::LogWarning(fmt::format("{} {}: {} reports {}", call.player, call.Text("cmd"),
                                     Describe(call, battle), differences));
}

// Simulates the battle again. If that fails, the log tells which battle and client it was.
Result Fight(Call& call, const Battle& battle, const Start& start) {
    // Both texts are read before the try block, so an error in reading them isn't reported as a
    // failed simulation.
    const std::string log = call.Text("replay"), record = call.Text("replayInfo");
    try {
        return FightAgain(start, log, record);
    } catch (const std::exception& error) {
        // The new exception keeps only the message of the old one, so callers can't tell the
        // original type any more.
        throw std::runtime_error(fmt::format("{}: {}", Describe(call, battle), error.what()));
    }
}

// Sorts the positions in the order of the squad. For adventures, only the request contains that order.
void SortPlaces(std::vector<Place>& places, const JsonValue& request) {
    std::vector<std::string> order;
    GetArray(request, "heroes", [&](JsonValue hero) { order.emplace_back(hero["id"].AsString()); });
    // The sort key is the iterator at which the id stands in the request. Ids that are missing
    // there get the end iterator and go last, in their former order: with the order b, a, the
    // places a, c, b become b, a, c.
    std::ranges::stable_sort(places, {},
                             [&](const Place& place) { return std::ranges::find(order, place.id); });
}

// Deletes the oldest unfinished battles, so that abandoned ones don't pile up.
void ForgetOlderBattles(Call& call, GameType mode) {
    constexpr int32_t most = 10;
    // In SQLite, a limit of -1 means no limit, so the subquery returns all unfinished battles
    // after the newest ten. With twelve of them, the two with the lowest ids are deleted.
    call.db.Run(
        "DELETE FROM fight WHERE id IN (SELECT id FROM fight WHERE player = ?1 AND mode = ?2 "
        "AND stars IS NULL ORDER BY id DESC LIMIT -1 OFFSET ?3)",
        call.player, base::EnumName(mode), most);
}

// Clears the data for replays, which takes by far the most space. The battle itself still counts.
constexpr std::string_view emptyFight =
    "UPDATE fight SET record = NULL, level = '', setup = '{}', heroes = '[]', places = '[]', details = '{}' ";

// Clears the replays of all but the player's newest battles, which lists show.
void ForgetOlderRecords(Call& call) {
    constexpr int32_t most = 100;
    // The subquery finds the 101st newest battle that has a record, and this one and all older
    // ones are cleared. With 100 records or fewer it yields NULL, the comparison isn't true for
    // any row, and nothing changes.
    call.db.Run(
        std::string(emptyFight) +
            "WHERE player = ?1 AND record IS NOT NULL AND id <= (SELECT id FROM fight WHERE player = ?1 "
            "AND record IS NOT NULL ORDER BY id DESC LIMIT 1 OFFSET ?2)",
        call.player, most);
}

// Whether this battle was counted before. A restarted battle has the same seeds, so the same commands lead to
// the same state. The setup isn't compared, because it also contains the players' names.
bool IsKnown(Call& call, const Battle& battle, const Result& result) {
    // The battle being judged doesn't find itself, because its state stays NULL until EndBattle
    // stores the hash.
    return call.db
        .Find("SELECT id FROM fight WHERE player = ?1 AND state = ?2 AND seed = ?3 AND gameSeed = ?4",
              call.player, WriteHash(result), battle.start.seed, battle.start.gameSeed)
        .has_value();
}

// Removes the player's activation and marks the battle as its user. Both belong together: if the
// same battle is judged again, the mark lets it keep the booster and prevents a second activation
// from being taken.
void TakeEnergyX3(Call& call, const Battle& battle) {
    UseEnergyX3(call, battle.start.mode);
    call.db.Run("UPDATE fight SET energyX3 = ?2 WHERE id = ?1", battle.id,
                static_cast<int32_t>(EnergyX3::Used));
}

}  // namespace

// Starts at 1, because BeginBattle takes a seed of 0 as a sign that none was drawn.
int32_t DrawSeed(Call& call) {
    return static_cast<int32_t>(call.Draw(1, std::numeric_limits<int32_t>::max()));
}

// Prefers the squad of the quest over the shared one of the mode. The empty text sorts before any
// other, so in descending order the row of the quest comes first if it exists. Without any row, an
// empty array is written.
void WriteLastPlaces(Call& call, JsonWriter& writer, GameType mode, std::string_view quest) {
    const auto last = call.db.Find<std::string>(
        "SELECT places FROM lastSquad WHERE player = ?1 AND mode = ?2 AND quest IN (?3, '') "
        "ORDER BY quest DESC LIMIT 1",
        call.player, base::EnumName(mode), quest);
    const base::JsonDocument places(last.value_or("[]"));
    CopyValue(writer, places.Root());
}

// Without a mode, the pattern "%" matches every mode. The result is empty if the player has no
// such squad yet.
std::vector<std::string> LastSquad(Call& call, std::optional<GameType> mode) {
    // Each battle replaces its row, so the newest one has the highest rowid.
    const auto last = call.db.Find<std::string>(
        "SELECT places FROM lastSquad WHERE player = ?1 AND mode LIKE ?2 AND quest = '' "
        "ORDER BY rowid DESC LIMIT 1",
        call.player, mode ? base::EnumName(*mode) : "%");
    const base::JsonDocument places(last.value_or("[]"));
    std::vector<std::string> heroes;
    for (Place& place : ReadPlaces(places.Root())) heroes.push_back(std::move(place.id));
    return heroes;
}

// Checks and collects everything before the first write, so a refused squad leaves no row behind.
// The mode must be registered by some family, because the result of FindMode is used without a
// test for null.
int64_t BeginBattle(Call& call, GameType mode, const std::string& quest) {
    const auto heroes = call.request.Find("heroes", base::JsonType::Array);
    if (!heroes) Call::Refuse("The squad is missing");
    Start start{.mode = mode,
                .setup = FindMode(call.world, mode)->prepare(call, quest),
                .hasEnergyX3 = HasEnergyX3(call, mode),
                .heroes = ReadHeroes(call),
                .places = ReadPlaces(*heroes)};
    // The talents are stored with the battle, so a change to them between its start and its end
    // doesn't alter the setup that Judge gets.
    start.setup.record = AddTalents(call, start.setup.record);
    // This has to happen before WriteRoster below, or the stored squad would lack the chosen
    // skins.
    PutOnSkins(call, *heroes, start.heroes);
    CheckPlaces(start);
    // Some seeds are stored without a quest, because GetGameInfo doesn't name one for all modes.
    call.db.Each(
        "SELECT seed, gameSeed FROM drawnSeeds WHERE player = ?1 AND mode = ?2 AND quest IN (?3, '')",
        [&](const Row& row) {
            start.seed = static_cast<int32_t>(row.Number(0));
            start.gameSeed = static_cast<int32_t>(row.Number(1));
        },
        call.player, base::EnumName(mode), quest);
    // The seed keeps its initial 0 if the query found no row.
    if (start.seed == 0) Call::Refuse("The client has to send GetGameInfo before it begins the battle");

    JsonWriter places;
    WritePlaces(places, start.places);
    call.db.Run(
        "INSERT INTO fight (player, mode, quest, level, setup, seed, gameSeed, energyX3, heroes, places, "
        "time, version) "
        "VALUES (?1, ?2, ?3, ?4, ?5, ?6, ?7, ?8, ?9, ?10, ?11, (SELECT version FROM player WHERE id = ?1))",
        call.player, base::EnumName(mode), quest, start.setup.level, start.setup.record, start.seed,
        start.gameSeed, start.hasEnergyX3, WriteRoster(start.heroes), places.ToString(), call.ServerTime());
    // The id has to be read before the next insert, which would replace it by the rowid of the
    // lastSquad row.
    const int64_t id = call.db.LastRow();
    // Replacing deletes the old row and adds a new one with a new rowid. Updating it in place
    // would keep the old rowid and spoil the order on which LastSquad relies.
    call.db.Run("INSERT OR REPLACE INTO lastSquad (player, mode, quest, places) VALUES (?1, ?2, ?3, ?4)",
                call.player, base::EnumName(mode), SquadOf(start.setup, quest), places.ToString());
    // Runs after the insert, so the new battle is one of the ten that remain.
    ForgetOlderBattles(call, mode);
    LogSquad(call, quest, start);
    return id;
}

// Compares the player and the mode as well as the id, so the id of someone else's battle or of
// another mode is refused. So is a finished battle, which therefore can't be completed twice.
Battle FindBattle(Call& call, GameType mode, std::string_view id) {
    return Find(call, "WHERE player = ?1 AND mode = ?2 AND id = ?3 AND stars IS NULL", base::EnumName(mode),
                ToId(id));
}

Battle FindLastBattle(Call& call, GameType mode, std::string_view quest) {
    return Find(call,
                "WHERE player = ?1 AND mode = ?2 AND quest = ?3 AND stars IS NULL ORDER BY id DESC LIMIT 1",
                base::EnumName(mode), quest);
}

// Decides what a battle brought. A claim is returned directly, without the simulation, the search
// for duplicates and the use of the booster that follow for all other battles.
Result Judge(Call& call, const Battle& battle) {
    if (const auto claim = ReadClaim(call)) {
        call.LogCommand();
        return *claim;
    }
    const auto before = std::chrono::steady_clock::now();
    // Works on a copy, because the booster and the order of the places are adjusted for the
    // simulation while the caller's battle stays as stored.
    Start start = battle.start;
    // Energy x3 only counts if no other battle has used up the activation since this one began.
    start.hasEnergyX3 = battle.energyX3 == EnergyX3::Used ||
                        (battle.energyX3 == EnergyX3::Active && HasEnergyX3(call, start.mode));
    if (start.mode == GameType::adventure) SortPlaces(start.places, call.request);
    const Result result = Fight(call, battle, start);
    const auto taken = std::chrono::steady_clock::now() - before;
    // Must come before TakeEnergyX3, so that sending the same battle again doesn't cost the player
    // another activation.
    if (IsKnown(call, battle, result)) Call::Refuse("This battle was counted already");
    if (result.usedEnergyX3 && battle.energyX3 != EnergyX3::Used) TakeEnergyX3(call, battle);
    LogResult(call, battle, result, std::chrono::duration_cast<std::chrono::milliseconds>(taken).count());
    return result;
}

// Stores the result in steps: the stars and details, then the hash, then the record.
void EndBattle(Call& call, const Battle& battle, const Result& result, const Summary& summary) {
    JsonWriter details;
    WriteObject(details, [&] {
        const std::pair<const char*, int32_t> numbers[] = {
            {"stars", result.stars},       {"gold", summary.gold},     {"damage", result.damage},
            {"distance", result.distance}, {"rating", summary.rating}, {"level", summary.level}};
        for (const auto& [name, number] : numbers) WriteProperty(details, name, number);
        WriteObject(details, "opponentProfile", [&] { summary.opponent.Serialize(details); });
    });
    // Setting the stars closes the battle: from here on the finders and ForgetOlderBattles, which
    // look for NULL, pass it over.
    call.db.Run("UPDATE fight SET stars = ?2, details = ?3 WHERE id = ?1", battle.id, result.stars,
                details.ToString());
    // Without a hash the state stays NULL. Storing zeros instead would give all such battles the
    // same state.
    if (result.hash != 0)
        call.db.Run("UPDATE fight SET state = ?2 WHERE id = ?1", battle.id, WriteHash(result));
    // Clearing the data leaves the stars and the state in place, so the battle still counts and
    // IsKnown still recognizes it.
    if (result.record.empty()) {
        // Adventures and claimed results can't be replayed, so clear their data.
        call.db.Run(std::string(emptyFight) + "WHERE id = ?1", battle.id);
    } else {
        call.db.Run("UPDATE fight SET record = ?2 WHERE id = ?1", battle.id, CompressToString(result.record));
        // Only a new record can push the number over the limit, so the other branch doesn't need
        // this.
        ForgetOlderRecords(call);
    }
    call.Did(Deed::EnemiesKilled, result.statistics.killedMobsCount);
    // The comparison counts as 1 for a victory and 0 for a defeat, however many stars there are.
    call.Did(Deed::BattlesWon, result.stars > 0);
    EndTalents(call);
}

// The statements of the schema build on each other: "log" is created, filled from the older table
// and renamed to "state" only later, and some indexes are dropped again further down. The partial
// indexes repeat conditions of the queries above, such as "stars IS NULL" for open battles and
// "record IS NOT NULL" for ForgetOlderRecords, so these have to change together.
const Family battles{
    .name = "battles",
    .schema =
        {// "stars" is NULL until the battle is over.
         "CREATE TABLE fight (id INTEGER PRIMARY KEY AUTOINCREMENT, player INTEGER NOT NULL, "
         "mode TEXT NOT NULL, quest TEXT NOT NULL, level TEXT NOT NULL, setup TEXT NOT NULL, "
         "seed INTEGER NOT NULL, gameSeed INTEGER NOT NULL, energyX3 INTEGER NOT NULL DEFAULT 0, "
         "heroes TEXT NOT NULL, places TEXT NOT NULL, time INTEGER NOT NULL, version TEXT, stars INTEGER, "
         "details TEXT NOT NULL DEFAULT '{}', log TEXT, record TEXT, adGold INTEGER NOT NULL DEFAULT 0)",
         // The older table only had battles of the campaign.
         "INSERT INTO fight (id, player, mode, quest, level, setup, seed, gameSeed, heroes, places, time, "
         "stars, log, record, adGold) SELECT id, player, 'campaign', tower, level, '{}', seed, gameSeed, "
         "heroes, places, time, stars, log, record, adGold FROM battle",
         "DROP TABLE battle", "DROP TABLE seeds", "CREATE INDEX fightOfPlayer ON fight (player, mode, quest)",
         "CREATE INDEX fightForQuest ON fight (mode, quest, stars)",
         "CREATE TABLE drawnSeeds (player INTEGER NOT NULL, mode TEXT NOT NULL, quest TEXT NOT NULL, "
         "seed INTEGER NOT NULL, gameSeed INTEGER NOT NULL, PRIMARY KEY (player, mode, quest))",
         // Battles are identified by the hash of their last state, because logs may differ after the end.
         "ALTER TABLE fight RENAME COLUMN log TO state",
         "CREATE INDEX openFight ON fight (time) WHERE stars IS NULL",
         // The heroes' positions in the last battle of a mode, or of a quest with its own squad.
         "CREATE TABLE lastSquad (player INTEGER NOT NULL, mode TEXT NOT NULL, quest TEXT NOT NULL, "
         "places TEXT NOT NULL, PRIMARY KEY (player, mode, quest))",
         "INSERT INTO lastSquad (player, mode, quest, places) SELECT player, mode, '', places FROM fight "
         "WHERE id IN (SELECT max(id) FROM fight WHERE quest NOT LIKE 'c%' GROUP BY player, mode)",
         "DROP INDEX openFight", "CREATE INDEX openFightOfPlayer ON fight (player, mode) WHERE stars IS NULL",
         "CREATE INDEX stateOfFight ON fight (player, state)",
         "CREATE INDEX recordOfPlayer ON fight (player) WHERE record IS NOT NULL",
         // For QuestGetHelpReplays, which looks for won battles.
         "DROP INDEX fightForQuest",
         "CREATE INDEX wonFight ON fight (quest, version) "
         "WHERE mode = 'campaign' AND stars = 3 AND record IS NOT NULL",
         // For a cup that counts all won duels.
         "CREATE INDEX wonDuel ON fight (player, mode) WHERE mode = 'arena' AND stars > 0"},
    .commands = {{"GetGameInfo", GetGameInfo}},
};

}  // namespace server
