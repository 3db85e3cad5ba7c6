#include "server/commands/Survival.h"

#include <fmt/format.h>

#include <algorithm>

#include "server/commands/Accounts.h"
#include "server/commands/Battles.h"
#include "server/commands/Boosters.h"
#include "server/commands/Chests.h"
#include "server/commands/Families.h"
#include "server/commands/Medals.h"
#include "server/commands/Supplies.h"
#include "server/commands/Tournaments.h"

// The survival mode. A run is reported at each checkpoint, and pays for those passed since the last report.
// Runs lead through stages, and then through a new season each week.

namespace server {

using base::JsonWriter;
using battle::GameType;

namespace {

constexpr std::string_view questId = "survival";

// The player's progress. uuid and battleSeed don't change until a run is over or replaced, because the client
// compares them before it resumes the run.
struct March {
    std::string uuid;
    int32_t battleSeed = 0;
    int32_t checkpoint = 0;
    int32_t distance = 0;
    int32_t record = 0;
    // The battle of the open run, or 0, and whether the run has cost a life yet.
    int64_t run = 0;
    bool isPaid = false;
    // When the next life was due at the start of the run. Clients recognise the run by this time.
    int64_t ticketTime = 0;
    // The last paid checkpoint of the run, and the number of continues that the player has paid for.
    int32_t reached = 0;
    int32_t continues = 0;
    int32_t stage = 0;
    // The week in which the season began.
    int64_t season = 0;
    // When the player requested the next run or began it; 0 once a run is over.
    int64_t askTime = 0;
};

void DrawNext(Call& call, March& march) {
    march.uuid = std::to_string(DrawSeed(call));
    march.battleSeed = DrawSeed(call);
}

void Store(Call& call, const March& march) {
    call.db.Run(
        "INSERT OR REPLACE INTO survival (player, uuid, battleSeed, checkpoint, distance, record, run, "
        "isPaid, ticketTime, reached, continues, stage, season, askTime) "
        "VALUES (?1, ?2, ?3, ?4, ?5, ?6, ?7, ?8, ?9, ?10, ?11, ?12, ?13, ?14)",
        call.player, march.uuid, march.battleSeed, march.checkpoint, march.distance, march.record, march.run,
        march.isPaid, march.ticketTime, march.reached, march.continues, march.stage, march.season,
        march.askTime);
    call.Changed("survival");
}

March ReadStored(Call& call) {
    March march;
    call.db.Each(
        "SELECT uuid, battleSeed, checkpoint, distance, record, run, isPaid, ticketTime, reached, continues, "
        "stage, season, askTime FROM survival WHERE player = ?1",
        [&](const Row& row) {
            const auto number = [&](int column) { return static_cast<int32_t>(row.Number(column)); };
            march = {row.Text(0),   number(1),          number(2),     number(3), number(4),
                     row.Number(5), row.Number(6) != 0, row.Number(7), number(8), number(9),
                     number(10),    row.Number(11),     row.Number(12)};
        },
        call.player);
    return march;
}

// Starts a stage. Progress made before no longer counts.
void BeginStage(Call& call, March& march, int32_t stage) {
    march.stage = stage;
    march.season = WeekAt(call.Now());
    march.checkpoint = march.distance = 0;
    march.run = march.askTime = 0;
    DrawNext(call, march);
}

const Survival::Stage& StageOf(Call& call, const March& march) {
    return call.tables.survival.stages[static_cast<size_t>(march.stage)];
}

// Whether the stage now ends at or before the player's checkpoint. A run from there would never end.
bool IsStageShortened(Call& call, const March& march) {
    return march.stage < seasonStage &&
           march.checkpoint >= std::ssize(StageOf(call, march).info.checkpointsInfo) - 1;
}

March ReadMarch(Call& call) {
    March march = ReadStored(call);
    const bool isShortened = IsStageShortened(call, march);
    if (march.uuid.empty() || isShortened) {
        BeginStage(call, march, march.stage + (isShortened ? 1 : 0));
        Store(call, march);
    }
    return march;
}

Setup PrepareRun(Call& call, const std::string& quest) {
    CheckActivity(call, "OPEN_SURVIVAL");
    if (!quest.empty() && quest != questId) Call::Refuse("There is no such run");
    const Survival& rules = call.tables.survival;
    March march = ReadMarch(call);
    march.askTime = call.Now();
    Store(call, march);
    // This request may have ended the old week. Then the client needs the new tournament to build the run.
    call.Changed("survivalTournament");
    JsonWriter record;
    WriteObject(record, [&] {
        WriteProperty(record, "questType", base::EnumName(GameType::survival));
        WriteProperty(record, "battleSeed", march.battleSeed);
        WriteProperty(record, "checkpoint", march.checkpoint);
        WriteProperty(record, "survivalType", IsInSurvivalTournament(call) ? 1 : 0);
        WriteProperty(record, "gemResurrect", rules.continues > 0);
        WriteObject(record, "boosters", [&] { WriteMembers(record, call.tables.boosters.survival); });
        WriteObject(record, "survival", [&] { WriteMembers(record, StageOf(call, march).checkpoints); });
    });
    return {rules.level, record.ToString()};
}

// Whether both are the same run, whose start a client reports again if the reply was lost.
bool IsSameRun(Call& call, int64_t run, int64_t other) {
    return call.db
        .Find(
            "SELECT f.id FROM fight f JOIN fight o ON o.seed = f.seed AND o.gameSeed = f.gameSeed "
            "WHERE f.id = ?1 AND o.id = ?2",
            run, other)
        .has_value();
}

void SurvivalBegin(Call& call) {
    if (call.Text("id") != questId) Call::Refuse("There is no such run");
    March march = ReadMarch(call);
    const int64_t before = march.run;
    // Checkpoints that were paid in an open run aren't paid again in the run that replaces it.
    if (before == 0) march.reached = march.checkpoint;
    march.run = BeginBattle(call, GameType::survival, std::string(questId));
    // Otherwise another device would resume the replaced run, whose reports are refused.
    if (before != 0 && !IsSameRun(call, march.run, before)) march.uuid = std::to_string(DrawSeed(call));
    // The run belongs to this season even if that has just ended, before the client was told.
    march.askTime = std::min(call.Now(), EndOfWeek(march.season) - 1);
    march.isPaid = false;
    march.ticketTime = ReadStock(call, Good::survivalLives).nextReturn;
    march.continues = 0;
    Store(call, march);
    WriteProperty(call.reply, "gameID", std::to_string(march.run));
}

void TakeCosts(Call& call, March& march, const Result& result) {
    const Survival& rules = call.tables.survival;
    if (!std::exchange(march.isPaid, true)) TakeOne(call, Good::survivalLives);
    for (; march.continues < result.continues; march.continues++)
        Charge(call, rules.continuePrice, "a continue");
}

void PayCheckpoints(Call& call, March& march, const Result& result) {
    const auto& checkpoints = StageOf(call, march).info.checkpointsInfo;
    const int32_t before = march.reached;
    const int32_t last = std::min(result.checkpoint, static_cast<int32_t>(std::ssize(checkpoints)) - 1);
    Money sum;
    WriteArray(call.reply, "rewards", [&] {
        for (; march.reached < last; march.reached++) {
            const battle::CheckpointInfo& passed = checkpoints[static_cast<size_t>(march.reached) + 1];
            const Money reward{.gold = passed.gold, .gems = passed.gems, .stars = passed.stars};
            WriteObject(call.reply, [&] { WriteMoney(call.reply, reward); });
            sum.gold += reward.gold;
            sum.gems += reward.gems;
            sum.stars += reward.stars;
            if (passed.chest >= 0)
                call.db.Run("INSERT INTO survivalChest (player, type) VALUES (?1, ?2)", call.player,
                            passed.chest);
        }
    });
    if (march.reached == before) return;
    Pay(call, sum, fmt::format("stage {}, checkpoints {} to {}", march.stage, before + 1, march.reached));
    call.Did(Deed::StarsWon, sum.stars);
}

void EndRun(Call& call, March& march, const Battle& battle, const Result& result) {
    EndBattle(call, battle, result, {});
    march.record = std::max(march.record, result.distance);
    const battle::SurvivalInfo& info = StageOf(call, march).info;
    const bool isPassed = march.reached == std::ssize(info.checkpointsInfo) - 1;
    if (isPassed && march.stage < seasonStage) return BeginStage(call, march, march.stage + 1);
    // Continue from the last paid checkpoint, even if it was reached in a run that this one replaced.
    march.checkpoint = info.GetCurrentRollback(march.reached);
    march.distance = std::max(march.distance, result.distance);
    march.run = march.askTime = 0;
    DrawNext(call, march);
}

void WriteRules(Call& call, JsonWriter& writer) {
    const Survival& rules = call.tables.survival;
    WriteObject(writer, [&] {
        WriteMembers(writer, StageOf(call, ReadMarch(call)).checkpoints);
        WritePrice(writer, "resurrectPrice", rules.continuePrice);
    });
}

void SurvivalProcess(Call& call) {
    March march = ReadMarch(call);
    const Battle battle = FindBattle(call, GameType::survival, call.Text("gameID"));
    if (battle.id != march.run) Call::Refuse("Another run has begun since");
    const bool isOver = call.Flag("complete");
    const Result result = Judge(call, battle);
    if (isOver && !result.isComplete) Call::Refuse("The log ends before the run");
    TakeCosts(call, march, result);
    PayCheckpoints(call, march, result);
    CountDistance(call, result.distance);
    if (isOver) EndRun(call, march, battle, result);
    Store(call, march);
    call.reply.Name("survival");
    WriteRules(call, call.reply);
}

// The command's argument "local" only concerns the client.
void SurvivalClearProcess(Call& call) {
    March march = ReadMarch(call);
    BeginStage(call, march, march.stage);
    Store(call, march);
    call.reply.Name("survival");
    WriteRules(call, call.reply);
}

// The earned chest that waits longest.
constexpr std::string_view nextChest = "SELECT type FROM survivalChest WHERE player = ?1 ORDER BY id LIMIT 1";

void SurvivalOpenChest(Call& call) {
    const auto type = call.db.Find(nextChest, call.player);
    if (!type) Call::Refuse("No chest is earned");
    call.db.Run("DELETE FROM survivalChest WHERE id = (SELECT min(id) FROM survivalChest WHERE player = ?1)",
                call.player);
    LogReward(call, fmt::format("chest {}", *type), "survival");
    OpenChest(call, static_cast<int32_t>(*type), "Survival");
    call.Changed("survival");
}

void WriteChest(Call& call, JsonWriter& writer, const March& march) {
    enum { Waits, IsEarned, None };
    const auto write = [&](int64_t type, int32_t checkpoint, int32_t state) {
        WriteObject(writer, "chest", [&] {
            WriteProperty(writer, "type", type);
            WriteProperty(writer, "checkpoint", checkpoint);
            WriteProperty(writer, "state", state);
        });
    };
    if (const auto earned = call.db.Find(nextChest, call.player))
        return write(*earned, march.checkpoint, IsEarned);
    const auto* const next = StageOf(call, march).info.GetNextChestCheckpoint(march.checkpoint);
    if (next) return write(next->chest, next->index, Waits);
    write(0, 0, None);
}

// Returns until when a run of an old season can be finished: a day after its request or, if it has begun, a
// day after the season.
int64_t EndOfWait(const March& march) {
    return (march.run == 0 ? march.askTime : EndOfWeek(march.season)) + Call::millisecondsADay;
}

// Whether the player has requested a run before the end of the season, and may still finish it. The client
// has built it from data that mustn't change meanwhile, so the next season waits for it, but at most a day.
bool IsRunAwaited(Call& call, const March& march) {
    const int64_t end = EndOfWeek(march.season);
    return call.Now() >= end && march.askTime > 0 && march.askTime < end && call.Now() < EndOfWait(march);
}

// Writes when the season ends. If it is over but a run can still be finished, writes null. In the stages
// before the seasons, writes the time limit for that run instead.
void WriteSeason(Call& call, JsonWriter& writer, const March& march) {
    int64_t end = EndOfWeek(march.season);
    if (call.Now() >= end && march.stage < seasonStage) end = EndOfWait(march);
    if (call.Now() < end) return call.WriteTime(writer, "seasonTime", end);
    writer.Name("seasonTime");
    writer.Null();
}

// Whether the client can resume the open run: its version must not have changed since the start.
bool MayGoOn(Call& call, const March& march) {
    return call.db
        .Find(
            "SELECT f.id FROM fight f JOIN player p ON p.id = f.player AND p.version = f.version "
            "WHERE f.id = ?1",
            march.run)
        .has_value();
}

bool TakeBackSeason(Call& call, const March& march, int64_t week) {
    return call.db
        .Find(
            "INSERT OR REPLACE INTO survival SELECT * FROM pastSurvival WHERE player = ?1 AND season = ?2 "
            "AND stage = ?3 RETURNING player",
            call.player, week, march.stage)
        .has_value();
}

// Starts a new season if it is due. A run that was just requested belongs to the new one. The old season is
// kept, because a wrong clock may have ended it.
March Renew(Call& call) {
    March march = ReadMarch(call);
    const int64_t week = WeekAt(call.Now());
    if (march.season == week || IsRunAwaited(call, march)) return march;
    if (TakeBackSeason(call, march, week)) {
        const int32_t record = march.record;
        march = ReadStored(call);
        march.record = std::max(march.record, record);
    } else {
        call.db.Run("INSERT OR REPLACE INTO pastSurvival SELECT * FROM survival WHERE player = ?1",
                    call.player);
        const int64_t askTime = march.askTime;
        BeginStage(call, march, march.stage);
        march.askTime = askTime;
    }
    Store(call, march);
    return march;
}

void WriteMarch(Call& call, JsonWriter& writer) {
    EndSurvivalTournament(call);
    const Survival& rules = call.tables.survival;
    const March march = Renew(call);
    const Stock stock = ReadStock(call, Good::survivalLives);
    WriteObject(writer, [&] {
        WriteProperty(writer, "uuid", march.uuid);
        WriteProperty(writer, "questID", questId);
        WriteProperty(writer, "battleSeed", march.battleSeed);
        WriteProperty(writer, "stage", march.stage);
        WriteProperty(writer, "checkpoint", march.checkpoint);
        WriteProperty(writer, "distance", march.distance);
        WriteProperty(writer, "record", march.record);
        WriteSeason(call, writer, march);
        WriteChest(call, writer, march);
        WriteProperty(writer, "deltaMedal", WaitingMedals(call, Contest::Survival));
        // The server doesn't count boosters. For 11 or more, the client shows no number.
        WriteProperty(writer, "boostersCount", 11);
        WriteProperty(writer, "gemResurrection", rules.continues);
        WriteProperty(writer, "tickets", stock.count);
        WriteProperty(writer, "maxTickets", rules.lives.most);
        call.WriteTime(writer, "ticketTime", MayGoOn(call, march) ? march.ticketTime : stock.nextReturn);
        WritePrice(writer, "ticketPrice", rules.lives.price);
        WriteProperty(writer, "EnergyX3", HasEnergyX3(call, GameType::survival));
    });
}

void WriteRecord(Call& call, JsonWriter& writer) {
    const auto record = call.db.Find("SELECT record FROM survival WHERE player = ?1", call.player);
    WriteObject(writer, [&] { WriteProperty(writer, "record", record.value_or(0)); });
}

void GiveStage(Call& call, int32_t amount) {
    March march = ReadMarch(call);
    if (amount > seasonStage - march.stage) Call::Refuse("There are six stages before the seasons");
    BeginStage(call, march, march.stage + amount);
    Store(call, march);
}

}  // namespace

int32_t StageOf(Call& call) { return ReadStored(call).stage; }

const Family survival{
    .name = "survival",
    .schema = {"CREATE TABLE survival (player INTEGER PRIMARY KEY, uuid TEXT NOT NULL, "
               "battleSeed INTEGER NOT NULL, checkpoint INTEGER NOT NULL, distance INTEGER NOT NULL, "
               "record INTEGER NOT NULL, run INTEGER NOT NULL, isPaid INTEGER NOT NULL, "
               "ticketTime INTEGER NOT NULL, reached INTEGER NOT NULL, continues INTEGER NOT NULL)",
               "ALTER TABLE survival ADD COLUMN stage INTEGER NOT NULL DEFAULT 0",
               "ALTER TABLE survival ADD COLUMN season INTEGER NOT NULL DEFAULT 0",
               "ALTER TABLE survival ADD COLUMN askTime INTEGER NOT NULL DEFAULT 0",
               "CREATE INDEX survivalByRecord ON survival (record)",
               "CREATE TABLE survivalChest (id INTEGER PRIMARY KEY, player INTEGER NOT NULL, "
               "type INTEGER NOT NULL)",
               "CREATE INDEX survivalChestOfPlayer ON survivalChest (player, id)",
               // Has the same columns as survival. Add new ones to both.
               "CREATE TABLE pastSurvival AS SELECT * FROM survival LIMIT 0",
               "CREATE UNIQUE INDEX pastSurvivalOfPlayer ON pastSurvival (player)"},
    .members = {{"survival", WriteMarch}},
    .document = {{"survival", WriteRules}},
    .info = {{"survival", WriteRecord}},
    .commands = {{"SurvivalBegin", SurvivalBegin},
                 {"SurvivalProcess", SurvivalProcess},
                 {"SurvivalOpenChest", SurvivalOpenChest},
                 {"SurvivalClearProcess", SurvivalClearProcess, Role::Administrator}},
    .modes = {{GameType::survival, PrepareRun}},
    .presents = {{"stage AMOUNT", GiveAmount<GiveStage>}},
};

}  // namespace server
