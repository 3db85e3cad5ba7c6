#pragma once

#include <string_view>

#include "Picture.h"

namespace art {

// A picture that shows a name, for what has no other.
Picture MakeLabel(std::string_view name, int size, Pixel frame);

}  // namespace art
