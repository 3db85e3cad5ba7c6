#pragma once

#include <cstdint>
#include <map>
#include <string>
#include <string_view>
#include <variant>

// The options of a program that answers others, and where their values go.
using ServiceOptions = std::map<std::string_view, std::variant<std::string*, uint16_t*>>;

// Reads "--port 9182 --data FILE". Throws with one line that says what is wrong.
void ReadServiceOptions(int argc, char** argv, const ServiceOptions& options);
