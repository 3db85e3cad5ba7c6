#pragma once

#include <string>
#include <vector>

#include "engine/scene/WorldRenderer.h"
#include "foundation/audio/ClipPreset.h"
#include "presentation/PresentationEvents.h"
#include "presentation/bodies/PooledGameEntityView.h"

namespace presentation {

// The base for units that carry gold. When one dies, another object takes its place.
class GoldCarrierView : public PooledGameEntityView,
                        public IGameEntityViewPause,
                        public IGameEntityViewDeath {
public:
    void OnGamePause(bool paused) override;

protected:
    void OnRelease() override;
    void ShowDeath(const engine::Ref<engine::SceneObject>& original);

    engine::Ref<foundation::ClipPreset> soundHit;

private:
    engine::Ref<engine::WorldRenderer> currentMeshRenderer;
    engine::Ref<engine::SceneObject> currentDeathSceneObject;

    ENGINE_CLASS(GoldCarrierView, (PooledGameEntityView, IGameEntityViewPause, IGameEntityViewDeath),
                 (soundHit, currentMeshRenderer))
};

// The gold hero. Coins burst out of it when it is hit, and every fifth burst is a big one.
class GoldHeroGameEntityView : public GoldCarrierView {
public:
    void OnDeath() override;
    void OnLateRegister() override;

protected:
    void OnRegister() override;

private:
    void OnHit(const battle::HitEvent& event);
    void OnEntityDeath(const battle::EntityDeathEvent&);
    // Returns the element for the gold hero's look in this battle, or the last one if the list is shorter.
    template <class T>
    T OfSet(const std::vector<T>& sets) const;

    // Each list has an entry for every look of the gold hero.
    std::vector<engine::Ref<FXEntity>> smallGold, bigGold;
    std::vector<engine::Ref<engine::SceneObject>> deathTemplate;
    std::vector<std::string> pictures;
    engine::Ref<engine::SceneObject> goldSocket;
    int count = 0;
    int countStep = 5;
    double nextBurst = 0;

    ENGINE_CLASS(GoldHeroGameEntityView, (GoldCarrierView),
                 (smallGold, bigGold, deathTemplate, pictures, goldSocket, countStep))
};

// The gold runner, which drops gold when it is robbed.
class GoldRunnerGameEntityView : public GoldCarrierView {
public:
    void OnDeath() override;

protected:
    void OnRegister() override;
    void OnFetch() override;
    void OnRelease() override;

private:
    void OnStealGold(const battle::StealGoldAnimationEvent& event);
    void OnGoldChanged(const battle::GoldChangedEvent& event);

    engine::Ref<FXEntity> smallGold, bigGold, goldShineFx, bossAttackGoldFx;
    engine::Ref<engine::SceneObject> socket;
    engine::Ref<engine::SceneObject> deathTemplate;
    Fetched<FXEntity> currentFxGold;
    // Where the gold runner was at the last big burst of coins.
    glm::vec3 lastPosition{0};

    ENGINE_CLASS(GoldRunnerGameEntityView, (GoldCarrierView),
                 (smallGold, bigGold, goldShineFx, bossAttackGoldFx, socket, deathTemplate))
};

}  // namespace presentation
