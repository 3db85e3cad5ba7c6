#include "server/Tables.h"

#include <fmt/format.h>

#include <algorithm>
#include <functional>
#include <stdexcept>

#include "base/files/Files.h"
#include "base/json/JsonDocument.h"
#include "base/json/JsonExtensions.h"
#include "base/serialization/Compressor.h"
#include "battle/characters/CharactersSettings.h"
#include "battle/characters/EntityConfig.h"
#include "battle/levels/HeroesLocation.h"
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

Supply ReadSupply(const JsonValue& data) {
    Supply supply{data["most"].AsInt(), data["returnSeconds"].AsLong()};
    if (const auto price = data.Find("price")) supply.price = ReadPrice(*price);
    if (supply.returnSeconds <= 0) throw std::runtime_error("something takes no time to come back");
    return supply;
}

std::string ToText(const JsonValue& data) {
    base::JsonWriter writer;
    CopyValue(writer, data);
    return writer.ToString();
}

HeroRow ReadHero(const JsonValue& data) {
    const std::string name(data["hero"].AsString());
    HeroRow hero{battle::HeroEnum::Unknown};
    GetInt(data, "level", hero.startLevel);
    GetInt(data, "tower", hero.tower);
    GetInt(data, "challenge", hero.challenge);
    GetInt(data, "cards", hero.cards);
    if (!battle::HeroUtils::TryParseType(name, hero.type) ||
        !battle::CharactersSettings::GetLocalCharacterSettings(name))
        throw std::runtime_error("there is no hero " + name);
    return hero;
}

void ReadAccount(const JsonValue& data, Tables& tables) {
    tables.start = ReadMoney(data["start"]);
    tables.heroes = ReadList<HeroRow>(data["heroes"], ReadHero);
    tables.heroExp = ReadList<int32_t>(data["heroExp"], [](JsonValue exp) { return exp.AsInt(); });
    if (tables.heroExp.empty()) throw std::runtime_error("heroes have no levels");
    tables.heroPrices = ReadList<Price>(data["heroPrices"], ReadPrice);
    if (tables.heroPrices.size() != tables.heroExp.size())
        throw std::runtime_error("each level of a hero has its cards and its price");
    tables.heroSkins =
        ReadList<std::string>(data["heroSkins"], [](JsonValue skin) { return std::string(skin.AsString()); });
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
    tables.newestVersion = data["newestVersion"].AsString();
    tables.updateAddress = data["updateAddress"].AsString();
    tables.newVersionGems = data["newVersionGems"].AsInt();
    tables.gemsToGold = data["gemsToGold"].AsInt();
    tables.energyX3 = ReadPrice(data["energyX3"]);
}

struct Level {
    std::string packed;
    std::shared_ptr<battle::QuestInfo> info;
};

// Reads and compresses a level. If the file contains a whole battle record, only its level is used.
Level ReadLevel(const JsonValue& data, const std::filesystem::path& levels, battle::GameType mode) {
    const std::string name(data["level"].AsString());
    std::string text = base::ReadFile((levels / (name + ".json")).string());
    const auto record = battle::ReadBattleRecord(text, name);
    if (record->questType != mode)
        throw std::runtime_error(fmt::format("{} is no level of the mode {}", name, base::EnumName(mode)));
    const base::JsonDocument document(text);
    if (const auto level = document.Root().Find(battle::ReplayInfo::QuestInfoKey)) text = ToText(*level);
    return {base::Compressor::CompressToString(text), record->questInfo};
}

// Returns the level's public part. It is generated anew, because hand-written levels may lack it.
std::string ReadPublicPart(battle::QuestInfo& level) {
    base::JsonWriter writer;
    WriteObject(writer, [&] { level.Serialize(writer); });
    const base::JsonDocument document(writer.ToString());
    return ToText(document.Root()["public"]);
}

