#include "server/commands/Accounts.h"
#include "server/commands/Battles.h"
#include "server/commands/Boosters.h"
#include "server/commands/Families.h"
#include "server/commands/Supplies.h"

// The boss whom a clan brings down together. Without clans each player has one of his own.

namespace server {

using base::JsonWriter;
using battle::GameType;

namespace {

struct Boss {
    // From 1.
    int32_t level = 1;
    // What it has taken at this level, and from the player in all.
    int32_t damage = 0;
    int64_t dealt = 0;
};

Boss ReadBoss(Call& call) {
    Boss boss;
    call.db.Each(
        "SELECT level, damage, dealt FROM clanBoss WHERE player = ?1",
        [&](const Row& row) {
            boss = {static_cast<int32_t>(row.Number(0)), static_cast<int32_t>(row.Number(1)), row.Number(2)};
        },
        call.player);
    return boss;
}

const BossLevel& LevelOf(Call& call, const Boss& boss) {
    const auto& levels = call.tables.clanBoss.levels;
    return levels[std::min(static_cast<size_t>(boss.level), levels.size()) - 1];
}

Setup PrepareBoss(Call& call, const std::string& quest) {
    if (!quest.empty()) Call::Refuse("There is no such boss");
    const ClanBoss& rules = call.tables.clanBoss;
    JsonWriter record;
    WriteObject(record, [&] {
        WriteProperty(record, "questType", base::EnumName(GameType::clanBoss));
        WriteProperty(record, "heroAbilityCooldownSeconds", rules.cooldownSeconds);
        WriteProperty(record, "playerFightDurationSeconds", rules.fightSeconds);
    });
    return {LevelOf(call, ReadBoss(call)).level, record.ToString()};
}

void ClanBossBegin(Call& call) {
    WriteProperty(call.reply, "gameID", std::to_string(BeginBattle(call, GameType::clanBoss, "")));
    call.Changed("clanBossEvent");
}

// Returns what the levels that fell bring.
Money Hurt(Call& call, Boss& boss, int32_t damage) {
    Money reward;
    boss.dealt += damage;
    boss.damage += damage;
    while (boss.damage >= LevelOf(call, boss).targetDamage) {
        const BossLevel& fallen = LevelOf(call, boss);
        boss.damage -= fallen.targetDamage;
        boss.level++;
        reward.gold += fallen.reward.gold;
        reward.gems += fallen.reward.gems;
    }
    call.db.Run("INSERT OR REPLACE INTO clanBoss (player, level, damage, dealt) VALUES (?1, ?2, ?3, ?4)",
                call.player, boss.level, boss.damage, boss.dealt);
    return reward;
}

void ClanBossComplete(Call& call) {
    const Battle battle = FindBattle(call, GameType::clanBoss, call.Text("gameID"));
    const Result result = Judge(call, battle);
    TakeOne(call, Good::bossTickets);
    Boss boss = ReadBoss(call);
    EndBattle(call, battle, result, {.level = boss.level});
    Money reward = Hurt(call, boss, result.damage);
    reward.stars = result.stars;
    WriteObject(call.reply, "reward", [&] { WriteMoney(call.reply, reward); });
    Pay(call, reward);
    call.Did(Deed::StarsWon, result.stars);
    call.Changed("clanBossEvent");
}

void WriteEvent(Call& call, JsonWriter& writer) {
    const ClanBoss& rules = call.tables.clanBoss;
    const Boss boss = ReadBoss(call);
    const Stock stock = ReadStock(call, Good::bossTickets);
    WriteObject(writer, [&] {
        WriteProperty(writer, "state", "ACTIVE");
        WriteProperty(writer, "bossLevel", boss.level);
        WriteProperty(writer, "targetDamage", LevelOf(call, boss).targetDamage);
        WriteProperty(writer, "currentDamage", boss.damage);
        WriteProperty(writer, "tickets", stock.count);
        WriteProperty(writer, "maxTickets", rules.tickets.most);
        WritePrice(writer, "ticketPrice", rules.tickets.price);
        call.WriteTime(writer, "playerNextFightTime", stock.nextReturn);
        WriteProperty(writer, "playerFightDurationSeconds", rules.fightSeconds);
        WriteProperty(writer, "heroAbilityCooldownSeconds", rules.cooldownSeconds);
        WriteProperty(writer, "EnergyX3", HasEnergyX3(call, GameType::clanBoss));
        writer.Name("heroes");
        WriteLastPlaces(call, writer, GameType::clanBoss);
        WriteArray(writer, "members", [&] {
            WriteObject(writer, [&] {
                WriteObject(writer, "profile", [&] {
                    WriteProperty(writer, "id", std::to_string(call.player));
                    WriteProperty(writer, "name", PlayerName(call, call.player));
                });
                WriteProperty(writer, "dmg", boss.dealt);
            });
        });
    });
}

}  // namespace

const Family clanBoss{
    .name = "clanBoss",
    .schema = {"CREATE TABLE clanBoss (player INTEGER PRIMARY KEY, level INTEGER NOT NULL, "
               "damage INTEGER NOT NULL, dealt INTEGER NOT NULL)"},
    .members = {{"clanBossEvent", WriteEvent}},
    .commands = {{"ClanBossBegin", ClanBossBegin}, {"ClanBossComplete", ClanBossComplete}},
    .modes = {{GameType::clanBoss, PrepareBoss}},
};

}  // namespace server
