#pragma once

#include <cstdint>
#include <string>

namespace engine {
class SceneObject;
}

namespace meta {

// The first stages are named after the lands of the campaign; the last one is the seasons'.
std::string StageTerm(int32_t stage);
// Of pictures that are named by their stages, "0" to "6", only that of one is seen.
void ShowStagePicture(engine::SceneObject& pictures, int32_t stage);

}  // namespace meta
