#pragma once

#include <string>

#include "engine/core/Event.h"
#include "ui/dialogs/DialogSettings.h"

namespace engine {
class Camera;
}
namespace net {
class ProfileFullInfo;
}

namespace battle_host {

// The menus from which battles are started, and to which they return.
class IMainScreen {
public:
    virtual ~IMainScreen() = default;

    // The window with the player's gold, gems and stars.
    virtual void ShowResourceWindow(bool openButtonActive, bool interactable) = 0;
    virtual void HideResourceWindow(bool returnLayer, engine::Event<> complete, bool animate) = 0;
    virtual void AdjustResourcePanel(engine::Camera& camera, const ui::DialogSettings& settings) = 0;
    virtual void UpdateChestPanel() = 0;
    // The action runs once, when the player is back from the battle.
    virtual void SetActionAfterReturnFromGame(engine::Event<> action) = 0;
    // Reports a restart of the current battle to the analytics services.
    virtual void TrackRestart() = 0;
    virtual void ShowProfile(std::shared_ptr<net::ProfileFullInfo> profile) = 0;
    virtual void ShowClanBossScreen() = 0;
};

}  // namespace battle_host
