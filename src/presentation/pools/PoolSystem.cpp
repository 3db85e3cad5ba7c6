/*
 * Hands out reusable copies of templates by name and takes them back. A fetch looks for a pool
 * first, then for a template in the resource folders, and creates the pool on demand. Names that
 * weren't found are remembered until the pools are unloaded. The restart flag decides whether the
 * pools outlive a battle.
 */
#include "presentation/pools/PoolSystem.h"

#include <fmt/format.h>

#include "battle/stepping/QuestGame.h"
#include "engine/Engine.h"
#include "engine/core/Log.h"
#include "engine/resources/Resources.h"

namespace presentation {
namespace {

constexpr const char* ResourcesPath[] = {"Pool", "Skins", "Environment", "Projectiles", "Shadow", "Death"};

}  // namespace

PoolSystem::PoolSystem()
    : currentParent(&engine::SceneObject::Create(std::string(PoolName))),
      poolManager(
          [this](PoolEntity& original) -> PoolEntity& {
              const std::string& name = original.GetPoolName();
              engine::SceneObject* parent = original.GetSceneObject().GetParent();
              // A template without a parent has its copies placed below the child that Register()
              // created under the same name.
              if (!parent) parent = currentParent->FindChild(name);
              auto& made = engine::Instantiate(&original, parent, true);
              made.GetSceneObject().name = name;
              return made;
          },
          [](PoolEntity& object) { engine::Destroy(&object.GetSceneObject()); }) {}

PoolSystem& PoolSystem::AttachToGame(battle::QuestGame& attached) {
    game = &attached;
    // In a restart, Deactivate() sees the flag and keeps the pools, then this call keeps them
    // again and resets the flag. The next battle therefore starts empty unless the flag is set
    // anew.
    if (!Restarted) Unload();
    Restarted = false;
    return *this;
}

void PoolSystem::Deactivate() {
    // Release everything that is still in use, such as projectiles, because it refers to the old battle.
    poolManager.ForEach([this](PoolEntity& object) { Release(&object); });
    if (!Restarted) Unload();
    game = {};
}

void PoolSystem::Unload() {
    poolManager.Clear();
    missing.clear();
    if (!currentParent) return;
    // Destroyed immediately, because the next battle may create children of the same names in this frame.
    while (!currentParent->GetChildren().empty())
        engine::DestroyNow(currentParent->GetChildren().back().get());
}

void PoolSystem::Register(PoolEntity* original, size_t count) {
    if (!original || !currentParent || Contains(original->GetPoolName())) return;
    // This has to precede Create(), which makes the copies at once and may look up this child as
    // their parent.
    engine::SceneObject::Create(original->GetPoolName(), currentParent);
    poolManager.Create(*original, count);
}

void PoolSystem::Preload(std::string_view name, size_t count) {
    Contains(name) ? poolManager.Warmup(name, count) : Register(FindTemplate(name), count);
}

PoolEntity* PoolSystem::Fetch(std::string_view name) {
    if (!currentParent || !currentParent->IsActiveInHierarchy()) return nullptr;
    if (!Contains(name)) {
        PoolEntity* const original = FindTemplate(name);
        if (!original) return nullptr;
        // One object is enough here, because a pool adds another whenever none is parked.
        Register(original, 1);
    }
    return &poolManager.Fetch(name);
}

PoolEntity* PoolSystem::FindTemplate(std::string_view name) {
    if (name.empty() || missing.contains(name)) return nullptr;
    engine::Resources& resources = engine::Engine::Get().resources;
    for (const char* folder : ResourcesPath) {
        const std::string path = fmt::format("{}/{}", folder, name);
        // The first folder that has the name wins, so a template in both Pool and Skins is taken
        // from Pool.
        if (resources.Has(path)) return resources.Load<PoolEntity>(path);
    }
    missing.emplace(name);
    engine::LogWarning(fmt::format("There is no template {} to pool", name));
    return nullptr;
}

void PoolSystem::Release(PoolEntity* object) {
    // Without the test of IsOut(), a second release would park the object twice, and two later
    // fetches could return the same one.
    if (object && object->IsOut()) poolManager.Release(*object);
}

bool PoolSystem::IsPaused() const { return game && game->IsPaused(); }

}  // namespace presentation
