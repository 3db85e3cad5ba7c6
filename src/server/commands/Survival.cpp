#include "server/commands/Battles.h"
#include "server/commands/Boosters.h"
#include "server/commands/Families.h"
#include "server/commands/Supplies.h"

// The endless march. A run reports at each checkpoint, and is paid for what it has passed since.

namespace server {

using base::JsonWriter;
using battle::GameType;

namespace {

constexpr std::string_view questId = "survival";

// The player's progress. Where the next run begins stays as it is while one is open: a client that comes back
// in the middle of it compares.
struct March {
    std::string uuid;
    int32_t battleSeed = 0;
    int32_t checkpoint = 0;
    int32_t distance = 0;
    int32_t record = 0;
    // The battle of the open run, or 0; whether it has taken its life; when the next one was to come at its
    // begin, by which a client knows the run that it comes back to; and what it was paid for.
    int64_t run = 0;
    bool isPaid = false;
    int64_t ticketTime = 0;
    int32_t reached = 0;
    int32_t continues = 0;
};

void DrawNext(March& march) {
    march.uuid = std::to_string(DrawSeed());
    march.battleSeed = DrawSeed();
}

void Store(Call& call, const March& march) {
    call.db.Run(
        "INSERT OR REPLACE INTO survival (player, uuid, battleSeed, checkpoint, distance, record, run, "
        "isPaid, ticketTime, reached, continues) VALUES (?1, ?2, ?3, ?4, ?5, ?6, ?7, ?8, ?9, ?10, ?11)",
        call.player, march.uuid, march.battleSeed, march.checkpoint, march.distance, march.record, march.run,
        march.isPaid, march.ticketTime, march.reached, march.continues);
    call.Changed("survival");
}

March ReadMarch(Call& call) {
    March march;
    call.db.Each(
        "SELECT uuid, battleSeed, checkpoint, distance, record, run, isPaid, ticketTime, reached, continues "
        "FROM survival WHERE player = ?1",
        [&](const Row& row) {
            const auto number = [&](int column) { return static_cast<int32_t>(row.Number(column)); };
            march = {row.Text(0),   number(1),          number(2),     number(3), number(4),
                     row.Number(5), row.Number(6) != 0, row.Number(7), number(8), number(9)};
        },
        call.player);
    if (march.uuid.empty()) {
        DrawNext(march);
        Store(call, march);
    }
    return march;
}

Setup PrepareRun(Call& call, const std::string& quest) {
    if (!quest.empty() && quest != questId) Call::Refuse("There is no such run");
    const Survival& rules = call.tables.survival;
    const March march = ReadMarch(call);
    JsonWriter record;
    WriteObject(record, [&] {
        WriteProperty(record, "questType", base::EnumName(GameType::survival));
        WriteProperty(record, "battleSeed", march.battleSeed);
        WriteProperty(record, "checkpoint", march.checkpoint);
        WriteProperty(record, "gemResurrect", rules.continues > 0);
        WriteObject(record, "boosters", [&] { WriteMembers(record, call.tables.boosters.survival); });
        WriteObject(record, "survival", [&] { WriteMembers(record, rules.checkpoints); });
    });
    return {rules.level, record.ToString()};
}

void SurvivalBegin(Call& call) {
    if (call.Text("id") != questId) Call::Refuse("There is no such run");
    March march = ReadMarch(call);
    // What an open run was paid for isn't paid again to the one in its place.
    if (march.run == 0) march.reached = march.checkpoint;
    march.run = BeginBattle(call, GameType::survival, std::string(questId));
    march.isPaid = false;
    march.ticketTime = ReadStock(call, Good::survivalLives).nextReturn;
    march.continues = 0;
    Store(call, march);
    WriteProperty(call.reply, "gameID", std::to_string(march.run));
}

void TakeCosts(Call& call, March& march, const Result& result) {
    const Survival& rules = call.tables.survival;
    if (!std::exchange(march.isPaid, true)) TakeOne(call, Good::survivalLives);
    for (; march.continues < result.continues; march.continues++) Charge(call, rules.continuePrice);
}

void PayCheckpoints(Call& call, March& march, const Result& result) {
    const auto& checkpoints = call.tables.survival.info.checkpointsInfo;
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
        }
    });
    Pay(call, sum);
    call.Did(Deed::StarsWon, sum.stars);
}

void EndRun(Call& call, March& march, const Battle& battle, const Result& result) {
    EndBattle(call, battle, result, {});
    // Also of a run that this one took the place of: what was paid stays behind.
    march.checkpoint = call.tables.survival.info.GetCurrentRollback(march.reached);
    march.distance = result.distance;
    march.record = std::max(march.record, result.distance);
    march.run = 0;
    DrawNext(march);
}

void WriteRules(Call& call, JsonWriter& writer) {
    const Survival& rules = call.tables.survival;
    WriteObject(writer, [&] {
        WriteMembers(writer, rules.checkpoints);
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
    if (isOver) EndRun(call, march, battle, result);
    Store(call, march);
    call.reply.Name("survival");
    WriteRules(call, call.reply);
}

void WriteMarch(Call& call, JsonWriter& writer) {
    const Survival& rules = call.tables.survival;
    const March march = ReadMarch(call);
    const Stock stock = ReadStock(call, Good::survivalLives);
    WriteObject(writer, [&] {
        WriteProperty(writer, "uuid", march.uuid);
        WriteProperty(writer, "questID", questId);
        WriteProperty(writer, "battleSeed", march.battleSeed);
        WriteProperty(writer, "stage", 0);
        WriteProperty(writer, "checkpoint", march.checkpoint);
        WriteProperty(writer, "distance", march.distance);
        WriteProperty(writer, "record", march.record);
        WriteProperty(writer, "gemResurrection", rules.continues);
        WriteProperty(writer, "tickets", stock.count);
        WriteProperty(writer, "maxTickets", rules.lives.most);
        call.WriteTime(writer, "ticketTime", march.run == 0 ? stock.nextReturn : march.ticketTime);
        WritePrice(writer, "ticketPrice", rules.lives.price);
        WriteProperty(writer, "EnergyX3", HasEnergyX3(call, GameType::survival));
    });
}

void WriteRecord(Call& call, JsonWriter& writer) {
    const auto record = call.db.Find("SELECT record FROM survival WHERE player = ?1", call.player);
    WriteObject(writer, [&] { WriteProperty(writer, "record", record.value_or(0)); });
}

}  // namespace

const Family survival{
    .name = "survival",
    .schema = {"CREATE TABLE survival (player INTEGER PRIMARY KEY, uuid TEXT NOT NULL, "
               "battleSeed INTEGER NOT NULL, checkpoint INTEGER NOT NULL, distance INTEGER NOT NULL, "
               "record INTEGER NOT NULL, run INTEGER NOT NULL, isPaid INTEGER NOT NULL, "
               "ticketTime INTEGER NOT NULL, reached INTEGER NOT NULL, continues INTEGER NOT NULL)"},
    .members = {{"survival", WriteMarch}},
    .document = {{"survival", WriteRules}},
    .info = {{"survival", WriteRecord}},
    .commands = {{"SurvivalBegin", SurvivalBegin}, {"SurvivalProcess", SurvivalProcess}},
    .modes = {{GameType::survival, PrepareRun}},
};

}  // namespace server
