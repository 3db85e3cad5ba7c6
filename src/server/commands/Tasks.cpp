/*
 * Counts what players do towards their daily tasks and pays the rewards. Count receives deeds,
 * finds the tasks that count them and stores the progress, and CompleteTask pays a finished task
 * when the player claims it. Today moves the player to a new day and clears the rows. Count, the
 * commands and WriteTasks call it first, because the rows carry no day and old progress would
 * otherwise pass for today's.
 */
#include <algorithm>

#include "server/commands/Campaign.h"
#include "server/commands/Families.h"

// Tasks that start again each day.

namespace server {

using base::JsonWriter;

namespace {

struct State {
    int64_t progress = 0;
    bool isRewarded = false;
};

State StateOf(Call& call, const TaskKind& task) {
    // The defaults are the state of a task without a row, as after Today has cleared the table.
    State state;
    call.db.Load(std::tie(state.progress, state.isRewarded),
                 "SELECT progress, rewarded FROM task WHERE player = ?1 AND name = ?2", call.player,
                 task.name);
    return state;
}

bool CanClaim(const TaskKind& task, const State& state) {
    return state.progress >= task.required && !state.isRewarded;
}

// Returns the tasks that the player has.
std::vector<TaskKind> ReadTasks(Call& call) {
    std::vector<TaskKind> tasks = call.tables.tasks;
    // A fromTower above 0 hides the task until that tower is open. This filters a copy, so the
    // shared tables keep all tasks.
    std::erase_if(tasks, [&](const TaskKind& task) {
        return task.fromTower > 0 && !IsTowerOpen(call, task.fromTower);
    });
    return tasks;
}

void PayTask(Call& call, const TaskKind& task) {
    // The client multiplies the displayed reward in the same way.
    Money reward = Grow(call, task.reward);
    // With a bonus of 2, 50 gold become 100. WriteTasks sends the reward without the bonus and the
    // bonus beside it.
    for (int32_t* amount : {&reward.gold, &reward.gems, &reward.stars}) *amount *= task.bonus;
    Pay(call, reward, "task " + task.name);
}

// Starts a new day if there is one. Rewards of the old day that weren't claimed are paid, however old they
// are.
void Today(Call& call) {
    const int64_t day = call.Today();
    // Once the day is stored, further calls end here, so callers can call this as often as they
    // like.
    if (call.IsToday(call.db.Find("SELECT day FROM taskDay WHERE player = ?1", call.player))) return;
    std::vector<TaskKind> done = ReadTasks(call);
    // This has to come before the DELETE, because the states are read from the rows that it
    // removes.
    std::erase_if(done, [&](const TaskKind& task) { return !CanClaim(task, StateOf(call, task)); });
    // The day is stored and the rows are gone before anything is paid, so if paying leads back
    // here, no reward is paid twice.
    call.db.Run("INSERT OR REPLACE INTO taskDay (player, day) VALUES (?1, ?2)", call.player, day);
    call.db.Run("DELETE FROM task WHERE player = ?1", call.player);
    for (const TaskKind& task : done) PayTask(call, task);
}

// Replaces the whole row, so callers have to pass both the progress and isRewarded, even if only
// one changes.
void Store(Call& call, const TaskKind& task, const State& state) {
    call.db.Run("INSERT OR REPLACE INTO task (player, name, progress, rewarded) VALUES (?1, ?2, ?3, ?4)",
                call.player, task.name, state.progress, state.isRewarded);
    call.Changed("tasks");
}

// By deed, the name of the task that counts it.
constexpr std::pair<Deed, TaskName> names[] = {{Deed::StarsWon, TaskName::STARS},
                                               {Deed::EnemiesKilled, TaskName::KILL_ENEMIES},
                                               {Deed::ChestOpened, TaskName::OPEN_CHEST},
                                               {Deed::DuelWon, TaskName::DUELS_WIN},
                                               {Deed::DuelsChestOpened, TaskName::DUELS_CHEST},
                                               {Deed::HeroesUpgraded, TaskName::UPGRADE_HERO},
                                               {Deed::GemsBought, TaskName::BUY_GEMS_1},
                                               {Deed::GemsBought, TaskName::BUY_GEMS_2}};

// A deed can count for several tasks, as GemsBought does. The names in the tables must match the
// enumerators' names exactly.
bool IsCountedBy(const TaskKind& task, Deed deed) {
    return std::ranges::any_of(names, [&](const auto& entry) {
        return entry.first == deed && task.name == base::EnumName(entry.second);
    });
}

void Count(Call& call, Deed deed, int64_t count) {
    // Deeds that no task counts end here, before any query.
    if (std::ranges::count(names, deed, [](const auto& entry) { return entry.first; }) == 0) return;
    Today(call);
    for (const TaskKind& task : ReadTasks(call)) {
        if (!IsCountedBy(task, deed)) continue;
        State state = StateOf(call, task);
        // Progress stops at the required number: 8 of 10 plus 5 gives 10. isRewarded is kept, so
        // deeds after a claim don't make the task claimable again.
        state.progress = std::min<int64_t>(state.progress + count, task.required);
        Store(call, task, state);
    }
}

void CompleteTask(Call& call) {
    Today(call);
    const std::string id = call.Text("taskID");
    const std::vector<TaskKind> tasks = ReadTasks(call);
    // WriteTasks sends the name as the id, so the two are compared here. The iterator points into
    // tasks, which has to live until the task is paid.
    const auto task = std::ranges::find(tasks, id, &TaskKind::name);
    if (task == tasks.end()) Call::Refuse("There is no such task");
    State state = StateOf(call, *task);
    if (!CanClaim(*task, state)) Call::Refuse("The task can't be claimed");
    // Stored as claimed before paying, so that whatever the payment sets off already sees the
    // claim.
    state.isRewarded = true;
    Store(call, *task, state);
    PayTask(call, *task);
}

void CompleteAllTasks(Call& call) {
    Today(call);
    // Only fills the progress. The player still has to claim the rewards, and tasks already
    // claimed stay claimed.
    for (const TaskKind& task : ReadTasks(call))
        Store(call, task, {task.required, StateOf(call, task).isRewarded});
}

void ResetAllTasks(Call& call) {
    Today(call);
    // Includes tasks that ReadTasks would hide. The empty state also clears isRewarded, so rewards
    // can be earned again on the same day.
    for (const TaskKind& task : call.tables.tasks) Store(call, task, {});
}

void WriteTasks(Call& call, JsonWriter& writer) {
    Today(call);
    writer.StartArray();
    for (const TaskKind& task : ReadTasks(call)) {
        const State state = StateOf(call, task);
        WriteObject(writer, [&] {
            WriteProperty(writer, "id", task.name);
            WriteProperty(writer, "name", task.name);
            WriteProperty(writer, "progress", state.progress);
            WriteProperty(writer, "required", task.required);
            WriteProperty(writer, "bonus", task.bonus);
            WriteProperty(writer, "rewarded", state.isRewarded);
            WriteObject(writer, "reward", [&] { WriteMoney(writer, Grow(call, task.reward)); });
        });
    }
    writer.EndArray();
}

void WriteResetTime(Call& call, JsonWriter& writer) {
    const int64_t midnight = (call.Today() + 1) * Call::millisecondsADay;
    // Midnight is on the call's clock, which can differ from the server's. If it is 2 hours ahead,
    // the server reaches that moment 2 hours earlier, so the difference is subtracted.
    writer.Value(midnight - (call.Now() - call.ServerTime()));
}

}  // namespace

// tasksBonusNext is a constant 0; the bonus that is paid comes from TaskKind::bonus. The two
// commands that change all tasks at once require an administrator.
const Family tasks{
    .name = "tasks",
    .schema = {"CREATE TABLE taskDay (player INTEGER PRIMARY KEY, day INTEGER NOT NULL)",
               "CREATE TABLE task (player INTEGER NOT NULL, name TEXT NOT NULL, progress INTEGER NOT NULL, "
               "rewarded INTEGER NOT NULL, PRIMARY KEY (player, name))"},
    .members = {{"tasks", WriteTasks},
                {"tasksResetTime", WriteResetTime},
                {"tasksBonusNext", [](Call&, JsonWriter& writer) { writer.Value(0); }}},
    .commands = {{"CompleteTask", CompleteTask},
                 {"CompleteAllTasks", CompleteAllTasks, Role::Administrator},
                 {"ResetAllTasks", ResetAllTasks, Role::Administrator}},
    .beginDay = Today,
    .count = Count,
};

}  // namespace server
