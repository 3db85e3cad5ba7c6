#include "server/Tables.h"

#include <fmt/format.h>

#include <functional>
#include <stdexcept>

#include "base/files/Files.h"
#include "base/json/JsonDocument.h"
#include "base/json/JsonExtensions.h"
#include "base/serialization/Compressor.h"
#include "battle/characters/CharactersSettings.h"
#include "battle/playing/BattleRecord.h"

namespace server {

using base::JsonValue;

namespace {

Money ReadMoney(const JsonValue& data) {
    Money money;
    GetInt(data, "gold", money.gold);
    GetInt(data, "gems", money.gems);
    GetInt(data, "stars", money.stars);
    GetInt(data, "exp", money.exp);
    return money;
}

Price ReadPrice(const JsonValue& data) { return {data["t"].AsInt(), data["v"].AsInt()}; }

template <class T, class Read>
std::vector<T> ReadList(const JsonValue& data, const Read& read) {
    std::vector<T> list;
    GetArray(data, [&](JsonValue entry) { list.push_back(read(entry)); });
    return list;
}

template <class T, class Read>
std::vector<std::pair<std::string, T>> ReadMap(const JsonValue& data, const Read& read) {
    std::vector<std::pair<std::string, T>> map;
    for (const auto [name, value] : data.Members()) map.emplace_back(name, read(value));
    return map;
}

StartHero ReadHero(const JsonValue& data) {
    const std::string name(data["hero"].AsString());
    StartHero hero{battle::HeroEnum::Unknown, data["level"].AsInt()};
    if (!battle::HeroUtils::TryParseType(name, hero.type) ||
        !battle::CharactersSettings::GetLocalCharacterSettings(name))
        throw std::runtime_error("there is no hero " + name);
    return hero;
}

void ReadAccount(const JsonValue& data, Tables& tables) {
    tables.start = ReadMoney(data["start"]);
    tables.heroes = ReadList<StartHero>(data["heroes"], ReadHero);
    tables.heroExp = ReadList<int32_t>(data["heroExp"], [](JsonValue exp) { return exp.AsInt(); });
    tables.heroPrices = ReadList<Price>(data["heroPrices"], ReadPrice);
    tables.levels = ReadList<PlayerLevel>(data["levels"], [](JsonValue level) {
        const Money money = ReadMoney(level);
        return PlayerLevel{money.exp, money.gold, money.gems};
    });
    for (const PlayerLevel& level : tables.levels)
        if (level.exp <= 0) throw std::runtime_error("a player's level takes no experience");
    tables.shared =
        ReadMap<std::string>(data["shared"], [](JsonValue value) { return std::string(value.AsString()); });
    tables.activities = ReadMap<int32_t>(data["activities"], [](JsonValue value) { return value.AsInt(); });
    tables.leastVersion = data["leastVersion"].AsString();
    tables.updateAddress = data["updateAddress"].AsString();
    tables.newVersionGems = data["newVersionGems"].AsInt();
    tables.gemsToGold = data["gemsToGold"].AsInt();
    tables.energyX3 = ReadPrice(data["energyX3"]);
    tables.tutorialStep = data["tutorialStep"].AsInt();
}

Tower ReadTower(const JsonValue& data, const std::filesystem::path& levels) {
    const std::string name(data["level"].AsString());
    const std::string text = base::ReadFile((levels / (name + ".json")).string());
    const auto record = battle::ReadBattleRecord(text, name);
    if (!record->questInfo->IsCampaignQuest()) throw std::runtime_error(name + " is no campaign level");
    return {.level = base::Compressor::CompressToString(text),
            .heroesLimit = record->questInfo->heroesLimit,
            .gold = data["gold"].AsInt(),
            .exp = data["exp"].AsInt(),
            .starsForOpen = data["starsForOpen"].AsInt()};
}

TaskKind ReadTask(const JsonValue& data) {
    TaskKind task{.name = std::string(data["name"].AsString()),
                  .required = data["required"].AsInt(),
                  .reward = ReadMoney(data["reward"])};
    GetInt(data, "bonus", task.bonus);
    return task;
}

ChestKind ReadChest(const JsonValue& data) {
    return {data["type"].AsInt(), data["heroes"].AsInt(), ReadPrice(data["price"])};
}

void ReadChests(const JsonValue& data, Tables& tables) {
    tables.chests = ReadList<ChestKind>(data["chests"], ReadChest);
    tables.nextStarsChest = data["nextStarsChest"].AsInt();
    const auto isNext = [&](const ChestKind& chest) { return chest.type == tables.nextStarsChest; };
    if (std::ranges::none_of(tables.chests, isNext))
        throw std::runtime_error(fmt::format("there is no chest {}", tables.nextStarsChest));
    const JsonValue keys = data["keys"];
    tables.keys = {keys["most"].AsInt(), keys["recommended"].AsInt(), ReadPrice(keys["price"]),
                   keys["returnSeconds"].AsLong()};
    if (tables.keys.returnSeconds <= 0) throw std::runtime_error("keys take no time to come back");
}

}  // namespace

Tables ReadTables(const std::filesystem::path& folder, const std::filesystem::path& levels) {
    Tables tables;
    const std::pair<const char*, std::function<void(const JsonValue&)>> files[] = {
        {"account", [&](const JsonValue& data) { ReadAccount(data, tables); }},
        {"campaign",
         [&](const JsonValue& data) {
             tables.towers =
                 ReadList<Tower>(data["towers"], [&](JsonValue tower) { return ReadTower(tower, levels); });
         }},
        {"tasks", [&](const JsonValue& data) { tables.tasks = ReadList<TaskKind>(data["tasks"], ReadTask); }},
        {"gifts",
         [&](const JsonValue& data) {
             tables.gifts = ReadList<Gift>(data["gifts"], [](JsonValue gift) {
                 return Gift{std::string(gift["type"].AsString()), gift["value"].AsInt()};
             });
         }},
        {"chests", [&](const JsonValue& data) { ReadChests(data, tables); }},
    };
    for (const auto& [name, read] : files) {
        try {
            const base::JsonDocument document(base::ReadFile((folder / name).string() + ".json"),
                                              base::JsonSyntax::Relaxed);
            read(document.Root());
        } catch (const std::exception& error) {
            throw std::runtime_error(fmt::format("The table {}: {}", name, error.what()));
        }
    }
    return tables;
}

}  // namespace server
