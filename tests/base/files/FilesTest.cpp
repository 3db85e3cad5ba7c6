/*
 * Checks that files are written and read back whole, and that failures throw. A write that fails
 * halfway must not leave a partial file behind.
 */
#include "base/files/Files.h"

#include <gtest/gtest.h>
#include <sys/resource.h>

#include <csignal>
#include <filesystem>
#include <stdexcept>

namespace base {
namespace {

TEST(FilesTest, WritesWholeFilesOrNone) {
    const std::string path = testing::TempDir() + "/zelvan-file";
    const std::string bytes(100'000, '\0');
    WriteFile(path, bytes);
    EXPECT_TRUE(ReadFile(path) == bytes);

    // Limits the size of files, so that writing fails as on a full disk.
    signal(SIGXFSZ, SIG_IGN);
    rlimit before{};
    getrlimit(RLIMIT_FSIZE, &before);
    // Only the soft limit is lowered, so it can be raised again. With SIGXFSZ ignored, a write
    // beyond 4096 bytes fails instead of ending the process.
    const rlimit small{4096, before.rlim_max};
    setrlimit(RLIMIT_FSIZE, &small);
    EXPECT_THROW(WriteFile(path, bytes), std::runtime_error);
    // The limit holds for the whole process and would also hit later tests.
    setrlimit(RLIMIT_FSIZE, &before);
    EXPECT_FALSE(std::filesystem::exists(path));

    // This device opens normally but refuses every write for lack of space.
    EXPECT_THROW(WriteFile("/dev/full", "text"), std::runtime_error);
    EXPECT_THROW(ReadFile(path), std::runtime_error);
    EXPECT_THROW(ReadFile(testing::TempDir()), std::runtime_error);
}

}  // namespace
}  // namespace base
