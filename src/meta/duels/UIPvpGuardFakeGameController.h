#pragma once

#include "battle_ui/HubSubscriptions.h"
#include "battle_ui/arrangement/CharacterAlignmentManager.h"
#include "battle_ui/arrangement/IPositionSaver.h"
#include "foundation/battle/GlobalEvents.h"
#include "foundation/battle/IGamePlayer.h"
#include "foundation/injection/IoCContainer.h"
#include "presentation/camera/VirtualCameraManager.h"
#include "ui/controls/UIControl.h"
#include "ui/controls/UITween.h"

namespace meta {

// Lets the player arrange the squad that defends against other players, in an arena without a battle.
class UIPvpGuardFakeGameController : public ui::UIControl {
public:
    void SavePositions();
    void UIReturnToMapClick();

    void OnCreated() override;
    void OnStart() override;
    void OnDestroyed() override;

private:
    void HandleGameEnter();
    void HandleGamePrepare();
    void HandleGameExit();
    // Runs the action with the slot of the defending squad selected, then selects the previous slot again.
    template <class Action>
    void WithDefence(const Action& action);

    std::shared_ptr<foundation::GlobalEvents> globalEvents;
    std::shared_ptr<battle_ui::IPositionSaver> positionSaver;
    std::shared_ptr<presentation::VirtualCameraManager> cameraManager;
    std::shared_ptr<foundation::IGamePlayer> gamePlayer;
    INJECTED(globalEvents, positionSaver, cameraManager, gamePlayer)
    battle_ui::HubSubscriptions hub;

    engine::Ref<battle_ui::CharacterAlignmentManager> characterAlignmentManager;
    engine::Ref<ui::UITween> exitTween;

    ENGINE_CLASS(UIPvpGuardFakeGameController, (ui::UIControl),
                 (characterAlignmentManager, exitTween, SavePositions, UIReturnToMapClick))
};

}  // namespace meta
