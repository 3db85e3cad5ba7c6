#pragma once

#include <cstdint>
#include <span>
#include <string>
#include <string_view>

namespace base {

// The bytes of a file, or only its first ones. Throws "Can't read PATH: reason".
std::string ReadFile(const std::string& path, size_t most = std::string::npos);
// To the begin of the memory, and gives that part. Throws, too, when there is no room for all.
std::string_view ReadFile(const std::string& path, std::span<uint8_t> memory);

// Replaces what the file held. Throws "Can't write PATH: reason", and then leaves no cut file behind.
void WriteFile(const std::string& path, std::string_view bytes);
void WriteFile(const std::string& path, std::span<const uint8_t> bytes);

}  // namespace base
