#pragma once

#include <vector>

#include "CharacterTable.h"

namespace characters {

// Refuses a character that would quietly not work in a battle. Looks the values up as a battle does, so
// battle::CharactersSettings must hold these characters. Throws TableError.
void CheckRules(const std::vector<Character>& characters);

}  // namespace characters
