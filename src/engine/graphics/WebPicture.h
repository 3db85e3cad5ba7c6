#pragma once

#include "engine/graphics/Picture.h"

namespace engine {

// Reads a picture that comes from elsewhere. A few kilobytes can hold so many pixels that the game stands
// still: throws std::runtime_error for more than 1024 a side, too.
Picture DecodeWebPicture(std::string_view bytes);

}  // namespace engine
