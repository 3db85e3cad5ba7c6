#pragma once

#include "engine/scene/Billboard.h"
#include "presentation/bodies/AnimatorComponent.h"

namespace presentation {

// Shows a flat body from its side: in the colours of its team, and looking to the left or to the right.
class SideGameEntityView : public GameEntityView {
public:
    // In the colours of its team.
    const std::string& GetWorn() const { return worn; }
    // For a body without a unit, which may still wear those of its last one.
    void WearColours(bool isPlayers);

    // Other pictures, in the colours of the same team.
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
    // Where its unit looks. The body follows.
    glm::vec3 FindForward() const;
    // How far to its right lies what it looks at. 0 when that is hardly beside it.
    float FindSide(std::string_view blow) const;

    engine::Ref<engine::Billboard> picture;
    engine::Ref<AnimatorComponent> animator;
    // The pictures of the player's side. Another has those of the same name in "enemy".
    std::string pictures;
    std::string worn;
    // Whom it fights.
    battle::EntityRef targetRef;

    ENGINE_CLASS(SideGameEntityView, (GameEntityView), (pictures))
};

}  // namespace presentation
