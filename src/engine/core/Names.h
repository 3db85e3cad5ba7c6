#pragma once

#include <string>
#include <string_view>

namespace engine {

// A number for a name, the same all run: of a shader's property, or of an animator's parameter.
int GetNameId(std::string_view name);
const std::string& GetName(int id);

}  // namespace engine
