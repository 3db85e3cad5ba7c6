#pragma once

#include <string>

// Loads a scene. One that consists of screens alone is shown as the game would show them: over a landscape,
// with a stack for their dialogs, or as dialogs over the main screen when its file names a mode. False when
// there is no such scene.
bool OpenOnStage(const std::string& scene, const std::string& mode);
