/*
 * Keeps the heroes and pets of each player: gives and unlocks them, raises their levels for cards
 * and money, and works out their power. A row of the table hero holds level, cards and ability
 * power; level -1 marks a hero who is announced in a chest but hasn't joined. ReadOwned() reads
 * all rows of a player, and ReadFighters() and ReadSquad() narrow them down for the other
 * functions. Code that changes a row also marks the profile members that depend on it as changed.
 */
#include "server/commands/Heroes.h"

#include <fmt/format.h>

#include <algorithm>
#include <numeric>

#include "battle/characters/EntityConfig.h"
#include "battle/characters/Hero.h"
#include "server/LogText.h"
#include "server/commands/Campaign.h"
#include "server/commands/Families.h"
#include "server/commands/Talents.h"

namespace server {

using base::JsonWriter;
namespace HeroUtils = battle::HeroUtils;

namespace {

// Changes only the level of a hero who has a row already. INSERT OR REPLACE would reset the cards
// and the ability power to their defaults, and move the hero to the end of ReadOwned()'s order.
void SetLevel(Call& call, const std::string& hero, int32_t level) {
    call.db.Run(
        "INSERT INTO hero (player, id, level) VALUES (?1, ?2, ?3) "
        "ON CONFLICT (player, id) DO UPDATE SET level = ?3",
        call.player, hero, level);
    for (const char* member : {"heroes", "power", "cups"}) call.Changed(member);
}

bool IsPet(std::string_view hero) {
    return HeroUtils::GetHeroClass(HeroUtils::ParseType(hero)) == battle::HeroClassEnum::Pet;
}

void GiveFirstHeroes(Call& call) {
    // A negative startLevel marks a hero whom players don't have from the start.
    for (const HeroRow& hero : call.tables.heroes)
        if (hero.startLevel >= 0) SetLevel(call, std::string(base::EnumName(hero.type)), hero.startLevel);
}

std::string_view NameOfHero(const HeroRow& hero) { return base::EnumName(hero.type); }

const HeroRow& FindRow(Call& call, const std::string& name) {
    const auto row = std::ranges::find(call.tables.heroes, name, NameOfHero);
    if (row == call.tables.heroes.end()) Call::Refuse("There is no hero " + LogWord(name));
    return *row;
}

void GiveHero(Call& call, std::span<const std::string> arguments) {
    // Pets aren't in the table of heroes, so only other names are looked up there.
    if (!IsPet(arguments[0])) FindRow(call, arguments[0]);
    SetLevel(call, arguments[0],
             ToNumber(arguments[1], static_cast<int32_t>(call.tables.heroExp.size()) - 1));
}

// Announced heroes count as missing here. The result is a copy, so changing it doesn't change the
// stored hero.
OwnedHero FindFighter(Call& call, const std::string& name) {
    const std::vector<OwnedHero> fighters = ReadFighters(call);
    const auto hero = std::ranges::find(fighters, name, &OwnedHero::id);
    if (hero == fighters.end()) Call::Refuse("The player has no hero " + LogWord(name));
    return *hero;
}

void GiveCardsByHand(Call& call, std::span<const std::string> arguments) {
    constexpr int32_t most = 1'000'000;
    // GiveCards() does nothing for a hero without a row, so FindFighter() is there to refuse the
    // order instead.
    GiveCards(call, FindFighter(call, arguments[0]).id, ToNumber(arguments[1], most));
}

// The next power is that of one level more, and is written at the highest level too.
void WritePowers(JsonWriter& writer, const OwnedHero& hero) {
    OwnedHero next = hero;
    next.level++;
    WriteProperty(writer, "power", PowerOf(hero));
    WriteProperty(writer, "nextPower", PowerOf(next));
}

// Works on a copy of the hero: the new level and the cards left are stored only after all checks
// and the payment.
void UpgradeHero(Call& call) {
    // Names for the log, with the price's currency as the index, which must be from 0 to 2.
    constexpr const char* currencies[] = {"gold", "gems", "stars"};
    OwnedHero hero = FindFighter(call, call.Text("id"));
    // Both tables are indexed by the level to be reached: going from 3 to 4 costs entry 4 of each.
    // Only the length of heroExp is checked, so heroPrices must not be shorter.
    const auto next = static_cast<size_t>(++hero.level);
    if (next >= call.tables.heroExp.size()) Call::Refuse("The hero can't grow any more");
    const int32_t cards = call.tables.heroExp[next];
    const Price& price = call.tables.heroPrices[next];
    hero.exp -= cards;
    if (hero.exp < 0) Call::Refuse("The hero has too few cards");
    // Comes after the check of the cards, so that a hero who can't grow costs no money.
    Charge(call, price);
    SetLevel(call, hero.id, hero.level);
    call.db.Run("UPDATE hero SET exp = ?3 WHERE player = ?1 AND id = ?2", call.player, hero.id, hero.exp);
    call.Did(Deed::HeroesUpgraded, 1);
    WriteProperty(call.reply, "level", hero.level);
    WriteProperty(call.reply, "exp", hero.exp);
    // The copy has the new level by now, so these are the powers after the upgrade.
    WritePowers(call.reply, hero);
    call.Log(fmt::format("{} UpgradeHero {}: level {} for {} cards and {} {}", call.player, hero.id,
                         hero.level, cards, price.value, currencies[price.currency]));
}

// A hero waits at a tower or, if that is 0, at a challenge. WriteLock() tells the client in the
// same order.
bool HasOpenTower(Call& call, const HeroRow& hero) {
    return hero.tower > 0 ? IsTowerOpen(call, hero.tower) : IsChallengeOpen(call, hero.challenge);
}

void UnlockHero(Call& call) {
    const std::string name = call.Text("id");
    const HeroRow& row = FindRow(call, name);
    // Send the heroes even if this one is unlocked already, because the first reply may have got lost.
    call.Changed("heroes");
    const std::vector<OwnedHero> owned = ReadOwned(call);
    const auto hero = std::ranges::find(owned, name, &OwnedHero::id);
    // A hero with level -1 has a row but hasn't joined, and goes on to the checks below.
    if (hero != owned.end() && hero->level >= 0) return;
    if (!row.IsWaiting()) Call::Refuse("The hero is only unlocked by cards from chests");
    if (!HasOpenTower(call, row)) Call::Refuse("The hero's tower is locked");
    // This must come before GiveCards(), which only updates an existing row. It also lifts the
    // level to at least 0, so that GiveCards() doesn't take off the cards for joining.
    SetLevel(call, name, row.isGrown ? LevelOfNewcomer(call) : 0);
    GiveCards(call, name, row.cards);
}

void WriteLock(JsonWriter& writer, const HeroRow& row) {
    if (row.tower > 0)
        WriteProperty(writer, "quest", std::to_string(row.tower));
    else if (row.challenge > 0)
        WriteProperty(writer, "challenge", std::to_string(row.challenge));
    else
        WriteProperty(writer, "not_received", true);
}

// Writes a hero. "row" tells how to unlock a hero that the player doesn't have yet; otherwise it is null.
void WriteHero(JsonWriter& writer, const OwnedHero& hero, const HeroRow* row = nullptr) {
    WriteObject(writer, [&] {
        WriteProperty(writer, "id", hero.id);
        WriteProperty(writer, "agent", hero.id);
        WriteProperty(writer, "level", hero.level);
        WriteProperty(writer, "exp", hero.exp);
        WriteProperty(writer, "abilityPower", hero.abilityPower);
        WritePowers(writer, hero);
        // Written even if empty, otherwise the client keeps an earlier lock.
        WriteObject(writer, "locked", [&] {
            if (row) WriteLock(writer, *row);
        });
    });
}

void WriteHeroes(Call& call, JsonWriter& writer) {
    const std::vector<OwnedHero> owned = ReadOwned(call);
    // While this is 0, locked heroes are written with level -1, as are those whose row isn't
    // marked isGrown.
    const int32_t newLevel = LevelOfNewcomer(call);
    writer.StartArray();
    // Heroes whom the player lacks are written too, with their lock. An announced hero has a row,
    // and is written with level -1 and no lock.
    for (const HeroRow& row : call.tables.heroes) {
        const std::string name(base::EnumName(row.type));
        const auto hero = std::ranges::find(owned, name, &OwnedHero::id);
        // Locked heroes who join with a higher level are shown with it, otherwise they would look weak.
        hero == owned.end() ? WriteHero(writer, {name, row.isGrown && newLevel > 0 ? newLevel : -1}, &row)
                            : WriteHero(writer, *hero);
    }
    // Pets aren't in the table above and follow here. Other heroes missing from the table are left
    // out.
    for (const OwnedHero& hero : owned)
        if (IsPet(hero.id)) WriteHero(writer, hero);
    writer.EndArray();
}

// Writes the heroes that other players see.
void WriteOwned(Call& call, JsonWriter& writer) {
    writer.StartArray();
    for (const OwnedHero& hero : ReadFighters(call)) WriteHero(writer, hero);
    writer.EndArray();
}

void WritePower(Call& call, JsonWriter& writer) { writer.Value(PowerOfPlayer(call)); }

// The position in the array is the level. Entry 0 is the number of cards that a hero from a chest
// uses up on joining.
void WriteExp(Call& call, JsonWriter& writer) {
    writer.StartArray();
    for (const int32_t exp : call.tables.heroExp) writer.Value(exp);
    writer.EndArray();
}

void WritePrices(Call& call, JsonWriter& writer) {
    writer.StartArray();
    for (const Price& price : call.tables.heroPrices) WritePrice(writer, price);
    writer.EndArray();
}

}  // namespace

// The rowid grows with each new hero and is kept when SetLevel() updates a row, so it gives the
// order of arrival.
std::vector<OwnedHero> ReadOwned(Call& call) {
    std::vector<OwnedHero> owned;
    call.db.Each(
        "SELECT id, level, exp, abilityPower FROM hero WHERE player = ?1 ORDER BY rowid",
        [&](const Row& row) {
            owned.push_back({row.Text(0), static_cast<int32_t>(row.Number(1)), row.Number(2),
                             static_cast<int32_t>(row.Number(3))});
        },
        call.player);
    return owned;
}

std::vector<OwnedHero> ReadFighters(Call& call) {
    std::vector<OwnedHero> heroes = ReadOwned(call);
    std::erase_if(heroes, [](const OwnedHero& hero) { return hero.level < 0; });
    return heroes;
}

int32_t PowerOf(const OwnedHero& hero) {
    // An announced hero is rated as level 0. The config isn't given the ability power, which is
    // applied as a factor below.
    const battle::EntityConfig config(hero.id, std::max(hero.level, 0), hero.id);
    // Doubling the power of the ability raises the hero's power by a quarter.
    const battle::FP ability = battle::FP(300 + hero.abilityPower) / 400;
    // An ability power of 100 gives the factor 400 / 400 = 1, and 200 gives 500 / 400 = 1.25. A
    // hero with 1000 health and 50 damage per second thus has 100 + 100 = 200, or 250 with the
    // stronger ability.
    return ((config.GetHealthAmountFP() / 10 + config.GetDpsFP() * 2) * ability).AsInt();
}

int32_t PowerOfPlayer(Call& call) {
    constexpr size_t squadSize = 8;
    std::vector<int32_t> powers;
    for (const OwnedHero& hero : ReadFighters(call)) powers.push_back(PowerOf(hero));
    std::ranges::sort(powers, std::greater());
    // The minimum matters for players with fewer heroes: a plain resize to 8 would append zeros.
    powers.resize(std::min(powers.size(), squadSize));
    return std::accumulate(powers.begin(), powers.end(), PowerOfTalents(call));
}

int32_t LevelOfNewcomer(Call& call) {
    constexpr size_t place = 4;
    std::vector<int32_t> levels;
    for (const OwnedHero& hero : ReadSquad(call)) levels.push_back(hero.level);
    std::ranges::sort(levels, std::greater());
    // Levels 9, 5, 5, 4 and 2 give 4. With three heroes there is no fourth, and newcomers start at
    // 0.
    return levels.size() < place ? 0 : levels[place - 1];
}

bool IsNewcomerWaiting(Call& call, int32_t tower) {
    const auto& heroes = call.tables.heroes;
    const auto row = std::ranges::find(heroes, tower, &HeroRow::tower);
    if (row == heroes.end() || !row->isGrown) return false;
    const std::vector<OwnedHero> fighters = ReadFighters(call);
    // Compared with the fighters, so a hero who is only announced still counts as waiting.
    return !std::ranges::count(fighters, base::EnumName(row->type), &OwnedHero::id);
}

// The order of the table decides who is next. Heroes waiting at a tower or challenge are passed
// over, and so are announced ones, since they have a row.
std::string NextHero(Call& call) {
    const std::vector<OwnedHero> owned = ReadOwned(call);
    for (const HeroRow& row : call.tables.heroes) {
        const std::string name(base::EnumName(row.type));
        if (!row.IsWaiting() && std::ranges::find(owned, name, &OwnedHero::id) == owned.end()) return name;
    }
    return {};
}

// Overwrites the level of a hero who has a row, so call it only for one whom the player lacks,
// such as the result of NextHero().
void AnnounceHero(Call& call, const std::string& hero) { SetLevel(call, hero, -1); }

// A single UPDATE adds the cards and lets an announced hero join. SQL computes both values from
// the old row, so the test for level < 0 still sees -1. If joining takes 10 cards, an announced
// hero who gets 25 joins at level 0 with 15 left, while one at level 3 with 5 cards then has 30.
void GiveCards(Call& call, const std::string& hero, int32_t count) {
    // The first cards are used up when the hero joins.
    call.db.Run(
        "UPDATE hero SET exp = max(exp + ?3 - iif(level < 0, ?4, 0), 0), level = max(level, 0) "
        "WHERE player = ?1 AND id = ?2",
        call.player, hero, count, call.tables.heroExp[0]);
    call.Changed("heroes");
    call.Changed("power");
}

int32_t GiveAbilityPower(Call& call, const std::string& hero, int32_t power) {
    const auto before = call.db.Find<int32_t>("SELECT abilityPower FROM hero WHERE player = ?1 AND id = ?2",
                                              call.player, hero);
    // Ability power is never lowered here. Going from 100 to 120 returns 20; a hero who is missing
    // or already as strong returns 0.
    if (!before || *before >= power) return 0;
    call.db.Run("UPDATE hero SET abilityPower = ?3 WHERE player = ?1 AND id = ?2", call.player, hero, power);
    call.Changed("heroes");
    call.Changed("power");
    return power - *before;
}

// Skin names consist of an entry of heroSkins, the name of the hero's class and "_0", so a skin
// fits only if its class is the hero's own.
bool HasSkin(Call& call, const battle::EntityConfig& hero, std::string_view skin) {
    return std::ranges::any_of(call.tables.heroSkins, [&](const std::string& people) {
        return skin == fmt::format("{}{}_0", people, base::EnumName(hero.HeroClass()));
    });
}

std::vector<OwnedHero> ReadSquad(Call& call) {
    std::vector<OwnedHero> heroes = ReadFighters(call);
    std::erase_if(heroes, [&](const OwnedHero& hero) {
        return !std::ranges::count(call.tables.heroes, hero.id, NameOfHero);
    });
    return heroes;
}

battle::Configs ReadHeroes(Call& call) {
    battle::Configs heroes;
    for (const OwnedHero& owned : ReadFighters(call)) {
        battle::Hero hero(owned.id);
        hero.heroType = HeroUtils::ParseType(owned.id);
        hero.level = owned.level;
        hero.abilityPower = owned.abilityPower;
        auto config = std::make_shared<battle::EntityConfig>(hero);
        config->SetInvalidPosition();
        heroes.Add(std::move(config));
    }
    return heroes;
}

// The second statement of the schema reads questStars, so that table must exist before it runs. It
// grants 2 cards for each quest above 6 with stars, so 10 such quests give every hero who has
// joined 20 cards. Quests are stored as text, hence the cast to compare them as numbers.
const Family heroes{
    .name = "heroes",
    .schema = {"CREATE TABLE hero (player INTEGER NOT NULL, id TEXT NOT NULL, level INTEGER NOT NULL, "
               "exp INTEGER NOT NULL DEFAULT 0, abilityPower INTEGER NOT NULL DEFAULT 100, "
               "UNIQUE (player, id))",
               // Players who were far ahead before heroes needed cards get some to keep up.
               "UPDATE hero SET exp = exp + 2 * (SELECT count(*) FROM questStars WHERE player = hero.player "
               "AND CAST(quest AS INTEGER) > 6 AND stars > 0) WHERE level >= 0"},
    .members = {{"power", WritePower}, {"heroes", WriteHeroes}},
    .document = {{"heroLevelsExpDelta", WriteExp}, {"heroLevelsUpgradePrice", WritePrices}},
    .card = {{"power", WritePower}},
    .info = {{"heroes", WriteOwned}},
    .commands = {{"UpgradeHero", UpgradeHero}, {"UnlockHero", UnlockHero}},
    .presents = {{"hero NAME LEVEL", GiveHero}, {"cards HERO AMOUNT", GiveCardsByHand}},
    .join = GiveFirstHeroes,
};

}  // namespace server