QuestLevel ReadQuestLevel(const JsonValue& data, const std::filesystem::path& levels) {
    const Level level = ReadLevel(data, levels, battle::GameType::campaign);
    return {level.packed, ReadPublicPart(*level.info), data["gold"].AsInt(), data["exp"].AsInt()};
}

Tower ReadTower(const JsonValue& data, const std::filesystem::path& levels) {
    Tower tower{.quest = ReadQuestLevel(data, levels)};
    GetInt(data, "starsForOpen", tower.starsForOpen);
    GetInt(data, "keys", tower.keys);
    GetInt(data, "coins", tower.coins);
    GetString(data, "rateUs", tower.rateUs);
    return tower;
}

void ReadCampaign(const JsonValue& data, const std::filesystem::path& levels, Campaign& campaign) {
    campaign.towers =
        ReadList<Tower>(data["towers"], [&](JsonValue tower) { return ReadTower(tower, levels); });
    campaign.challenges = ReadList<Challenge>(data["challenges"], [&](JsonValue entry) {
        return Challenge{ReadQuestLevel(entry, levels), entry["tower"].AsInt()};
    });
    campaign.gates = ReadList<Gate>(data["gates"], [](JsonValue gate) {
        return Gate{std::string(gate["id"].AsString()), gate["starsForOpen"].AsInt()};
    });
    campaign.bosses = ReadList<Boss>(data["bosses"], [](JsonValue boss) {
        return Boss{std::string(boss["name"].AsString()), boss["tower"].AsInt(), boss["chest"].AsInt()};
    });
    campaign.coinSeconds = data["coinSeconds"].AsLong();
    if (campaign.towers.empty()) throw std::runtime_error("there is no tower");
    if (campaign.coinSeconds <= 0) throw std::runtime_error("coins take no time to come back");
}

Adventure ReadAdventure(const JsonValue& data, const std::filesystem::path& levels) {
    return {.difficulty = data["difficulty"].AsInt(),
            .levels = ReadList<QuestLevel>(data["levels"],
                                           [&](JsonValue level) { return ReadQuestLevel(level, levels); }),
            .chests = ReadList<Adventure::Chest>(data["chests"], [](JsonValue chest) {
                return Adventure::Chest{chest["stars"].AsInt(), chest["type"].AsInt()};
            })};
}

TaskKind ReadTask(const JsonValue& data) {
    TaskKind task{.name = std::string(data["name"].AsString()),
                  .required = data["required"].AsInt(),
                  .reward = ReadMoney(data["reward"])};
    GetInt(data, "bonus", task.bonus);
    return task;
}

Range ReadRange(const JsonValue& data) {
    const Range range{data[0].AsInt(), data[1].AsInt()};
    if (range.min < 0 || range.max < range.min) throw std::runtime_error("a range goes from low to high");
    return range;
}

ChestKind ReadChest(const JsonValue& data) {
    ChestKind chest{.type = data["type"].AsInt(),
                    .heroes = data["heroes"].AsInt(),
                    .price = ReadPrice(data["price"]),
                    .gold = ReadRange(data["gold"]),
                    .exp = ReadRange(data["exp"])};
    GetArray(data, "abilities", [&](JsonValue ability) {
        const int32_t quality = ability["quality"].AsInt();
        if (quality < 0 || quality > 5) throw std::runtime_error("abilities have a quality from 0 to 5");
        chest.abilities.push_back({ability["chance"].AsInt(), quality});
    });
    return chest;
}

void ReadChests(const JsonValue& data, Tables& tables) {
    tables.chests = ReadList<ChestKind>(data["chests"], ReadChest);
    const auto readKind = [](JsonValue type) { return type.AsInt(); };
    tables.starChests = ReadList<int32_t>(data["starChests"], readKind);
    tables.shopChests = ReadList<int32_t>(data["shopChests"], readKind);
    if (tables.starChests.empty()) throw std::runtime_error("stars buy no chest");
    tables.keys = {ReadSupply(data["keys"]), data["keys"]["recommended"].AsInt()};
}

