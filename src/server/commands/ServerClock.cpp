#include "server/commands/ServerClock.h"

#include <fmt/chrono.h>
#include <fmt/format.h>

#include <cstdlib>

#include "base/diagnostics/Log.h"
#include "server/commands/Families.h"

// A machine may lose its date, and get it back seconds later. After a large jump, deletions wait until the
// server's owner confirms the date, because they can't be undone.

namespace server {
namespace {

struct Watch {
    // The last known time; 0 in a new database.
    int64_t last = 0;
    // Whether the date has jumped. Stored, because the next check would compare with the wrong date.
    bool isDoubted = false;
};

Watch ReadWatch(Call& call) {
    Watch watch;
    call.db.Load(std::tie(watch.last, watch.isDoubted),
                 "SELECT last, isDoubted FROM serverClock WHERE id = 1");
    return watch;
}

void StoreWatch(Call& call, const Watch& watch) {
    call.db.Run("UPDATE serverClock SET last = ?1, isDoubted = ?2 WHERE id = 1", watch.last, watch.isDoubted);
}

std::string WriteDate(int64_t time) { return fmt::format("{:%F %H:%M}", fmt::gmtime(time / 1000)); }

void Warn(Call& call) {
    base::LogWarning(fmt::format(
        "The clock says {} UTC, days away from what it said before. No account is deleted, and no "
        "clan gets another leader, until you type: clock right",
        WriteDate(call.ServerTime())));
}

void WarnAgain(Call& call) {
    if (ReadWatch(call).isDoubted) Warn(call);
}

std::string TrustClock(Call& call, std::span<const std::string> arguments) {
    if (arguments[0] != "right") Call::Refuse("The only form is: clock right");
    StoreWatch(call, {.last = call.ServerTime()});
    return fmt::format("The date {} UTC is confirmed. Accounts are deleted again when they are due",
                       WriteDate(call.ServerTime()));
}

void KeepTime(Call& call) {
    const Watch watch{.last = call.ServerTime(), .isDoubted = !IsClockTrusted(call)};
    constexpr int64_t often = 60'000;
    if (std::abs(watch.last - ReadWatch(call).last) >= often) StoreWatch(call, watch);
}

}  // namespace

bool IsClockTrusted(Call& call) {
    constexpr int64_t mostAway = 2 * Call::millisecondsADay;
    Watch watch = ReadWatch(call);
    const bool isAway = watch.last > 0 && std::abs(call.ServerTime() - watch.last) > mostAway;
    if (isAway && !watch.isDoubted) {
        watch.isDoubted = true;
        StoreWatch(call, watch);
        Warn(call);
    }
    return !watch.isDoubted;
}

int64_t LastKnownTime(Call& call) { return ReadWatch(call).last; }

const Family serverClock{
    .name = "serverClock",
    .schema = {"CREATE TABLE serverClock (id INTEGER PRIMARY KEY, last INTEGER NOT NULL, "
               "isDoubted INTEGER NOT NULL)",
               "INSERT INTO serverClock SELECT 1, coalesce(max(seen), 0), 0 FROM player"},
    .orders = {{"clock right",
                "confirm the server's date after a warning, so that accounts are deleted again", TrustClock}},
    .start = WarnAgain,
    .tick = KeepTime,
};

}  // namespace server
