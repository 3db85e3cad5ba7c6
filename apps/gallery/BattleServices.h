#pragma once

#include "foundation/injection/IoCContainer.h"
#include "presentation/camera/VirtualCameraManager.h"

// Loads the data that battles need: the characters, and the lookup tables for fixed-point math.
void ReadCharacters();

// Registers what units and battle displays need in a scene: pools, effects, and stand-ins for the account.
std::shared_ptr<foundation::IoCContainer> StartBattleServices(presentation::VirtualCameraManager& camera);
