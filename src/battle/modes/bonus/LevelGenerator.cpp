/*
 * Builds a bonus level from a seed. GenerateLevel() checks the sizes, lets ChooseChunks() pick the
 * sequence of chunks, then clones the units of each picked chunk to their place along Y, with a
 * strength that depends on the chunk's position in the level. One random generator feeds all the
 * pools, so a change in the order of draws changes the level.
 */
#include "battle/modes/bonus/LevelGenerator.h"

#include <set>
#include <stdexcept>
#include <vector>

#include "battle/modes/Constants.h"
#include "battle/stepping/SubtractiveRandom.h"

namespace battle {
namespace {

constexpr FP firstChunk = 12;

// A set of chunks that never draws the same one twice in a row, unless it is the only one.
class Pool {
public:
    void Add(std::shared_ptr<ChunkInfo> chunk) { chunks.push_back(std::move(chunk)); }
    bool IsEmpty() const { return chunks.empty(); }

    const std::shared_ptr<ChunkInfo>& Draw(SubtractiveRandom& random) {
        const auto count = static_cast<int32_t>(chunks.size());
        int32_t drawn;
        // A repeat is drawn again, which uses up another random number. Without the check of
        // count, a single chunk would keep the loop running forever from the second draw on.
        do drawn = random.Next(0, count);
        while (drawn == last && count > 1);
        last = drawn;
        return chunks[static_cast<size_t>(drawn)];
    }

private:
    std::vector<std::shared_ptr<ChunkInfo>> chunks;
    // Matches no index, so the first draw is unrestricted.
    int32_t last = -1;
};

// Returns indexes into questInfo.chunks. Equal chunks all have the index of the first one.
FastList<int32_t> ChooseChunks(const QuestInfo& questInfo, int32_t seed) {
    Pool plain, bonus, all;
    for (const auto& chunk : questInfo.chunks) {
        (chunk->isBonusChunk ? bonus : plain).Add(chunk);
        all.Add(chunk);
    }
    SubtractiveRandom random(seed);
    FastList<int32_t> chosen;
    for (int32_t i = 0; i < questInfo.GetLevelDistance(); i++) {
        // With a period of 3, i = 3 gives 4 % 4 = 0, so every fourth place is for a bonus chunk.
        const bool isPlain = (i + 1) % (questInfo.bonusChunkPeriod + 1) != 0;
        // Draw() needs a pool that isn't empty, so all chunks take part when there are no bonus
        // chunks, or no plain ones for a plain place.
        Pool& pool = bonus.IsEmpty() ? all : !isPlain ? bonus : plain.IsEmpty() ? all : plain;
        chosen.Add(questInfo.chunks.IndexOf(pool.Draw(random)));
    }
    return chosen;
}

}  // namespace

Customlevel Constants::GenerateLevel(const QuestInfo& questInfo, int32_t seed) {
    // Widened before the arithmetic, so that large counts can't overflow ahead of the check.
    const int64_t length = int64_t{questInfo.bonusChunksCount} * (int64_t{questInfo.bonusChunkPeriod} + 1);
    // Has to come before ChooseChunks(), where a period of -1 would make the divisor zero.
    if (questInfo.bonusChunkPeriod < 0 || length < 0 || length > Constants::MostChunks)
        throw std::invalid_argument("A bonus level can't have so many chunks");
    if (length > 0 && questInfo.chunks.Count() == 0)
        throw std::invalid_argument("A bonus level has no chunks");

    Customlevel level;
    level.generatedChunksNums = ChooseChunks(questInfo, seed);
    const FP startGain = FP(questInfo.difficulty) / FP::_100;
    const FP stepGain = FP(questInfo.difficultyByDistance) / FP::_100;
    std::set<std::string> grouped;
    FP place = firstChunk;
    int32_t step = 0;
    for (const int32_t number : level.generatedChunksNums) {
        const ChunkInfo& chunk = *questInfo.chunks[number];
        // Added before the units are placed, so the first chunk lies at 12 plus one step.
        place += ChunkDistanceStep;
        for (const auto& unit : chunk.entities) {
            const auto enemy = unit->Clone();
            enemy->position = enemy->position + FPVector2(0, place);
            // The first chunk has step 0 and gets no gain by distance. With a difficultyByDistance
            // of 10, the third gets 0.1 * 2 = 0.2.
            enemy->SetDPS(startGain, stepGain * step);
            enemy->SetHealthAmount(startGain, stepGain * step);
            // A chunk can be chosen more than once, and the clones of its units would otherwise
            // share their ids.
            enemy->NewGuid();
            level.enemiesConfigs.Add(enemy);
        }
        // These units keep their ids, so a chunk that is chosen again adds none of them twice.
        for (const auto& unit : chunk.entitiesInGroups)
            if (grouped.insert(unit->guid).second) level.entitiesInGroups.Add(unit->Clone());
        step++;
    }
    return level;
}

}  // namespace battle