// Checks that each chest given by any table exists exactly once.
void CheckChests(const Tables& tables) {
    std::vector<int32_t> given = tables.starChests;
    given.insert(given.end(), tables.shopChests.begin(), tables.shopChests.end());
    for (const Boss& boss : tables.campaign.bosses) given.push_back(boss.chest);
    for (const Adventure::Chest& chest : tables.adventure.chests) given.push_back(chest.type);
    if (tables.bonuses.chestPeriod > 0) given.push_back(tables.bonuses.chest);
    for (const Product& ware : tables.shop.wares)
        if (ware.chests > 0) given.push_back(ware.chestType);
    for (const League& league : tables.duels.leagues) given.push_back(league.chest);
    for (const PassStep& step : tables.duels.pass)
        if (step.chest) given.push_back(*step.chest);
    for (const Survival::Stage& stage : tables.survival.stages)
        for (const battle::CheckpointInfo& checkpoint : stage.info.checkpointsInfoChests)
            given.push_back(checkpoint.chest);
    for (const Tournament* tournament : {&tables.starsTournament, &tables.survivalTournament})
        for (const Prize& prize : tournament->prizes)
            if (prize.chest) given.push_back(*prize.chest);
    for (const EventShop* event : {&tables.winterEvent, &tables.survivorsEvent})
        for (const Ware& ware : event->shop) given.push_back(ware.chest);
    for (const CupKind& cup : tables.cups)
        if (cup.chest) given.push_back(*cup.chest);
    for (const AdBonus& bonus : tables.adBonuses) {
        const base::JsonDocument more(bonus.more);
        if (const auto chest = more.Root().Find("chest")) given.push_back(chest->AsInt());
    }
    for (const int32_t type : given)
        if (std::ranges::count(tables.chests, type, &ChestKind::type) != 1)
            throw std::runtime_error(fmt::format("There has to be one chest {}", type));
}

void CheckHeroes(const Tables& tables) {
    for (const HeroRow& hero : tables.heroes)
        if (hero.tower > std::ssize(tables.campaign.towers) ||
            hero.challenge > std::ssize(tables.campaign.challenges))
            throw std::runtime_error(
                fmt::format("There is no tower for the hero {}", base::EnumName(hero.type)));
}

void ReadBonuses(const JsonValue& data, const std::filesystem::path& levels, Bonuses& bonuses) {
    bonuses.slots = ReadSupply(data["slots"]);
    bonuses.levels = ReadList<BonusLevel>(data["levels"], [&](JsonValue entry) {
        return BonusLevel{ReadLevel(entry, levels, battle::GameType::bonus).packed,
                          entry["difficulty"].AsInt(), entry["gold"].AsInt()};
    });
    if (bonuses.levels.empty()) throw std::runtime_error("there is no level");
    if (const auto chest = data.Find("chest")) {
        bonuses.chestPeriod = (*chest)["period"].AsInt();
        bonuses.chest = (*chest)["type"].AsInt();
    }
}

// Writes a stage's checkpoints. Each brings gold. Rollbacks bring more, and the last one ends the stage.
Survival::Stage ReadStage(const JsonValue& rollbacks, int32_t gold) {
    base::JsonWriter writer;
    int32_t last = 0;
    WriteObject(writer, [&] {
        WriteArray(writer, "checkpoints", [&] {
            WriteObject(writer, [&] { WriteProperty(writer, "cp", 0); });
            GetArray(rollbacks, [&](JsonValue rollback) {
                const int32_t checkpoint = rollback["cp"].AsInt();
                if (checkpoint <= last) throw std::runtime_error("the rollbacks have to rise");
                while (++last < checkpoint) {
                    WriteObject(writer, [&] {
                        WriteProperty(writer, "cp", last);
                        WriteProperty(writer, "gold", gold);
                    });
                }
                WriteObject(writer, [&] {
                    for (const auto [name, value] : rollback.Members()) {
                        writer.Name(name);
                        CopyValue(writer, value);
                    }
                    WriteProperty(writer, "gold", gold);
                    WriteProperty(writer, "rollback", true);
                });
            });
        });
    });
    if (last == 0) throw std::runtime_error("a stage has no end");
    const base::JsonDocument document(writer.ToString());
    return {writer.ToString(), battle::SurvivalInfo(document.Root())};
}

