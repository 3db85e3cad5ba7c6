/*
 * Reads and writes whole files through C streams, which a unique_ptr closes if an exception leaves
 * early. Fail() takes the reason from errno, so it has to run before another call can change that.
 */
#include "base/files/Files.h"

#include <algorithm>
#include <cerrno>
#include <cstdio>
#include <cstring>
#include <filesystem>
#include <memory>
#include <stdexcept>

namespace base {

namespace {

using File = std::unique_ptr<std::FILE, int (*)(std::FILE*)>;

[[noreturn]] void Fail(const char* task, const std::string& path) {
    throw std::runtime_error("Can't " + (task + (' ' + path)) + ": " + std::strerror(errno));
}

}  // namespace

std::string ReadFile(const std::string& path, size_t most) {
    const File file(std::fopen(path.c_str(), "rb"), &std::fclose);
    if (!file) Fail("read", path);
    std::string bytes;
    // Reserve the memory if the size is known, which it isn't for a pipe.
    std::error_code isUnknown;
    if (const auto size = std::filesystem::file_size(path, isUnknown); !isUnknown)
        bytes.reserve(std::min<size_t>(size, most));
    char part[1 << 16];
    // The request shrinks to what is left of "most": for 70000, the first pass asks for 65536
    // bytes and, if it gets them, the second for 4464. Once nothing is left, fread() is asked for
    // 0 bytes and returns 0, which ends the loop like the end of the file does.
    while (const size_t length = std::fread(part, 1, std::min(sizeof(part), most - bytes.size()), file.get()))
        bytes.append(part, length);
    if (std::ferror(file.get())) Fail("read", path);
    return bytes;
}

std::string_view ReadFile(const std::string& path, std::span<uint8_t> memory) {
    const File file(std::fopen(path.c_str(), "rb"), &std::fclose);
    if (!file) Fail("read", path);
    const size_t length = std::fread(memory.data(), 1, memory.size(), file.get());
    if (std::ferror(file.get())) Fail("read", path);
    // A full buffer doesn't show whether the file ends there, so this tries one more byte.
    if (std::fgetc(file.get()) != EOF) throw std::runtime_error(path + " is larger than expected");
    return {reinterpret_cast<const char*>(memory.data()), length};
}

void WriteFile(const std::string& path, std::string_view bytes) {
    File file(std::fopen(path.c_str(), "wb"), &std::fclose);
    if (!file) Fail("write", path);
    const bool isWritten = std::fwrite(bytes.data(), 1, bytes.size(), file.get()) == bytes.size();
    // Check fclose(), too, because some systems only report a full disk there.
    if (std::fclose(file.release()) == 0 && isWritten) return;
    // The cleanup may change errno, which Fail() still needs. Only a regular file is removed, so a
    // device or pipe stays.
    const int reason = errno;
    if (std::error_code ignored; std::filesystem::is_regular_file(path, ignored))
        std::filesystem::remove(path, ignored);
    errno = reason;
    Fail("write", path);
}

void WriteFile(const std::string& path, std::span<const uint8_t> bytes) {
    WriteFile(path, std::string_view(reinterpret_cast<const char*>(bytes.data()), bytes.size()));
}

}  // namespace base
