#pragma once

#include "base/serialization/Archive.h"
#include "battle/stepping/EcsRoles.h"
#include "battle/stepping/SubtractiveRandom.h"
#include "math/FastRandom.h"

namespace battle {

// The random numbers of a battle, in separate streams, so that the draws of one feature don't change the
// numbers of another. All but the visual stream are the same in every replay.
class RandomSystem : public IEcsSystem, public base::SerializableState {
public:
    RandomSystem(int32_t seed, int32_t gameSeed, int32_t battleSeed);

    int32_t GetPriority() const override { return Priority(SystemPriority::Low); }

    int32_t GameSeed;
    int32_t Seed;
    int32_t BattleSeed;

    // Integers range from "min" (or 0) to "max" - 1.

    // For generated levels.
    int32_t LevelRandomNext(int32_t max) { return levelRandom.Next(0, max); }
    int32_t LevelRandomNext(int32_t min, int32_t max) { return levelRandom.Next(min, max); }
    // For the choice of the next booster.
    int32_t BattleRandomNext(int32_t max) { return battleRandom.Next(0, max); }
    int32_t BattleRandomNext(int32_t min, int32_t max) { return battleRandom.Next(min, max); }
    // For talents, free spells and targets.
    int32_t GameRandomNext(int32_t min, int32_t max) { return gameRandom.Next(min, max); }
    // From 0 to 1, in steps of 0.01.
    FP GameRandomOneFP() { return FP(gameRandom.Next(0, 101)) / FP::_100; }

    // For units that jump or circle. From "min" to below "max"; an empty range gives 0 without a draw.
    FP GameAdditionalRandomNextFP(FP min, FP max) { return gameAdditionalRandom.GetRandom(min, max); }
    // Always returns 0, but draws a number, which changes the following ones.
    FP GameAdditionalRandomOneFP() { return gameAdditionalRandom.GetRandomOne(); }

    // For the presentation only: these numbers differ in every run, unless SetVisualSeed() is called.
    float VisualRandomNext(float min, float max);
    void SetVisualSeed(int32_t seed) { visualRandom = SubtractiveRandom(seed); }
    int32_t VisualRandomNext(int32_t min, int32_t max) { return visualRandom.Next(min, max); }

protected:
    void State(base::Archive& ar) override;

private:
    // A generator that counts its draws, because it is stored as a seed and a count.
    struct Stream {
        SubtractiveRandom random;
        int32_t used = 0;

        explicit Stream(int32_t seed, int32_t used = 0);
        int32_t Next(int32_t min, int32_t max) {
            used++;
            return random.Next(min, max);
        }
    };

    Stream levelRandom;
    Stream battleRandom;
    Stream gameRandom;
    math::FastRandom gameAdditionalRandom{42};
    SubtractiveRandom visualRandom;
};

}  // namespace battle