Survival ReadSurvival(const JsonValue& data, const std::filesystem::path& levels) {
    Survival survival{.level = ReadLevel(data, levels, battle::GameType::survival).packed,
                      .lives = ReadSupply(data["lives"]),
                      .continuePrice = ReadPrice(data["continuePrice"]),
                      .continues = data["continues"].AsInt(),
                      .stages = ReadList<Survival::Stage>(data["stages"], [&](JsonValue stage) {
                          return ReadStage(stage, data["gold"].AsInt());
                      })};
    if (survival.stages.size() != 7) throw std::runtime_error("there are six stages, and the seasons");
    return survival;
}

MedalRow ReadMedalRow(const JsonValue& data) { return {data[0].AsInt(), data[1].AsInt(), data[2].AsInt()}; }

Prize ReadPrize(const JsonValue& data) {
    Prize prize{.money = ReadMoney(data), .shown = ToText(data)};
    if (const auto chest = data.Find("chest")) prize.chest = (*chest)["type"].AsInt();
    return prize;
}

Tournament ReadTournament(const JsonValue& data) {
    Tournament tournament;
    tournament.prizes = ReadList<Prize>(data["rewards"], ReadPrize);
    GetInt(data, "level", tournament.level);
    GetArray(data, "medals", [&](JsonValue row) { tournament.medals.push_back(ReadMedalRow(row)); });
    return tournament;
}

// Reads heroes of the same level, written as [name, x, y] or [name, x, y, ability power].
battle::Configs ReadSquad(const JsonValue& data) {
    battle::Configs squad;
    GetArray(data["heroes"], [&](JsonValue entry) {
        const std::string name(entry[0].AsString());
        // A separate id, because the ids of the player's own heroes are their names.
        auto hero = std::make_shared<battle::EntityConfig>(name, data["level"].AsInt(),
                                                           fmt::format("rival{}", squad.Count()));
        hero->position = {entry[1].AsInt(), entry[2].AsInt()};
        if (entry.Count() > 3) hero->AbilityPower = entry[3].AsInt();
        if (!battle::HeroUtils::IsHero(*hero)) throw std::runtime_error("there is no hero " + name);
        const auto& area = battle::HeroesLocation::startArea1;
        if (!battle::HeroesLocation::CanLocateCharacter(area, *hero, hero->position, squad))
            throw std::runtime_error("there is no room for " + name);
        squad.Add(std::move(hero));
    });
    return squad;
}

League ReadLeague(const JsonValue& data) {
    League league{.minRating = data["rating"][0].AsInt(),
                  .maxRating = data["rating"][1].AsInt(),
                  .chest = data["chest"].AsInt(),
                  .battles = data["battles"].AsInt(),
                  .reward = ReadMoney(data["reward"]),
                  .squads = ReadList<battle::Configs>(data["squads"], ReadSquad)};
    if (!GetEnumValue(data["league"], league.type) || league.squads.empty())
        throw std::runtime_error("a league has no name or no squads");
    return league;
}

PassStep ReadPassStep(const JsonValue& data) {
    PassStep step{.rating = data["rating"].AsInt(), .shown = ToText(data)};
    const std::string_view type = data["rewardType"].AsString();
    const int32_t count = GetInt(data, "count", int32_t{0});
    constexpr std::pair<std::string_view, int32_t Money::*> kinds[] = {
        {"GOLD", &Money::gold}, {"GEMS", &Money::gems}, {"STARS", &Money::stars}, {"EXP", &Money::exp}};
    if (type == "CHEST") {
        step.chest = data["chestType"].AsInt();
    } else if (type == "ABILITY") {
        step.abilityPower = data["abilityQuality"].AsInt();
    } else {
        const auto kind = std::ranges::find(kinds, type, [](const auto& entry) { return entry.first; });
        if (kind == std::end(kinds) || count <= 0)
            throw std::runtime_error("a step of the pass brings nothing");
        step.money.*kind->second = count;
    }
    return step;
}

