#include <charconv>

#include "server/commands/Battles.h"
#include "server/commands/Bonuses.h"
#include "server/commands/Families.h"

// Towers, and the quests of the map. The server pays for what it has fought again itself.

namespace server {

using base::JsonWriter;
using battle::GameType;

namespace {

constexpr int32_t maxStars = 3;

// Towers are known by their number, from 1.
int32_t TowerOf(Call& call, std::string_view id) {
    int32_t number = 0;
    const auto [end, error] = std::from_chars(id.data(), id.data() + id.size(), number);
    if (error != std::errc() || end != id.data() + id.size() || id.starts_with('0') || number < 1 ||
        number > std::ssize(call.tables.towers))
        Call::Refuse("There is no such tower");
    return number;
}

const Tower& RowOf(Call& call, int32_t tower) { return call.tables.towers[static_cast<size_t>(tower - 1)]; }

int32_t StarsOf(Call& call, int32_t tower) {
    return call.db
        .Find<int32_t>("SELECT stars FROM tower WHERE player = ?1 AND number = ?2", call.player, tower)
        .value_or(0);
}

// The first win opens the next one.
bool IsOpen(Call& call, int32_t tower) { return tower == 1 || StarsOf(call, tower - 1) > 0; }

void CheckTower(Call& call, int32_t tower) {
    const int64_t stars =
        call.db.Find("SELECT sum(stars) FROM tower WHERE player = ?1", call.player).value_or(0);
    if (!IsOpen(call, tower) || stars < RowOf(call, tower).starsForOpen) Call::Refuse("The tower is locked");
}

Setup PrepareTower(Call& call, const std::string& quest) {
    const int32_t tower = TowerOf(call, quest);
    CheckTower(call, tower);
    return {.level = RowOf(call, tower).level};
}

// Bonus levels have a name besides their number.
GameType ModeOf(std::string_view quest) { return IsBonus(quest) ? GameType::bonus : GameType::campaign; }

void BeginQuest(Call& call) {
    const std::string quest = call.Text("questID");
    WriteProperty(call.reply, "gameID", std::to_string(BeginBattle(call, ModeOf(quest), quest)));
}

void WriteQuest(Call& call, JsonWriter& writer, int32_t tower) {
    const Tower& row = RowOf(call, tower);
    const int32_t stars = StarsOf(call, tower);
    WriteObject(writer, [&] {
        WriteProperty(writer, "id", std::to_string(tower));
        WriteProperty(writer, "name", std::to_string(tower));
        WriteProperty(writer, "type", 0);
        WriteProperty(writer, "state", stars > 0 ? "COMPLETE" : "OPEN");
        WriteProperty(writer, "completionStatus", stars);
        WriteProperty(writer, "starsForOpen", row.starsForOpen);
        WriteObject(writer, "public", [&] { WriteProperty(writer, "heroesLimit", row.heroesLimit); });
    });
}

void WriteRateUs(Call& call, const std::string& name) {
    // The client asks by its own dialog before the store does.
    constexpr int32_t dialog = 2;
    WriteObject(call.reply, "rateUs", [&] {
        WriteProperty(call.reply, "name", name);
        WriteProperty(call.reply, "form", dialog);
    });
}

// Each star is paid for once.
void PayStars(Call& call, int64_t battle, int32_t tower, int32_t stars) {
    const int32_t before = StarsOf(call, tower);
    const int32_t won = std::max(stars - before, 0);
    const Tower& row = RowOf(call, tower);
    const Money reward{.gold = row.gold * won / maxStars, .stars = won, .exp = row.exp * won / maxStars};
    WriteObject(call.reply, "reward", [&] { WriteMoney(call.reply, reward); });
    if (won == 0) return;
    WriteObject(call.reply, "rewardAD", [&] { WriteProperty(call.reply, "gold", reward.gold); });
    call.db.Run("UPDATE fight SET adGold = ?2 WHERE id = ?1", battle, reward.gold);
    call.db.Run("INSERT OR REPLACE INTO tower (player, number, stars) VALUES (?1, ?2, ?3)", call.player,
                tower, stars);
    Pay(call, reward);
    call.Did(Deed::StarsWon, won);
    call.Changed("quests");
    if (before > 0) return;
    if (tower < std::ssize(call.tables.towers))
        WriteArray(call.reply, "newQuests", [&] { WriteQuest(call, call.reply, tower + 1); });
    if (!row.rateUs.empty()) WriteRateUs(call, row.rateUs);
}

// The step of the tutorial that a win earns comes with it.
void RecordTutorialStep(Call& call) {
    GetIntValue(call.request, "tooltips", [&](int32_t step) {
        call.db.Run("UPDATE player SET tooltips = max(tooltips, ?2) WHERE id = ?1", call.player, step);
        call.Changed("tooltips");
    });
}

void CompleteTower(Call& call, const Battle& battle, const Result& result) {
    const int32_t tower = TowerOf(call, battle.quest);
    EndBattle(call, battle, result, {.level = tower});
    PayStars(call, battle.id, tower, result.stars);
}

void CompleteQuest(Call& call) {
    const std::string quest = call.Text("questID");
    const Battle battle = FindBattle(call, ModeOf(quest), call.Text("gameID"));
    if (battle.quest != quest) Call::Refuse("There is no such battle to complete");
    const Result result = Judge(call, battle);
    IsBonus(quest) ? CompleteBonus(call, battle, result) : CompleteTower(call, battle, result);
    if (result.stars > 0) RecordTutorialStep(call);
}

void CompleteQuestAD(Call& call) {
    const std::string quest = call.Text("questID");
    const auto battle = call.db.Find(
        "SELECT id FROM fight WHERE player = ?1 AND mode = 'campaign' AND quest = ?2 AND adGold > 0 "
        "ORDER BY id DESC LIMIT 1",
        call.player, quest);
    if (!battle) Call::Refuse("There is no win to add to");
    const Money reward{.gold =
                           call.db.Find<int32_t>("SELECT adGold FROM fight WHERE id = ?1", *battle).value()};
    call.db.Run("UPDATE fight SET adGold = 0 WHERE id = ?1", *battle);
    WriteObject(call.reply, "reward", [&] { WriteMoney(call.reply, reward); });
    Pay(call, reward);
}

void WriteQuests(Call& call, JsonWriter& writer) {
    writer.StartArray();
    for (int32_t tower = 1; tower <= std::ssize(call.tables.towers) && IsOpen(call, tower); tower++)
        WriteQuest(call, writer, tower);
    writer.EndArray();
}

void WriteNone(Call&, JsonWriter& writer) {
    writer.StartArray();
    writer.EndArray();
}

}  // namespace

const Family campaign{
    .name = "campaign",
    .schema =
        {"CREATE TABLE tower (player INTEGER NOT NULL, number INTEGER NOT NULL, stars INTEGER NOT NULL, "
         "PRIMARY KEY (player, number))",
         "CREATE TABLE seeds (player INTEGER NOT NULL, tower INTEGER NOT NULL, seed INTEGER NOT NULL, "
         "gameSeed INTEGER NOT NULL, PRIMARY KEY (player, tower))",
         "CREATE TABLE battle (id INTEGER PRIMARY KEY AUTOINCREMENT, player INTEGER NOT NULL, "
         "tower INTEGER NOT NULL, level TEXT NOT NULL, seed INTEGER NOT NULL, gameSeed INTEGER NOT NULL, "
         "heroes TEXT NOT NULL, places TEXT NOT NULL, time INTEGER NOT NULL, stars INTEGER, log TEXT, "
         "record TEXT, adGold INTEGER NOT NULL DEFAULT 0)",
         "CREATE INDEX battleOfPlayer ON battle (player, tower)",
         "CREATE INDEX battleOfTower ON battle (tower, stars)"},
    .members = {{"quests", WriteQuests}},
    .document = {{"questsLocks", WriteNone}, {"campaignBosses", WriteNone}},
    .commands = {{"BeginQuest", BeginQuest},
                 {"CompleteQuest", CompleteQuest},
                 {"CompleteQuestAD", CompleteQuestAD}},
    .modes = {{GameType::campaign, PrepareTower}},
};

}  // namespace server
