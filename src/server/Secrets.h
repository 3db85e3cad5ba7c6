#pragma once

#include <string>
#include <string_view>

namespace server {

// A text that nobody can guess: 32 hexadecimal digits.
std::string MakeSecret();

// What is kept of a password. The passwords are random, so the cheapest setting is safe.
std::string HashPassword(std::string_view password);
bool IsPassword(std::string_view password, const std::string& hash);

// What a token is found by.
std::string HashToken(std::string_view token);

}  // namespace server
