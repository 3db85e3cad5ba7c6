/*
 * Saves and restores the seeded streams of a battle. State() stores seeds and draw counts; on
 * reading, it builds each counted stream anew and repeats its draws. The visual stream isn't
 * stored.
 */
#include "battle/stepping/RandomSystem.h"

#include <random>

#include "battle/combat/targeting/CommonExtensions.h"

namespace battle {
namespace {

// More than any battle draws. Loading a snapshot repeats all draws, so a larger count would freeze the game.
constexpr int32_t maxUsed = 1 << 24;

}  // namespace

RandomSystem::Stream::Stream(int32_t seed, int32_t used) : random(seed), used(used) {
    // Calls the generator directly, as the count is already set. With a count of 3, the next draw
    // is the fourth. This relies on a draw with limits advancing the generator just as far as
    // Next() does.
    for (int32_t i = 0; i < used; i++) random.Next();
}

RandomSystem::RandomSystem(int32_t seed, int32_t gameSeed, int32_t battleSeed)
    : GameSeed(gameSeed),
      Seed(seed),
      BattleSeed(battleSeed),
      levelRandom(seed),
      battleRandom(battleSeed),
      gameRandom(gameSeed),
      visualRandom(static_cast<int32_t>(std::random_device()())) {}

float RandomSystem::VisualRandomNext(float min, float max) {
    return CommonExtensions::NextFloat(visualRandom, min, max);
}

void RandomSystem::State(base::Archive& ar) {
    // The seeds must come before the loop, which copies them to rebuild the streams.
    ar(GameSeed, Seed, BattleSeed, gameAdditionalRandom);
    for (auto [stream, seed] :
         {std::pair(&levelRandom, Seed), {&battleRandom, BattleSeed}, {&gameRandom, GameSeed}}) {
        int32_t used = stream->used;
        ar(used);
        ar.Require(used >= 0 && used <= maxUsed, "A battle can't have drawn that many random numbers");
        if (ar.Reading()) *stream = Stream(seed, used);
    }
}

}  // namespace battle
