#pragma once

#include <string>

// Loads a scene, or returns false if it doesn't exist. If it consists only of screens, these are shown over a
// landscape, or as dialogs over the main screen if "mode" names a DialogMode.
bool OpenOnStage(const std::string& scene, const std::string& mode);
