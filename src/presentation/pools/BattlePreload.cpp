#include "presentation/pools/BattlePreload.h"

#include <fmt/format.h>

#include <algorithm>
#include <set>
#include <vector>

#include "engine/Engine.h"
#include "engine/resources/Resources.h"
#include "engine/scene/Scene.h"
#include "presentation/bodies/SideGameEntityView.h"
#include "presentation/bodies/VisualFactorySystem.h"
#include "presentation/landscape/LevelBlock.h"
#include "presentation/pools/PoolSystem.h"
#include "presentation/pools/PreloadResources.h"

namespace presentation {
namespace {

using Crowds = std::map<std::string, size_t, std::less<>>;

// The visible length of a level, from behind the squad to where the enemies wake up.
constexpr float sight = 45;
// How many stretches of a track exist at the same time, with their enemies.
constexpr size_t stretches = 2;
// The minimum number of bodies per unit, because both sides of a duel may have the same hero.
constexpr size_t fewest = 2;
// The number of bodies per spawned unit. Spells are spawned as units, too, and may follow each other quickly.
constexpr size_t spawnedAtOnce = 8;

Crowds CountCrowds(const battle::Configs& units) {
    std::map<std::string, std::vector<float>> places;
    for (const auto& unit : units) places[unit->GetName()].push_back(unit->position.Y.AsFloat());
    Crowds crowds;
    for (auto& [name, along] : places) {
        std::ranges::sort(along);
        size_t& most = crowds[name];
        for (size_t first = 0, end = 0; end < along.size(); most = std::max(most, ++end - first))
            while (along[end] - along[first] > sight) first++;
    }
    return crowds;
}

// The names of the units that this one spawns.
std::set<std::string> FindSpawned(const battle::EntityConfig& unit) {
    using enum battle::Parameter;
    std::set<std::string> names;
    for (const battle::Parameter follower : {spawn_entity, dark_spawn_entity, spawn_entity_name})
        if (unit.HasStringValue(follower)) names.emplace(unit.GetStringValue(follower));
    for (auto key = static_cast<int>(spawn_entity_0); key <= static_cast<int>(spawn_entity_9); key++)
        if (const auto sent = static_cast<battle::Parameter>(key); unit.HasStringValue(sent))
            names.emplace(unit.GetStringValue(sent));
    return names;
}

}  // namespace

BattlePreload::BattlePreload(PoolSystem& pools, const battle::QuestInfo& quest,
                             engine::KeptTextures& textures)
    : pools(pools), crowds(CountCrowds(quest.entities)), textures(textures) {
    for (const auto& chunk : quest.chunks)
        for (const auto& [name, count] : CountCrowds(chunk->entities))
            crowds[name] = std::max(crowds[name], count * stretches);
    // Added to the count, because some of these units may also stand in the level.
    std::set<std::string> spawned;
    for (const auto& unit : quest.GetAllEnemies()) spawned.merge(FindSpawned(*unit));
    for (const std::string& name : spawned) crowds[name] += spawnedAtOnce;
    // Prepare the textures of the battlefield, too: those of its scene, which was loaded last, and those of
    // the stretches that survival runs and bonus levels place later.
    engine::Engine& engine = engine::Engine::Get();
    for (const auto& root : engine.scenes.GetLast().GetRoots())
        GameEntityResourceLoader::LoadMaterial(*root, textures);
    const auto prepare = [&](std::string_view stretch) {
        if (const std::string path = fmt::format("Environment/{}", stretch); engine.resources.Has(path))
            GameEntityResourceLoader::LoadMaterial(*engine.resources.Load<engine::SceneObject>(path),
                                                   textures);
    };
    for (const auto& chunk : quest.chunks) prepare(chunk->chunkVisual);
    // QualityManager switches the effects of loaded templates when the battle begins, so the first and the
    // last stretches have to be loaded by then, too.
    const battle::BiomeType biome = LevelBlock::GetBiomeByChunkName(quest.chunks);
    if (quest.chunks.Count() > 0)
        for (const auto name :
             {LevelBlock::GetStart0Name, LevelBlock::GetStart1Name, LevelBlock::GetLast0Name})
            prepare(name(biome));
    if (const auto* common = engine.resources.Load<PreloadResources>(PreloadResources::Path))
        common->LoadResources(pools, textures);
}

bool BattlePreload::LoadUnit(const battle::EntityConfig& unit, bool isPlayers) {
    const std::string name = VisualFactorySystem::GetSkinName(unit);
    const auto crowd = crowds.find(unit.GetName());
    pools.Preload(name, std::max(fewest, crowd == crowds.end() ? 0 : crowd->second));
    PoolEntity* const body = pools.Fetch(name);
    if (!body) return false;
    engine::SceneObject& object = body->GetSceneObject();
    if (auto* const side = object.FindComponent<SideGameEntityView>()) side->WearColours(isPlayers);
    if (const auto* loader = object.FindComponent<GameEntityResourceLoader>())
        loader->LoadResources(pools, textures, &object);
    else
        GameEntityResourceLoader::LoadMaterial(object, textures);
    pools.Release(body);
    for (const std::string& follower : FindSpawned(unit)) {
        // Load each spawned unit once. Units that spawn their own kind would cause an endless recursion.
        if (!called.insert(follower).second) continue;
        crowds.emplace(follower, spawnedAtOnce);
        LoadUnit(battle::EntityConfig(follower, 0, ""), isPlayers);
    }
    return true;
}

}  // namespace presentation
