#pragma once

#include <cstdint>
#include <span>
#include <string>
#include <string_view>

namespace base {

// Returns the bytes of a file, but no more than "most". Throws "Can't read PATH: reason".
std::string ReadFile(const std::string& path, size_t most = std::string::npos);
// Reads a file into "memory" and returns the filled part. Throws if the file is unreadable or too long.
std::string_view ReadFile(const std::string& path, std::span<uint8_t> memory);

// Replaces the content of a file. Throws "Can't write PATH: reason", and then leaves no truncated file.
void WriteFile(const std::string& path, std::string_view bytes);
void WriteFile(const std::string& path, std::span<const uint8_t> bytes);

}  // namespace base
