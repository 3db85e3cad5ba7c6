#pragma once

#include <set>
#include <string>
#include <string_view>

#include "battle/stepping/EcsRoles.h"
#include "battle/world/Ptr.h"
#include "presentation/pools/PoolEntity.h"
#include "presentation/pools/PoolManager.h"

namespace battle {
class GameMediator;
class QuestGame;
}  // namespace battle

namespace presentation {

// The pools of everything that a battle shows, by the names of the templates. One instance for the whole
// client. Each battle starts with empty pools, unless it is a restart.
class PoolSystem : public battle::IEcsSystem, public battle::IEcsDeactivateSystem {
public:
    static constexpr std::string_view PoolName = "GamePool";

    PoolSystem();

    void Initialize(FXSystem& fxSystem) { poolManager.Initialize(*this, fxSystem); }
    PoolSystem& AttachToGame(battle::QuestGame& game);
    void Deactivate() override;
    void Unload();

    // Creates a pool with this many objects, unless the template has one already.
    void Register(PoolEntity* original, size_t count);
    bool Contains(std::string_view name) const { return poolManager.Contains(name); }
    // Fills the pool of a template up to this many objects. Does nothing if there is no such template.
    void Preload(std::string_view name, size_t count);
    // Null if there is no template of this name.
    PoolEntity* Fetch(std::string_view name);
    // Fetches an object of type T. If the template has another type, returns null.
    template <class T>
    T* Fetch(std::string_view name) {
        PoolEntity* const fetched = Fetch(name);
        if (!fetched) return nullptr;
        if (T* const wanted = engine::As<T>(fetched)) return wanted;
        Release(fetched);
        return nullptr;
    }
    // Does nothing if the object is null or not in use.
    void Release(PoolEntity* object);

    // Null between battles.
    battle::Ptr<battle::QuestGame> GetGame() const { return game; }
    bool IsPaused() const;
    size_t GetCount() const { return poolManager.GetCount(); }

    // Set before a battle is restarted, so that the pools are kept.
    bool Restarted = false;

private:
    PoolEntity* FindTemplate(std::string_view name);

    engine::Ref<engine::SceneObject> currentParent;
    PoolManager<PoolEntity> poolManager;
    battle::Ptr<battle::QuestGame> game;
    // Names without a template, each of which is logged only once.
    std::set<std::string, std::less<>> missing;
};

}  // namespace presentation
