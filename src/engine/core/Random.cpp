#include "engine/core/Random.h"

#include <random>

namespace engine {

namespace {

std::mt19937& GetGenerator() {
    static std::mt19937 generator{std::random_device{}()};
    return generator;
}

}  // namespace

int RandomInt(int first, int end) {
    return end <= first ? first : std::uniform_int_distribution(first, end - 1)(GetGenerator());
}

float RandomFloat(float first, float last) {
    return first + (last - first) * std::uniform_real_distribution<float>()(GetGenerator());
}

void SetRandomSeed(unsigned seed) { GetGenerator().seed(seed); }

}  // namespace engine
