#pragma once

#include <vector>

#include "CharacterTable.h"

namespace characters {

// Throws TableError for a character that battles would accept, but that wouldn't work there. Reads the values
// as battles do, so battle::CharactersSettings must hold these characters.
void CheckRules(const std::vector<Character>& characters);

}  // namespace characters
