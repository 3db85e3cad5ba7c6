/*
 * Connects a battle to the camera manager while the system is active. Initialize hands over the
 * game and subscribes the handlers, which forward their event to one manager call each. Deactivate
 * makes the manager forget the game, then drops the subscriptions.
 */
#include "presentation/camera/VirtualCameraSystem.h"

#include "presentation/camera/VirtualCameraManager.h"

namespace presentation {

VirtualCameraSystem::VirtualCameraSystem() { foundation::ObjectExtensions::Inject(*this); }

void VirtualCameraSystem::Initialize() {
    // Without a manager nothing is subscribed, which is why the handlers use it unchecked.
    if (!manager) return;
    // Attached before subscribing, so that the manager has its game when OnGameEnter makes it
    // choose the blends.
    manager->AttachGame(*game);
    battle::GameMediator& bus = game->Mediator();
    subscriptions.AddView<&VirtualCameraSystem::OnEnableCamera>(bus, this);
    subscriptions.AddView<&VirtualCameraSystem::OnShakeCamera>(bus, this);
    subscriptions.AddView<&VirtualCameraSystem::OnChangeCameraTarget>(bus, this);
    subscriptions.AddView<&VirtualCameraSystem::OnGameEnter>(bus, this);
    subscriptions.AddView<&VirtualCameraSystem::OnPlayGame>(bus, this);
}

void VirtualCameraSystem::Deactivate() {
    if (manager) manager->GameExit();
    subscriptions.Clear();
}

void VirtualCameraSystem::OnEnableCamera(const battle::EnableCameraEvent& event) {
    manager->EnableCamera(event.show);
}
void VirtualCameraSystem::OnShakeCamera(const ShakeCameraEvent&) { manager->ShakeCamera(); }
void VirtualCameraSystem::OnChangeCameraTarget(const ChangeCameraTargetEvent& event) {
    manager->ChangeCameraTarget(event.transform, event.time);
}
void VirtualCameraSystem::OnGameEnter(const battle::UI_GameEnterEvent&) { manager->GameEnter(); }
void VirtualCameraSystem::OnPlayGame(const battle::PlayGameEvent&) { manager->GameStarted(); }

}  // namespace presentation
