#pragma once

#include <map>
#include <memory>
#include <string>
#include <string_view>

#include "engine/text/FontFace.h"

namespace engine {

// The font files that this system has, by their names: "DejaVuSans.ttf"
// and its path. They are looked for once, in a few known folders.
const std::map<std::string, std::string, std::less<>>& GetSystemFonts();

// None when the system hasn't got it. A name is never part of a path.
std::shared_ptr<const FontFace> LoadSystemFont(std::string_view fileName);

}  // namespace engine
