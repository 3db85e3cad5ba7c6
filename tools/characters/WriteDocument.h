#pragma once

#include <string>
#include <vector>

#include "CharacterTable.h"

namespace characters {

// The JSON text that battle::CharactersSettings reads.
std::string WriteDocument(const std::vector<Character>& characters);

}  // namespace characters
