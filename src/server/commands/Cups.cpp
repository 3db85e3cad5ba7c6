/*
 * Progress towards a cup is computed afresh from the tables and functions of the features
 * involved; what is stored here is which cups are won or marked ready, and a count of killed
 * enemies. CompleteCup takes a cup's name from the call, checks that the cup is active and
 * compares each condition's progress with the required number. Then it stores the win and hands
 * out the avatar and the chest. WriteCups sends the same progress to the player, so what is shown
 * and what is accepted agree.
 */
#include <fmt/format.h>

#include <algorithm>

#include "server/commands/Accounts.h"
#include "server/commands/Chests.h"
#include "server/commands/Families.h"
#include "server/commands/Heroes.h"
#include "server/commands/Talents.h"

// Trophies for achievements in all parts of the game.

namespace server {

using base::JsonWriter;

namespace {

// The prefix of the campaign's cups, of which only one is active at a time.
constexpr std::string_view campaignPrefix = "CUP";

// Binds the player as ?1, so the query must have no other parameter. No result counts as 0, as for
// a player without a row in survival.
int64_t Ask(Call& call, std::string_view sql) { return call.db.Find(sql, call.player).value_or(0); }

// A quest with at least one star adds 0 or 1, depending on its name. Names that pass neither test
// are in neither count.
int64_t CountQuests(Call& call, bool areChallenges) {
    int64_t count = 0;
    call.db.Each(
        "SELECT quest FROM questStars WHERE player = ?1 AND stars > 0",
        [&](const Row& row) {
            const std::string quest = row.Text(0);
            count += areChallenges ? quest.starts_with('c') : ToId(quest) > 0;
        },
        call.player);
    return count;
}

// Starting from -1 makes an empty squad give 0, while a hero at level 0 already gives 1. Levels 0,
// 4 and 2 give 5.
int64_t BestHeroLevel(Call& call) {
    int32_t best = -1;
    for (const OwnedHero& hero : ReadSquad(call)) best = std::max(best, hero.level);
    return best + 1;
}

// The functions that compute the progress of conditions, by the conditions' names.
constexpr std::pair<CupCondition, int64_t (*)(Call&)> counts[] = {
    {CupCondition::TOWERS, [](Call& call) { return CountQuests(call, false); }},
    {CupCondition::CHALLENGES, [](Call& call) { return CountQuests(call, true); }},
    {CupCondition::STARS,
     [](Call& call) {
         return Ask(call, "SELECT sum(stars) FROM questStars WHERE player = ?1 AND quest NOT LIKE 'a%'");
     }},
    {CupCondition::HEROES, [](Call& call) { return std::ssize(ReadSquad(call)); }},
    {CupCondition::HERO_LEVEL, BestHeroLevel},
    {CupCondition::ENEMIES,
     [](Call& call) { return Ask(call, "SELECT enemies FROM cupCount WHERE player = ?1"); }},
    {CupCondition::CHESTS, CountStarChests},
    {CupCondition::TALENTS, [](Call& call) { return int64_t{CountTalentPoints(call)}; }},
    {CupCondition::DUELS,
     [](Call& call) {
         return Ask(call, "SELECT count(*) FROM fight WHERE player = ?1 AND mode = 'arena' AND stars > 0");
     }},
    {CupCondition::DISTANCE,
     [](Call& call) { return Ask(call, "SELECT record FROM survival WHERE player = ?1"); }},
};

// The defaults stand for a cup that is neither won nor marked ready.
struct CupState {
    int32_t count = 0;
    // Set when a tester has completed the conditions.
    bool isReady = false;
};

CupState ReadCup(Call& call, const CupKind& cup) {
    CupState state;
    call.db.Load(std::tie(state.count, state.isReady),
                 "SELECT count, isReady FROM cup WHERE player = ?1 AND name = ?2", call.player, cup.name);
    return state;
}

// Replaces the whole row, so a field left out by the caller is reset. Winning with only count = 1
// clears isReady, which is harmless because ProgressOf accepts either. Marking as ready writes
// count = 0, which suits only a cup that isn't won yet.
void StoreCup(Call& call, const CupKind& cup, const CupState& state) {
    call.db.Run("INSERT OR REPLACE INTO cup (player, name, count, isReady) VALUES (?1, ?2, ?3, ?4)",
                call.player, cup.name, state.count, state.isReady);
    call.Changed("cups");
}

bool IsOfCampaign(const CupKind& cup) { return cup.name.starts_with(campaignPrefix); }

// The order of the table decides which cup comes next: with the first two campaign cups won, this
// returns the third, and null once all are won. The pointer leads into call.tables.cups, which
// IsActive relies on.
const CupKind* FindCampaignCup(Call& call) {
    const auto& cups = call.tables.cups;
    const auto next = std::ranges::find_if(
        cups, [&](const CupKind& cup) { return IsOfCampaign(cup) && ReadCup(call, cup).count == 0; });
    return next == cups.end() ? nullptr : &*next;
}

// Compares addresses, so a campaign cup must be passed as the element of call.tables.cups, not as
// a copy. Other cups are active independently of each other until won. A won cup is never active,
// which keeps CompleteCup from rewarding it twice.
bool IsActive(Call& call, const CupKind& cup) {
    return IsOfCampaign(cup) ? &cup == FindCampaignCup(call) : ReadCup(call, cup).count == 0;
}

// The table formerCup holds at most one cup per player, so the former conditions apply to that cup
// alone. Cups without former conditions skip the query.
const std::vector<CupKind::Condition>& ConditionsOf(Call& call, const CupKind& cup) {
    const bool isFormer =
        !cup.former.empty() &&
        call.db.Find("SELECT player FROM formerCup WHERE player = ?1 AND name = ?2", call.player, cup.name);
    return isFormer ? cup.former : cup.conditions;
}

// A won or ready cup reports exactly the required number, even if the live count is lower.
int64_t ProgressOf(Call& call, const CupKind::Condition& condition, const CupState& state) {
    if (state.isReady || state.count > 0) return condition.required;
    const auto count = std::ranges::find(counts, condition.name,
                                         [](const auto& entry) { return base::EnumName(entry.first); });
    // A condition in the tables without an entry in counts is an error in the data, not the
    // player's, so it throws instead of refusing. It also stops WriteCups for players who haven't
    // won that cup.
    if (count == std::end(counts)) throw std::logic_error("Nothing counts " + condition.name);
    return count->second(call);
}

// Refuse must not return, since the code after the first check dereferences the iterator. All
// checks precede the first change.
void CompleteCup(Call& call) {
    const auto& cups = call.tables.cups;
    const auto cup = std::ranges::find(cups, call.Text("name"), &CupKind::name);
    if (cup == cups.end()) Call::Refuse("There is no such cup");
    if (!IsActive(call, *cup)) Call::Refuse("The cup is won already, or an earlier one comes first");
    const CupState state = ReadCup(call, *cup);
    for (const CupKind::Condition& condition : ConditionsOf(call, *cup))
        if (ProgressOf(call, condition, state) < condition.required)
            Call::Refuse("A condition of the cup isn't fulfilled");
    StoreCup(call, *cup, {.count = 1});
    // If the avatar is inside the chest, CompleteChest stores it later.
    const bool isInside = cup->chest && cup->isAvatarInside;
    // A cup without a chest gets its avatar here even if isAvatarInside is set.
    if (!isInside) StoreAvatar(call, cup->name);
    if (cup->chest) OpenChest(call, *cup->chest, "Cup", {.avatar = isInside ? cup->name : ""});
    call.Announce({.type = "CNewCup", .members = fmt::format(R"({{"avatar":"{}"}})", cup->name)});
    call.Log(fmt::format("{} CompleteCup {}", call.player, cup->name));
}

// Doesn't win the cup: it only makes ProgressOf report its conditions as fulfilled, and the player
// still has to send CompleteCup.
void CompleteCupConditions(Call& call) {
    const CupKind* const cup = FindCampaignCup(call);
    if (!cup) Call::Refuse("All cups are done");
    StoreCup(call, *cup, {.isReady = true});
}

void WriteCup(Call& call, JsonWriter& writer, const CupKind& cup) {
    const CupState state = ReadCup(call, cup);
    WriteProperty(writer, "name", cup.name);
    WriteProperty(writer, "hasReward", cup.chest.has_value());
    WriteProperty(writer, "done", state.count > 0);
    WriteProperty(writer, "active", IsActive(call, cup));
    WriteProperty(writer, "count", state.count);
    WriteArray(writer, "conditions", [&] {
        for (const CupKind::Condition& condition : ConditionsOf(call, cup)) {
            WriteObject(writer, [&] {
                WriteProperty(writer, "name", condition.name);
                // Not capped before the cup is won, so it can exceed the required number, as 12 of
                // 10.
                WriteProperty(writer, "progress", ProgressOf(call, condition, state));
                WriteProperty(writer, "required", condition.required);
            });
        }
    });
}

void WriteCups(Call& call, JsonWriter& writer) {
    writer.StartArray();
    for (const CupKind& cup : call.tables.cups) WriteObject(writer, [&] { WriteCup(call, writer, cup); });
    writer.EndArray();
}

// Writes the cups that other players see.
void WriteEarned(Call& call, JsonWriter& writer) {
    writer.StartArray();
    for (const CupKind& cup : call.tables.cups) {
        const int32_t count = ReadCup(call, cup).count;
        // A cup that is only marked ready has count 0 too, and stays hidden from others.
        if (count == 0) continue;
        WriteObject(writer, [&] {
            WriteProperty(writer, "name", cup.name);
            WriteProperty(writer, "count", count);
        });
    }
    writer.EndArray();
}

// The first kills insert the row and later ones add to it: 5 and then 3 give 8. Other deeds store
// nothing here but still mark the cups as changed, because their progress is computed from data
// kept elsewhere.
void CountForCups(Call& call, Deed deed, int64_t count) {
    if (deed == Deed::EnemiesKilled)
        call.db.Run(
            "INSERT INTO cupCount (player, enemies) VALUES (?1, ?2) "
            "ON CONFLICT (player) DO UPDATE SET enemies = enemies + ?2",
            call.player, count);
    call.Changed("cups");
}

}  // namespace

// The last schema statement reads cup and fills formerCup, so it must follow the creation of both.
// A player with 3 cups won gets CUP4 and one with 5 gets CUP6; with fewer than 3 or more than 5
// they get no row. In LIKE, the underscore matches exactly one character, so a name such as CUP10
// isn't counted.
const Family cups{
    .name = "cups",
    .schema = {"CREATE TABLE cup (player INTEGER NOT NULL, name TEXT NOT NULL, count INTEGER NOT NULL, "
               "isReady INTEGER NOT NULL, PRIMARY KEY (player, name))",
               "CREATE TABLE cupCount (player INTEGER PRIMARY KEY, enemies INTEGER NOT NULL)",
               // The cup that a player was earning when CUP4 to CUP6 got harder conditions.
               "CREATE TABLE formerCup (player INTEGER PRIMARY KEY, name TEXT NOT NULL)",
               "INSERT INTO formerCup SELECT player, 'CUP' || (count(*) + 1) FROM cup "
               "WHERE name LIKE 'CUP_' AND count > 0 GROUP BY player HAVING count(*) BETWEEN 3 AND 5"},
    .members = {{"cups", WriteCups}},
    .info = {{"cups", WriteEarned}},
    .commands = {{"CompleteCup", CompleteCup},
                 {"CompleteCupConditions", CompleteCupConditions, Role::Administrator}},
    .count = CountForCups,
};

}  // namespace server
