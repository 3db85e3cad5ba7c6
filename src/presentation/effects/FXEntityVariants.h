#pragma once

#include "engine/animation/Animator.h"
#include "engine/particles/LineRenderer.h"
#include "engine/tweens/Tween.h"
#include "presentation/effects/BSpline.h"
#include "presentation/effects/FXEntity.h"

// Effects that start, move or end in a special way.
namespace presentation {

// An effect that ends with its animation, whose last state has the tag "end".
class FXEntityAnimatedInstant : public FXEntity {
public:
    void StartEmission() override { Begin("Appear"); }
    void StopEmission() override {}
    bool IsPlaying() const override { return isPlaying; }

    void OnCreated() override;
    void OnLateUpdate() override;
    void OnPoolRelease() override;

protected:
    void Begin(const char* state);

    engine::Ref<engine::Animator> animator;
    bool isPlaying = false;

    ENGINE_CLASS(FXEntityAnimatedInstant, (FXEntity))
};

// An effect that loops until it is stopped, and then plays its end animation.
class FXEntityAnimatedLoop : public FXEntityAnimatedInstant {
public:
    void StartEmission() override;
    void StopEmission() override;

private:
    bool stopping = false;

    ENGINE_CLASS(FXEntityAnimatedLoop, (FXEntityAnimatedInstant))
};

// A column that shrinks when it is stopped.
class FXEntityAnimatedKnightSpell : public FXEntityAnimatedInstant {
public:
    void StartEmission() override;
    void StopEmission() override { stopping = true; }

    void OnLateUpdate() override;
    void OnPoolRelease() override;

private:
    float endTime = 0.35f;
    glm::vec3 defaultScale{1.5f};
    glm::vec3 endScale{0, 1.5f, 0};
    float currentTime = 0;
    bool stopping = false;

    ENGINE_CLASS(FXEntityAnimatedKnightSpell, (FXEntityAnimatedInstant), (endTime, defaultScale, endScale))
};

// An effect that ends immediately when it is stopped, without waiting for its last particles.
class FxEntityFastEnd : public FXEntity {
public:
    void StartEmission() override;
    void StopEmission() override { isPlaying = false; }
    bool IsPlaying() const override { return isPlaying && FXEntity::IsPlaying(); }

private:
    bool isPlaying = false;

    ENGINE_CLASS(FxEntityFastEnd, (FXEntity))
};

// An effect that fades in and out. Its particles start when its object is activated.
class FxEntityWithAlpha : public FXEntity {
public:
    void StartEmission() override;
    void StopEmission() override;
    bool IsPlaying() const override { return isPlaying; }

    void OnCreated() override;
    void OnPoolFetch() override;
    void OnPoolRelease() override;

private:
    float GetAlpha() const;
    void SetAlpha(float value);
    engine::Tween FadeTo(float alpha);

    float animationTime = 0.35f;
    std::vector<engine::Ref<engine::WorldRenderer>> renderers;
    bool isPlaying = false;
    engine::Tween alphaFade;

    ENGINE_CLASS(FxEntityWithAlpha, (FXEntity), (animationTime))
};

// A curved beam between two moving ends.
class LineView : public engine::Component {
public:
    void Init(engine::Transform* newSource, engine::Transform* newTarget);
    void Show() { currentState = State::AnimationStart; }
    void Hide() { currentState = State::AnimationEnd; }
    void Reset();
    bool IsPlaying() const { return currentState != State::Nothing; }

    void OnCreated() override { Init(sourceRef.Get(), targetRef.Get()); }
    void OnUpdate() override;

private:
    enum class State { None, AnimationStart, Loop, AnimationEnd, Nothing };

    int UpdateCurve();
    void ShowPoints(int shown, int count);

    engine::Ref<engine::LineRenderer> lineRenderer;
    int pointsPerMeter = 4;
    float amplifier = 0.2f;
    // The directions in which the line leaves its ends, relative to the rotation of each end.
    glm::vec3 leftHandler{0};
    glm::vec3 rightHandler{0};
    engine::Ref<engine::Transform> sourceRef, targetRef;
    float startAnimationTime = 0.2f;
    float endAnimationTime = 0.2f;

    engine::Ref<engine::Transform> source, target;
    BSpline spline;
    State currentState = State::None;
    float currentTime = 0;

    ENGINE_CLASS(LineView, (engine::Component),
                 (lineRenderer, pointsPerMeter, amplifier, leftHandler, rightHandler, sourceRef, targetRef,
                  startAnimationTime, endAnimationTime))
};

class FXEntityWithLineRenderer : public FxEntityWithAlpha {
public:
    void Show(engine::Transform& source, engine::Transform& target);
    void StopEmission() override;
    bool IsPlaying() const override {
        return FxEntityWithAlpha::IsPlaying() && lineView && lineView->IsPlaying();
    }
    void OnPoolRelease() override;

private:
    engine::Ref<LineView> lineView;

    ENGINE_CLASS(FXEntityWithLineRenderer, (FxEntityWithAlpha), (lineView))
};

// A burst of coins. The battle screen then lets the coins fly to the gold counter.
class FXGoldEntity : public FXEntity {
public:
    engine::ParticleSystem* GetCoins() const { return coins.Get(); }

private:
    engine::Ref<engine::ParticleSystem> coins;

    ENGINE_CLASS(FXGoldEntity, (FXEntity), (coins))
};

// Stretches the trail of a rogue's leap, whose template is ten units long.
class FXRogueEffectHelper : public engine::Component {
public:
    void SetSpeed(float percent);

private:
    engine::Ref<engine::ParticleSystem> system;

    ENGINE_CLASS(FXRogueEffectHelper, (engine::Component), (system))
};

// An effect that moves in a straight line.
class FXVortexEntity : public FXEntity {
public:
    void Move(const glm::vec3& newDirection, float speed);

    void OnUpdate() override;
    void OnPoolFetch() override;
    void OnPoolRelease() override;

private:
    float moveSpeed = 0;
    glm::vec3 direction{0};
    bool isMoving = false;

    ENGINE_CLASS(FXVortexEntity, (FXEntity))
};

}  // namespace presentation
