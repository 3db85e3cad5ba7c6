#pragma once

#include <string_view>

#include "battle/characters/Configs.h"

namespace base {
class JsonValue;
class JsonWriter;
}  // namespace base

// Reads and writes lists of units in the JSON of levels.
namespace battle::ConfigLists {

// Leaves the list as it is when the document has no such array.
void Read(const base::JsonValue& document, std::string_view key, Configs& configs);
// Throws when the document has no such array.
Configs ReadRequired(const base::JsonValue& document, std::string_view key);
void Write(base::JsonWriter& writer, std::string_view key, const Configs& configs);

// Replaces ids of more than 8 characters by short ones that no unit in "all" has.
void ShortenIds(const Configs& configs, const Configs& all);

}  // namespace battle::ConfigLists
