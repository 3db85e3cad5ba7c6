#pragma once

#include "engine/graphics/Picture.h"

namespace engine {

// Decodes a downloaded picture. Throws std::runtime_error also for more than 1024 pixels a side, because a
// few kilobytes can hold so many pixels that the game would freeze.
Picture DecodeWebPicture(std::string_view bytes);

}  // namespace engine
