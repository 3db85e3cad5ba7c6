/*
 * Draws numbers from one of two separately seeded generators, which a flag selects.
 */
#include "engine/core/Random.h"

#include <random>

namespace engine {

namespace {

bool isForSounds = false;

std::mt19937& GetGenerator() {
    static std::mt19937 forPictures{std::random_device{}()}, forSounds{std::random_device{}()};
    return isForSounds ? forSounds : forPictures;
}

}  // namespace

int RandomInt(int first, int end) {
    // The distribution includes both bounds, hence end - 1: RandomInt(0, 3) gives 0, 1 or 2.
    return end <= first ? first : std::uniform_int_distribution(first, end - 1)(GetGenerator());
}

float RandomFloat(float first, float last) {
    return first + (last - first) * std::uniform_real_distribution<float>()(GetGenerator());
}

void SetRandomSeed(unsigned seed) {
    GetGenerator().seed(seed);
    // Switches GetGenerator() to the generator for sounds until the function returns, so the next
    // line seeds that one.
    const RandomForSounds sounds;
    GetGenerator().seed(seed);
}

RandomForSounds::RandomForSounds() { isForSounds = true; }
RandomForSounds::~RandomForSounds() { isForSounds = false; }

}  // namespace engine
