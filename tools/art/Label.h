#pragma once

#include <string_view>

#include "Picture.h"

namespace art {

// Returns a picture that shows a name, in place of a missing one.
Picture MakeLabel(std::string_view name, int size, Pixel frame);

}  // namespace art
