#pragma once

#include <string>
#include <string_view>

namespace characters {

// Makes the JSON text that battle::CharactersSettings reads from the text of the table. Throws TableError.
std::string MakeDocument(std::string_view table);

}  // namespace characters
