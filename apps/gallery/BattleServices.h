#pragma once

#include "foundation/injection/IoCContainer.h"
#include "presentation/camera/VirtualCameraManager.h"

// Loads the characters and the lookup tables that battles compute with.
void ReadCharacters();

// Registers the services that bodies and displays of battles need in a scene: pools, effects, and brokers
// that answer for a player without an account.
std::shared_ptr<foundation::IoCContainer> StartBattleServices(presentation::VirtualCameraManager& camera);
