/*
 * Turns the record of a battle into JSON and back. Reading starts with the main data, because the
 * additional data needs the game type to create a level for a duel that has none, and then tries
 * the parts of all modes. Writing puts out the main data and then the one part that fits the game
 * type. Squads and talents have shared functions, and one table of keys serves both directions for
 * talents.
 */
#include <cmath>

#include "base/json/JsonError.h"
#include "base/json/JsonExtensions.h"
#include "battle/characters/EntityConfig.h"
#include "battle/characters/IdGenerator.h"
#include "battle/levels/ReplayInfo.h"

// Reads and writes a battle's record as JSON. Reading and writing differ, because the server's records have
// additional keys, and other names for some.

namespace battle {
namespace {

using base::JsonType;
using base::JsonValue;
using base::JsonWriter;

// In the order in which they are written.
constexpr std::pair<std::string_view, double GameDataSnapshot::*> talentKeys[] = {
    {"HeroesDPS", &GameDataSnapshot::heroesDps},
    {"HeroesHealth", &GameDataSnapshot::heroesHealth},
    {"HeroesArmor", &GameDataSnapshot::heroesArmor},
    {"PassiveCritChance", &GameDataSnapshot::passiveCritChance},
    {"PassiveResurrectionChance", &GameDataSnapshot::passiveResurrectionChance},
    {"PassiveFreeAbilityChance", &GameDataSnapshot::passiveFreeAbilityChance},
    {"BoosterHealPower", &GameDataSnapshot::boosterHealPower},
    {"BoosterDamagePower", &GameDataSnapshot::boosterDamagePower},
    {"BoosterStrikePower", &GameDataSnapshot::boosterStrikePower},
    {"BoosterShieldPower", &GameDataSnapshot::boosterShieldPower},
    {"BoosterResurrectionPower", &GameDataSnapshot::boosterResurrectionPower},
    {"ResettableAbilitiesPower", &GameDataSnapshot::resettableAbilitiesPower},
    {"ResettableCritPower", &GameDataSnapshot::resettableCritPower},
};

// Fixed-point numbers are smaller than this.
constexpr double talentLimit = 0x1p47;

// A text under "type" takes precedence over "questType", and a text that matches none of the names
// leaves the type as it was. "isInfinityLevel" matters only for "customGame": true gives survival,
// false gives bonus. Serialize writes only "questType".
void ReadType(JsonValue document, GameType& type) {
    const auto name = document.Find(ReplayInfo::TypeKey, JsonType::String);
    if (!name) return GetEnum(document, ReplayInfo::QuestTypeKey, type);
    const std::string_view text = name->AsString();
    bool infinite = false;
    GetBool(document, "isInfinityLevel", infinite);
    if (text == "campaignGame") type = GameType::campaign;
    if (text == "customGame") type = infinite ? GameType::survival : GameType::bonus;
    if (text == "pvpGame") type = GameType::arena;
    if (text == "clanBossGame") type = GameType::clanBoss;
    if (text == "survivalGame") type = GameType::survival;
}

// Accepts the hero's name under "agent" or "type", because duels are written with "type" and other
// battles with "agent". If both exist, "agent" wins. A hero without an id gets one from
// IdGenerator, so its id isn't part of the record.
std::shared_ptr<EntityConfig> ReadHero(JsonValue hero) {
    const auto agent = hero.Find("agent");
    const auto id = hero.Find("id");
    auto config = std::make_shared<EntityConfig>(
        (agent ? *agent : hero["type"]).AsString(), hero["level"].AsInt(),
        id ? std::string(id->AsString()) : IdGenerator::CreateId(), hero["abilityPower"].AsInt());
    config->position = {FP(hero["x"].AsLong()), FP(hero["y"].AsLong())};
    // SerializeHeroes leaves out "skin" for a hero without a chosen one, so the key is optional
    // here.
    GetStringValue(hero, "skin", [&](std::string_view skin) { config->SetSkinName(skin); });
    return config;
}

}  // namespace

std::shared_ptr<ReplayInfo> ReplayInfo::CreateFromJson(const JsonValue& document) {
    auto record = std::make_shared<ReplayInfo>();
    record->Deserialize(document);
    return record;
}

void ReplayInfo::Deserialize(const JsonValue& document) {
    DeserializeMainData(document);
    DeserializeAdditionalData(document);
    DeserializeCampaignPart(document);
    DeserializePvpPart(document);
    DeserializeSurvivalPart(document);
    DeserializeClanBossPart(document);
}

void ReplayInfo::DeserializeMainData(const JsonValue& document) {
    ReadType(document, questType);
    GetString(document, QuestIdKey, questID);
    GetString(document, ReplayIdKey, replayID);
    GetString(document, ProfileIdKey, profileID);
    GetString(document, GameIdKey, gameId);
    GetInt(document, SeedKey, seed);
    GetInt(document, GameSeedKey, gameSeed);
    GetInt(document, CompletionStatusKey, completionStatus);
    GetInt(document, StarsKey, stars);

    // "heroes" takes precedence over "team0". Both hold the player's squad, and "team0" is the
    // name in duels. The enemy's "team1" is read in DeserializePvpPart.
    const auto heroes = document.Find(HeroesKey);
    if (const auto squad = heroes ? heroes : document.Find(Team0Key))
        heroesConfigs = DeserializeSquad(*squad);

    if (const auto talents = document.Find(GameDataKey)) playerTalentsData = DeserializeTalents(*talents);
    // Replaces the talents from "gameData" as a whole and doesn't merge them: a talent that only
    // "gameData" contains falls back to its default.
    if (const auto talents = document.Find(GameData1Key)) playerTalentsData = DeserializeTalents(*talents);
    if (const auto talents = document.Find(GameData2Key)) enemyTalentsData = DeserializeTalents(*talents);
    GetString(document, FrameKey, frame);
}

void ReplayInfo::DeserializeAdditionalData(const JsonValue& document) {
    if (const auto quest = document.Find(QuestInfoKey, JsonType::Object)) {
        questInfo = QuestInfo::Deserialize(*quest);
    } else if (questType == GameType::arena) {
        // A duel's record can do without a level, since any arena will serve. For other game types
        // questInfo stays as it was, which is null in a new record, and no level is written later.
        questInfo = QuestInfo::CreatePvpQuestInfo(ArenaType::Random);
    }
    if (const auto log = document.Find(ReplayKey)) replay = Replay::Deserialize(log->AsString());
}

void ReplayInfo::DeserializeCampaignPart(const JsonValue& document) {
    const auto statistics = document.Find(StatisticsDataKey);
    // A null counts as a missing key, so the statistics keep their previous values.
    if (statistics && statistics->Type() != JsonType::Null)
        campaignPart.statistics = StatisticsData::CreateFromJson(*statistics);
}

// Team 1 is the enemy and team 0 the player. The player's squad and the talents of both sides
// aren't read here but in DeserializeMainData.
void ReplayInfo::DeserializePvpPart(const JsonValue& document) {
    GetEnum(document, Team0LeagueKey, pvpPart.league0);
    GetEnum(document, Team1LeagueKey, pvpPart.league1);
    GetInt(document, WinTeamKey, pvpPart.winTeam, 0);
    if (const auto squad = document.Find(Team1Key)) pvpPart.enemiesConfigs = DeserializeSquad(*squad);
    if (const auto banner = document.Find(PlayerBannerInfoKey)) pvpPart.player.Deserialize(*banner);
    if (const auto banner = document.Find(EnemyBannerInfoKey)) pvpPart.enemy.Deserialize(*banner);
    GetBool(document, HasSantaKey, pvpPart.hasSanta);
}

void ReplayInfo::DeserializeSurvivalPart(const JsonValue& document) {
    // Without this, a record that has no "boosters" would keep those of an earlier record read
    // into the same object.
    survivalPart.boosters.Clear();
    if (const auto survival = document.Find(SurvivalKey, JsonType::Object))
        survivalPart.survivalInfo = SurvivalInfo(*survival);
    if (const auto boosters = document.Find(BoostersKey, JsonType::Object))
        Constants::ParseBoosterConfig(*boosters, survivalPart.boosters);
    GetInt(document, CheckpointKey, survivalPart.checkpoint);
    GetInt(document, SurvivalTypeKey, survivalPart.isTournament);
    GetInt(document, BattleSeedKey, survivalPart.battleSeed);
    // The fallback of -1 keeps a missing stage apart from stage 0.
    GetInt(document, StageKey, survivalPart.stage, -1);
    GetBool(document, SurvivalGemResurrect, survivalPart.isGemResurrect);
}

void ReplayInfo::DeserializeClanBossPart(const JsonValue& document) {
    GetInt(document, HeroAbilityCooldownSecondsKey, clanBossPart.heroAbilityCooldown, 0);
    GetInt(document, PlayerFightDurationSecondsKey, clanBossPart.gameDurationSeconds, 0);
}

// Returns a new list, so the callers replace a squad and don't extend it.
Configs ReplayInfo::DeserializeSquad(const JsonValue& squad) {
    Configs heroes;
    GetArray(squad, [&](JsonValue hero) { heroes.Add(ReadHero(hero)); });
    return heroes;
}

// Starts from the defaults of GameDataSnapshot, which remain for talents that the JSON doesn't
// mention.
TalentsData ReplayInfo::DeserializeTalents(const JsonValue& talents) {
    GameDataSnapshot snapshot;
    UpdateTalents(talents, snapshot);
    return TalentsData(snapshot);
}

// Goes through the table and not through the JSON, so unknown keys are ignored. When it throws,
// the talents before the bad one have already been changed, so the caller shouldn't go on using
// the snapshot.
void ReplayInfo::UpdateTalents(const JsonValue& data, GameDataSnapshot& talents) {
    for (const auto& [key, talent] : talentKeys) {
        GetDouble(data, key, talents.*talent);
        // The check covers both signs: 2^47 and -2^47 are refused, while 12.5 and -12.5 pass.
        if (std::abs(talents.*talent) >= talentLimit) throw base::JsonError("A talent is out of range");
    }
}

// The switch has no default case, so compilers can warn when a new game type isn't handled.
// Adventures use the campaign form, but the constructor doesn't record their squad, so "heroes" is
// an empty array for such a record. For an unknown type only the main data is written.
void ReplayInfo::Serialize(JsonWriter& writer) const {
    SerializeMainData(writer);
    switch (questType) {
        case GameType::arena:
            return SerializePvpData(writer);
        case GameType::survival:
            return SerializeSurvivalData(writer);
        case GameType::clanBoss:
            return SerializeClanBossData(writer);
        case GameType::campaign:
        case GameType::adventure:
        case GameType::bonus:
            return SerializeCampaignData(writer);
        case GameType::unknown:
            return;
    }
}

// replayID is left out. The replay, the frame and the level appear only if the record has them.
void ReplayInfo::SerializeMainData(JsonWriter& writer) const {
    WriteProperty(writer, QuestTypeKey, base::EnumName(questType));
    WriteProperty(writer, QuestIdKey, questID);
    WriteProperty(writer, ProfileIdKey, profileID);
    WriteProperty(writer, GameIdKey, gameId);
    WriteProperty(writer, SeedKey, seed);
    WriteProperty(writer, GameSeedKey, gameSeed);
    WriteProperty(writer, CompletionStatusKey, completionStatus);
    WriteProperty(writer, StarsKey, stars);
    if (replay) WriteProperty(writer, ReplayKey, replay->Serialize());
    if (frame && !frame->empty()) WriteProperty(writer, FrameKey, *frame);
    // Changes the level although this function is const: the shared pointer gives access to a
    // QuestInfo that isn't const, and its Serialize shortens unit ids. Others who hold the same
    // level see the new ids.
    if (questInfo) WriteObject(writer, QuestInfoKey, [&] { questInfo->Serialize(writer); });
}

// Each Name call must be followed directly by the function that writes its value. The talents of
// the two sides need different keys, "gameData1" and "gameData2", where the other modes have just
// "gameData".
void ReplayInfo::SerializePvpData(JsonWriter& writer) const {
    writer.Name(Team0Key);
    SerializeHeroes(writer, "type", heroesConfigs);
    writer.Name(Team1Key);
    SerializeHeroes(writer, "type", pvpPart.enemiesConfigs);
    writer.Name(GameData1Key);
    SerializeTalents(writer, playerTalentsData.snapshot);
    writer.Name(GameData2Key);
    SerializeTalents(writer, enemyTalentsData.snapshot);
    WriteProperty(writer, Team0LeagueKey, base::EnumName(pvpPart.league0));
    WriteProperty(writer, Team1LeagueKey, base::EnumName(pvpPart.league1));
    WriteProperty(writer, HasSantaKey, pvpPart.hasSanta);
    WriteProperty(writer, WinTeamKey, pvpPart.winTeam);
    WriteObject(writer, PlayerBannerInfoKey, [&] { pvpPart.player.Serialize(writer); });
    WriteObject(writer, EnemyBannerInfoKey, [&] { pvpPart.enemy.Serialize(writer); });
}

// Leaves out survivalInfo and stage, which are only read. "survivalType" carries isTournament as a
// number.
void ReplayInfo::SerializeSurvivalData(JsonWriter& writer) const {
    writer.Name(HeroesKey);
    SerializeHeroes(writer, "agent", heroesConfigs);
    writer.Name(GameDataKey);
    SerializeTalents(writer, playerTalentsData.snapshot);
    WriteProperty(writer, BattleSeedKey, survivalPart.battleSeed);
    WriteProperty(writer, SurvivalTypeKey, survivalPart.isTournament);
    WriteProperty(writer, CheckpointKey, survivalPart.checkpoint);
    writer.Name(BoostersKey);
    SerializeBoosters(writer, survivalPart.boosters);
    WriteProperty(writer, SurvivalGemResurrect, survivalPart.isGemResurrect);
}

// DeserializeClanBossPart reads back only the two limits. The squad and the talents return through
// DeserializeMainData, as in the other modes.
void ReplayInfo::SerializeClanBossData(JsonWriter& writer) const {
    WriteProperty(writer, HeroAbilityCooldownSecondsKey, clanBossPart.heroAbilityCooldown);
    WriteProperty(writer, PlayerFightDurationSecondsKey, clanBossPart.gameDurationSeconds);
    writer.Name(HeroesKey);
    SerializeHeroes(writer, "agent", heroesConfigs);
    writer.Name(GameDataKey);
    SerializeTalents(writer, playerTalentsData.snapshot);
}

// The statistics are written for each type that comes here. In the record of an adventure they
// have their defaults, as the constructor doesn't fill them.
void ReplayInfo::SerializeCampaignData(JsonWriter& writer) const {
    writer.Name(HeroesKey);
    SerializeHeroes(writer, "agent", heroesConfigs);
    writer.Name(GameDataKey);
    SerializeTalents(writer, playerTalentsData.snapshot);
    writer.Name(StatisticsDataKey);
    campaignPart.statistics.Serialize(writer);
}

void ReplayInfo::SerializeHeroes(JsonWriter& writer, std::string_view nameKey, const Configs& squad) {
    writer.StartArray();
    for (const auto& hero : squad) {
        writer.StartObject();
        WriteProperty(writer, nameKey, hero->GetName());
        // Raw fixed-point integers avoid the rounding that decimal fractions could cause, so a
        // hero returns to exactly the same position.
        WriteProperty(writer, "x", hero->position.X.RawValue);
        WriteProperty(writer, "y", hero->position.Y.RawValue);
        WriteProperty(writer, "level", hero->level);
        WriteProperty(writer, "abilityPower", hero->AbilityPower);
        // With the id in the record, ReadHero keeps it and doesn't create another one.
        WriteProperty(writer, "id", hero->guid);
        if (hero->HasChosenSkin()) WriteProperty(writer, "skin", hero->SkinName());
        writer.EndObject();
    }
    writer.EndArray();
}

// Takes keys and order from the same table as UpdateTalents, so a talent added to the table is
// both written and read.
void ReplayInfo::SerializeTalents(JsonWriter& writer, const GameDataSnapshot& talents) {
    writer.StartObject();
    for (const auto& [key, talent] : talentKeys) WriteProperty(writer, key, talents.*talent);
    writer.EndObject();
}

// The result is an object with the booster's enum name as the key, not an array.
// DeserializeSurvivalPart accepts only an object under "boosters". Without boosters, the object is
// empty.
void ReplayInfo::SerializeBoosters(JsonWriter& writer, const BoosterConfigs& boosters) {
    writer.StartObject();
    for (const auto& [booster, config] : boosters) {
        WriteObject(writer, base::EnumName(booster),
                    [&writer, &config = config] { config.Serialize(writer); });
    }
    writer.EndObject();
}

}  // namespace battle
