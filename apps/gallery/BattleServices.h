#pragma once

#include "foundation/injection/IoCContainer.h"
#include "presentation/camera/VirtualCameraManager.h"

// What a battle computes with.
void ReadCharacters();

// Whatever the bodies and displays of battles need of the program, for a scene of the gallery: the
// characters, their bodies, pools for them, and answers of a player without an account.
std::shared_ptr<foundation::IoCContainer> StartBattleServices(presentation::VirtualCameraManager& camera);
