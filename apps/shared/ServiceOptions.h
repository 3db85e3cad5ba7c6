#pragma once

#include <cstdint>
#include <map>
#include <string>
#include <string_view>
#include <variant>

// The options of a server, and the variables for their values.
using ServiceOptions = std::map<std::string_view, std::variant<std::string*, uint16_t*>>;

// Reads options such as "--port 9182 --data FILE". Throws with a one-line message if something is wrong.
void ReadServiceOptions(int argc, char** argv, const ServiceOptions& options);
