#pragma once

#include <string>

// Loads a scene. If it consists only of screens, they are shown as in the game: over a landscape with a stack
// for their dialogs, or as dialogs over the main screen if the scene's file names their mode. Returns false
// if there is no such scene.
bool OpenOnStage(const std::string& scene, const std::string& mode);
