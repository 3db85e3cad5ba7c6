/*
 * Turns the description of a level into what a battle needs: the heroes that enter it, its
 * enemies, the members of a spawn group and the mobs' gains per checkpoint. CreateHeroesEntities()
 * chooses the heroes, clones them and adds the gold carrier that the game type calls for. State()
 * reads and writes the level with the same code, so the order of its fields is the format. The
 * helpers above it check counts, names and types while reading, before the rest of the code relies
 * on them.
 */
#include "battle/modes/QuestInfo.h"

#include <algorithm>
#include <random>
#include <set>

#include "battle/modes/Constants.h"
#include "battle/world/GameFrame.h"
#include "math/text/EnumNames.h"

namespace battle {
namespace {

using Configs = QuestInfo::Configs;

// Returns the first match, or null when the name is absent.
std::shared_ptr<EntityConfig> FindByName(const Configs& heroes, std::string_view name) {
    for (const auto& hero : heroes) {
        if (hero->GetName() == name) return hero;
    }
    return nullptr;
}

// A hero whose place the level decides. There is one at most.
void AddGoldCarrier(Configs& heroes, HeroEnum type, int32_t level, const FPVector2& position) {
    for (const auto& hero : heroes) {
        // A carrier that is already in the list keeps its own level and position.
        if (hero->HeroType() == type) return;
    }
    auto carrier = std::make_shared<EntityConfig>(math::EnumName(type), level, "");
    // Gives the new carrier an identity of its own, as it comes from no stored config.
    carrier->NewGuid();
    carrier->position = position;
    heroes.Add(carrier);
}

void AddGoldHeroToConfig(Configs& heroes, int32_t level) {
    AddGoldCarrier(heroes, HeroEnum::GoldHero, level, CoreConstants::defaultGoldHeroPosition);
}

void AddGoldRunnerToConfig(Configs& heroes) {
    AddGoldCarrier(heroes, HeroEnum::GoldRunner, 0, Constants::defaultGoldRunnerPosition);
}

// The length of a list. Reading makes room for the items, if the rest of the stream can hold them.
template <class T>
void Length(math::Archive& ar, std::vector<T>& list, int64_t bitsEach) {
    auto count = static_cast<int32_t>(list.size());
    if (ar.Reading()) {
        // The items are still empty here. The caller has to fill each of them right after this.
        list.assign(static_cast<size_t>(ar.Reader().ReadCount(bitsEach)), {});
    } else {
        ar(count);
    }
}

// A text takes 17 bits or more, but an absent one only 1: a list of those could fill the memory.
constexpr int64_t textBits = 17;

void PresentText(math::Archive& ar, std::string& text) {
    if (!ar.Reading()) return ar(text);
    auto read = ar.Reader().ReadString();
    // The next line relies on Require() not returning when the text is absent.
    ar.Require(read.has_value(), "A spawn group lacks a name");
    text = std::move(*read);
}

void State(math::Archive& ar, std::vector<QuestInfo::Group>& groups) {
    // The smallest group is a name and the 32-bit count of its members.
    Length(ar, groups, textBits + 32);
    // The views point into the group names. They stay valid because the list isn't resized after
    // Length() and each name is read before it is inserted.
    std::set<std::string_view> names;
    for (auto& [name, ids] : groups) {
        PresentText(ar, name);
        ar.Require(names.insert(name).second, "Two spawn groups have one name");
        Length(ar, ids, textBits);
        for (std::string& id : ids) PresentText(ar, id);
    }
}

void State(math::Archive& ar, std::vector<QuestInfo::Gain>& gains) {
    Length(ar, gains, 128);
    for (auto& [health, damage] : gains) ar(health, damage);
}

void State(math::Archive& ar, GameType& type) {
    // The type is stored by name, so the numbers of the enumerators don't matter to the format.
    // Writing passes the same check as reading.
    std::string name(math::EnumName(type));
    ar(name);
    const auto read = math::EnumFromName<GameType>(name);
    ar.Require(read.has_value(), "A level has an unknown game type");
    type = *read;
}

}  // namespace

std::shared_ptr<QuestInfo> QuestInfo::CreatePvpQuestInfo(ArenaType arenaType) {
    if (arenaType == ArenaType::Random) {
        // The draw includes both 1 and the value of the last entry. It needs arenas that are
        // numbered from 1 without gaps, with the largest value at the end.
        const auto last = static_cast<int32_t>(math::EnumEntries<ArenaType>.back().value);
        std::random_device random;
        arenaType = static_cast<ArenaType>(std::uniform_int_distribution(1, last)(random));
    }
    auto quest = std::make_shared<QuestInfo>();
    quest->mapName = math::EnumName(arenaType);
    quest->questType = GameType::arena;
    return quest;
}

Configs QuestInfo::CreateHeroesEntities(const Configs& configs, int32_t goldHeroLevel) const {
    Configs heroes;
    // Cloned, so that changes during the battle don't reach the configs of the player or the
    // level.
    for (const auto& hero : ChooseHeroes(configs)) heroes.Add(hero->Clone());
    if (IsPvpQuest()) AddGoldHeroToConfig(heroes, goldHeroLevel);
    if (IsCampaignQuest() && !fakeGame) AddGoldRunnerToConfig(heroes);
    return heroes;
}

// The level's own heroes, those that the player has of their kinds, or simply the chosen ones.
Configs QuestInfo::ChooseHeroes(const Configs& chosen) const {
    if (usePreCreatedHeroes) return debugHeroes;
    if (!useHeroesFromInventory) return chosen;
    // With nothing chosen there is nothing to match, so the level's heroes are used unchanged.
    if (chosen.Count() == 0) return debugHeroes;
    Configs heroes;
    for (const auto& preset : debugHeroes) {
        // The order is that of the level, and kinds that the player didn't choose are left out.
        // For presets A, B, C and the choice C, A the result is A, C.
        if (auto hero = FindByName(chosen, preset->GetName())) heroes.Add(std::move(hero));
    }
    return heroes;
}

Configs QuestInfo::GetAllEnemies() const {
    // The result shares its configs with the level, so changing one of them changes the level too.
    Configs enemies;
    for (const auto& chunk : chunks) {
        enemies.AddRange(chunk->entities);
        enemies.AddRange(chunk->entitiesInGroups);
    }
    enemies.AddRange(entities);
    return enemies;
}

Configs QuestInfo::GetEntitiesInGroup(std::string_view group) const {
    Configs members;
    const auto found = std::ranges::find(groups, group, &Group::first);
    // An unknown group is simply empty, not an error.
    if (found == groups.end()) return members;
    for (const auto& unit : entitiesInGroups) {
        // Members come in the order of the level's entities, not in that of the group's ids.
        if (std::ranges::find(found->second, unit->guid) != found->second.end()) members.Add(unit);
    }
    return members;
}

QuestInfo::Gain QuestInfo::GainValues(int32_t gainCheckpoint) const {
    if (gainCheckpoint < 0) return {};
    const auto count = static_cast<int32_t>(gainCheckpoints.size());
    // Checkpoints past the end of the list use its last entry. For an empty list this is -1, which
    // means no entry at all.
    const int32_t last = std::min(gainCheckpoint, count - 1);
    const Gain percent = last < 0 ? Gain{} : gainCheckpoints[static_cast<size_t>(last)];
    // Each checkpoint past the list adds the same amount to both gains. With three entries, the
    // last 30 and 20 percent, a difficulty by distance of 10 and checkpoint 5, this is 0.1 * 3 =
    // 0.3, and the result is 0.6 and 0.5. Within the list it is 0.
    const FP beyond = FP(difficultyByDistance) / FP::_100 * (gainCheckpoint - last);
    return {percent.health / FP::_100 + beyond, percent.damage / FP::_100 + beyond};
}

void QuestInfo::State(math::Archive& ar) {
    ar(mapName);
    // Qualified, because inside the class the plain name would find only the member function.
    battle::State(ar, questType);
    ar(energyMultiplier, heroesLimit, usePreCreatedHeroes, useHeroesFromInventory, difficulty,
       difficultyByDistance, condition3Stars, heroAbilityCooldown, gameDurationSeconds);
    battle::State(ar, groups);

    bool custom = IsCustomQuest();
    // The flag is part of the stream. When reading, the stored value replaces the computed one and
    // decides whether the block follows.
    ar(custom);
    if (custom) {
        ar(checkpoint, lastCheckpoint, bonusChunksCount, bonusEnableDistance, goldRunnerEnabled,
           randomizeChunks, newBoosterSystem, bonusChunkPeriod);
        battle::State(ar, gainCheckpoints);
        ar(chunks);
    }
    bool campaign = IsCampaignQuest() || IsClanBossQuest();
    ar(campaign);
    if (campaign) ar(fakeGame, levelDistance, entities, entitiesInGroups);
}

}  // namespace battle
