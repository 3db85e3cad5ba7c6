#pragma once

#include <cstdint>
#include <string>

namespace engine {
class SceneObject;
}

namespace meta {

// Returns the localization term for a stage: a land of the campaign, or the tournament for the last stage.
std::string StageTerm(int32_t stage);
// Shows the picture that is named after the stage, "0" to "6", and hides the others.
void ShowStagePicture(engine::SceneObject& pictures, int32_t stage);

}  // namespace meta
