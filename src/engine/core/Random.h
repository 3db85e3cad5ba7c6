#pragma once

namespace engine {

// A uniformly random whole number from first up to, but not including, end; first when the range is empty.
int RandomInt(int first, int end);
// A uniformly random number from first to last.
float RandomFloat(float first = 0, float last = 1);
// The same numbers follow again: for pictures and sounds that are compared.
void SetRandomSeed(unsigned seed);

// While one exists, numbers come from a row of their own: a sound more or less never changes what is seen.
class RandomForSounds {
public:
    RandomForSounds();
    ~RandomForSounds();
};

}  // namespace engine