Duels ReadDuels(const JsonValue& data) {
    Duels duels{.resetPrice = ReadPrice(data["reset"]["price"]),
                .resetSeconds = data["reset"]["seconds"].AsLong(),
                .chestPrice = data["chestPrice"].AsInt(),
                .rating = ReadList<int32_t>(data["rating"], [](JsonValue rating) { return rating.AsInt(); }),
                .starGold = data["gold"]["star"].AsInt(),
                .leagueGold = data["gold"]["league"].AsInt(),
                .masterRating = data["master"]["rating"].AsInt(),
                .masterGems = data["master"]["gems"].AsInt(),
                .medals = ReadList<MedalRow>(data["medals"], ReadMedalRow),
                .pass = ReadList<PassStep>(data["pass"], ReadPassStep),
                .leagues = ReadList<League>(data["leagues"], ReadLeague)};
    for (size_t i = 0; i < duels.leagues.size(); i++)
        if (static_cast<size_t>(duels.leagues[i].type) != i) throw std::runtime_error("a league is missing");
    if (duels.leagues.size() != base::EnumEntries<battle::LeagueType>.size() || duels.rating.size() != 4)
        throw std::runtime_error("there are 18 leagues, and a rating for 0 to 3 stars");
    // The client divides by the difference of two steps, so it mustn't be 0.
    const auto isHigher = [](const PassStep& step, const PassStep& next) {
        return next.rating <= step.rating;
    };
    if (std::ranges::adjacent_find(duels.pass, isHigher) != duels.pass.end())
        throw std::runtime_error("the steps of the pass have to rise");
    if (duels.masterRating <= 0) throw std::runtime_error("the reward behind the pass takes no rating");
    return duels;
}

TalentKind ReadTalent(const JsonValue& data) {
    TalentKind talent{.id = std::string(data["id"].AsString())};
    GetDouble(data, "delta", talent.delta);
    GetDouble(data, "base", talent.base);
    GetInt(data, "lockLevel", talent.lockLevel);
    GetLong(data, "seconds", talent.seconds);
    if (talent.delta <= 0) throw std::runtime_error("points add nothing to " + talent.id);
    return talent;
}

Talents ReadTalents(const JsonValue& data) {
    Talents talents{
        .steps = ReadList<int32_t>(data["steps"], [](JsonValue points) { return points.AsInt(); }),
        .power = data["power"].AsInt(),
        .price = ReadPrice(data["price"]),
        .priceStep = data["priceStep"].AsInt(),
        .kinds = ReadList<TalentKind>(data["talents"], ReadTalent)};
    if (talents.steps.size() != 5 || std::ranges::min(talents.steps) <= 0)
        throw std::runtime_error("there are five qualities, and each takes points");
    return talents;
}

CupKind ReadCup(const JsonValue& data) {
    CupKind cup{.name = std::string(data["name"].AsString()), .conditions = {}, .chest = {}};
    for (const auto [name, required] : data["conditions"].Members())
        cup.conditions.push_back({std::string(name), required.AsLong()});
    GetIntValue(data, "chest", [&](int32_t type) { cup.chest = type; });
    GetBool(data, "isAvatarInside", cup.isAvatarInside);
    return cup;
}

Ware ReadWare(const JsonValue& data) {
    Ware ware{.chest = data["chest"].AsInt(), .price = data["price"].AsInt()};
    GetInt(data, "count", ware.count);
    if (const auto drop = data.Find("drop")) ware.drop = ReadMoney(*drop);
    return ware;
}

EventShop ReadEvent(const JsonValue& data) {
    return {data["points"].AsInt(), ReadList<Ware>(data["shop"], ReadWare)};
}

