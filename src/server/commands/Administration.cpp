#include <fmt/format.h>

#include <algorithm>

#include "server/commands/Accounts.h"
#include "server/commands/Families.h"

// Commands for testers, and console orders for the server's owner.

namespace server {
namespace {

constexpr int64_t maxYears = 10;
constexpr int64_t maxMoney = 1'000'000'000;

// Advances the player's clock.
void GoToTheFuture(Call& call) {
    const int64_t time = call.Number("time");
    const int64_t offset = call.Now() - call.ServerTime();
    if (time < 0 || time > maxYears * 366 * Call::millisecondsADay - offset)
        Call::Refuse("The time is negative or more than ten years ahead");
    call.SendAhead(time);
    // All members that contain a time have changed.
    call.ChangedAll();
}

void PLZGiveMeTheMoney(Call& call) {
    Money money;
    const std::pair<const char*, int32_t*> amounts[] = {
        {"gold", &money.gold}, {"gems", &money.gems}, {"stars", &money.stars}};
    for (const auto& [name, amount] : amounts) {
        const int64_t asked = call.Number(name);
        if (asked < 0 || asked > maxMoney) Call::Refuse("The amount is negative or above 1,000,000,000");
        *amount = static_cast<int32_t>(asked);
    }
    Pay(call, money);
}

void GetAuthData(Call& call) {
    const auto player = FindPlayer(call, std::to_string(call.Number("id")));
    if (!player) Call::Refuse("There is no such player");
    const LogInPair pair = MakeLogIn(call, *player);
    WriteProperty(call.reply, "name", pair.login);
    WriteProperty(call.reply, "password", pair.password);
}

std::string Give(Call& call, std::span<const std::string> arguments) {
    const Family::Present* const present = FindPresent(call.world, arguments[0]);
    if (!present) Call::Refuse("There is no THING called " + arguments[0]);
    if (std::ssize(arguments) != 1 + std::ranges::count(present->form, ' '))
        Call::Refuse(fmt::format("give PLAYER {}", present->form));
    present->give(call, arguments.subspan(1));
    return fmt::format("{} has got {}", call.player, fmt::join(arguments, " "));
}

template <int32_t Money::*Kind>
void GiveMoney(Call& call, int32_t amount) {
    Money money;
    money.*Kind = amount;
    Pay(call, money);
}

void GiveAdsFree(Call& call, int32_t amount) {
    if (amount > 1) Call::Refuse("adsFree is 0 or 1");
    call.db.Run("UPDATE player SET adsFree = ?2 WHERE id = ?1", call.player, amount);
}

// The level counts from 0, as in the database.
void GiveLevel(Call& call, int32_t level) {
    if (level > std::ssize(call.tables.levels)) Call::Refuse("There is no such level");
    call.db.Run("UPDATE player SET level = ?2, exp = 0 WHERE id = ?1", call.player, level);
}

std::string SetRole(Call& call, std::span<const std::string> arguments) {
    const int32_t role = ToNumber(arguments[0], 2);
    call.db.Run("UPDATE player SET role = ?2 WHERE id = ?1", call.player, role);
    return fmt::format("{} has the role {}", call.player, role);
}

// The support desk is an external service, so this only simulates its notification.
std::string Answer(Call& call, std::span<const std::string>) {
    call.Tell(call.player, "NewMessageZendesk", [](Call&) {});
    return fmt::format("{} has been notified", call.player);
}

}  // namespace

const Family administration{
    .name = "administration",
    .commands = {{"GoToTheFuture", GoToTheFuture, Role::Administrator},
                 {"PLZGiveMeTheMoney", PLZGiveMeTheMoney, Role::Administrator},
                 {"GetAuthData", GetAuthData, Role::Administrator}},
    .orders = {{"give PLAYER THING...", "give a player something from the list below; levels count from 0",
                Give},
               {"role PLAYER 0|1|2", "make somebody a player (0), an administrator (1) or a moderator (2)",
                SetRole},
               {"answer PLAYER", "notify a player that the support desk has answered", Answer}},
    .presents = {{"gold AMOUNT", GiveAmount<GiveMoney<&Money::gold>>},
                 {"gems AMOUNT", GiveAmount<GiveMoney<&Money::gems>>},
                 {"stars AMOUNT", GiveAmount<GiveMoney<&Money::stars>>},
                 {"exp AMOUNT", GiveAmount<GiveMoney<&Money::exp>>},
                 {"adsFree 0|1", GiveAmount<GiveAdsFree>},
                 {"level LEVEL", GiveAmount<GiveLevel>}},
};

}  // namespace server
