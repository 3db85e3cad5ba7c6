/*
 * Turns what members achieve into progress for their clan. Experience arrives through CountExp(),
 * which adds it to the member's totals, to the member's own effort and to the clan, where it can
 * raise the level. Once the effort suffices, the client exchanges it for a star, and AddClanStar()
 * moves the daily task on. The reward can be claimed while the day lasts, and EndTask() pays those
 * who gave a star but didn't claim. Both ways go through PayTask(), and the stored paidDay
 * prevents a second payment.
 */
#include <fmt/format.h>

#include <algorithm>
#include <array>

#include "server/commands/Clans.h"
#include "server/commands/Families.h"

// Members' contributions to their clan: experience raises its level, and stars complete the daily task.

namespace server {

using base::JsonWriter;

namespace {

// AddWork() keeps this many days for each player. The list of names in WriteWork() must have as
// many entries.
constexpr int64_t shownDays = 7;

// The player's experience towards the next star, and the last day for which they got the task's reward.
struct Effort {
    int64_t exp = 0;
    // A day of the clan's clock, which can be ahead of the server's.
    int64_t paidDay = 0;
};

// A player without a row gets zeros, so nobody needs a row before their first experience.
Effort ReadEffort(Call& call) {
    Effort effort;
    call.db.Each(
        "SELECT exp, paidDay FROM clanEffort WHERE player = ?1",
        [&](const Row& row) {
            effort = {row.Number(0), row.Number(1)};
        },
        call.player);
    return effort;
}

// Replaces the whole row. Callers therefore read the effort first and change one field, otherwise
// the other one would be lost.
void StoreEffort(Call& call, const Effort& effort) {
    call.db.Run("INSERT OR REPLACE INTO clanEffort (player, exp, paidDay) VALUES (?1, ?2, ?3)", call.player,
                effort.exp, effort.paidDay);
}

// Adds to the member's lasting totals and to the row of the clan's current day. The stars also
// count towards the next rank, in rankStars, which SetRank() resets.
void AddWork(Call& call, const Clan& clan, int64_t exp, int64_t stars) {
    call.db.Run(
        "UPDATE clanMember SET exp = exp + ?2, stars = stars + ?3, rankStars = rankStars + ?3 "
        "WHERE player = ?1",
        call.player, exp, stars);
    // On day 100 this deletes day 93 and older, and leaves the seven days 94 to 100.
    call.db.Run("DELETE FROM clanWork WHERE player = ?1 AND day <= ?2", call.player, clan.day - shownDays);
    call.db.Run(
        "INSERT INTO clanWork (player, day, exp, stars) VALUES (?1, ?2, ?3, ?4) "
        "ON CONFLICT (player, day) DO UPDATE SET exp = exp + ?3, stars = stars + ?4",
        call.player, clan.day, exp, stars);
}

void WriteWorker(Call& call, JsonWriter& writer, const Clan& clan) {
    WriteArray(writer, "members", [&] {
        WriteObject(writer, [&] {
            WriteProperty(writer, "id", std::to_string(call.player));
            WriteWork(call, writer, clan, call.player);
        });
    });
}

// Until the first star is added, the number depends on the active members.
int32_t StarsNeeded(Call& call, const Clan& clan) {
    // A stored 0 means that the goal isn't fixed yet. With 3 stars for each member in the tables
    // and 4 active members it is 12. At least one member is counted, so that the goal doesn't
    // become 0 when nobody is active.
    return clan.starsNeeded > 0 ? clan.starsNeeded
                                : call.tables.clans.stars * std::max(CountActive(call, clan.id), 1);
}

// Levels count from 0, and levels[n] is the price of the step from n to n + 1. The clan keeps only
// the rest: with prices 100 and 200, a clan of level 0 with 350 experience reaches level 2 and
// keeps 50. At the highest level experience just accumulates.
void RaiseLevel(Call& call, Clan& clan) {
    const auto& levels = call.tables.clans.levels;
    const int32_t before = clan.level;
    const auto isReached = [&] {
        const auto level = static_cast<size_t>(clan.level);
        return level < levels.size() && clan.exp >= levels[level];
    };
    while (isReached()) clan.exp -= levels[static_cast<size_t>(clan.level++)];
    // Runs even if the level stays the same, because CountExp() leaves it to this line to store
    // the new experience.
    call.db.Run("UPDATE clan SET level = ?2, exp = ?3 WHERE id = ?1", clan.id, clan.level, clan.exp);
    if (clan.level == before) return;
    // Loads the clan again, so the new level must be stored before.
    CountPlaces(call, clan.id);
    TellClan(
        call, clan.id, "ClanRankUp", [&](JsonWriter& writer) { WriteBasics(call, writer, clan); },
        Hearers::All);
    JsonWriter members;
    WriteObject(members, [&] { WriteProperty(members, "level", clan.level); });
    AnnounceInClan(call, clan.id, {.type = "CLevelUp", .members = members.ToString()});
}

// Deeds of other kinds are ignored, and without a clan the experience doesn't count as effort
// either.
void CountExp(Call& call, Deed deed, int64_t count) {
    if (deed != Deed::ExpWon) return;
    auto clan = FindClan(call, ClanIdOf(call, call.player));
    if (!clan) return;
    AddWork(call, *clan, count, 0);
    Effort effort = ReadEffort(call);
    effort.exp += count;
    StoreEffort(call, effort);
    clan->exp += count;
    RaiseLevel(call, *clan);
    TellClan(call, clan->id, "ClanExpAdded", [&](JsonWriter& writer) {
        WriteProperty(writer, "exp", clan->exp);
        WriteWorker(call, writer, *clan);
    });
    // The player's own message also has the daily task, because their progress towards the next
    // star has changed.
    call.Tell(call.player, "ClanExpAdded", [&](Call& theirs) {
        WriteObject(theirs.reply, "clan", [&] {
            WriteProperty(theirs.reply, "exp", clan->exp);
            WriteWorker(theirs, theirs.reply, *clan);
            WriteDailyTask(theirs, theirs.reply, *clan);
        });
    });
}

void ClanDailyComplete(Call& call) {
    ClanOf(call);
    Effort effort = ReadEffort(call);
    if (effort.exp < call.tables.clans.starExp)
        Call::Refuse("The player has too little experience for a star");
    // The rest counts towards the next star: with a price of 100, an effort of 250 leaves 150. It
    // must be stored before AddClanStar(), which sends the daily task with the effort read from
    // the database.
    effort.exp -= call.tables.clans.starExp;
    StoreEffort(call, effort);
    AddClanStar(call);
}

// Doesn't ask whether the player gave a star. Only EndTask() demands that, for rewards which
// nobody claimed in time.
bool HasTaskReward(Call& call, const Clan& clan) {
    return clan.IsTaskDone() && !IsSameDay(ReadEffort(call).paidDay, clan.day);
}

void ClanGetTaskReward(Call& call) {
    const Clan clan = ClanOf(call);
    if (!HasTaskReward(call, clan)) Call::Refuse("There is nothing to claim");
    WriteObject(call.reply, "reward", [&] { WriteMoney(call.reply, call.tables.clans.taskReward); });
    PayTask(call, clan);
    call.Changed("clan");
}

}  // namespace

void AddClanStar(Call& call) {
    Clan clan = ClanOf(call);
    // Remembered so that only the star which completes the task is announced, not those after it.
    const bool wasDone = clan.IsTaskDone();
    // Fixes the goal with the first star. Later changes in the number of active members no longer
    // move it.
    clan.starsNeeded = StarsNeeded(call, clan);
    // Stars beyond the goal don't count for the clan, but AddWork() still credits them to the
    // member.
    clan.stars = std::min(clan.stars + 1, clan.starsNeeded);
    call.db.Run("UPDATE clan SET stars = ?2, starsNeeded = ?3 WHERE id = ?1", clan.id, clan.stars,
                clan.starsNeeded);
    call.db.Run("UPDATE clanMember SET starTime = ?2 WHERE player = ?1", call.player, call.ServerTime());
    AddWork(call, clan, 0, 1);
    // Written for each member, because their rewards differ.
    TellAll(call, clan.id, "ClanDailyAdded", [&](Call& theirs) {
        WriteObject(theirs.reply, "clan", [&] {
            // Uses the player's call, because the work shown is that of the star's giver and not
            // of the receiver.
            WriteWorker(call, theirs.reply, clan);
            WriteDailyTask(theirs, theirs.reply, clan);
        });
    });
    if (!wasDone && clan.IsTaskDone())
        AnnounceInClan(call, clan.id,
                       {.type = "CLStars",
                        .members = fmt::format(R"({{"level":{},"stars":{}}})", clan.level + 1, clan.stars)});
    // Must follow AddWork(), because it reads the stars that were counted there.
    EarnRank(call, clan);
    call.Changed("clan");
}

void WriteDailyTask(Call& call, JsonWriter& writer, const Clan& clan) {
    const Clans& rules = call.tables.clans;
    WriteObject(writer, "dailyTask", [&] {
        WriteProperty(writer, "progress", clan.stars);
        WriteProperty(writer, "required", StarsNeeded(call, clan));
        // The end of the clan's day in server time. On the clan's day 10 with a clock one day
        // ahead, it is the start of the server's day 10.
        WriteProperty(writer, "rewardTime", (clan.day + 1) * Call::millisecondsADay - clan.clock);
        // Without this member the client no longer offers the reward.
        if (HasTaskReward(call, clan))
            WriteObject(writer, "reward", [&] { WriteMoney(writer, rules.taskReward); });
        WriteArray(writer, "conditions", [&] {
            WriteObject(writer, [&] {
                WriteProperty(writer, "id", 1);
                WriteProperty(writer, "name", "EXP");
                WriteProperty(writer, "reward", 1);
                WriteProperty(writer, "required", rules.starExp);
                WriteProperty(writer, "progress", ReadEffort(call).exp);
            });
        });
    });
}

void WriteWork(Call& call, JsonWriter& writer, const Clan& clan, int64_t member) {
    struct Sum {
        int64_t total = 0;
        std::array<int64_t, shownDays> days{};
    } exp, stars;
    int64_t starTime = 0;
    call.db.Each(
        "SELECT exp, stars, starTime FROM clanMember WHERE player = ?1",
        [&](const Row& row) {
            exp.total = row.Number(0);
            stars.total = row.Number(1);
            starTime = row.Number(2);
        },
        member);
    // Index 0 is today and 6 is six days ago. On day 100 only days 94 to 100 are read, so the
    // index always fits the array, and days without a row stay 0.
    call.db.Each(
        "SELECT ?2 - day, exp, stars FROM clanWork WHERE player = ?1 AND day BETWEEN ?2 - ?3 + 1 AND ?2",
        [&](const Row& row) {
            const auto day = static_cast<size_t>(row.Number(0));
            exp.days.at(day) = row.Number(1);
            stars.days.at(day) = row.Number(2);
        },
        member, clan.day, shownDays);
    const auto write = [&](const Sum& sum) {
        constexpr const char* names[] = {"d1", "d2", "d3", "d4", "d5", "d6", "d7"};
        WriteProperty(writer, "total", sum.total);
        for (size_t i = 0; i < sum.days.size(); i++) WriteProperty(writer, names[i], sum.days[i]);
    };
    WriteObject(writer, "exp", [&] { write(exp); });
    WriteObject(writer, "stars", [&] {
        write(stars);
        WriteProperty(writer, "time", starTime);
    });
}

// Does nothing if no reward is due, so callers such as LeaveClan() needn't check.
void PayTask(Call& call, const Clan& clan) {
    if (!HasTaskReward(call, clan)) return;
    Effort effort = ReadEffort(call);
    effort.paidDay = clan.day;
    StoreEffort(call, effort);
    Pay(call, call.tables.clans.taskReward, "clan task");
}

// Expects the clan as it was on the old day, because PayTask() compares and stores that day.
void EndTask(Call& call, const Clan& ended) {
    if (!ended.IsTaskDone()) return;
    std::vector<int64_t> unpaid;
    call.db.Each(
        "SELECT m.player FROM clanMember m JOIN clanWork w ON w.player = m.player AND w.day = ?2 "
        "LEFT JOIN clanEffort e ON e.player = m.player "
        "WHERE m.clan = ?1 AND w.stars > 0 AND coalesce(e.paidDay, 0) != ?2",
        [&](const Row& row) { unpaid.push_back(row.Number(0)); }, ended.id, ended.day);
    // The players were collected first, so the tables only change after the query has ended.
    for (const int64_t member : unpaid) {
        call.Tell(member, "UpdateAccount", [&](Call& theirs) {
            WriteProperty(theirs.reply, "serverTime", theirs.ServerTime());
            PayTask(theirs, ended);
        });
    }
}

// The last schema step alters clanMember, so the family that creates this table must come first.
const Family clanTasks{
    .name = "clanTasks",
    .schema = {"CREATE TABLE clanWork (player INTEGER NOT NULL, day INTEGER NOT NULL, exp INTEGER NOT NULL, "
               "stars INTEGER NOT NULL, PRIMARY KEY (player, day)) WITHOUT ROWID",
               "CREATE TABLE clanEffort (player INTEGER PRIMARY KEY, exp INTEGER NOT NULL, "
               "paidDay INTEGER NOT NULL)",
               // The stars since the last change of the member's rank.
               "ALTER TABLE clanMember ADD COLUMN rankStars INTEGER NOT NULL DEFAULT 0"},
    .commands = {{"ClanDailyComplete", ClanDailyComplete}, {"ClanGetTaskReward", ClanGetTaskReward}},
    // FindClan() ends the clan's old day, which pays unclaimed rewards.
    .beginDay = [](Call& call) { FindClan(call, ClanIdOf(call, call.player)); },
    .count = CountExp,
};

}  // namespace server
