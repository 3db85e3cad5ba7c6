#include "server/commands/Adventure.h"

#include <algorithm>

#include "server/commands/Campaign.h"
#include "server/commands/Chests.h"
#include "server/commands/Families.h"

// The adventure: levels whose stars open chests. Stars and chests are reset each day.

namespace server {

using base::JsonWriter;
using battle::GameType;

namespace {

constexpr std::string_view letter = "a";
// Tells OpenChest() and SendChest() where the adventure's chests come from.
constexpr std::string_view adventureChest = "Adventure";

// Returns null if the quest is no level of the adventure.
const QuestLevel* FindLevel(Call& call, std::string_view quest) {
    const auto& levels = call.tables.adventure.levels;
    const auto number = static_cast<size_t>(NumberOf(quest, letter));
    return number >= 1 && number <= levels.size() ? &levels[number - 1] : nullptr;
}

int64_t CountStars(Call& call) {
    return call.db
        .Find("SELECT sum(stars) FROM questStars WHERE player = ?1 AND quest LIKE 'a%'", call.player)
        .value_or(0);
}

bool IsOpened(Call& call, int64_t chest) {
    return call.db
        .Find("SELECT number FROM adventureChest WHERE player = ?1 AND number = ?2", call.player, chest)
        .has_value();
}

// Sends the chests that the player has earned but not opened.
void SendUnopenedChests(Call& call) {
    const int64_t stars = CountStars(call);
    int64_t number = 0;
    for (const Adventure::Chest& chest : call.tables.adventure.chests)
        if (!IsOpened(call, number++) && stars >= chest.stars) SendChest(call, chest.type, adventureChest);
}

void BeginDay(Call& call) {
    if (call.IsToday(call.db.Find("SELECT day FROM adventure WHERE player = ?1", call.player))) return;
    SendUnopenedChests(call);
    call.db.Run("INSERT OR REPLACE INTO adventure (player, day) VALUES (?1, ?2)", call.player, call.Today());
    call.db.Run("DELETE FROM adventureChest WHERE player = ?1", call.player);
    call.db.Run("DELETE FROM questStars WHERE player = ?1 AND quest LIKE 'a%'", call.player);
}

// Won stars may change "adventure" in the profile. WriteAdventure() would then begin the day too late: the
// chests that it sends belong to "storage", which is written before.
void Count(Call& call, Deed deed, int64_t) {
    if (deed == Deed::StarsWon) BeginDay(call);
}

// Returns the battle of a level. After growthTower the table's levels are too easy, so players meet towers
// that they have won lately, every third one.
const QuestLevel& BattleOf(Call& call, int32_t number) {
    const auto& levels = call.tables.adventure.levels;
    const int32_t won = CountWonTowers(call);
    if (won <= call.tables.growthTower) return levels[static_cast<size_t>(number - 1)];
    const auto tower = won - 3 * (static_cast<int32_t>(std::ssize(levels)) - number + 1);
    return call.tables.campaign.towers[static_cast<size_t>(std::max(tower, 1) - 1)].quest;
}

// The first tower opens the first level, and every third tower after it opens another one.
Setup PrepareAdventure(Call& call, const std::string& quest) {
    const int32_t number = NumberOf(quest, letter);
    if (!FindLevel(call, quest) || !IsTowerOpen(call, 3 * number - 2)) Call::Refuse("The level isn't open");
    JsonWriter record;
    WriteObject(record, [&] {
        WriteProperty(record, "questType", base::EnumName(GameType::adventure));
        WriteProperty(record, "difficulty", call.tables.adventure.difficulty);
    });
    return {BattleOf(call, number).level, record.ToString()};
}

void AdventureChestOpen(Call& call) {
    BeginDay(call);
    const auto& chests = call.tables.adventure.chests;
    const int64_t number = call.Number("n");
    if (number < 0 || number >= std::ssize(chests)) Call::Refuse("There is no such chest");
    const Adventure::Chest& chest = chests[static_cast<size_t>(number)];
    if (CountStars(call) < chest.stars) Call::Refuse("The player has too few stars");
    if (!call.db.Find(
            "INSERT OR IGNORE INTO adventureChest (player, number) VALUES (?1, ?2) RETURNING number",
            call.player, number))
        Call::Refuse("The chest is open already");
    OpenChest(call, chest.type, adventureChest);
    call.Changed("adventure");
}

void WriteChests(Call& call, JsonWriter& writer) {
    const int64_t stars = CountStars(call);
    int64_t number = 0;
    for (const Adventure::Chest& chest : call.tables.adventure.chests) {
        const bool isOpened = IsOpened(call, number++);
        WriteObject(writer, [&] {
            WriteProperty(writer, "chestPrice", chest.stars);
            WriteProperty(writer, "chestType", chest.type);
            // Whether the chest can be opened now.
            WriteProperty(writer, "openStatus", stars >= chest.stars && !isOpened);
        });
    }
}

void WriteAdventure(Call& call, JsonWriter& writer) {
    BeginDay(call);
    const Adventure& rules = call.tables.adventure;
    WriteObject(writer, [&] {
        call.WriteTime(writer, "resetTime", (call.Today() + 1) * Call::millisecondsADay);
        WriteProperty(writer, "difficulty", rules.difficulty);
        WriteProperty(writer, "maxStars", 3 * std::ssize(rules.levels));
        WriteProperty(writer, "currentStars", CountStars(call));
        WriteArray(writer, "quests", [&] {
            for (int32_t number = 1; number <= std::ssize(rules.levels); number++)
                WriteQuest(call, writer, BattleOf(call, number),
                           {.id = std::string(letter) + std::to_string(number), .number = number, .mode = 1});
        });
        WriteArray(writer, "rewards", [&] { WriteChests(call, writer); });
    });
}

// Adds a quarter of what Grow() would. Players may fight here all day, so their gold would pile up otherwise.
Money GrowSlowly(Call& call, const Money& money) {
    const Money grown = Grow(call, money);
    Money reward = money;
    reward.gold += (grown.gold - money.gold) / 4;
    reward.exp += (grown.exp - money.exp) / 4;
    return reward;
}

}  // namespace

bool IsAdventure(std::string_view quest) { return NumberOf(quest, letter) > 0; }

void CompleteAdventure(Call& call, const Battle& battle, const Result& result) {
    const QuestLevel* const level = FindLevel(call, battle.quest);
    if (!level) Call::Refuse("There is no such level");
    BeginDay(call);
    EndBattle(call, battle, result, {.gold = result.gold, .level = NumberOf(battle.quest, letter)});
    const int32_t won = WinStars(call, battle.quest, result.stars);
    PayForLevel(call, battle, GrowSlowly(call, ShareOf(*level, won)));
    call.Did(Deed::StarsWon, won);
    call.Changed("adventure");
}

const Family adventure{
    .name = "adventure",
    .schema = {"CREATE TABLE adventure (player INTEGER PRIMARY KEY, day INTEGER NOT NULL)",
               "CREATE TABLE adventureChest (player INTEGER NOT NULL, number INTEGER NOT NULL, "
               "PRIMARY KEY (player, number))"},
    .members = {{"adventure", WriteAdventure}},
    .commands = {{"AdventureChestOpen", AdventureChestOpen}},
    .modes = {{GameType::adventure, PrepareAdventure}},
    .beginDay = BeginDay,
    .count = Count,
};

}  // namespace server
