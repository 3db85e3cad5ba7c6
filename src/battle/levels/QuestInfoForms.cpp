/*
 * Converts a level between QuestInfo and two formats: JSON, whose keys depend on the game type,
 * and the bit stream of a snapshot. Deserialize settles the game type first, then reads a general
 * part and one part for the kind of level. Serialize mirrors this split, and duels have a short
 * form of their own. State uses one sequence of calls for reading and writing a snapshot, so the
 * order of its fields is the format. A snapshot omits some members, which TakeUnstoredPart copies
 * from the original level afterwards.
 */
#include <set>

#include "base/json/JsonDocument.h"
#include "base/json/JsonError.h"
#include "base/json/JsonExtensions.h"
#include "battle/characters/EntityConfig.h"
#include "battle/levels/ConfigLists.h"
#include "battle/levels/QuestInfo.h"

// Reads and writes levels as JSON and in snapshots. Some JSON keys are only read, others only written.

namespace battle {
namespace {

using base::JsonType;
using base::JsonValue;
using base::JsonWriter;

// The minimum size of a text in bits. Length() uses it to refuse lists that can't fit into the rest of a
// snapshot. Null texts would be smaller, but aren't allowed.
constexpr int64_t textBits = 17;

// Writing uses the archive's normal form for texts. Reading takes the text from the reader
// directly, because a null text arrives there as an empty optional and can be refused instead of
// being put into a string.
void PresentText(base::Archive& ar, std::string& text) {
    if (!ar.Reading()) return ar(text);
    auto read = ar.Reader().ReadString();
    ar.Require(read.has_value(), "A spawn group lacks a name");
    text = std::move(*read);
}

// A group takes at least 17 + 32 = 49 bits: its name and the length of its id list. The same calls
// read and write, so the name must stay before the ids.
void State(base::Archive& ar, std::vector<QuestInfo::Group>& groups) {
    ar.Length(groups, textBits + 32);
    // The views point into the names in "groups". They stay valid because the list keeps its size
    // during the loop, and a name doesn't change after it has been inserted.
    std::set<std::string_view> names;
    for (auto& [name, ids] : groups) {
        PresentText(ar, name);
        ar.Require(names.insert(name).second, "Two spawn groups have one name");
        ar.Length(ids, textBits);
        for (std::string& id : ids) PresentText(ar, id);
    }
}

// A gain consists of two fixed-point numbers of 64 bits each, hence 128 bits per entry.
void State(base::Archive& ar, std::vector<QuestInfo::Gain>& gains) {
    ar.Length(gains, 128);
    for (auto& [health, damage] : gains) ar(health, damage);
}

// Stores the type by name, so a snapshot doesn't depend on the numeric values of the enum. When
// writing, the name is converted back to the same type and the assignment at the end changes
// nothing. When reading, the name made from the old type is overwritten.
void State(base::Archive& ar, GameType& type) {
    std::string name(base::EnumName(type));
    ar(name);
    const auto read = base::EnumFromName<GameType>(name);
    // The next line dereferences the result, so it relies on Require not returning when the name
    // is unknown.
    ar.Require(read.has_value(), "A level has an unknown game type");
    type = *read;
}

// The JSON number is the raw fixed-point value, so it isn't scaled here. The writing functions put
// out RawValue to match.
FP ReadFP(JsonValue data, std::string_view key) {
    FP value;
    GetLong(data, key, value.RawValue);
    return value;
}

// A text under "type" takes precedence over "questType". A "customGame" is a survival level if
// "isInfinityLevel" is true, else a bonus level, and a text that matches none of the names gives a
// campaign level. Serialize writes "questType" and no "type", so a level that it wrote takes the
// second branch.
GameType TypeOf(JsonValue document) {
    GameType type = GameType::campaign;
    if (const auto name = document.Find("type", JsonType::String)) {
        const std::string_view text = name->AsString();
        bool infinite = false;
        GetBool(document, "isInfinityLevel", infinite);
        if (text == "customGame") type = infinite ? GameType::survival : GameType::bonus;
        if (text == "pvpGame") type = GameType::arena;
        if (text == "clanBossGame") type = GameType::clanBoss;
    } else {
        GetEnum(document, "questType", type);
    }
    return type;
}

// Leaves the list alone if there is no "groups" array, but an array replaces the whole list, even
// if it is empty. DeserializeGeneralPart relies on both when it calls this twice.
void ReadGroups(JsonValue data, std::vector<QuestInfo::Group>& groups) {
    const auto array = data.Find("groups", JsonType::Array);
    if (!array) return;
    groups.clear();
    // Holds copies, not views as in State: here the list grows during the loop, which can move the
    // names that it already contains.
    std::set<std::string> names;
    GetArray(*array, [&](JsonValue entry) {
        // The reference stays valid until the next entry, because the code below extends only the
        // group's own id list.
        QuestInfo::Group& group = groups.emplace_back();
        GetString(entry, "group", group.first);
        if (!names.insert(group.first).second) throw base::JsonError("Two spawn groups have one name");
        GetArray(entry, "entities",
                 [&](JsonValue unit) { group.second.emplace_back(unit["id"].AsString()); });
    });
}

std::vector<QuestInfo::PoolMapItem> ReadPoolMap(JsonValue data) {
    std::vector<QuestInfo::PoolMapItem> poolMap;
    GetArray(data, "poolMap", [&](JsonValue entry) {
        auto& [name, count] = poolMap.emplace_back();
        GetString(entry, "name", name);
        GetInt(entry, "count", count);
    });
    return poolMap;
}

// Keeps gold runners in the heroes, unlike ReadUnits. WriteReferenceReplay leaves them out later.
std::shared_ptr<QuestInfo::ReferenceReplay> ReadReferenceReplay(JsonValue data) {
    auto reference = std::make_shared<QuestInfo::ReferenceReplay>();
    GetStringValue(data, "replay",
                   [&](std::string_view log) { reference->replay = Replay::Deserialize(log); });
    ConfigLists::Read(data, "heroes", reference->heroes);
    return reference;
}

// Returns a new list in the same order and doesn't change the one passed in, so it also works on
// the const record in WriteReferenceReplay.
Configs WithoutGoldRunners(const Configs& configs) {
    Configs others;
    for (const auto& config : configs) {
        if (!HeroUtils::IsGoldRunner(*config)) others.Add(config);
    }
    return others;
}

// Removes gold runners, which some levels contain: a new one joins the squad when a battle begins.
void ReadUnits(JsonValue data, std::string_view key, Configs& units) {
    ConfigLists::Read(data, key, units);
    units = WithoutGoldRunners(units);
}

// The keys contain the index of the entry. At index 2, "gcheck2" sets health and damage to one
// value. Without it, they come from "gcheck_health2" and "gcheck_damage2". If an entry has all
// three, "gcheck2" wins.
std::vector<QuestInfo::Gain> ReadGains(JsonValue data) {
    std::vector<QuestInfo::Gain> gains;
    GetArray(data, "gcheckpoints", [&](JsonValue entry, int32_t index) {
        const std::string place = std::to_string(index);
        const std::string both = "gcheck" + place;
        const std::string health = "gcheck_health" + place, damage = "gcheck_damage" + place;
        const bool equal = entry.Find(both).has_value();
        gains.push_back({ReadFP(entry, equal ? both : health), ReadFP(entry, equal ? both : damage)});
    });
    return gains;
}

// Always writes two separate keys, even for equal gains: an entry read from "gcheck0" goes out as
// "gcheck_health0" and "gcheck_damage0". The number in the key must be the position in the array,
// because ReadGains builds its keys from it.
void WriteGains(JsonWriter& writer, const std::vector<QuestInfo::Gain>& gains) {
    WriteArray(writer, "gcheckpoints", [&] {
        for (size_t i = 0; i < gains.size(); i++) {
            writer.StartObject();
            WriteProperty(writer, "gcheck_health" + std::to_string(i), gains[i].health.RawValue);
            WriteProperty(writer, "gcheck_damage" + std::to_string(i), gains[i].damage.RawValue);
            writer.EndObject();
        }
    });
}

void WriteGroups(JsonWriter& writer, const std::vector<QuestInfo::Group>& groups) {
    WriteArray(writer, "groups", [&] {
        for (const auto& [name, ids] : groups) {
            writer.StartObject();
            WriteProperty(writer, "group", name);
            // Before C++20, a lambda can't capture a structured binding, so "ids" gets a capture
            // with an initializer. Each id is wrapped in an object of its own, as ReadGroups
            // expects.
            WriteArray(writer, "entities", [&writer, &ids = ids] {
                for (const std::string& id : ids)
                    WriteObject(writer, [&] { WriteProperty(writer, "id", id); });
            });
            writer.EndObject();
        }
    });
}

void WriteReferenceReplay(JsonWriter& writer, const QuestInfo::ReferenceReplay& reference) {
    WriteObject(writer, "referenceReplay", [&] {
        // An absent replay becomes an empty text.
        WriteProperty(writer, "replay", reference.replay ? reference.replay->Serialize() : "");
        ConfigLists::Write(writer, "heroes", WithoutGoldRunners(reference.heroes));
    });
}

}  // namespace

// The parsed document is destroyed on return, so the level has to own its texts and can't keep
// views of the JSON.
std::shared_ptr<QuestInfo> QuestInfo::Deserialize(std::string_view json) {
    const base::JsonDocument document(json);
    return Deserialize(document.Root());
}

// Duels leave before the defaults below are set, so their energyMultiplier and heroesLimit stay 0.
// For an unknown type the result has these defaults and nothing from the document.
std::shared_ptr<QuestInfo> QuestInfo::Deserialize(const JsonValue& document) {
    const GameType type = TypeOf(document);
    if (type == GameType::arena) return DeserializePvpQuest(document);

    auto quest = std::make_shared<QuestInfo>();
    quest->questType = type;
    quest->energyMultiplier = 100;
    quest->heroesLimit = -1;
    if (type == GameType::unknown) return quest;
    // Only bonus and survival levels are custom. Clan bosses and adventures therefore use the
    // campaign form.
    quest->IsCustomQuest() ? quest->DeserializeCustomQuest(document)
                           : quest->DeserializeCampaignQuest(document);
    return quest;
}

void QuestInfo::DeserializeCampaignQuest(const JsonValue& document) {
    DeserializeGeneralPart(document);
    DeserializeCampaignQuestPart(document);
}

void QuestInfo::DeserializeCustomQuest(const JsonValue& document) {
    DeserializeGeneralPart(document);
    DeserializeCustomQuestPart(document);
}

// Reads only the arena's name. The other members keep the defaults of the class, so a duel has no
// units, chunks or groups of its own.
std::shared_ptr<QuestInfo> QuestInfo::DeserializePvpQuest(const JsonValue& document) {
    auto quest = std::make_shared<QuestInfo>();
    GetString(document, "mapName", quest->mapName);
    quest->questType = GameType::arena;
    return quest;
}

void QuestInfo::DeserializeGeneralPart(const JsonValue& document) {
    GetInt(document, "energy_m", energyMultiplier);
    GetString(document, "mapName", mapName);
    GetInt(document, "heroesLimit", heroesLimit, -1);
    GetBool(document, "usePrecreatedHeroes", usePreCreatedHeroes, false);
    GetBool(document, "useHeroesFromInventory", useHeroesFromInventory, false);
    GetInt(document, "condition3Stars", condition3Stars);
    GetInt(document, "heroAbilityCooldown", heroAbilityCooldown);
    // The small "s" in "seconds" belongs to the key. SerializeCampaignQuestPart spells it in the
    // same way, and the two must agree.
    GetInt(document, "gameDurationseconds", gameDurationSeconds);
    if (const auto open = document.Find("public", JsonType::Object)) {
        ReadGroups(*open, groups);
        // This sets the optional for a level with a "public" object even if the list is empty.
        // SerializePublicPart treats an empty list like an absent one.
        poolMap = ReadPoolMap(*open);
    }
    if (const auto hidden = document.Find("private", JsonType::Object)) {
        const auto reference = hidden->Find("referenceReplay", JsonType::Object);
        if (reference) referenceReplay = ReadReferenceReplay(*reference);
    }
    // Groups outside "public" replace those inside it.
    ReadGroups(document, groups);
}

// The "y" of "endPointPosition" takes precedence over "level_distance". Writing uses only
// "level_distance", so a level that had an end point comes out in the other form.
void QuestInfo::DeserializeCampaignQuestPart(const JsonValue& document) {
    const auto endPoint = document.Find("endPointPosition", JsonType::Object);
    levelDistance = FP((endPoint ? (*endPoint)["y"] : document["level_distance"]).AsLong());
    GetBool(document, "fake", fakeGame);
    // This list is required, unlike the two below.
    entities = WithoutGoldRunners(ConfigLists::ReadRequired(document, "entities"));
    ReadUnits(document, "entitiesInGroups", entitiesInGroups);
    ReadUnits(document, "debugHeroes", debugHeroes);
}

void QuestInfo::DeserializeCustomQuestPart(const JsonValue& document) {
    GetInt(document, "bonusChunksCount", bonusChunksCount, 1);
    GetBool(document, "goldRunnerEnabled", goldRunnerEnabled, false);
    GetBool(document, "newBoosterSystem", newBoosterSystem, false);
    GetBool(document, "randomizeChunks", randomizeChunks, false);
    GetInt(document, "powerFactor", difficulty, 0);
    GetInt(document, "checkpoint", checkpoint, 0);
    GetInt(document, "lastCheckpoint", lastCheckpoint, 0);
    GetInt(document, "powerFactorByDistance", difficultyByDistance, 0);
    // The period counts the chunks between bonus chunks for GetLevelDistance: with a period of 1
    // and a bonusChunksCount of 10, the level has 10 * (1 + 1) = 20 chunks.
    GetInt(document, "bonusChunkPeriod", bonusChunkPeriod, 1);
    bonusEnableDistance = ReadFP(document, "bonusEnableDistance");
    gainCheckpoints = ReadGains(document);
    // Appends to the list, so the level must not have chunks yet. That holds for the new object
    // that Deserialize creates.
    GetArray(document, "chunks", [&](JsonValue chunk) { chunks.Add(ChunkInfo::Deserialize(chunk)); });
    ReadUnits(document, "debugHeroes", debugHeroes);
}

// Writes nothing for an unknown type, which leaves the caller's JSON object without members from
// here. It can't be const, because the campaign and custom forms change unit ids.
void QuestInfo::Serialize(JsonWriter& writer) {
    if (questType == GameType::unknown) return;
    if (IsPvpQuest()) return SerializePvpQuest(writer);
    IsCustomQuest() ? SerializeCustomQuest(writer) : SerializeCampaignQuest(writer);
}

void QuestInfo::SerializeCampaignQuest(JsonWriter& writer) {
    SerializeGeneralPart(writer);
    SerializeCampaignQuestPart(writer);
}

void QuestInfo::SerializeCustomQuest(JsonWriter& writer) {
    SerializeGeneralPart(writer);
    SerializeCustomQuestPart(writer);
}

// Writes all that DeserializePvpQuest needs. The type must be included, since TypeOf would
// otherwise take the level for a campaign level.
void QuestInfo::SerializePvpQuest(JsonWriter& writer) const {
    WriteProperty(writer, "mapName", mapName);
    WriteProperty(writer, "questType", base::EnumName(questType));
}

void QuestInfo::SerializeGeneralPart(JsonWriter& writer) {
    WriteProperty(writer, "questType", base::EnumName(questType));
    WriteProperty(writer, "energy_m", energyMultiplier);
    WriteProperty(writer, "mapName", mapName);
    WriteProperty(writer, "heroesLimit", heroesLimit);
    WriteProperty(writer, "usePrecreatedHeroes", usePreCreatedHeroes);
    WriteProperty(writer, "useHeroesFromInventory", useHeroesFromInventory);
    WriteProperty(writer, "condition3Stars", condition3Stars);
    // Must come before both places that write these heroes, here and as "precreatedHeroes" in the
    // public part, so that a hero has the same id in each. The parts that follow also pass the
    // shortened heroes on as known units.
    ConfigLists::ShortenIds(debugHeroes, debugHeroes);
    ConfigLists::Write(writer, "debugHeroes", debugHeroes);
    WriteObject(writer, "public", [&] { SerializePublicPart(writer); });
    WriteObject(writer, "private", [&] {
        if (referenceReplay) WriteReferenceReplay(writer, *referenceReplay);
    });
    // Groups that were read from "public" are also written here, at the top level, where they take
    // precedence when the level is read again.
    if (!groups.empty()) WriteGroups(writer, groups);
}

// Writes the members of "public", which the server sends before the level is played.
void QuestInfo::SerializePublicPart(JsonWriter& writer) const {
    if (heroesLimit != -1) WriteProperty(writer, "heroesLimit", heroesLimit);
    if (usePreCreatedHeroes) ConfigLists::Write(writer, "precreatedHeroes", debugHeroes);
    // Lists only names, while "precreatedHeroes" has the full configs of the same heroes. If both
    // flags are set, both lists are written.
    if (useHeroesFromInventory) {
        WriteArray(writer, "requiredHeroes", [&] {
            for (const auto& hero : debugHeroes) writer.Value(hero->GetName());
        });
    }
    // Leaves the function, so a member added below the pool map would be missing from levels
    // without one. Add new members above this line.
    if (!poolMap || poolMap->empty()) return;
    WriteArray(writer, "poolMap", [&] {
        for (const auto& [name, count] : *poolMap) {
            writer.StartObject();
            WriteProperty(writer, "name", name);
            WriteProperty(writer, "count", count);
            writer.EndObject();
        }
    });
}

void QuestInfo::SerializeCampaignQuestPart(JsonWriter& writer) {
    if (fakeGame) WriteProperty(writer, "fake", true);
    WriteProperty(writer, "level_distance", levelDistance.RawValue);
    // The ids are shortened with the squad and all these entities in view, so debugHeroes must
    // already have their final ids. SerializeGeneralPart sees to that. The units in
    // entitiesInGroups aren't passed to ShortenIds: groups refer to their members by id, and have
    // already been written.
    Configs known = debugHeroes;
    known.AddRange(entities);
    ConfigLists::ShortenIds(entities, known);
    ConfigLists::Write(writer, "entities", entities);
    ConfigLists::Write(writer, "entitiesInGroups", entitiesInGroups);
    if (gameDurationSeconds != 0) WriteProperty(writer, "gameDurationseconds", gameDurationSeconds);
}

void QuestInfo::SerializeCustomQuestPart(JsonWriter& writer) {
    WriteProperty(writer, "powerFactor", difficulty);
    WriteProperty(writer, "checkpoint", checkpoint);
    WriteProperty(writer, "powerFactorByDistance", difficultyByDistance);
    WriteProperty(writer, "goldRunnerEnabled", goldRunnerEnabled);
    WriteProperty(writer, "randomizeChunks", randomizeChunks);
    WriteProperty(writer, "newBoosterSystem", newBoosterSystem);
    WriteProperty(writer, "bonusChunksCount", bonusChunksCount);
    WriteProperty(writer, "bonusChunkPeriod", bonusChunkPeriod);
    WriteProperty(writer, "bonusEnableDistance", bonusEnableDistance.RawValue);
    WriteGains(writer, gainCheckpoints);

    // Collects the units of all chunks before the first id is shortened, so ShortenIds also knows
    // the units of chunks that come later. As in the campaign form, entitiesInGroups are left out.
    Configs known = debugHeroes;
    for (const auto& chunk : chunks) known.AddRange(chunk->entities);
    WriteArray(writer, "chunks", [&] {
        for (const auto& chunk : chunks) {
            ConfigLists::ShortenIds(chunk->entities, known);
            WriteObject(writer, [&] { chunk->Serialize(writer); });
        }
    });
}

void QuestInfo::State(base::Archive& ar) {
    ar(mapName);
    battle::State(ar, questType);
    ar(energyMultiplier, heroesLimit, usePreCreatedHeroes, useHeroesFromInventory, difficulty,
       difficultyByDistance, condition3Stars, heroAbilityCooldown, gameDurationSeconds);
    battle::State(ar, groups);

    // When reading, the stored flag replaces the value computed from the type, so the snapshot
    // itself decides whether this block follows. Without the flag, a reader would have to rely on
    // the type alone.
    bool custom = IsCustomQuest();
    ar(custom);
    if (custom) {
        ar(checkpoint, lastCheckpoint, bonusChunksCount, bonusEnableDistance, goldRunnerEnabled,
           randomizeChunks, newBoosterSystem, bonusChunkPeriod);
        battle::State(ar, gainCheckpoints);
        ar(chunks);
    }
    // Clan bosses share the campaign block. Duels and adventures store neither block, and
    // adventures get these fields back in TakeUnstoredPart.
    bool campaign = IsCampaignQuest() || IsClanBossQuest();
    ar(campaign);
    if (campaign) ar(fakeGame, levelDistance, entities, entitiesInGroups);
}

// Must run after State, because it needs the type from the snapshot. For other types than
// adventures it stops early, so that the original level doesn't overwrite the fields that State
// has restored. The copied lists share their units with "level".
void QuestInfo::TakeUnstoredPart(const QuestInfo& level) {
    debugHeroes = level.debugHeroes;
    referenceReplay = level.referenceReplay;
    poolMap = level.poolMap;
    if (!IsAdventureQuest()) return;
    fakeGame = level.fakeGame;
    levelDistance = level.levelDistance;
    entities = level.entities;
    entitiesInGroups = level.entitiesInGroups;
}

}  // namespace battle
