#pragma once

#include <map>
#include <memory>
#include <string>
#include <string_view>

#include "engine/text/FontFace.h"

namespace engine {

// The paths of the system's font files by their names, such as "DejaVuSans.ttf". They are searched once, in a
// few known folders.
const std::map<std::string, std::string, std::less<>>& GetSystemFonts();

// Returns null when the system lacks the font. The name is only looked up, never used as a path.
std::shared_ptr<const FontFace> LoadSystemFont(std::string_view fileName);

}  // namespace engine
