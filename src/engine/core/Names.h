#pragma once

#include <string>
#include <string_view>

namespace engine {

// Returns a number that identifies a name, such as that of a shader's property, until the program ends.
int GetNameId(std::string_view name);
const std::string& GetName(int id);

}  // namespace engine
