#pragma once

#include "engine/animation/Animator.h"
#include "engine/scene/Component.h"
#include "engine/scene/SceneObject.h"

// Lets the same animations look different each time. States of machines name the behaviours.
namespace presentation {

// Plays one of the idle animations once a visit, after a while.
class ActiveIdleRunner : public engine::StateBehaviour {
public:
    void OnEnter(engine::Animator& animator, int layer) override;
    void OnUpdate(engine::Animator& animator, int layer) override;

private:
    int maxAnimations = 1;
    // In lengths of the state's clip.
    float minTime = 0;
    float maxTime = 0;
    float currentTime = 0;
    bool canUseAnimator = false;
    bool isStarted = false;

    ENGINE_CLASS(ActiveIdleRunner, (engine::StateBehaviour), (maxAnimations, minTime, maxTime))
};

// Chooses how a unit strikes.
class AttackIndexRandomizer : public engine::StateBehaviour {
public:
    void OnEnter(engine::Animator& animator, int layer) override;

private:
    int maxAnimations = 1;

    ENGINE_CLASS(AttackIndexRandomizer, (engine::StateBehaviour), (maxAnimations))
};

// Chooses how it dies.
class DeathRandomizer : public engine::StateBehaviour {
public:
    void OnEnter(engine::Animator& animator, int layer) override;

private:
    int maxAnimations = 1;

    ENGINE_CLASS(DeathRandomizer, (engine::StateBehaviour), (maxAnimations))
};

// The same for a hero who is only looked at, outside battles. It can take over the pose of another.
class ActiveIdleComponent : public engine::Component {
public:
    void AnimateUpgrade();
    void AnimateUnlock();
    // From now on this one moves in its place.
    void PlaySyncAnimation(ActiveIdleComponent& other);

    void OnCreated() override { animator = GetSceneObject().FindComponent<engine::Animator>(); }
    void OnStart() override;
    void OnUpdate() override;

private:
    int maxAnimations = 1;
    // In seconds.
    float maxTime = 1;
    engine::Ref<engine::Animator> animator;
    float currentTime = 1;
    float timer = 0;
    bool canUseAnimator = false;

    ENGINE_CLASS(ActiveIdleComponent, (engine::Component),
                 (maxAnimations, maxTime, AnimateUpgrade, AnimateUnlock))
};

}  // namespace presentation
