#pragma once

#include <string>
#include <string_view>

namespace engine {

// Returns the id of a name, such as "_MainTex". Ids may differ the next time the program runs.
int GetNameId(std::string_view name);
const std::string& GetName(int id);

}  // namespace engine
