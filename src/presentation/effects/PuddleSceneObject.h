#pragma once

#include "battle/stepping/QuestGame.h"
#include "presentation/effects/FXEntity.h"

namespace presentation {

class FXSystem;

// The swamp that slows a squad. Every few seconds it is moved to the squad's new position.
class PuddleSceneObject : public engine::Component {
public:
    void Show(battle::QuestGame& newGame);
    void Hide();
    void Destroy();

    void OnUpdate() override;

private:
    void ShowPuddle();

    engine::Ref<FXEntity> puddle, smoke;
    Fetched<FXEntity> currentPuddle;
    float currentAliveTime = 0;
    battle::Ptr<battle::QuestGame> game;
    battle::Ptr<FXSystem> system;

    ENGINE_CLASS(PuddleSceneObject, (engine::Component), (puddle, smoke))
};

}  // namespace presentation
