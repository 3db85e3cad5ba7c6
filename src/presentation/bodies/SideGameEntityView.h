#pragma once

#include "engine/scene/Billboard.h"
#include "presentation/bodies/AnimatorComponent.h"

namespace presentation {

// Shows the flat picture of a body in the colours of its team, facing left or right.
class SideGameEntityView : public GameEntityView {
public:
    // The name of the current pictures, in the colours of the team.
    const std::string& GetWorn() const { return worn; }
    // Sets the team of a body without a unit, which may still have the colours of its last unit.
    void WearColours(bool isPlayers);

    // Changes to other pictures, in the colours of the same team.
    void Wear(const std::string& newPictures);

    void OnCreated() override;
    void OnUpdate() override;

protected:
    void OnRegister() override;

private:
    void OnTurn(const battle::TurnEvent& event) { targetRef = event.targetRef; }
    void OnChangeTarget(const battle::ChangeTarget& event) { targetRef = event.targetRef; }
    void OnArbalesterTurn(const battle::ArbalesterTurnEvent& event);
    void OnStopTurn(const battle::StopTurnEvent&) { targetRef = {}; }
    void OnMove(const battle::MoveEvent& event);
    void OnGameRestored(const battle::GameRestoredEvent&);
    // The direction of the unit, which the body follows with a delay.
    glm::vec3 FindForward() const;
    // How far to the right the unit's target is. 0 if it is almost straight ahead or behind.
    float FindSide(std::string_view blow) const;

    engine::Ref<engine::Billboard> picture;
    engine::Ref<AnimatorComponent> animator;
    // The pictures for the player's side. The enemy's have the same names in the folder "enemy".
    std::string pictures;
    std::string worn;
    // The unit that this one fights.
    battle::EntityRef targetRef;

    ENGINE_CLASS(SideGameEntityView, (GameEntityView), (pictures))
};

}  // namespace presentation
