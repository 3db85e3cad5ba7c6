#include "server/commands/Heroes.h"

#include <algorithm>

#include "battle/characters/EntityConfig.h"
#include "battle/characters/Hero.h"
#include "server/commands/Families.h"
#include "server/commands/Talents.h"

namespace server {

using base::JsonWriter;

namespace {

void SetLevel(Call& call, const std::string& hero, int32_t level) {
    call.db.Run(
        "INSERT INTO hero (player, id, level) VALUES (?1, ?2, ?3) "
        "ON CONFLICT (player, id) DO UPDATE SET level = ?3",
        call.player, hero, level);
    call.Changed("heroes");
    call.Changed("power");
}

void GiveFirstHeroes(Call& call) {
    for (const HeroRow& hero : call.tables.heroes)
        if (hero.startLevel >= 0) SetLevel(call, std::string(base::EnumName(hero.type)), hero.startLevel);
}

void GiveHero(Call& call, std::span<const std::string> arguments) {
    const auto isNamed = [&](const HeroRow& hero) { return base::EnumName(hero.type) == arguments[0]; };
    if (std::ranges::none_of(call.tables.heroes, isNamed)) Call::Refuse("There is no hero " + arguments[0]);
    SetLevel(call, arguments[0],
             ToNumber(arguments[1], static_cast<int32_t>(call.tables.heroExp.size()) - 1));
}

void WriteHero(JsonWriter& writer, const OwnedHero& hero, bool hasCome) {
    OwnedHero next = hero;
    next.level++;
    WriteObject(writer, [&] {
        WriteProperty(writer, "id", hero.id);
        WriteProperty(writer, "agent", hero.id);
        WriteProperty(writer, "level", hero.level);
        WriteProperty(writer, "exp", hero.exp);
        WriteProperty(writer, "abilityPower", hero.abilityPower);
        WriteProperty(writer, "power", PowerOf(hero));
        WriteProperty(writer, "nextPower", PowerOf(next));
        // Without it the client keeps an older lock.
        WriteObject(writer, "locked", [&] {
            if (!hasCome) WriteProperty(writer, "not_received", true);
        });
    });
}

void WriteHeroes(Call& call, JsonWriter& writer) {
    const std::vector<OwnedHero> owned = ReadOwned(call);
    writer.StartArray();
    for (const HeroRow& row : call.tables.heroes) {
        const std::string name(base::EnumName(row.type));
        const auto hero = std::ranges::find(owned, name, &OwnedHero::id);
        const bool hasCome = hero != owned.end();
        WriteHero(writer, hasCome ? *hero : OwnedHero{name}, hasCome);
    }
    writer.EndArray();
}

// Others see those whom he has.
void WriteOwned(Call& call, JsonWriter& writer) {
    writer.StartArray();
    for (const OwnedHero& hero : ReadFighters(call)) WriteHero(writer, hero, true);
    writer.EndArray();
}

void WritePower(Call& call, JsonWriter& writer) { writer.Value(PowerOfPlayer(call)); }

void WriteExp(Call& call, JsonWriter& writer) {
    writer.StartArray();
    for (const int32_t exp : call.tables.heroExp) writer.Value(exp);
    writer.EndArray();
}

void WritePrices(Call& call, JsonWriter& writer) {
    writer.StartArray();
    for (const Price& price : call.tables.heroPrices) {
        WriteObject(writer, [&] {
            WriteProperty(writer, "t", price.currency);
            WriteProperty(writer, "v", price.value);
        });
    }
    writer.EndArray();
}

}  // namespace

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
    const battle::EntityConfig config(hero.id, std::max(hero.level, 0), hero.id);
    // Twice the ability's power makes a quarter more.
    const battle::FP ability = battle::FP(300 + hero.abilityPower) / 400;
    return ((config.GetHealthAmountFP() / 10 + config.GetDpsFP() * 2) * ability).AsInt();
}

int32_t PowerOfPlayer(Call& call) {
    int32_t sum = PowerOfTalents(call);
    for (const OwnedHero& hero : ReadFighters(call)) sum += PowerOf(hero);
    return sum;
}

std::string NextHero(Call& call) {
    const std::vector<OwnedHero> owned = ReadOwned(call);
    for (const HeroRow& row : call.tables.heroes) {
        const std::string name(base::EnumName(row.type));
        if (std::ranges::find(owned, name, &OwnedHero::id) == owned.end()) return name;
    }
    return {};
}

void AnnounceHero(Call& call, const std::string& hero) { SetLevel(call, hero, -1); }

void GiveCards(Call& call, const std::string& hero, int32_t count) {
    // The first ones are spent on his coming.
    call.db.Run(
        "UPDATE hero SET exp = max(exp + ?3 - iif(level < 0, ?4, 0), 0), level = max(level, 0) "
        "WHERE player = ?1 AND id = ?2",
        call.player, hero, count, call.tables.heroExp[0]);
    call.Changed("heroes");
    call.Changed("power");
}

void GiveAbilityPower(Call& call, const std::string& hero, int32_t power) {
    call.db.Run("UPDATE hero SET abilityPower = max(abilityPower, ?3) WHERE player = ?1 AND id = ?2",
                call.player, hero, power);
    call.Changed("heroes");
    call.Changed("power");
}

battle::Configs ReadHeroes(Call& call) {
    battle::Configs heroes;
    for (const OwnedHero& owned : ReadFighters(call)) {
        battle::Hero hero(owned.id);
        hero.heroType = battle::HeroUtils::ParseType(owned.id);
        hero.level = owned.level;
        hero.abilityPower = owned.abilityPower;
        auto config = std::make_shared<battle::EntityConfig>(hero);
        config->SetInvalidPosition();
        heroes.Add(std::move(config));
    }
    return heroes;
}

const Family heroes{
    .name = "heroes",
    .schema = {"CREATE TABLE hero (player INTEGER NOT NULL, id TEXT NOT NULL, level INTEGER NOT NULL, "
               "exp INTEGER NOT NULL DEFAULT 0, abilityPower INTEGER NOT NULL DEFAULT 100, "
               "UNIQUE (player, id))"},
    .members = {{"power", WritePower}, {"heroes", WriteHeroes}},
    .document = {{"heroLevelsExpDelta", WriteExp}, {"heroLevelsUpgradePrice", WritePrices}},
    .card = {{"power", WritePower}},
    .info = {{"heroes", WriteOwned}},
    .presents = {{"hero NAME LEVEL", GiveHero}},
    .join = GiveFirstHeroes,
};

}  // namespace server
