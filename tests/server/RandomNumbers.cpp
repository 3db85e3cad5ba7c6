#include <gtest/gtest.h>
#include <sodium.h>

#include <random>

namespace server {
namespace {

std::mt19937 numbers;

uint32_t DrawNumber() { return static_cast<uint32_t>(numbers()); }
void DrawBytes(void* const bytes, const size_t size) {
    for (size_t i = 0; i < size; i++) static_cast<uint8_t*>(bytes)[i] = static_cast<uint8_t>(numbers());
}

// Gives each test's servers the same random numbers in every run, whatever ran before it. With
// --gtest_shuffle they depend on the printed seed.
class SeededServers : public testing::EmptyTestEventListener {
    void OnTestProgramStart(const testing::UnitTest&) override {
        static randombytes_implementation seeded{.implementation_name = [] { return "seeded"; },
                                                 .random = DrawNumber,
                                                 .stir = nullptr,
                                                 .uniform = nullptr,
                                                 .buf = DrawBytes,
                                                 .close = nullptr};
        randombytes_set_implementation(&seeded);
    }
    void OnTestStart(const testing::TestInfo&) override {
        numbers.seed(static_cast<unsigned>(testing::UnitTest::GetInstance()->random_seed()));
    }
};

[[maybe_unused]] const bool isListening = [] {
    testing::UnitTest::GetInstance()->listeners().Append(new SeededServers);
    return true;
}();

}  // namespace
}  // namespace server
