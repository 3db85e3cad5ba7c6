#pragma once

namespace engine {

// Returns a random integer from "first" up to, but not including, "end"; "first" if the range is empty.
int RandomInt(int first, int end);
// Returns a random number from "first" to "last".
float RandomFloat(float first = 0, float last = 1);
// Restarts the random numbers from a seed, so that pictures and sounds of two runs can be compared.
void SetRandomSeed(unsigned seed);

// While an instance exists, numbers come from another generator, so that sounds don't affect graphics.
class RandomForSounds {
public:
    RandomForSounds();
    ~RandomForSounds();
};

}  // namespace engine
