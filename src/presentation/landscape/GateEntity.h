#pragma once

#include "battle/stepping/QuestGame.h"
#include "battle/stepping/SimulationEvents.h"
#include "battle/stepping/Subscriptions.h"
#include "engine/animation/Animator.h"
#include "engine/scene/SceneObject.h"
#include "presentation/landscape/IStaticEnvironment.h"

namespace presentation {

// A gate across the path. It opens when the battle begins, or when the squad comes near.
class GateEntity : public engine::Component, public IStaticEnvironment {
public:
    enum class Gate { StartGate, EndGate };
    BOOST_DESCRIBE_NESTED_ENUM(Gate, StartGate, EndGate)

    void Init(battle::QuestGame& newGame) override;
    void Deactivate() override;
    std::string GetGuid() const override { return std::to_string(GetInstanceId()); }
    // Called by markers in the gate's animations. A marker contains the preset of the sound.
    void PlaySound(engine::AnimationEvent* marker);

    void OnCreated() override { animator = GetSceneObject().FindComponent<engine::Animator>(); }
    void OnUpdate() override;
    void OnDestroyed() override { subscriptions.Clear(); }

private:
    void OnPlayGame(const battle::PlayGameEvent&);
    void OnGamePause(const battle::GamePauseEvent& event);

    Gate currentGate = Gate::StartGate;
    // Seconds between two checks of the squad's distance.
    float timeStep = 1;
    float triggerDistance = 10;
    battle::Ptr<battle::QuestGame> game;
    bool active = false;
    // Whether a restored battle has looked for the squad.
    bool hasLooked = false;
    float currentTime = 0;
    engine::Ref<engine::Animator> animator;
    battle::Subscriptions subscriptions;

    ENGINE_CLASS(GateEntity, (engine::Component, IStaticEnvironment),
                 (currentGate, timeStep, triggerDistance, PlaySound))
};

}  // namespace presentation
