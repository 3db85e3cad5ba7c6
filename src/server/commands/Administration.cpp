#include "server/commands/Accounts.h"
#include "server/commands/Families.h"

namespace server {
namespace {

constexpr int64_t maxYears = 10;
constexpr int64_t maxMoney = 1'000'000'000;

// The clock of one player is sent ahead.
void GoToTheFuture(Call& call) {
    const int64_t time = call.Number("time");
    const int64_t offset = call.Now() - call.ServerTime();
    if (time < 0 || time > maxYears * 366 * Call::millisecondsADay - offset) Call::Refuse("That is too far");
    call.db.Run("UPDATE player SET clockOffset = clockOffset + ?2 WHERE id = ?1", call.player, time);
    // Everything that has a time has another one now.
    call.ChangedAll();
}

void PLZGiveMeTheMoney(Call& call) {
    Money money;
    const std::pair<const char*, int32_t*> amounts[] = {
        {"gold", &money.gold}, {"gems", &money.gems}, {"stars", &money.stars}};
    for (const auto& [name, amount] : amounts) {
        const int64_t asked = call.Number(name);
        if (asked < 0 || asked > maxMoney) Call::Refuse("So much there isn't");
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

}  // namespace

const Family administration{
    .name = "administration",
    .commands = {{"GoToTheFuture", GoToTheFuture, Role::Administrator},
                 {"PLZGiveMeTheMoney", PLZGiveMeTheMoney, Role::Administrator},
                 {"GetAuthData", GetAuthData, Role::Administrator}},
};

}  // namespace server