ClanBoss ReadClanBoss(const JsonValue& data, const std::filesystem::path& levels) {
    ClanBoss boss{
        .tickets = ReadSupply(data["tickets"]),
        .fightSeconds = data["fightSeconds"].AsInt(),
        .cooldownSeconds = data["cooldownSeconds"].AsInt(),
        .levels = ReadList<std::string>(
            data["levels"],
            [&](JsonValue level) { return ReadLevel(level, levels, battle::GameType::clanBoss).packed; }),
        .health = data["health"].AsInt(),
        .growth = data["growth"].AsInt(),
        .cards =
            ReadList<ClanBoss::Card>(data["cards"],
                                     [](JsonValue card) {
                                         return ClanBoss::Card{card["power"].AsInt(), card["chest"].AsInt()};
                                     }),
        .prizes = ReadList<Money>(data["prizes"], ReadMoney)};
    if (boss.levels.empty() || boss.cards.empty() || boss.prizes.empty())
        throw std::runtime_error("there is no boss, or nothing to win");
    if (boss.health <= 0 || boss.growth < 0) throw std::runtime_error("a boss can't be hurt");
    return boss;
}

ClanRank ToRank(std::string_view name) {
    const auto rank = base::EnumFromName<ClanRank>(name);
    if (!rank) throw std::runtime_error("there is no rank " + std::string(name));
    return *rank;
}

std::vector<ClanRank> ReadRanks(const JsonValue& data) {
    return ReadList<ClanRank>(data, [](JsonValue name) { return ToRank(name.AsString()); });
}

std::vector<int32_t> ReadRankStars(const JsonValue& data) {
    std::vector<int32_t> stars(base::EnumEntries<ClanRank>.size());
    for (const auto [name, count] : data.Members()) stars[static_cast<size_t>(ToRank(name))] = count.AsInt();
    return stars;
}

// Ranks that the table doesn't name have no rights.
std::vector<Clans::Rights> ReadRights(const JsonValue& data) {
    std::vector<Clans::Rights> rights(base::EnumEntries<ClanRank>.size());
    for (const auto [name, value] : data.Members()) {
        rights[static_cast<size_t>(ToRank(name))] = {
            value["canInvite"].AsBool(), value["canUpdateSettings"].AsBool(), ReadRanks(value["canRankKick"]),
            ReadRanks(value["canRankUp"]), ReadRanks(value["canRankDown"])};
    }
    return rights;
}

Clans ReadClans(const JsonValue& data) {
    const JsonValue task = data["task"];
    Clans clans{.price = ReadPrice(data["price"]),
                .levels = ReadList<int32_t>(data["levels"], [](JsonValue exp) { return exp.AsInt(); }),
                .places = ReadRange(data["places"]),
                .starExp = task["exp"].AsInt(),
                .stars = task["stars"].AsInt(),
                .taskReward = ReadMoney(task["reward"]),
                .tournament = ReadList<Money>(data["tournament"], ReadMoney),
                .rights = ReadRights(data["rankRules"]),
                .rankRules = ToText(data["rankRules"]),
                .rankStars = ReadRankStars(data["rankStars"]),
                .own = ReadList<Clans::Own>(data["own"], [](JsonValue clan) {
                    return Clans::Own{std::string(clan["name"].AsString()),
                                      std::string(clan["emblem"].AsString()),
                                      std::string(clan["title"].AsString()), clan["level"].AsInt()};
                })};
    if (clans.levels.empty() || std::ranges::any_of(clans.levels, [](int32_t exp) { return exp <= 0; }))
        throw std::runtime_error("a clan's level takes no experience");
    if (clans.starExp <= 0 || clans.stars <= 0) throw std::runtime_error("a day's task asks for nothing");
    return clans;
}

Boosters ReadBoosters(const JsonValue& data) {
    return {ReadSupply(data["energyX3"]), ToText(data["survival"])};
}

