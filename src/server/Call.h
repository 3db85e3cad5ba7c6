#pragma once

#include <cstdint>
#include <functional>
#include <optional>
#include <span>
#include <stdexcept>
#include <string>
#include <string_view>
#include <vector>

#include "base/json/JsonExtensions.h"
#include "server/Database.h"
#include "server/Failures.h"
#include "server/Tables.h"

namespace server {

struct Family;

// Achievements of a player, which families of commands can count, for example for tasks and cups.
enum class Deed {
    StarsWon,
    EnemiesKilled,
    ExpWon,
    HeroesUpgraded,
    BattlesWon,
    ChestOpened,
    DuelWon,
    DuelsChestOpened,
    GemsBought
};

// An event that is shown in the chat, to a clan or to a single player.
struct Announcement {
    // The client's name for the event, and its JSON members as an object.
    std::string_view type;
    std::string members = "{}";
    int64_t receiver = 0;
    // The clan that is told. Call::Announce() replaces 0 by the clan of the call's player, if they have one.
    int64_t clan = 0;
};

// Thrown to refuse a command. The client gets both the reason and the code.
struct Refusal : std::runtime_error {
    Refusal(const std::string& reason, int32_t code) : runtime_error(reason), code(code) {}
    int32_t code;
};

struct Push {
    int64_t player;
    std::string text;
};

// The data and services that all commands share.
struct World {
    Database& db;
    const Tables& tables;
    std::span<const Family* const> families;
    // In milliseconds since 1970.
    std::function<int64_t()> clock;
    // Returns 32 random bits.
    std::function<uint32_t()> random;
    // These two include the player whose log-in is being processed.
    std::function<bool(int64_t player)> isOnline;
    std::function<std::vector<int64_t>()> online;
    // Describes the current command, console order or background task, for the log.
    const std::string& task;
    // Prevents repeated failures from being logged each time.
    Failures& failures;
};

// Whether "stored", the day of a count, is today. Tomorrow is accepted, too: otherwise players could get
// daily rewards twice when the clock is set back over midnight. Later days come from a wrong clock.
constexpr bool IsSameDay(std::optional<int64_t> stored, int64_t today) {
    return stored == today || stored == today + 1;
}

// A command of a player, run in a transaction. Push messages are sent after the transaction is committed.
class Call {
public:
    Call(const World& world, int64_t player, base::JsonValue request = {});

    const World& world;
    Database& db;
    const Tables& tables;
    // The player who sent the command; 0 before log-in. Changed by Become().
    int64_t player;
    const base::JsonValue request;

    // These three return an argument. If it is missing or has another type, they refuse the command.
    std::string Text(std::string_view key) const;
    int64_t Number(std::string_view key) const;
    bool Flag(std::string_view key) const;
    [[noreturn]] static void Refuse(const std::string& reason, int32_t code = 3);

    // Makes another player the call's player. Now() then uses their clock.
    void Become(int64_t other);

    // The server's time and the player's, in milliseconds since 1970. Testers may advance a player's clock.
    int64_t ServerTime() const { return now; }
    int64_t Now();
    int64_t Today() { return Now() / millisecondsADay; }
    bool IsToday(std::optional<int64_t> stored) { return IsSameDay(stored, Today()); }
    // Returns "stored", the time of a periodic event, or now if a wrong clock has set it too far ahead.
    int64_t DueTime(int64_t stored, int64_t period) { return stored > Now() + period ? Now() : stored; }
    // Advances the player's clock, for testers.
    void SendAhead(int64_t milliseconds);
    static constexpr int64_t millisecondsADay = 86'400'000;
    // Returns a random number in this range, including both ends.
    int64_t Draw(int64_t from, int64_t to);
    // Writes a time of the player's clock as server time, from which the client computes the time left.
    void WriteTime(base::JsonWriter& writer, std::string_view key, int64_t time);

    // The members of the reply, besides the profile.
    base::JsonWriter reply;
    // These two add one or all members of the player's profile to the reply. An unknown member throws.
    void Changed(std::string_view member);
    void ChangedAll() { isAllChanged = true; }
    bool HasChanged(std::string_view member) const { return isAllChanged || IsNamed(member); }
    // Whether Changed() was called for this member, not just ChangedAll().
    bool IsNamed(std::string_view member) const;
    bool HasChanges() const { return isAllChanged || !changed.empty(); }
    // Whether the reply contains the player's whole profile.
    bool IsWhole() const { return isDocument || isAllChanged; }

    // Pushes an event to a player. "write" fills it in like the reply to a command: theirs.reply gets the
    // members of the event, and theirs.Changed() adds members of the receiver's profile.
    void Tell(int64_t receiver, std::string_view event, base::FunctionRef<void(Call& theirs)> write);
    // Pushes these members of the receiver's profile to them.
    void TellChanges(int64_t receiver, std::initializer_list<std::string_view> members);
    // Reports a deed of the player to all families.
    void Did(Deed deed, int64_t count);
    void Announce(Announcement announcement);

    // Writes a line to the log when the changes are committed, and never if the command is refused.
    void Log(std::string line);
    // Logs the command with its arguments. Commands for moderators and administrators are always logged.
    void LogCommand();

    std::vector<Push> pushes;
    // Whether the reply is the player's whole account.
    bool isDocument = false;
    // Set by a log-in: the connection then belongs to the call's player.
    bool isLogIn = false;
    // The player whose account was deleted, and who has to be disconnected; 0 for none.
    int64_t deletedPlayer = 0;

private:
    const int64_t now;
    std::optional<int64_t> offset;
    std::vector<std::string> changed;
    bool isAllChanged = false;
};

}  // namespace server
