#pragma once

#include <string>

// Loads a scene. One that consists of screens alone is shown as the game would show them: over a landscape,
// with a stack for their dialogs, or as dialogs of that mode of the scene's file over the main screen. False
// when there is no such scene.
bool OpenOnStage(const std::string& scene, const std::string& mode);
