#include "server/commands/ClanBoss.h"

#include <fmt/format.h>

#include <algorithm>

#include "server/commands/Accounts.h"
#include "server/commands/Battles.h"
#include "server/commands/Boosters.h"
#include "server/commands/Chests.h"
#include "server/commands/Clans.h"
#include "server/commands/Families.h"
#include "server/commands/Heroes.h"
#include "server/commands/ServerClock.h"
#include "server/commands/Supplies.h"

// The boss that a clan fights together. For two days, members fight it in battles of their own. Those who
// have hurt it then have a day to roll dice for the prizes, and a day later the next boss comes.

namespace server {

using base::JsonWriter;
using battle::GameType;

namespace {

enum class Phase { ACTIVE, ROLL, COOLDOWN_CLAN };
BOOST_DESCRIBE_ENUM(Phase, ACTIVE, ROLL, COOLDOWN_CLAN)

constexpr int64_t fightTime = 2 * Call::millisecondsADay;
constexpr int64_t rollTime = Call::millisecondsADay;
constexpr int64_t waitTime = Call::millisecondsADay;
constexpr int32_t passed = -1;
constexpr int32_t maxRoll = 99;

struct Foe {
    int64_t clan = 0;
    // Counts the clan's bosses from 1, to tell them apart.
    int64_t number = 1;
    Phase phase{};
    // When the phase ends.
    int64_t ends = 0;
    // From 1.
    int32_t level = 1;
    // Damage and health of the current level. Health is 0 until the first hit, as it depends on the members.
    int64_t damage = 0;
    int64_t health = 0;
};

// A player who has hurt the boss.
struct Fighter {
    int64_t player = 0;
    int64_t dealt = 0;
    // The best roll: 0 before the first, -1 if the player passed.
    int32_t roll = 0;
    // The rolls that the player has left, and has had in all.
    int32_t attempts = 0;
    int32_t most = 0;
};

struct Prize {
    Money money{};
    // The power of an ability card, in percent; 0 for money.
    int32_t power = 0;
    int32_t chest = 0;
};

// Returns the health that strong members add to their boss. Residents add none, because their hits don't
// depend on their power.
int64_t HealthForPower(Call& call, int64_t clan) {
    const ClanBoss& rules = call.tables.clanBoss;
    int64_t health = 0;
    for (const int64_t member : ActiveMembersOf(call, clan)) {
        if (IsResident(call, member)) continue;
        const auto power = call.db.Find("SELECT power FROM ranked WHERE player = ?1", member);
        health += std::max<int64_t>(power.value_or(0) - rules.powerFrom, 0) * rules.powerHealth;
    }
    return health;
}

int64_t HealthOf(Call& call, const Foe& foe) {
    if (foe.health > 0) return foe.health;
    const ClanBoss& rules = call.tables.clanBoss;
    const int64_t first =
        int64_t{rules.health} * std::max(CountActive(call, foe.clan), 1) + HealthForPower(call, foe.clan);
    return std::min<int64_t>(first * (100 + rules.growth * (foe.level - 1)) / 100,
                             std::numeric_limits<int32_t>::max());
}

void StoreFoe(Call& call, const Foe& foe) {
    call.db.Run(
        "INSERT OR REPLACE INTO clanFoe (clan, number, phase, ends, level, damage, health) "
        "VALUES (?1, ?2, ?3, ?4, ?5, ?6, ?7)",
        foe.clan, foe.number, static_cast<int32_t>(foe.phase), foe.ends, foe.level, foe.damage, foe.health);
}

// Returns the fighters sorted by roll, then by damage. Players who passed come last.
std::vector<Fighter> ListFighters(Call& call, int64_t clan) {
    std::vector<Fighter> fighters;
    call.db.Each(
        "SELECT player, dealt, roll, attempts, most FROM clanFighter WHERE clan = ?1 "
        "ORDER BY roll DESC, dealt DESC, player",
        [&](const Row& row) {
            fighters.push_back({row.Number(0), row.Number(1), static_cast<int32_t>(row.Number(2)),
                                static_cast<int32_t>(row.Number(3)), static_cast<int32_t>(row.Number(4))});
        },
        clan);
    return fighters;
}

// The number of rolls for a place: four for the first, three for the upper half, two for the others.
int32_t RollsFor(size_t place, size_t count) {
    if (place == 0) return 4;
    return place < (count + 1) / 2 ? 3 : 2;
}

// Returns the prizes by place: cards for the first fifth, at least one, and money for the others.
std::vector<Prize> PrizesOf(Call& call, const Foe& foe, size_t count) {
    const auto& [cards, prizes] = std::tie(call.tables.clanBoss.cards, call.tables.clanBoss.prizes);
    const ClanBoss::Card& card = cards[std::min(static_cast<size_t>(foe.level), cards.size()) - 1];
    const size_t cardCount = std::max<size_t>(count / 5, 1);
    std::vector<Prize> list(cardCount, {.power = card.power, .chest = card.chest});
    for (size_t i = cardCount; i < count; i++)
        list.push_back({.money = prizes[std::min(i - cardCount, prizes.size() - 1)]});
    return list;
}

void BeginRolls(Call& call, Foe& foe) {
    const std::vector<Fighter> fighters = ListFighters(call, foe.clan);
    for (size_t i = 0; i < fighters.size(); i++)
        call.db.Run("UPDATE clanFighter SET attempts = ?3, most = ?3 WHERE player = ?1 AND clan = ?2",
                    fighters[i].player, foe.clan, RollsFor(i, fighters.size()));
    foe.phase = Phase::ROLL;
    // Counted from now, so that players have a whole day to roll even if the server was off.
    foe.ends = call.ServerTime() + rollTime;
}

std::optional<Prize> ReadPrize(Call& call) {
    std::optional<Prize> prize;
    call.db.Each(
        "SELECT gold, gems, stars, power, chest FROM clanPrize WHERE player = ?1",
        [&](const Row& row) {
            const auto number = [&](int column) { return static_cast<int32_t>(row.Number(column)); };
            prize = {{.gold = number(0), .gems = number(1), .stars = number(2)}, number(3), number(4)};
        },
        call.player);
    return prize;
}

// Returns the hero with the weakest ability, which gains the most from a card.
std::string HeroFor(Call& call) {
    const std::vector<OwnedHero> heroes = ReadSquad(call);
    const auto weakest = std::ranges::min_element(heroes, {}, &OwnedHero::abilityPower);
    return weakest == heroes.end() ? std::string(base::EnumName(call.tables.heroes[0].type)) : weakest->id;
}

void WritePrize(Call& call, JsonWriter& writer, const Prize& prize) {
    if (prize.power == 0) return WriteMoney(writer, prize.money);
    WriteObject(writer, "ability", [&] {
        WriteProperty(writer, "level", prize.power);
        WriteProperty(writer, "hero", HeroFor(call));
        WriteProperty(writer, "chest", prize.chest);
    });
}

// Pays money immediately, or sends a card in a chest. Returns whether it was a card.
bool Pay(Call& call, const Prize& prize) {
    if (prize.power == 0) {
        Pay(call, prize.money, "clan boss");
        return false;
    }
    SendChest(call, prize.chest, bossChest, {.abilities = {{HeroFor(call), prize.power}}});
    return true;
}

bool PayPrize(Call& call) {
    const auto prize = ReadPrize(call);
    if (!prize) return false;
    call.db.Run("DELETE FROM clanPrize WHERE player = ?1", call.player);
    return Pay(call, *prize);
}

bool IsMember(Call& call, const Foe& foe, int64_t player) { return ClanIdOf(call, player) == foe.clan; }

// Stores the prizes until players claim them. Those who have left the clan get theirs immediately.
void GivePrizes(Call& call, const Foe& foe) {
    const std::vector<Fighter> fighters = ListFighters(call, foe.clan);
    const std::vector<Prize> prizes = PrizesOf(call, foe, fighters.size());
    for (size_t i = 0; i < fighters.size(); i++) {
        const auto& [money, power, chest] = prizes[i];
        if (!IsMember(call, foe, fighters[i].player)) {
            call.Tell(fighters[i].player, "UpdateAccount", [&](Call& theirs) {
                WriteProperty(theirs.reply, "serverTime", theirs.ServerTime());
                Pay(theirs, prizes[i]);
            });
            continue;
        }
        call.db.Run(
            "INSERT OR REPLACE INTO clanPrize (player, gold, gems, stars, power, chest) VALUES (?1, ?2, ?3, "
            "?4, ?5, ?6)",
            fighters[i].player, money.gold, money.gems, money.stars, power, chest);
    }
}

// Clears the list of fighters. Those who have left the clan may fight their new clans' bosses now.
void ForgetFighters(Call& call, const Foe& foe) {
    const std::vector<Fighter> fighters = ListFighters(call, foe.clan);
    call.db.Run("DELETE FROM clanFighter WHERE clan = ?1", foe.clan);
    for (const Fighter& fighter : fighters)
        if (!IsMember(call, foe, fighter.player) && call.world.isOnline(fighter.player))
            call.TellChanges(fighter.player, {"clanBossEvent"});
}

void EndPhase(Call& call, Foe& foe) {
    switch (foe.phase) {
        case Phase::ACTIVE:
            // A boss that nobody has hurt stays, so extend the fight.
            if (foe.level > 1 || foe.damage > 0) return BeginRolls(call, foe);
            foe.ends += fightTime * (1 + (call.ServerTime() - foe.ends) / fightTime);
            return;
        case Phase::ROLL:
            GivePrizes(call, foe);
            foe.phase = Phase::COOLDOWN_CLAN;
            foe.ends += waitTime;
            return;
        case Phase::COOLDOWN_CLAN:
            ForgetFighters(call, foe);
            foe = {.clan = foe.clan, .number = foe.number + 1, .ends = call.ServerTime() + fightTime};
    }
}

// Returns a clan's boss, after ending phases that are over. EndPhases() may not have come to them yet.
Foe ReadFoe(Call& call, int64_t clan) {
    Foe foe;
    call.db.Each(
        "SELECT clan, number, phase, ends, level, damage, health FROM clanFoe WHERE clan = ?1",
        [&](const Row& row) {
            foe = {row.Number(0),
                   row.Number(1),
                   static_cast<Phase>(row.Number(2)),
                   row.Number(3),
                   static_cast<int32_t>(row.Number(4)),
                   row.Number(5),
                   row.Number(6)};
        },
        clan);
    if (foe.clan == 0) Call::Refuse("The player has no clan");
    // No phase is longer than the fight, so a wrong clock has started this one.
    if (foe.ends > call.ServerTime() + fightTime) {
        foe.ends = call.ServerTime() + fightTime;
        StoreFoe(call, foe);
    }
    if (foe.ends > call.ServerTime()) return foe;
    while (foe.ends <= call.ServerTime()) EndPhase(call, foe);
    StoreFoe(call, foe);
    for (const int64_t member : MembersOf(call, clan))
        if (call.world.isOnline(member)) call.TellChanges(member, {"clanBossEvent"});
    return foe;
}

// Writes the whole list, because its order decides the prizes.
void WriteFighters(Call& call, JsonWriter& writer, const Foe& foe) {
    const std::vector<Fighter> fighters = ListFighters(call, foe.clan);
    WriteArray(writer, "members", [&] {
        for (size_t i = 0; i < fighters.size(); i++) {
            const Fighter& fighter = fighters[i];
            if (!IsMember(call, foe, fighter.player)) continue;
            const int32_t most = fighter.most > 0 ? fighter.most : RollsFor(i, fighters.size());
            WriteObject(writer, [&] {
                WriteObject(writer, "profile", [&] { WriteCard(call, fighter.player, writer); });
                WriteProperty(writer, "dmg",
                              std::min<int64_t>(fighter.dealt, std::numeric_limits<int32_t>::max()));
                if (fighter.roll != 0) WriteProperty(writer, "roll", fighter.roll);
                // The client marks the first place if this is -1.
                WriteProperty(writer, "max", most == RollsFor(0, 1) ? -1 : most);
            });
        }
    });
}

void WriteHealth(Call& call, JsonWriter& writer, const Foe& foe) {
    WriteProperty(writer, "bossLevel", foe.level);
    WriteProperty(writer, "targetDamage", HealthOf(call, foe));
    WriteProperty(writer, "currentDamage", foe.damage);
}

// Pushes a part of clanBossEvent that is the same for all members.
void TellFoe(Call& call, int64_t clan, base::FunctionRef<void(JsonWriter&)> write,
             Hearers hearers = Hearers::Others) {
    JsonWriter part;
    WriteObject(part, [&] { write(part); });
    const std::string text = part.ToString();
    const auto copy = [&](Call& theirs) {
        WriteProperty(theirs.reply, "serverTime", theirs.ServerTime());
        WriteObject(theirs.reply, "profile", [&] {
            WriteObject(theirs.reply, "clanBossEvent", [&] { WriteMembers(theirs.reply, text); });
        });
    };
    hearers == Hearers::All ? TellAll(call, clan, "UpdateAccount", copy)
                            : TellOthers(call, clan, "UpdateAccount", copy);
}

void WritePhase(JsonWriter& writer, const Foe& foe, int64_t nextBoss) {
    WriteProperty(writer, "state", base::EnumName(foe.phase));
    // 1 if the boss was beaten, -1 if it wasn't, and 0 for players who changed clans and have to wait.
    const int32_t outcome = foe.level > 1 ? 1 : foe.damage > 0 ? -1 : 0;
    WriteProperty(writer, "levelState", foe.phase == Phase::ACTIVE ? 0 : outcome);
    // The end of the fight, or when the next boss comes. Some players who changed clans wait until nextBoss.
    WriteProperty(writer, "endTime",
                  std::max(foe.ends + (foe.phase == Phase::ROLL ? waitTime : 0), nextBoss));
    WriteProperty(writer, "rollEndTime", foe.ends);
}

void WritePrizes(Call& call, JsonWriter& writer, const Foe& foe) {
    const auto count = call.db.Find("SELECT count(*) FROM clanFighter WHERE clan = ?1", foe.clan).value_or(0);
    WriteArray(writer, "rewards", [&] {
        for (const Prize& prize : PrizesOf(call, foe, static_cast<size_t>(count)))
            WriteObject(writer, [&] { WritePrize(call, writer, prize); });
    });
    // Written even without a prize, otherwise the client would keep that of a former clan.
    const auto prize = ReadPrize(call);
    if (prize) {
        WriteObject(writer, "reward", [&] { WritePrize(call, writer, *prize); });
    } else {
        writer.Name("reward");
        writer.Null();
    }
    WriteArray(writer, "abilityLevelPerBossLevel", [&] {
        for (const ClanBoss::Card& card : call.tables.clanBoss.cards) writer.Value(card.power);
    });
}

void WriteOwnFights(Call& call, JsonWriter& writer) {
    const ClanBoss& rules = call.tables.clanBoss;
    const Stock stock = ReadStock(call, Good::bossTickets);
    WriteProperty(writer, "tickets", stock.count);
    WriteProperty(writer, "maxTickets", rules.tickets.most);
    WritePrice(writer, "ticketPrice", rules.tickets.price);
    call.WriteTime(writer, "playerNextFightTime", stock.nextReturn);
    WriteProperty(writer, "playerFightDurationSeconds", rules.fightSeconds);
    WriteProperty(writer, "heroAbilityCooldownSeconds", rules.cooldownSeconds);
    WriteProperty(writer, "EnergyX3", HasEnergyX3(call, GameType::clanBoss));
    writer.Name("heroes");
    WriteLastPlaces(call, writer, GameType::clanBoss);
}

Fighter FindFighter(Call& call) {
    const auto fighters = ListFighters(call, ClanIdOf(call, call.player));
    const auto own = std::ranges::find(fighters, call.player, &Fighter::player);
    return own == fighters.end() ? Fighter{} : *own;
}

// Returns when the next boss of the player's former clan comes, if they have hurt the last one; otherwise 0.
int64_t NextBossOf(Call& call) {
    return call.db
        .Find(
            "SELECT max(ends + iif(phase = ?2, ?3, 0)) FROM clanFighter f JOIN clanFoe USING (clan) "
            "WHERE f.player = ?1 AND clan != ?4",
            call.player, static_cast<int32_t>(Phase::ROLL), waitTime, ClanIdOf(call, call.player))
        .value_or(0);
}

// Returns the phase that the player sees. Changing or founding clans mustn't bring them a boss earlier.
Foe PhaseFor(Call& call, const Foe& foe, int64_t nextBoss) {
    if (foe.phase != Phase::ACTIVE || nextBoss <= call.ServerTime()) return foe;
    return {.clan = foe.clan, .phase = Phase::COOLDOWN_CLAN, .ends = nextBoss};
}

void WriteEvent(Call& call, JsonWriter& writer) {
    const int64_t clan = ClanIdOf(call, call.player);
    if (clan == 0) return writer.Null();
    const Foe foe = ReadFoe(call, clan);
    const Fighter own = FindFighter(call);
    const int64_t nextBoss = NextBossOf(call);
    WriteObject(writer, [&] {
        WritePhase(writer, PhaseFor(call, foe, nextBoss), nextBoss);
        WriteHealth(call, writer, foe);
        WriteOwnFights(call, writer);
        WriteProperty(writer, "currentAttempt", own.attempts);
        WriteProperty(writer, "maximumAttempts", own.most);
        WritePrizes(call, writer, foe);
        WriteFighters(call, writer, foe);
    });
}

bool CanFight(Call& call, const Foe& foe) {
    return foe.phase == Phase::ACTIVE && NextBossOf(call) <= call.ServerTime() && !ReadPrize(call);
}

// Stores the boss's level for the player's fight, because other members may beat that level during the fight.
void DrawFight(Call& call, const Foe& foe) {
    bool isNew = true;
    GetBool(call.request, "update", isNew);
    if (isNew) call.db.Run("DELETE FROM clanFight WHERE player = ?1", call.player);
    call.db.Run(
        "INSERT INTO clanFight (player, clan, number, level) VALUES (?1, ?2, ?3, ?4) "
        "ON CONFLICT (player) DO UPDATE SET clan = ?2, number = ?3, level = ?4 "
        "WHERE clan != ?2 OR number != ?3",
        call.player, foe.clan, foe.number, foe.level);
}

// Returns the boss's level in the player's fight. Refuses if it began against another boss.
int32_t FightLevel(Call& call, const Foe& foe) {
    const auto level =
        call.db.Find<int32_t>("SELECT level FROM clanFight WHERE player = ?1 AND clan = ?2 AND number = ?3",
                              call.player, foe.clan, foe.number);
    if (!level || !CanFight(call, foe)) Call::Refuse("The boss isn't there any more");
    return *level;
}

Setup PrepareBoss(Call& call, const std::string& quest) {
    if (!quest.empty()) Call::Refuse("There is no such boss");
    const ClanBoss& rules = call.tables.clanBoss;
    const Foe foe = ReadFoe(call, ClanIdOf(call, call.player));
    if (call.Text("cmd") == "GetGameInfo") DrawFight(call, foe);
    JsonWriter record;
    WriteObject(record, [&] {
        WriteProperty(record, "questType", base::EnumName(GameType::clanBoss));
        WriteProperty(record, "heroAbilityCooldownSeconds", rules.cooldownSeconds);
        WriteProperty(record, "playerFightDurationSeconds", rules.fightSeconds);
    });
    return {rules.levels[static_cast<size_t>(FightLevel(call, foe) - 1) % rules.levels.size()],
            record.ToString()};
}

void ClanBossBegin(Call& call) {
    const int64_t id = BeginBattle(call, GameType::clanBoss, "");
    call.db.Run("UPDATE clanFight SET fight = ?2 WHERE player = ?1", call.player, id);
    WriteProperty(call.reply, "gameID", std::to_string(id));
    call.Changed("clanBossEvent");
}

void ClanBossComplete(Call& call) {
    const Battle battle = FindBattle(call, GameType::clanBoss, call.Text("gameID"));
    const int32_t level = FightLevel(call, ReadFoe(call, ClanIdOf(call, call.player)));
    if (call.db.Find("SELECT fight FROM clanFight WHERE player = ?1", call.player) != battle.id)
        Call::Refuse("Another fight has begun");
    const Result result = Judge(call, battle);
    TakeOne(call, Good::bossTickets);
    EndBattle(call, battle, result, {.level = level});
    HurtBoss(call, result.damage);
    const Money reward{.stars = result.stars};
    WriteObject(call.reply, "reward", [&] { WriteMoney(call.reply, reward); });
    Pay(call, reward);
    call.Did(Deed::StarsWon, result.stars);
    call.Changed("clanBossEvent");
}

void ClanBossRoll(Call& call) {
    int32_t roll = passed;
    if (call.Flag("isNeedReward")) {
        roll = RollDice(call);
        if (roll == 0) Call::Refuse("The player can't roll");
    } else {
        const Foe foe = ReadFoe(call, ClanIdOf(call, call.player));
        if (foe.phase != Phase::ROLL || FindFighter(call).attempts == 0)
            Call::Refuse("The player can't pass");
        call.db.Run(
            "UPDATE clanFighter SET attempts = 0, roll = iif(roll = 0, ?3, roll) "
            "WHERE player = ?1 AND clan = ?2",
            call.player, foe.clan, passed);
        TellFoe(
            call, foe.clan, [&](JsonWriter& writer) { WriteFighters(call, writer, foe); }, Hearers::All);
    }
    WriteProperty(call.reply, "roll", roll);
    call.reply.Name("clanBossEvent");
    WriteEvent(call, call.reply);
}

void ClanBossGetReward(Call& call) {
    const auto prize = ReadPrize(call);
    if (!prize) Call::Refuse("There is nothing to claim");
    // A prize in a chest isn't a "reward": the client gets the chest from "storage", and opens it.
    if (!PayPrize(call)) WriteObject(call.reply, "reward", [&] { WriteMoney(call.reply, prize->money); });
    call.Changed("clanBossEvent");
}

void WriteRival(Call& call, int64_t player, int64_t place, int64_t damage) {
    WriteObject(call.reply, "profile", [&] { WriteCard(call, player, call.reply); });
    WriteProperty(call.reply, "place", place);
    WriteProperty(call.reply, "damage", damage);
}

// Lists the players who have dealt the most damage to their clan's boss.
void GuildBossRating(Call& call) {
    constexpr int64_t most = 100;
    const int64_t skip = std::max<int64_t>(call.Number("skip"), 0);
    std::vector<Fighter> rivals;
    call.db.Each(
        "SELECT player, dealt FROM clanFighter WHERE dealt > 0 ORDER BY dealt DESC LIMIT ?1 OFFSET ?2",
        [&](const Row& row) { rivals.push_back({.player = row.Number(0), .dealt = row.Number(1)}); },
        std::clamp<int64_t>(call.Number("limit"), 0, most), skip);
    WriteArray(call.reply, "list", [&] {
        for (int64_t place = skip; const Fighter& rival : rivals)
            WriteObject(call.reply, [&] { WriteRival(call, rival.player, ++place, rival.dealt); });
    });
    const int64_t dealt = FindFighter(call).dealt;
    if (dealt == 0) return;
    const int64_t place =
        1 + call.db.Find("SELECT count(*) FROM clanFighter WHERE dealt > ?1", dealt).value_or(0);
    WriteObject(call.reply, "me", [&] { WriteRival(call, call.player, place, dealt); });
}

// Extends the time for rolling dice by as long as the server was off.
void GoOnWithDice(Call& call) {
    const int64_t last = LastKnownTime(call);
    if (last > 0 && last < call.ServerTime())
        call.db.Run("UPDATE clanFoe SET ends = ends + ?1 - ?2 WHERE phase = ?3 AND ends > ?2",
                    call.ServerTime(), last, static_cast<int32_t>(Phase::ROLL));
}

// Ends only a few phases each second, because all may be due when the server was off for long.
void EndPhases(Call& call) {
    constexpr int32_t most = 5;
    std::vector<int64_t> clans;
    call.db.Each(
        "SELECT clan FROM clanFoe WHERE ends <= ?1 ORDER BY ends LIMIT ?2",
        [&](const Row& row) { clans.push_back(row.Number(0)); }, call.ServerTime(), most);
    for (const int64_t clan : clans) {
        ReadFoe(call, clan);
        if (!FindClan(call, clan)) EndBosses(call, clan);
    }
}

}  // namespace

void BeginBosses(Call& call, int64_t clan) {
    StoreFoe(call, PhaseFor(call, {.clan = clan, .ends = call.ServerTime() + fightTime}, NextBossOf(call)));
}

void EndBosses(Call& call, int64_t clan) {
    // After the fight, keep the boss until the players who have hurt it are paid.
    if (ReadFoe(call, clan).phase != Phase::ACTIVE) return;
    for (const char* table : {"clanFighter", "clanFoe"})
        call.db.Run(fmt::format("DELETE FROM {} WHERE clan = ?1", table), clan);
}

int32_t BossLevelOf(Call& call, int64_t clan) {
    return call.db.Find<int32_t>("SELECT level FROM clanFoe WHERE clan = ?1", clan).value_or(1);
}

void HurtBoss(Call& call, int64_t damage) {
    Foe foe = ReadFoe(call, ClanIdOf(call, call.player));
    if (foe.phase != Phase::ACTIVE || damage <= 0) return;
    foe.health = HealthOf(call, foe);
    foe.damage += damage;
    while (foe.damage >= HealthOf(call, foe)) {
        foe.damage -= HealthOf(call, foe);
        foe.level++;
        foe.health = 0;
    }
    // The remaining damage is the first hit on the next level, which fixes its health.
    if (foe.damage > 0) foe.health = HealthOf(call, foe);
    StoreFoe(call, foe);
    call.db.Run(
        "INSERT INTO clanFighter (player, clan, dealt) VALUES (?1, ?2, ?3) "
        "ON CONFLICT (player, clan) DO UPDATE SET dealt = dealt + ?3",
        call.player, foe.clan, damage);
    call.Log(fmt::format("clan {}: {} dealt {}, boss {} has {} of {} left", foe.clan, call.player, damage,
                         foe.level, HealthOf(call, foe) - foe.damage, HealthOf(call, foe)));
    const auto write = [&](JsonWriter& writer) {
        WriteHealth(call, writer, foe);
        WriteFighters(call, writer, foe);
    };
    TellFoe(call, foe.clan, write, Hearers::All);
}

int32_t RollDice(Call& call) {
    const Foe foe = ReadFoe(call, ClanIdOf(call, call.player));
    if (foe.phase != Phase::ROLL || FindFighter(call).attempts == 0) return 0;
    const auto roll = static_cast<int32_t>(call.Draw(1, maxRoll));
    call.db.Run(
        "UPDATE clanFighter SET attempts = attempts - 1, roll = max(roll, ?3) "
        "WHERE player = ?1 AND clan = ?2",
        call.player, foe.clan, roll);
    TellFoe(
        call, foe.clan, [&](JsonWriter& writer) { WriteFighters(call, writer, foe); }, Hearers::All);
    return roll;
}

void LeaveBoss(Call& call, int64_t clan) {
    const bool isFighting = ReadFoe(call, clan).phase == Phase::ACTIVE;
    PayPrize(call);
    call.db.Run("DELETE FROM clanFight WHERE player = ?1", call.player);
    // After the fight the row is kept, because the player still gets a prize, and NextBossOf() needs it.
    if (isFighting) call.db.Run("DELETE FROM clanFighter WHERE player = ?1 AND clan = ?2", call.player, clan);
    TellFoe(call, clan, [&](JsonWriter& writer) {
        WriteArray(writer, "mRemove", [&] { writer.Value(std::to_string(call.player)); });
    });
}

void TellBossHealth(Call& call, int64_t clan) {
    const Foe foe = ReadFoe(call, clan);
    if (foe.health == 0) TellFoe(call, clan, [&](JsonWriter& writer) { WriteHealth(call, writer, foe); });
}

void MoveBoss(Call& call, int64_t clan, int64_t time) {
    call.db.Run("UPDATE clanFoe SET ends = ends - ?2 WHERE clan = ?1", clan, time);
    ReadFoe(call, clan);
}

void EndBossPhase(Call& call, int64_t clan) {
    call.db.Run("UPDATE clanFoe SET ends = ?2 WHERE clan = ?1", clan, call.ServerTime());
    ReadFoe(call, clan);
}

const Family clanBoss{
    .name = "clanBoss",
    .schema =
        {"CREATE TABLE clanBoss (player INTEGER PRIMARY KEY, level INTEGER NOT NULL, "
         "damage INTEGER NOT NULL, dealt INTEGER NOT NULL)",
         // In older versions, each player had a boss of their own.
         "DROP TABLE clanBoss",
         "CREATE TABLE clanFoe (clan INTEGER PRIMARY KEY, number INTEGER NOT NULL, phase INTEGER NOT NULL, "
         "ends INTEGER NOT NULL, level INTEGER NOT NULL, damage INTEGER NOT NULL, health INTEGER NOT NULL)",
         "CREATE INDEX clanFoeByEnd ON clanFoe (ends)",
         "CREATE TABLE clanFighter (player INTEGER PRIMARY KEY, clan INTEGER NOT NULL, "
         "dealt INTEGER NOT NULL, roll INTEGER NOT NULL DEFAULT 0, attempts INTEGER NOT NULL DEFAULT 0, "
         "most INTEGER NOT NULL DEFAULT 0)",
         "CREATE INDEX fighterOfClan ON clanFighter (clan)",
         "CREATE INDEX fighterByDamage ON clanFighter (dealt)",
         // The fight that a player last requested, and its battle's id once it has begun.
         "CREATE TABLE clanFight (player INTEGER PRIMARY KEY, clan INTEGER NOT NULL, "
         "number INTEGER NOT NULL, level INTEGER NOT NULL, fight INTEGER NOT NULL DEFAULT 0)",
         "CREATE TABLE clanPrize (player INTEGER PRIMARY KEY, gold INTEGER NOT NULL, gems INTEGER NOT NULL, "
         "stars INTEGER NOT NULL, power INTEGER NOT NULL, chest INTEGER NOT NULL)",
         // The older table only had one clan for each player.
         "CREATE TABLE fighterInClan (player INTEGER NOT NULL, clan INTEGER NOT NULL, dealt INTEGER NOT "
         "NULL, roll INTEGER NOT NULL DEFAULT 0, attempts INTEGER NOT NULL DEFAULT 0, "
         "most INTEGER NOT NULL DEFAULT 0, PRIMARY KEY (player, clan))",
         "INSERT INTO fighterInClan SELECT player, clan, dealt, roll, attempts, most FROM clanFighter",
         "DROP TABLE clanFighter", "ALTER TABLE fighterInClan RENAME TO clanFighter",
         "CREATE INDEX fighterOfClan ON clanFighter (clan)",
         "CREATE INDEX fighterByDamage ON clanFighter (dealt)"},
    .members = {{"clanBossEvent", WriteEvent}},
    .commands = {{"ClanBossBegin", ClanBossBegin},
                 {"ClanBossComplete", ClanBossComplete},
                 {"ClanBossRoll", ClanBossRoll},
                 {"ClanBossGetReward", ClanBossGetReward},
                 {"GuildBossRating", GuildBossRating}},
    .modes = {{GameType::clanBoss, PrepareBoss}},
    .start = GoOnWithDice,
    .tick = EndPhases,
};

}  // namespace server
