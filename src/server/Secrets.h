#pragma once

#include <string>
#include <string_view>

namespace server {

// Returns a random secret of 32 hexadecimal digits.
std::string MakeSecret();

// Hashes a password for storage. Passwords are random, so the cheapest hash settings are safe.
std::string HashPassword(std::string_view password);
bool IsPassword(std::string_view password, const std::string& hash);

// Hashes a token, which is stored and looked up by its hash.
std::string HashToken(std::string_view token);

}  // namespace server
