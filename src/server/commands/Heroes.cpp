#include "server/commands/Heroes.h"

#include "battle/characters/EntityConfig.h"
#include "battle/characters/Hero.h"
#include "server/commands/Families.h"

namespace server {

using base::JsonWriter;

namespace {

struct Owned {
    std::string id;
    int32_t level;
    int64_t exp;
    int32_t abilityPower;
};

template <class Take>
void ForEachHero(Call& call, const Take& take) {
    call.db.Each(
        "SELECT id, level, exp, abilityPower FROM hero WHERE player = ?1 ORDER BY rowid",
        [&](const Row& row) {
            take(Owned{row.Text(0), static_cast<int32_t>(row.Number(1)), row.Number(2),
                       static_cast<int32_t>(row.Number(3))});
        },
        call.player);
}

void Join(Call& call) {
    for (const StartHero& hero : call.tables.heroes) {
        call.db.Run("INSERT INTO hero (player, id, level) VALUES (?1, ?2, ?3)", call.player,
                    base::EnumName(hero.type), hero.level);
    }
}

void WriteHeroes(Call& call, JsonWriter& writer) {
    writer.StartArray();
    ForEachHero(call, [&](const Owned& hero) {
        WriteObject(writer, [&] {
            WriteProperty(writer, "id", hero.id);
            WriteProperty(writer, "agent", hero.id);
            WriteProperty(writer, "level", hero.level);
            WriteProperty(writer, "exp", hero.exp);
            WriteProperty(writer, "abilityPower", hero.abilityPower);
            WriteProperty(writer, "power", PowerOf(hero.id, hero.level));
            WriteProperty(writer, "nextPower", PowerOf(hero.id, hero.level + 1));
        });
    });
    writer.EndArray();
}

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

int32_t PowerOf(const std::string& hero, int32_t level) {
    const battle::EntityConfig config(hero, level, hero);
    return (config.GetHealthAmountFP() / 10 + config.GetDpsFP() * 2).AsInt();
}

int32_t PowerOfHeroes(Call& call) {
    int32_t sum = 0;
    ForEachHero(call, [&](const Owned& hero) { sum += PowerOf(hero.id, hero.level); });
    return sum;
}

battle::Configs ReadHeroes(Call& call) {
    battle::Configs heroes;
    ForEachHero(call, [&](const Owned& owned) {
        battle::Hero hero(owned.id);
        hero.heroType = battle::HeroUtils::ParseType(owned.id);
        hero.level = owned.level;
        hero.abilityPower = owned.abilityPower;
        auto config = std::make_shared<battle::EntityConfig>(hero);
        config->SetInvalidPosition();
        heroes.Add(std::move(config));
    });
    return heroes;
}

const Family heroes{
    .name = "heroes",
    .schema = {"CREATE TABLE hero (player INTEGER NOT NULL, id TEXT NOT NULL, level INTEGER NOT NULL, "
               "exp INTEGER NOT NULL DEFAULT 0, abilityPower INTEGER NOT NULL DEFAULT 100, "
               "UNIQUE (player, id))"},
    .members = {{"power", [](Call& call, JsonWriter& writer) { writer.Value(PowerOfHeroes(call)); }},
                {"heroes", WriteHeroes}},
    .document = {{"heroLevelsExpDelta", WriteExp}, {"heroLevelsUpgradePrice", WritePrices}},
    .join = Join,
};

}  // namespace server
