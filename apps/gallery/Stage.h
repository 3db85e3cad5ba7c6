#pragma once

#include <optional>
#include <string>

#include "ui/dialogs/DialogSettings.h"

// Loads a scene. One that consists of screens alone is shown as the game would show them: over a landscape,
// with a stack for their dialogs, or as dialogs of that mode over the main screen. False when there is no
// such scene.
bool OpenOnStage(const std::string& scene, std::optional<ui::DialogMode> mode);
