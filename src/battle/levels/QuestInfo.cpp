/*
 * Builds the squad and the enemy lists of a battle, and computes the gains of enemies by
 * checkpoint. CreateHeroesEntities() lets ChooseHeroes() pick by the quest's flags, clones the
 * picks and then adds the gold carriers that the quest needs. The enemy lists share their units
 * with the quest.
 */
#include "battle/levels/QuestInfo.h"

#include <algorithm>
#include <random>

#include "base/text/EnumNames.h"
#include "battle/characters/EntityConfig.h"
#include "battle/levels/HeroesLocation.h"
#include "battle/modes/Constants.h"
#include "battle/world/CoreConstants.h"

namespace battle {
namespace {

std::shared_ptr<EntityConfig> FindByName(const Configs& heroes, std::string_view name) {
    for (const auto& hero : heroes) {
        if (hero->GetName() == name) return hero;
    }
    return nullptr;
}

// Adds a gold carrier of this type, or returns null if the list already has one.
std::shared_ptr<EntityConfig> AddGoldCarrier(Configs& heroes, HeroEnum type, int32_t level,
                                             const FPVector2& position) {
    // A recorded squad may bring its own carrier, which must not get a double.
    for (const auto& hero : heroes) {
        if (hero->HeroType() == type) return nullptr;
    }
    auto carrier = std::make_shared<EntityConfig>(base::EnumName(type), level, "");
    carrier->NewGuid();
    carrier->position = position;
    heroes.Add(carrier);
    return carrier;
}

void AddGoldHeroToConfig(Configs& heroes, int32_t level) {
    AddGoldCarrier(heroes, HeroEnum::GoldHero, level, CoreConstants::defaultGoldHeroPosition);
}

// Heroes that overlap the gold runner lose their position and have to be placed again.
void AddGoldRunnerToConfig(Configs& heroes) {
    const auto runner = AddGoldCarrier(heroes, HeroEnum::GoldRunner, 0, Constants::defaultGoldRunnerPosition);
    if (!runner) return;
    // The runner is in the list already, but Overlaps() skips a hero that equals the tested one.
    for (const auto& hero : HeroesLocation::CanLocateCharacterWithOthers(HeroesLocation::startArea1, *runner,
                                                                         runner->position, heroes)) {
        hero->SetInvalidPosition();
    }
}

}  // namespace

std::shared_ptr<QuestInfo> QuestInfo::CreatePvpQuestInfo(ArenaType arenaType) {
    if (arenaType == ArenaType::Random) {
        const auto last = static_cast<int32_t>(base::EnumEntries<ArenaType>.back().value);
        std::random_device random;
        // Both ends are included: 1 to 8 covers each map but not Random, which is 0. The quest
        // stores the drawn map, so the choice is final here.
        arenaType = static_cast<ArenaType>(std::uniform_int_distribution(1, last)(random));
    }
    auto quest = std::make_shared<QuestInfo>();
    quest->mapName = base::EnumName(arenaType);
    quest->questType = GameType::arena;
    return quest;
}

Configs QuestInfo::CreateHeroesEntities(const Configs& configs, int32_t goldHeroLevel) const {
    Configs heroes;
    // Clones, because adding the gold runner can clear positions, which must not reach the
    // caller's units.
    for (const auto& hero : ChooseHeroes(configs)) heroes.Add(hero->Clone());
    if (IsPvpQuest()) AddGoldHeroToConfig(heroes, goldHeroLevel);
    // Comes last, so that a gold hero in the runner's way loses its position too.
    if (HasGoldRunner()) AddGoldRunnerToConfig(heroes);
    return heroes;
}

// The level decides: it has its own heroes, allows some of the chosen ones, or allows all of them.
Configs QuestInfo::ChooseHeroes(const Configs& chosen) const {
    // Only a recorded squad contains its gold carrier. Keep its order, which decides which unit acts first.
    if (std::ranges::any_of(chosen, [](const auto& hero) { return HeroUtils::IsGoldStaff(*hero); }))
        return chosen;
    if (usePreCreatedHeroes) return debugHeroes;
    if (!useHeroesFromInventory) return chosen;
    if (chosen.Count() == 0) return debugHeroes;
    Configs heroes;
    // Keeps the order of the presets but takes the chosen units. Presets A, B, C and chosen C, A
    // give A, C.
    for (const auto& preset : debugHeroes) {
        if (auto hero = FindByName(chosen, preset->GetName())) heroes.Add(std::move(hero));
    }
    return heroes;
}

Configs QuestInfo::GetAllEnemies() const {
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
    if (found == groups.end()) return members;
    for (const auto& unit : entitiesInGroups) {
        // Membership goes by guid, so a unit whose guid changes drops out unless the group is
        // updated too. The result follows the order of entitiesInGroups, not that of the group.
        if (std::ranges::find(found->second, unit->guid) != found->second.end()) members.Add(unit);
    }
    return members;
}

QuestInfo::Gain QuestInfo::GainValues(int32_t gainCheckpoint) const {
    if (gainCheckpoint < 0) return {};
    const auto count = static_cast<int32_t>(gainCheckpoints.size());
    // Checkpoints past the end use the last entry. An empty list gives -1, so that checkpoint 0
    // already counts as one step beyond it.
    const int32_t last = std::min(gainCheckpoint, count - 1);
    const Gain percent = last < 0 ? Gain{} : gainCheckpoints[static_cast<size_t>(last)];
    // Zero while the list covers the checkpoint. With 3 entries, difficultyByDistance 10 and
    // checkpoint 5, last is 2 and beyond is 0.1 * 3 = 0.3, so a health of 150 percent becomes 1.5
    // + 0.3 = 1.8.
    const FP beyond = FP(difficultyByDistance) / FP::_100 * (gainCheckpoint - last);
    return {percent.health / FP::_100 + beyond, percent.damage / FP::_100 + beyond};
}

}  // namespace battle
