#pragma once

#include "engine/animation/Animator.h"
#include "engine/scene/Component.h"
#include "engine/scene/SceneObject.h"

// Random choices between animations. State machines list these behaviours in their states.
namespace presentation {

// Plays a random idle animation after a delay, once each time the state is entered.
class ActiveIdleRunner : public engine::StateBehaviour {
public:
    void OnEnter(engine::Animator& animator, int layer) override;
    void OnUpdate(engine::Animator& animator, int layer) override;

private:
    int maxAnimations = 1;
    // The range of the delay, as a multiple of the clip's length.
    float minTime = 0;
    float maxTime = 0;
    float currentTime = 0;
    bool canUseAnimator = false;
    bool isStarted = false;

    ENGINE_CLASS(ActiveIdleRunner, (engine::StateBehaviour), (maxAnimations, minTime, maxTime))
};

// Chooses a random attack animation.
class AttackIndexRandomizer : public engine::StateBehaviour {
public:
    void OnEnter(engine::Animator& animator, int layer) override;

private:
    int maxAnimations = 1;

    ENGINE_CLASS(AttackIndexRandomizer, (engine::StateBehaviour), (maxAnimations))
};

// Chooses a random death animation.
class DeathRandomizer : public engine::StateBehaviour {
public:
    void OnEnter(engine::Animator& animator, int layer) override;

private:
    int maxAnimations = 1;

    ENGINE_CLASS(DeathRandomizer, (engine::StateBehaviour), (maxAnimations))
};

// Plays random idle animations of a hero outside battles, or continues those of another body.
class ActiveIdleComponent : public engine::Component {
public:
    void AnimateUpgrade();
    void AnimateUnlock();
    // Takes over the pose of another body, which then plays no more idle animations.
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
