/*
 * Reads and writes whole files as bytes, and turns failures into exceptions with one line of text.
 */
#pragma once

#include <fmt/format.h>

#include <filesystem>
#include <fstream>
#include <iterator>
#include <stdexcept>
#include <string>

// Ends the program with one line.
template <class... Arguments>
[[noreturn]] void Fail(fmt::format_string<Arguments...> text, Arguments&&... arguments) {
    throw std::runtime_error(fmt::format(text, std::forward<Arguments>(arguments)...));
}

inline std::string ReadFile(const std::string& path) {
    std::ifstream file(path, std::ios::binary);
    // Opening a directory can succeed on Linux, so it needs a check of its own.
    if (!file || std::filesystem::is_directory(path)) Fail("Can't read {}", path);
    return {std::istreambuf_iterator<char>(file), {}};
}

template <class Bytes>
void WriteFile(const std::string& path, const Bytes& bytes) {
    std::ofstream file(path, std::ios::binary);
    file.write(reinterpret_cast<const char*>(bytes.data()), static_cast<std::streamsize>(bytes.size()));
    // Flushing brings out errors in bytes still buffered. A failed open or write shows here too.
    if (!file.flush()) Fail("Can't write {}", path);
}
