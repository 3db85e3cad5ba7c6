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
#include "server/Tables.h"

namespace server {

struct Family;

// What a player did that others may count.
enum class Deed {
    StarsWon,
    EnemiesKilled,
    ExpWon,
    HeroesUpgraded,
    BattlesWon,
    ChestOpened,
    DuelWon,
    DuelsChestOpened
};

// What is to be read in the chat: in that of a clan, or by one player alone.
struct Announcement {
    // The client's name for it, and the members that belong to it, as an object.
    std::string_view type;
    std::string members = "{}";
    int64_t receiver = 0;
    // The caller's, if none is named. Who hears of it finds 0 only when there is none.
    int64_t clan = 0;
};

// Why a command is refused. The client gets both.
struct Refusal : std::runtime_error {
    Refusal(const std::string& reason, int32_t code) : runtime_error(reason), code(code) {}
    int32_t code;
};

struct Push {
    int64_t player;
    std::string text;
};

// What all commands work on.
struct World {
    Database& db;
    const Tables& tables;
    std::span<const Family* const> families;
    // In milliseconds since 1970.
    std::function<int64_t()> clock;
    // Any 32 bits.
    std::function<uint32_t()> random;
    // Who is there, with him whose log-in is being answered.
    std::function<bool(int64_t player)> isOnline;
    std::function<std::vector<int64_t>()> online;
};

// Whether what was counted on a stored day still counts. After a step back over midnight tomorrow goes on, so
// that nothing is given twice. A day further ahead was stored by a wrong clock, and is over.
constexpr bool IsSameDay(std::optional<int64_t> stored, int64_t today) {
    return stored == today || stored == today + 1;
}

// One command of one player, inside its transaction. What it pushes leaves when that is stored.
class Call {
public:
    Call(const World& world, int64_t player, base::JsonValue request = {});

    const World& world;
    Database& db;
    const Tables& tables;
    // None before the log-in. Become changes him.
    int64_t player;
    const base::JsonValue request;

    // Its arguments. One that is missing or of another type is refused.
    std::string Text(std::string_view key) const;
    int64_t Number(std::string_view key) const;
    bool Flag(std::string_view key) const;
    [[noreturn]] static void Refuse(const std::string& reason, int32_t code = 3);

    // From now on the call is this player's, with his clock.
    void Become(int64_t other);

    // Both in milliseconds since 1970. Testers may send a player's own clock ahead.
    int64_t ServerTime() const { return now; }
    int64_t Now();
    int64_t Today() { return Now() / millisecondsADay; }
    bool IsToday(std::optional<int64_t> stored) { return IsSameDay(stored, Today()); }
    // When something comes that does so each period. If it is further away, a wrong clock has stored it: now.
    int64_t DueTime(int64_t stored, int64_t period) { return stored > Now() + period ? Now() : stored; }
    // For testers.
    void SendAhead(int64_t milliseconds);
    static constexpr int64_t millisecondsADay = 86'400'000;
    // Draws a lot: a number from one to the other, both included.
    int64_t Draw(int64_t from, int64_t to);
    // Writes a moment of the player's clock so that the client shows the right distance to it.
    void WriteTime(base::JsonWriter& writer, std::string_view key, int64_t time);

    // The members of the reply, besides the profile.
    base::JsonWriter reply;
    // Puts a member of the player's profile into the reply, or all of them. Throws for one that no family
    // has.
    void Changed(std::string_view member);
    void ChangedAll() { isAllChanged = true; }
    bool HasChanged(std::string_view member) const { return isAllChanged || IsNamed(member); }
    // Whether it was named by itself.
    bool IsNamed(std::string_view member) const;
    bool HasChanges() const { return isAllChanged || !changed.empty(); }
    // Whether the reply tells all that the player has.
    bool IsWhole() const { return isDocument || isAllChanged; }

    // Tells a player something by the server itself. The event is written like a reply to him: into his own
    // call, by his own clock, with what has changed for him.
    void Tell(int64_t receiver, std::string_view event, base::FunctionRef<void(Call& theirs)> write);
    // Tells him these members of his profile.
    void TellChanges(int64_t receiver, std::initializer_list<std::string_view> members);
    // Tells the families what the player did.
    void Did(Deed deed, int64_t count);
    void Announce(Announcement announcement);

    std::vector<Push> pushes;
    // The reply is the player's whole account.
    bool isDocument = false;
    // The connection belongs to him from now on.
    bool isLogIn = false;
    // Nobody can be online as him any more.
    int64_t deletedPlayer = 0;

private:
    const int64_t now;
    std::optional<int64_t> offset;
    std::vector<std::string> changed;
    bool isAllChanged = false;
};

}  // namespace server