AdBonus ReadAdBonus(const JsonValue& data) {
    return {std::string(data["name"].AsString()), data["count"].AsInt(), ToText(data["more"])};
}

Product ReadProduct(const JsonValue& data) {
    Product ware{.id = std::string(data["id"].AsString())};
    for (const auto [language, title] : data["title"].Members())
        ware.titles.emplace(language, title.AsString());
    GetInt(data, "cents", ware.cents);
    GetInt(data, "gems", ware.gems);
    if ((ware.cents > 0) == (ware.gems > 0)) throw std::runtime_error(ware.id + " has no price, or two");
    const JsonValue gives = data["gives"];
    ware.money = ReadMoney(gives);
    GetInt(gives, "vipDays", ware.vipDays);
    GetBool(gives, "adsFree", ware.isAdsFree);
    if (const auto content = gives.Find("chest")) ware.content = ToText(*content);
    if (const auto chests = gives.Find("chests")) {
        ware.chests = (*chests)["total"].AsInt();
        ware.chestType = (*chests)["type"].AsInt();
    }
    return ware;
}

WareOnSale ReadWareOnSale(const JsonValue& data, const Shop& shop) {
    WareOnSale ware{.id = std::string(data["id"].AsString())};
    GetString(data, "former", ware.former);
    GetInt(data, "fromTower", ware.fromTower);
    GetInt(data, "limit", ware.limit);
    GetEnum(data, "restock", ware.restock);
    GetInt(data, "minutes", ware.minutes);
    GetBool(data, "double", ware.isDouble);
    const auto more = data.Find("more");
    ware.more = more ? ToText(*more) : "{}";
    if (!shop.Find(ware.id)) throw std::runtime_error("there is no ware " + ware.id);
    return ware;
}

PiggyBank ReadPiggyBank(const JsonValue& data) {
    return {.required = data["required"].AsInt(),
            .gemsAWin = data["gemsAWin"].AsInt(),
            .gemsAnAd = data["gemsAnAd"].AsInt(),
            .ads = data["ads"].AsInt(),
            .ware = std::string(data["ware"].AsString()),
            .fromTower = data["fromTower"].AsInt(),
            .periodDays = data["periodDays"].AsInt()};
}

Shop ReadShop(const JsonValue& data) {
    const auto readExchange = [](JsonValue entry) {
        return Exchange{entry["amount"].AsInt(), entry["gems"].AsInt()};
    };
    Shop shop{.gold = ReadList<Exchange>(data["gold"], readExchange),
              .exp = ReadList<Exchange>(data["exp"], readExchange),
              .vipGems = data["vipGems"].AsInt(),
              .wares = ReadList<Product>(data["wares"], ReadProduct),
              .piggy = ReadPiggyBank(data["piggy"])};
    shop.shelves = ReadMap<std::vector<WareOnSale>>(data["shelves"], [&](JsonValue shelf) {
        return ReadList<WareOnSale>(shelf, [&](JsonValue ware) { return ReadWareOnSale(ware, shop); });
    });
    if (!shop.Find(shop.piggy.ware)) throw std::runtime_error("nothing pays out the piggy bank");
    return shop;
}

Resident ReadResident(const JsonValue& data) {
    Resident resident{.name = std::string(data["name"].AsString()),
                      .avatar = std::string(data["avatar"].AsString()),
                      .locale = std::string(data["locale"].AsString()),
                      .level = data["level"].AsInt(),
                      .squad = ReadSquad(data["squad"]),
                      .rating = data["rating"].AsInt(),
                      .survivalRecord = data["record"].AsInt()};
    GetInt(data, "clan", resident.clan);
    return resident;
}

// Adds battles won by the program "campaign", which needs these tables before it can write the file.
void ReadRecords(const std::filesystem::path& file, Campaign& campaign) {
    if (!exists(file)) return;
    const base::JsonDocument document(base::ReadFile(file));
    const auto read = [&](auto& quests, const char* name) {
        for (size_t i = 0; i < quests.size(); i++)
            GetString(document.Root(), fmt::format("{}{}", name, i + 1), quests[i].quest.record);
    };
    read(campaign.towers, "tower");
    read(campaign.challenges, "challenge");
}

}  // namespace

