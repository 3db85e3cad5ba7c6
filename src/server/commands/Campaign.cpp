/*
 * Lets a player fight for towers and challenges, and keeps the best stars of each quest in
 * questStars, from which wins, open towers and pay are derived. BeginQuest starts a battle for
 * which PrepareLevel supplies the level, and CompleteQuest judges it and passes bonus and
 * adventure battles on to their own families. CompleteLevel depends on its order: it has to read
 * the old stars before WinStars replaces them. Apart from battles, BringCoins puts coins on won
 * towers in turn, on a tick or when the account is written, and they wait in towerCoins until
 * Gather pays for them.
 */
#include "server/commands/Campaign.h"

#include <algorithm>
#include <set>

#include "base/json/JsonDocument.h"
#include "base/serialization/Compressor.h"
#include "base/text/ParseNumber.h"
#include "battle/characters/EntityConfig.h"
#include "battle/levels/QuestInfo.h"
#include "server/commands/Accounts.h"
#include "server/commands/Adventure.h"
#include "server/commands/Bonuses.h"
#include "server/commands/Chests.h"
#include "server/commands/Families.h"
#include "server/commands/Supplies.h"

// The campaign: towers, challenges, and the other things on the map.

namespace server {

using base::JsonWriter;
using battle::GameType;

namespace {

// ShareOf divides by this, so a first win with this many stars pays a level in full.
constexpr int32_t maxStars = 3;

// Towers count from 1 but the table from 0. The range isn't checked, so the number has to come
// from TowerOf, from a loop over the table or from a stored win.
const Tower& RowOf(Call& call, int32_t tower) {
    return call.tables.campaign.towers[static_cast<size_t>(tower - 1)];
}

// With no letters to skip, NumberOf parses the whole id, so that "c2" gives 0 and is refused here
// like a number beyond the table.
int32_t TowerOf(Call& call, std::string_view quest) {
    const int32_t number = NumberOf(quest, "");
    // Refuse ends the command, so callers may index the table with the result without another
    // check.
    if (number < 1 || number > std::ssize(call.tables.campaign.towers))
        Call::Refuse("There is no such tower");
    return number;
}

// Returns null if the quest isn't a challenge.
const Challenge* FindChallenge(Call& call, std::string_view quest) {
    // A negative number would become a huge one in the cast and fail the upper bound, so the two
    // comparisons are enough.
    const auto& challenges = call.tables.campaign.challenges;
    const auto number = static_cast<size_t>(NumberOf(quest, "c"));
    return number >= 1 && number <= challenges.size() ? &challenges[number - 1] : nullptr;
}

// Looks at the tower's own stars. Those of its challenge are stored under another id and don't
// matter here.
bool IsWon(Call& call, int32_t tower) { return StarsOf(call, std::to_string(tower)) > 0; }

// Doesn't include the stars of the adventure, which are counted separately.
int64_t CountCampaignStars(Call& call) {
    // The stars of challenges do count, since their ids begin with "c".
    return call.db
        .Find("SELECT sum(stars) FROM questStars WHERE player = ?1 AND quest NOT LIKE 'a%'", call.player)
        .value_or(0);
}

// Stores the day of a battle at a tower that wasn't won before it, and counts the earlier days there. The
// player has lost on each of them.
void StoreAttempt(Call& call, int32_t tower) {
    // There is one row per player, so a battle at another tower starts again from 0. The columns
    // on the right side still have their old values, which is why tower and day can be compared
    // although the same statement replaces them. Battles on the days 10, 10 and 11 at one tower
    // give 0, 0 and 1 earlier days.
    call.db.Run(
        "INSERT INTO attempt (player, tower, day, earlierDays) VALUES (?1, ?2, ?3, 0) "
        "ON CONFLICT (player) DO UPDATE SET earlierDays = iif(tower = ?2, earlierDays + (day < ?3), 0), "
        "relief = iif(tower = ?2, relief, 0), tower = ?2, day = ?3",
        call.player, tower, call.Today());
}

// Returns by how many levels the mobs of a tower are lowered: by one for each earlier day on which the player
// has lost there, so that nobody is stuck for a week. All battles of a day are alike, even after the win. The
// client may begin or repeat a battle after midnight without asking for the level again, so the number only
// changes when it asks.
int32_t ReliefAt(Call& call, int32_t tower) {
    // The day of the last attempt is added once it is over: after battles on the days 10 and 11,
    // earlierDays is 1, so the relief is 1 on day 11 and 2 on day 12. Days without a battle add
    // nothing. After the win, the relief stays for the rest of the day of the last attempt, and
    // then drops to 0.
    if (call.Text("cmd") == "GetGameInfo")
        call.db.Run(
            "UPDATE attempt SET relief = iif(day = ?3 OR NOT ?4, earlierDays + (day < ?3), 0) "
            "WHERE player = ?1 AND tower = ?2",
            call.player, tower, call.Today(), IsWon(call, tower));
    // The row may belong to another tower by now. Then nothing matches, and the mobs keep their
    // levels.
    return call.db
        .Find<int32_t>("SELECT relief FROM attempt WHERE player = ?1 AND tower = ?2", call.player, tower)
        .value_or(0);
}

// Lowers the level of all mobs. Those whose health is set in the battle also lose a tenth of it each time.
std::string LowerMobs(const std::string& packedLevel, int32_t levels) {
    // The level is stored as compressed JSON, so it has to be unpacked, changed and packed again.
    const auto level = battle::QuestInfo::Deserialize(base::Compressor::DecompressToString(packedLevel));
    // The factor for health: 3 levels give 7/10, and from 9 levels on it stays at 1/10, so that it
    // can't reach zero or become negative.
    const battle::FP health = battle::FP(std::max(10 - levels, 1)) / 10;
    // Units in groups are kept in a list of their own, and would stay strong if only the first
    // list were changed.
    for (const battle::Configs* const units : {&level->entities, &level->entitiesInGroups}) {
        for (const auto& unit : *units) {
            // A mob of level 2 that is lowered by 5 ends at 0, not at -3.
            unit->level = std::max(unit->level - levels, 0);
            if (unit->ContainsValue(battle::Parameter::health_amount))
                unit->SetCustomValue(battle::Parameter::health_amount, unit->GetHealthAmountFP() * health);
        }
    }
    // The result has the same packed form as the input, because PrepareLevel returns either of
    // them.
    JsonWriter writer;
    WriteObject(writer, [&] { level->Serialize(writer); });
    return base::Compressor::CompressToString(writer.ToString());
}

// Returns the level for a battle, or refuses if the player may not fight there. Stars, waiting
// newcomers and relief only concern towers. A challenge just needs its tower to be won, and brings
// its own squad.
Setup PrepareLevel(Call& call, const std::string& quest) {
    // Challenges have to be handled first, because TowerOf refuses their ids.
    if (const Challenge* const challenge = FindChallenge(call, quest)) {
        if (!IsWon(call, challenge->tower)) Call::Refuse("The challenge isn't open");
        return {.level = challenge->quest.level, .hasOwnSquad = true};
    }
    const int32_t tower = TowerOf(call, quest);
    const Tower& row = RowOf(call, tower);
    // WriteTowers already lists a tower when the one before is won, even if the player lacks stars
    // for it. So the stars have to be checked here.
    if (!IsTowerOpen(call, tower) || CountCampaignStars(call) < row.starsForOpen)
        Call::Refuse("The tower is locked");
    // Otherwise players could let newcomers wait until all their other heroes are strong, and then get them
    // as strong as those.
    if (!IsWon(call, tower) && IsNewcomerWaiting(call, tower))
        Call::Refuse("The hero at this tower has to join first");
    // Without relief, the stored level is returned as it is, which saves unpacking and packing it.
    const int32_t relief = ReliefAt(call, tower);
    return {.level = relief > 0 ? LowerMobs(row.quest.level, relief) : row.quest.level};
}

// An id that is neither of a bonus nor of the adventure counts as campaign, where PrepareLevel
// refuses it if it names no tower or challenge.
GameType ModeOf(std::string_view quest) {
    if (IsBonus(quest)) return GameType::bonus;
    return IsAdventure(quest) ? GameType::adventure : GameType::campaign;
}

// The client has to send this gameID back in CompleteQuest, together with the same questID.
void BeginQuest(Call& call) {
    const std::string quest = call.Text("questID");
    WriteProperty(call.reply, "gameID", std::to_string(BeginBattle(call, ModeOf(quest), quest)));
}

// A row in towerCoins means that coins are there. It has no amount, so coins can't pile up on a
// tower.
bool HasCoins(Call& call, int32_t tower) {
    return call.db.Find("SELECT tower FROM towerCoins WHERE player = ?1 AND tower = ?2", call.player, tower)
        .has_value();
}

// Doesn't check whether the tower is open. Callers pass the tower after a won one, won towers with
// new coins, or towers they have checked.
void WriteTower(Call& call, JsonWriter& writer, int32_t tower) {
    const Tower& row = RowOf(call, tower);
    WriteQuest(call, writer, row.quest,
               {.id = std::to_string(tower),
                .number = tower,
                .starsForOpen = row.starsForOpen,
                .hasCoins = HasCoins(call, tower)});
}

// The number counts from 1, as in the id: "c1" is the first row of the table.
void WriteChallenge(Call& call, JsonWriter& writer, int32_t number) {
    WriteQuest(call, writer, call.tables.campaign.challenges[static_cast<size_t>(number - 1)].quest,
               {.id = "c" + std::to_string(number), .number = number, .type = 1});
}

// Writes just the elements, so the caller has to start the array. This way OpenWays can put a
// tower and challenges into the same one.
template <class Condition>
void WriteChallenges(Call& call, JsonWriter& writer, const Condition& isOpen) {
    int32_t number = 0;
    for (const Challenge& challenge : call.tables.campaign.challenges) {
        // Closed challenges are counted too, because the number becomes the id. If only the second
        // one is open, it still has to be "c2".
        number++;
        if (isOpen(challenge)) WriteChallenge(call, writer, number);
    }
}

void WriteRateUs(Call& call, const std::string& name) {
    // With this number, the client shows its own dialog before that of the app store.
    constexpr int32_t dialog = 2;
    WriteObject(call.reply, "rateUs", [&] {
        WriteProperty(call.reply, "name", name);
        WriteProperty(call.reply, "form", dialog);
    });
}

// Finds the last tower with rateUs up to this one. Asks to rate the game if no other tower from there on was
// won with all stars before.
void AskForRating(Call& call, int32_t tower) {
    // If towers 5 and 10 have rateUs, a win at tower 7 goes back to 5, and the loop below then
    // looks at 5, 6, 8 and all later ones. Without any rateUs up to the tower, the search ends at
    // tower 1 with an empty name.
    int32_t first = tower;
    while (first > 1 && RowOf(call, first).rateUs.empty()) first--;
    const std::string& name = RowOf(call, first).rateUs;
    if (name.empty()) return;
    // The tower itself is left out because WinStars has already stored its new stars, which would
    // otherwise stop the question every time.
    for (int32_t other = first; other <= std::ssize(call.tables.campaign.towers); other++)
        if (other != tower && StarsOf(call, std::to_string(other)) == maxStars) return;
    WriteRateUs(call, name);
}

// Stores the keys but doesn't write them into the reward. PayForLevel does that, and has to get
// the same count.
void GiveKeys(Call& call, int32_t count) {
    if (count == 0) return;
    Stock keys = ReadStock(call, Good::keys);
    keys.count += count;
    StoreStock(call, Good::keys, keys);
    call.Changed("chestKeys");
}

// Writes the tower and the challenges that are opened by a tower's first win.
void OpenWays(Call& call, int32_t tower) {
    WriteArray(call.reply, "newQuests", [&] {
        // The last tower has none after it, and RowOf would read beyond the table.
        if (tower < std::ssize(call.tables.campaign.towers)) WriteTower(call, call.reply, tower + 1);
        WriteChallenges(call, call.reply, [&](const Challenge& row) { return row.tower == tower; });
    });
    call.Changed("campaign");
    // The balloons' level depends on the biome.
    if (tower % towersInBiome == 0) call.Changed("bonuses");
    // Grow gives the same result after any win below growthTower, so such a win changes no reward
    // that depends on it.
    if (tower < call.tables.growthTower) return;
    for (const char* member : {"adventure", "dailyRewards", "tasks"}) call.Changed(member);
}

// Ends a battle at a tower or a challenge and pays for its new stars. Keys, newly opened quests,
// the relief for lost days and the question for a rating are for towers only.
void CompleteLevel(Call& call, const Battle& battle, const Result& result) {
    const Challenge* const challenge = FindChallenge(call, battle.quest);
    // A challenge takes the number of its tower, which EndBattle gets as the level.
    const int32_t tower = challenge ? challenge->tower : TowerOf(call, battle.quest);
    const QuestLevel& level = challenge ? challenge->quest : RowOf(call, tower).quest;
    EndBattle(call, battle, result, {.gold = result.gold, .level = tower});

    // The quest is new as long as no stars are stored, so also after lost battles. This has to be
    // read before WinStars, or a first win would look like a repeated one.
    const bool isNew = StarsOf(call, battle.quest) == 0, isFirst = isNew && result.stars > 0;
    // The winning battle is stored as well. Its day lets ReliefAt keep the level unchanged until
    // the day is over.
    if (isNew && !challenge) StoreAttempt(call, tower);
    // If the player had 1 star and now gets 3, this is 2, and the reward is two thirds of the
    // level's gold and experience.
    const int32_t won = WinStars(call, battle.quest, result.stars);
    Money reward = ShareOf(level, won);
    reward.stars = won;
    const int32_t keys = isFirst && !challenge ? RowOf(call, tower).keys : 0;
    GiveKeys(call, keys);
    PayForLevel(call, battle, reward, keys);
    call.Did(Deed::StarsWon, won);
    if (won > 0) call.Changed(challenge ? "challenges" : "quests");
    if (isFirst && !challenge) OpenWays(call, tower);
    // Repeating a tower that already has all stars wins none, and so doesn't ask again.
    if (won > 0 && result.stars == maxStars && !challenge) AskForRating(call, tower);
}

void CompleteQuest(Call& call) {
    const std::string quest = call.Text("questID");
    const Battle battle = FindBattle(call, ModeOf(quest), call.Text("gameID"));
    // FindBattle only gets the mode and the gameID, so a battle at another quest of the same mode
    // could be found. The stored quest must match the one in the request.
    if (battle.quest != quest) Call::Refuse("There is no such battle to complete");
    // The stars and gold come from Judge for all modes, before any of them pays.
    const Result result = Judge(call, battle);
    switch (battle.start.mode) {
        case GameType::bonus:
            CompleteBonus(call, battle, result);
            break;
        case GameType::adventure:
            CompleteAdventure(call, battle, result);
            break;
        // ModeOf gives only three modes, so this is the campaign.
        default:
            CompleteLevel(call, battle, result);
    }
    // A win may complete a tutorial step, which the client sends with the result.
    if (result.stars > 0) TakeTutorialStep(call);
}

// Pays the gold of the last battle again, for an advertisement. Earlier battles no longer count.
void CompleteQuestAD(Call& call) {
    const std::string quest = call.Text("questID");
    int64_t battle = 0;
    Money reward;
    // Takes the newest finished battle at this quest, even if its adGold is 0. Looking for the
    // newest one with gold instead would also pay for earlier battles.
    call.db.Load(
        std::tie(battle, reward.gold),
        "SELECT id, adGold FROM fight WHERE player = ?1 AND mode = ?2 AND quest = ?3 AND stars IS NOT "
        "NULL ORDER BY id DESC LIMIT 1",
        call.player, base::EnumName(ModeOf(quest)), quest);
    if (reward.gold == 0) Call::Refuse("The last battle has no gold to pay again for an advertisement");
    // Clearing the gold makes the offer work once: the next request finds 0 and is refused.
    call.db.Run("UPDATE fight SET adGold = 0 WHERE id = ?1", battle);
    WriteObject(call.reply, "reward", [&] { WriteMoney(call.reply, reward); });
    Pay(call, reward);
}

// Won towers get coins in turn. This is the last tower that got some, and the time for the next one.
struct CoinTurn {
    // 0 before the first turn, so that the turn after it comes to tower 1.
    int32_t lastTower = 0;
    // In milliseconds, by the clock of call.Now() and not of call.ServerTime().
    int64_t nextTime = 0;
};

CoinTurn ReadTurn(Call& call) {
    // A player without a stored turn starts from the present time. No row is written until
    // BringCoins has used a turn.
    CoinTurn turn{.nextTime = call.Now()};
    call.db.Each(
        "SELECT tower, time FROM coinTurn WHERE player = ?1",
        [&](const Row& row) {
            turn = {static_cast<int32_t>(row.Number(0)), row.Number(1)};
        },
        call.player);
    turn.nextTime = call.DueTime(turn.nextTime, call.tables.campaign.coinSeconds * 1000);
    return turn;
}

// Whether enough towers are won for coins to appear. The client has the same rule.
bool AreCoinsOpen(Call& call, int32_t won) {
    // If the table has no such activity, one won tower is enough.
    for (const auto& [name, least] : call.tables.activities)
        if (name == "OPEN_TOWER_COINS" && won < least) return false;
    // BringCoins takes a remainder by this number, so it must not go on with 0.
    return won > 0;
}

// Puts coins on the towers that are due, and returns these towers.
std::vector<int32_t> BringCoins(Call& call) {
    CoinTurn turn = ReadTurn(call);
    // Returning here or below stores nothing, so the turn stays due until the player meets the
    // conditions.
    if (turn.nextTime > call.Now() || !HasFinishedTutorial(call)) return {};
    const int32_t won = CountWonTowers(call);
    if (!AreCoinsOpen(call, won)) return {};
    const int64_t period = call.tables.campaign.coinSeconds * 1000;
    // One turn is due at nextTime, and one more for each full period since. With a period of 60
    // seconds and a nextTime 130 seconds ago, these are 1 + 2 = 3 turns.
    const int64_t due = 1 + (call.Now() - turn.nextTime) / period;
    std::vector<int32_t> towers;
    // One round over the won towers is enough, however long the player was away: after it, each of
    // them has coins.
    for (int64_t i = 0; i < std::min<int64_t>(due, won); i++) {
        // Goes around the won towers: with 5 of them, 4 is followed by 5, and 5 by 1.
        turn.lastTower = turn.lastTower % won + 1;
        // A tower that still has its coins uses up its turn without getting more.
        if (HasCoins(call, turn.lastTower)) continue;
        call.db.Run("INSERT INTO towerCoins (player, tower) VALUES (?1, ?2)", call.player, turn.lastTower);
        towers.push_back(turn.lastTower);
    }
    // Moves on by whole periods from the old time, so the rhythm stays the same. In the example of
    // 3 turns, the next one comes in 180 - 130 = 50 seconds. Turns beyond one round are used up
    // too.
    call.db.Run("INSERT OR REPLACE INTO coinTurn (player, tower, time) VALUES (?1, ?2, ?3)", call.player,
                turn.lastTower, turn.nextTime + due * period);
    return towers;
}

// Pays for the coins on these towers, and removes them. Refuses the command if there are none.
void Gather(Call& call, const std::set<int32_t>& towers) {
    bool hasAny = false;
    Money reward;
    for (const int32_t tower : towers) {
        // Deletes and checks in one statement, so the coins on a tower are paid once. Towers
        // without coins are skipped, because the client may name some that were gathered before.
        if (!call.db.Find("DELETE FROM towerCoins WHERE player = ?1 AND tower = ?2 RETURNING tower",
                          call.player, tower))
            continue;
        hasAny = true;
        reward.gold += RowOf(call, tower).coins;
    }
    if (!hasAny) Call::Refuse("There are no coins");
    WriteObject(call.reply, "reward", [&] { WriteMoney(call.reply, reward); });
    Pay(call, reward);
}

void QuestGather(Call& call) { Gather(call, {TowerOf(call, call.Text("questID"))}); }

void QuestGatherAll(Call& call) {
    std::set<int32_t> towers;
    // An id that is no tower refuses the whole command before any coins are removed. The set drops
    // repeated ids, and an empty one is refused by Gather.
    GetArray(call.request, "questIDs",
             [&](base::JsonValue quest) { towers.insert(TowerOf(call, quest.AsString())); });
    Gather(call, towers);
}

void Tick(Call& call) {
    for (const int64_t player : call.world.online()) {
        // A second call in the name of the other player, so that the functions below read and
        // write that player's rows.
        Call theirs(call.world, player);
        const std::vector<int32_t> towers = BringCoins(theirs);
        if (towers.empty()) continue;
        WriteArray(theirs.reply, "QuestsUpdate", [&] {
            for (const int32_t tower : towers) WriteTower(theirs, theirs.reply, tower);
        });
        // The reply is an object that is still open, and has to be closed before it is turned into
        // text.
        theirs.reply.EndObject();
        call.pushes.push_back({player, theirs.reply.ToString()});
        // Bringing coins also moved the time of the next turn, which the client has as a separate
        // member.
        call.TellChanges(player, {"towerRewardTime"});
    }
}

void WriteTowers(Call& call, JsonWriter& writer) {
    // Must come before the loop, so that the towers are written with their new coins.
    BringCoins(call);
    writer.StartArray();
    // Ends at the first tower that isn't open. The last one in the list is therefore the next to
    // win, unless all are won.
    for (int32_t tower = 1; tower <= std::ssize(call.tables.campaign.towers) && IsTowerOpen(call, tower);
         tower++)
        WriteTower(call, writer, tower);
    writer.EndArray();
}

void WriteOpenChallenges(Call& call, JsonWriter& writer) {
    writer.StartArray();
    WriteChallenges(call, writer, [&](const Challenge& row) { return IsWon(call, row.tower); });
    writer.EndArray();
}

// Returns the first boss whose chest the player hasn't had yet, or null.
const Boss* NextBoss(Call& call) {
    // Chests are taken in the order of the table, so their count is also the index of the next
    // boss: after 2 chests it is the third.
    const auto& bosses = call.tables.campaign.bosses;
    const auto taken = static_cast<size_t>(
        call.db.Find("SELECT count FROM bossChest WHERE player = ?1", call.player).value_or(0));
    return taken < bosses.size() ? &bosses[taken] : nullptr;
}

void CampaignOpenChest(Call& call) {
    const Boss* const boss = NextBoss(call);
    // An undefeated boss also holds back the chests of those after it in the table.
    if (!boss || !IsWon(call, boss->tower)) Call::Refuse("No defeated boss has a chest to open");
    call.db.Run(
        "INSERT INTO bossChest (player, count) VALUES (?1, 1) "
        "ON CONFLICT (player) DO UPDATE SET count = count + 1",
        call.player);
    // The pointer still leads to the boss chosen above, although NextBoss would already return the
    // following one.
    OpenChest(call, boss->chest, "Campaign");
    call.Changed("campaign");
}

// When all chests are taken, this writes an empty object instead of leaving the member out.
void WriteMainTask(Call& call, JsonWriter& writer) {
    WriteObject(writer, [&] {
        const Boss* const boss = NextBoss(call);
        if (!boss) return;
        WriteObject(writer, "mainTask", [&] {
            WriteProperty(writer, "quest", boss->tower);
            // Uses the same condition as CampaignOpenChest, so a complete task means that the
            // chest can be opened.
            WriteProperty(writer, "complete", IsWon(call, boss->tower));
        });
    });
}

// These numbers are for the client to show. Whether a battle may begin is decided by starsForOpen
// in the tower's own row, in PrepareLevel.
void WriteGates(Call& call, JsonWriter& writer) {
    writer.StartArray();
    for (const Gate& gate : call.tables.campaign.gates) {
        WriteObject(writer, [&] {
            WriteProperty(writer, "id", gate.id);
            WriteProperty(writer, "starsForOpen", gate.starsForOpen);
        });
    }
    writer.EndArray();
}

void WriteBosses(Call& call, JsonWriter& writer) {
    writer.StartArray();
    for (const Boss& boss : call.tables.campaign.bosses) {
        WriteObject(writer, [&] {
            WriteProperty(writer, "name", boss.name);
            WriteProperty(writer, "quest", boss.tower);
            WriteProperty(writer, "chest", boss.chest);
        });
    }
    writer.EndArray();
}

}  // namespace

int32_t NumberOf(std::string_view quest, std::string_view letters) {
    if (!quest.starts_with(letters)) return 0;
    quest.remove_prefix(letters.size());
    // A leading zero isn't accepted, because "07" and "7" would be the same tower but have
    // separate stars, and the tower could be won and paid twice.
    return quest.starts_with('0') ? 0 : base::ParseNumber<int32_t>(quest).value_or(0);
}

// Returns 0 both for an unknown quest and for one that was only lost, since WinStars stores no row
// without new stars.
int32_t StarsOf(Call& call, std::string_view quest) {
    return call.db
        .Find<int32_t>("SELECT stars FROM questStars WHERE player = ?1 AND quest = ?2", call.player, quest)
        .value_or(0);
}

// Each tower is opened by winning the one before, so there are no gaps.
int32_t CountWonTowers(Call& call) {
    // The character ':' follows '9', so this range holds the ids that begin with a digit, such as
    // "12". Those that begin with a letter come after it.
    const auto won = call.db.Find(
        "SELECT count(*) FROM questStars WHERE player = ?1 AND quest BETWEEN '0' AND ':' AND stars > 0",
        call.player);
    // Limits the count to the table, so that RowOf can be called with it even if more wins are
    // stored than there are towers.
    return static_cast<int32_t>(std::min(won.value_or(0), std::ssize(call.tables.campaign.towers)));
}

// Doesn't check the upper end: after the last win, this is also true for the number after the last
// tower. Callers have to compare with the table themselves.
bool IsTowerOpen(Call& call, int32_t tower) { return tower == 1 || IsWon(call, tower - 1); }

bool IsChallengeOpen(Call& call, int32_t number) {
    return IsWon(call, call.tables.campaign.challenges[static_cast<size_t>(number - 1)].tower);
}

const QuestLevel* FindCampaignLevel(Call& call, std::string_view quest) {
    if (const Challenge* const challenge = FindChallenge(call, quest)) return &challenge->quest;
    // Doesn't use TowerOf, which would refuse the command instead of letting the caller handle
    // null.
    const int32_t tower = NumberOf(quest, "");
    return tower >= 1 && tower <= std::ssize(call.tables.campaign.towers) ? &RowOf(call, tower).quest
                                                                          : nullptr;
}

Money Grow(Call& call, Money money) {
    const int32_t first = call.tables.growthTower, won = CountWonTowers(call);
    if (won <= first) return money;
    // The 64-bit type keeps the product below from overflowing, and the least value of 1 avoids a
    // division by zero.
    const int64_t coins = RowOf(call, won).coins, firstCoins = std::max(RowOf(call, first).coins, 1);
    constexpr int64_t step = 5;
    // Rounds down to a multiple of 5, but not below the old amount. If coins have grown from 20 to
    // 23, 50 gold become 57 and then 55, while 7 gold become 8, then 5, and so stay 7.
    for (int32_t* const amount : {&money.gold, &money.exp})
        *amount = std::max(*amount, static_cast<int32_t>(*amount * coins / firstCoins / step * step));
    return money;
}

int32_t WinStars(Call& call, const std::string& quest, int32_t stars) {
    const int32_t won = stars - StarsOf(call, quest);
    // A worse or equal result leaves the stored stars alone, so a repeated battle can't lower
    // them.
    if (won <= 0) return 0;
    call.db.Run("INSERT OR REPLACE INTO questStars (player, quest, stars) VALUES (?1, ?2, ?3)", call.player,
                quest, stars);
    return won;
}

// Rounds down each time. Of 100 gold, 1 star pays 33 and the 2 others 66 later, while 3 stars at
// once pay all 100.
Money ShareOf(const QuestLevel& level, int32_t stars) {
    return {.gold = level.gold * stars / maxStars, .exp = level.exp * stars / maxStars};
}

// The reward is written even if it is empty. The keys are only shown here, and the caller has to
// have given them already.
void PayForLevel(Call& call, const Battle& battle, const Money& reward, int32_t keys) {
    WriteObject(call.reply, "reward", [&] {
        WriteMoney(call.reply, reward);
        if (keys > 0) WriteProperty(call.reply, "chestKeys", keys);
    });
    // The amount is kept with the battle, so that CompleteQuestAD pays what was offered here and
    // needs no amount from the client.
    if (reward.gold > 0) {
        WriteObject(call.reply, "rewardAD", [&] { WriteProperty(call.reply, "gold", reward.gold); });
        call.db.Run("UPDATE fight SET adGold = ?2 WHERE id = ?1", battle.id, reward.gold);
    }
    if (reward.gold > 0 || reward.stars > 0 || reward.exp > 0) Pay(call, reward);
}

void WriteQuest(Call& call, JsonWriter& writer, const QuestLevel& level, const QuestRow& row) {
    const int32_t stars = StarsOf(call, row.id);
    WriteObject(writer, [&] {
        WriteProperty(writer, "id", row.id);
        WriteProperty(writer, "name", std::to_string(row.number));
        WriteProperty(writer, "type", row.type);
        WriteProperty(writer, "mode", row.mode);
        // Coins hide whether the tower is won, but the client still gets its stars in
        // completionStatus.
        WriteProperty(writer, "state", row.hasCoins ? "DIG_2" : stars > 0 ? "COMPLETE" : "OPEN");
        WriteProperty(writer, "completionStatus", stars);
        WriteProperty(writer, "starsForOpen", row.starsForOpen);
        writer.Name("public");
        // The public part is stored as JSON text. It is parsed and copied so that the client gets
        // a nested value, not a string.
        const base::JsonDocument shown(level.publicPart);
        CopyValue(writer, shown.Root());
    });
}

// The statements of the schema build on each other: tower is created, copied into questStars and
// then dropped, and attempt gets its relief later. So their order matters, and a new change
// belongs at the end.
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
         "CREATE INDEX battleOfTower ON battle (tower, stars)",
         // The older table only had towers.
         "CREATE TABLE questStars (player INTEGER NOT NULL, quest TEXT NOT NULL, stars INTEGER NOT NULL, "
         "PRIMARY KEY (player, quest))",
         "INSERT INTO questStars SELECT player, CAST(number AS TEXT), stars FROM tower", "DROP TABLE tower",
         "CREATE TABLE towerCoins (player INTEGER NOT NULL, tower INTEGER NOT NULL, "
         "PRIMARY KEY (player, tower))",
         "CREATE TABLE coinTurn (player INTEGER PRIMARY KEY, tower INTEGER NOT NULL, time INTEGER NOT NULL)",
         "CREATE TABLE bossChest (player INTEGER PRIMARY KEY, count INTEGER NOT NULL)",
         "CREATE TABLE attempt (player INTEGER PRIMARY KEY, tower INTEGER NOT NULL, day INTEGER NOT NULL, "
         "earlierDays INTEGER NOT NULL)",
         "ALTER TABLE attempt ADD COLUMN relief INTEGER NOT NULL DEFAULT 0"},
    .members = {{"quests", WriteTowers},
                {"challenges", WriteOpenChallenges},
                {"campaign", WriteMainTask},
                {"towerRewardTime",
                 [](Call& call, JsonWriter& writer) {
                     // Uses up the turns that are due first, so that the time written is that of
                     // the next one.
                     BringCoins(call);
                     // Converts from the clock of Now() to that of ServerTime(). If they show 1000
                     // and 400, a turn at 1600 is written as 1000, which is 600 ahead on both.
                     writer.Value(ReadTurn(call).nextTime - (call.Now() - call.ServerTime()));
                 }}},
    .document = {{"questsLocks", WriteGates},
                 {"campaignBosses", WriteBosses},
                 {"campaignTowers",
                  [](Call& call, JsonWriter& writer) {
                      writer.Value(std::ssize(call.tables.campaign.towers));
                  }}},
    .commands = {{"BeginQuest", BeginQuest},
                 {"CompleteQuest", CompleteQuest},
                 {"CompleteQuestAD", CompleteQuestAD},
                 {"QuestGather", QuestGather},
                 {"QuestGatherAll", QuestGatherAll},
                 {"CampaignOpenChest", CampaignOpenChest}},
    .modes = {{GameType::campaign, PrepareLevel}},
    .tick = Tick,
};

}  // namespace server
