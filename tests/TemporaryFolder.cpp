#include <gtest/gtest.h>

#include <cstdlib>
#include <filesystem>
#include <stdexcept>
#include <string>

namespace {

// Gives each test program its own folder for temporary files, because others may run at the same time.
class TemporaryFolder : public testing::EmptyTestEventListener {
    void OnTestProgramStart(const testing::UnitTest&) override {
        path = std::filesystem::temp_directory_path() / "zelvan-tests-XXXXXX";
        if (!mkdtemp(path.data())) throw std::runtime_error("Can't create " + path);
        setenv("TMPDIR", path.c_str(), 1);
    }
    void OnTestProgramEnd(const testing::UnitTest&) override {
        std::error_code ignored;
        std::filesystem::remove_all(path, ignored);
    }

    std::string path;
};

[[maybe_unused]] const bool isListening = [] {
    testing::UnitTest::GetInstance()->listeners().Append(new TemporaryFolder);
    return true;
}();

}  // namespace
