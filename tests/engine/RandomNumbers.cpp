#include <gtest/gtest.h>

#include "engine/core/Random.h"

namespace {

// Gives each test the same random numbers in every run, whatever ran before it. With --gtest_shuffle they
// depend on the printed seed.
class SeededRandom : public testing::EmptyTestEventListener {
    void OnTestStart(const testing::TestInfo&) override {
        engine::SetRandomSeed(static_cast<unsigned>(testing::UnitTest::GetInstance()->random_seed()));
    }
};

[[maybe_unused]] const bool isListening = [] {
    testing::UnitTest::GetInstance()->listeners().Append(new SeededRandom);
    return true;
}();

}  // namespace