const Product* Shop::Find(std::string_view id) const {
    const auto found = std::ranges::find(wares, id, &Product::id);
    return found == wares.end() ? nullptr : &*found;
}

Shop ReadShop(const std::filesystem::path& folder) {
    const base::JsonDocument document(base::ReadFile(folder / "store.json"), base::JsonSyntax::Relaxed);
    return ReadShop(document.Root());
}

Tables ReadTables(const std::filesystem::path& folder, const std::filesystem::path& made) {
    const std::filesystem::path levels = made / "levels";
    Tables tables;
    const std::pair<const char*, std::function<void(const JsonValue&)>> files[] = {
        {"account", [&](const JsonValue& data) { ReadAccount(data, tables); }},
        {"campaign", [&](const JsonValue& data) { ReadCampaign(data, levels, tables.campaign); }},
        {"adventure", [&](const JsonValue& data) { tables.adventure = ReadAdventure(data, levels); }},
        {"tasks", [&](const JsonValue& data) { tables.tasks = ReadList<TaskKind>(data["tasks"], ReadTask); }},
        {"gifts",
         [&](const JsonValue& data) {
             tables.gifts = ReadList<Gift>(data["gifts"], [](JsonValue gift) {
                 const std::string type(gift["type"].AsString());
                 return Gift{type, gift["value"].AsInt(),
                             type == "CHEST" ? std::optional(gift["chest"].AsInt()) : std::nullopt};
             });
         }},
        {"chests", [&](const JsonValue& data) { ReadChests(data, tables); }},
        {"bonuses", [&](const JsonValue& data) { ReadBonuses(data, levels, tables.bonuses); }},
        {"survival", [&](const JsonValue& data) { tables.survival = ReadSurvival(data, levels); }},
        {"duels", [&](const JsonValue& data) { tables.duels = ReadDuels(data); }},
        {"talents", [&](const JsonValue& data) { tables.talents = ReadTalents(data); }},
        {"cups", [&](const JsonValue& data) { tables.cups = ReadList<CupKind>(data["cups"], ReadCup); }},
        {"tournaments",
         [&](const JsonValue& data) {
             tables.starsTournament = ReadTournament(data["stars"]);
             tables.survivalTournament = ReadTournament(data["survival"]);
         }},
        {"events",
         [&](const JsonValue& data) {
             tables.winterEvent = ReadEvent(data["ny"]);
             tables.survivorsEvent = ReadEvent(data["sv"]);
         }},
        {"clan_boss", [&](const JsonValue& data) { tables.clanBoss = ReadClanBoss(data, levels); }},
        {"clans", [&](const JsonValue& data) { tables.clans = ReadClans(data); }},
        {"boosters", [&](const JsonValue& data) { tables.boosters = ReadBoosters(data); }},
        {"ads",
         [&](const JsonValue& data) { tables.adBonuses = ReadList<AdBonus>(data["bonuses"], ReadAdBonus); }},
        {"store", [&](const JsonValue& data) { tables.shop = ReadShop(data); }},
        {"players",
         [&](const JsonValue& data) {
             tables.residents = ReadList<Resident>(data["players"], ReadResident);
         }},
    };
    for (const auto& [name, read] : files) {
        try {
            const std::string file = std::string(name) + ".json";
            const base::JsonDocument document(base::ReadFile((exists(made / file) ? made : folder) / file),
                                              base::JsonSyntax::Relaxed);
            read(document.Root());
        } catch (const std::exception& error) {
            throw std::runtime_error(fmt::format("The table {}: {}", name, error.what()));
        }
    }
    ReadRecords(made / "records.json", tables.campaign);
    CheckChests(tables);
    CheckHeroes(tables);
    return tables;
}

}  // namespace server
