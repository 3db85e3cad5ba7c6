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

// Bodies, effects and whatever else a battle shows, taken from pools by the names of their templates. There
// is one for the whole client; each battle starts with empty pools, unless it starts over in place.
class PoolSystem : public battle::IEcsSystem, public battle::IEcsDeactivateSystem {
public:
    static constexpr std::string_view PoolName = "GamePool";

    PoolSystem();

    void Initialize(FXSystem& fxSystem) { poolManager.Initialize(*this, fxSystem); }
    PoolSystem& AttachToGame(battle::QuestGame& game);
    void Deactivate() override;
    void Unload();

    // Makes a pool of so many objects, if there is none of the template's name.
    void Register(PoolEntity* original, size_t count);
    bool Contains(std::string_view name) const { return poolManager.Contains(name); }
    // Has objects ready for a name that will be asked for, if it has a template.
    void Preload(std::string_view name, size_t count);
    // None for a name that has no template.
    PoolEntity* Fetch(std::string_view name);
    // The same for a template whose object is of a certain kind. One of another kind goes back.
    template <class T>
    T* Fetch(std::string_view name) {
        PoolEntity* const fetched = Fetch(name);
        if (!fetched) return nullptr;
        if (T* const wanted = engine::As<T>(fetched)) return wanted;
        Release(fetched);
        return nullptr;
    }
    // Nothing happens when it isn't out.
    void Release(PoolEntity* object);

    // Empty between battles.
    battle::Ptr<battle::QuestGame> GetGame() const { return game; }
    bool IsPaused() const;
    size_t GetCount() const { return poolManager.GetCount(); }

    // Set before a battle is made anew in place: the pools stay as they are.
    bool Restarted = false;

private:
    PoolEntity* FindTemplate(std::string_view name);

    engine::Ref<engine::SceneObject> currentParent;
    PoolManager<PoolEntity> poolManager;
    battle::Ptr<battle::QuestGame> game;
    // Names without a template, each told once.
    std::set<std::string, std::less<>> missing;
};

}  // namespace presentation
