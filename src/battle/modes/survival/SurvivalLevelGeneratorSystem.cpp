/*
 * Lays the level chunk by chunk ahead of the squad, drawing from a pool of unused chunks that is
 * refilled when nothing fits. Laying a chunk first opens a checkpoint if one is due, then chooses
 * the chunk, scales its enemies and announces it. A run that starts at a later checkpoint first
 * goes through the same steps silently, so counters, pool and biome are as if the squad had walked
 * there. After that, places count from the start of the run, and startDistance is subtracted from
 * checkpoint distances.
 */
#include "battle/modes/survival/SurvivalLevelGeneratorSystem.h"

#include <algorithm>
#include <set>
#include <stdexcept>
#include <utility>

#include "base/text/EnumNames.h"
#include "battle/modes/MobGenerateSystem.h"
#include "battle/modes/survival/SurvivalDistanceSystem.h"
#include "battle/stepping/QuestGame.h"
#include "battle/stepping/RandomSystem.h"

namespace battle {
namespace {

// The next chunk is placed when the squad is this close to GameFrame::Shift, the place for it.
constexpr FP offset = 10;
// The squared distance up to which a chunk counts as next to the line of a checkpoint.
constexpr FP fastRange = 225;

constexpr FP startStep = 12;
constexpr FP addOffset = 37;
// How far before a danger chunk the warning comes: for a chunk at Y 137, it is due at 82.
constexpr FPVector2 subOffsetVector(0, 55);
// The last checkpoint to start from, because squared distances overflow beyond 46,341 units.
constexpr int32_t farthestStart = 900;

}  // namespace

void SurvivalLevelGeneratorSystem::Inject(Injector& inject) {
    inject(game, randomSystem, distanceSystem, mobGenerateSystem);
}

void SurvivalLevelGeneratorSystem::LateInitialize() {
    // A restored run already has its state from State(), and generating again would overwrite it.
    if (game->Restored) return;
    Prepare();
    const int32_t start = distanceSystem->GetCurrentCheckpoint();
    if (start < 0 || start > farthestStart)
        throw std::invalid_argument("A run can't start at that checkpoint");
    // Chooses the biome and fills the candidate lists before ShowStart(), which takes a visual
    // from them.
    Begin();
    if (start == 0) {
        ShowStart({}, {});
    } else {
        Restore(start);
    }
}

void SurvivalLevelGeneratorSystem::Prepare() {
    chunks = game->QuestInfo->chunks;
    if (chunks.Count() > Constants::MostChunks)
        throw std::invalid_argument("A survival level can't have so many chunks");
    currentChunks = {};
    // The pool gets clones, so using it up leaves the full list in "chunks" intact for refills and
    // indexes.
    for (const auto& chunk : chunks) currentChunks.Add(chunk->Clone());
    currentCheckpoint = 0;
    bioms.Clear();
    flags.Clear();
    for (const auto& [biome, name] : base::EnumEntries<BiomeType>) {
        bioms.Add(biome);
        // Only ordinary chunks count, because they are the fallback wherever no first or last
        // chunk can be used. flags[i] belongs to bioms[i].
        flags.Add(std::ranges::any_of(chunks, [biome = biome](const auto& chunk) {
            return IsOfPlace(*chunk, ChunkPlace::Base) && IsOfBiome(*chunk, biome);
        }));
    }
    biomsCount = 0;
    for (const bool hasChunks : flags) biomsCount += hasChunks;
    // Without this check, ChooseBiome() would have to pick from an empty list.
    if (biomsCount == 0) throw std::invalid_argument("A survival level has no ordinary chunks");
}

// The biome has to be chosen first, because the candidates are filtered by it. The returned lists
// aren't needed here, only the fields that GetCandidates() fills.
void SurvivalLevelGeneratorSystem::Begin() {
    ChooseBiome();
    for (const ChunkPlace place : {ChunkPlace::First, ChunkPlace::Base, ChunkPlace::Last})
        GetCandidates(place);
}

void SurvivalLevelGeneratorSystem::Restore(int32_t checkpoint) {
    FP shift;
    // Each checkpoint takes two chunks, so a start at checkpoint 3 makes six passes. Each pass
    // replaces the enemies of the one before.
    for (int32_t pass = 0; pass < 2 * checkpoint; pass++, shift += Constants::ChunkDistanceStep)
        Lay(Pass::Silent, shift, false);
    // Only the enemies of the last chunk are created, so only warn if that one is dangerous.
    needToShowDanger = dangerChunkWas;
    ShowStart(VisualOf(lastChunk0), VisualOf(lastChunk1));
    // Set only after the passes, which measure from checkpoint 0. From now on, Lay() gets shifts
    // that count from the start of the run.
    startDistance = Constants::GetCheckpointDistanceFP(checkpoint);
}

void SurvivalLevelGeneratorSystem::Simulate(GameFrame& frame) {
    // With Shift at 50, the next chunk is laid once the squad reaches 40. At most one chunk is
    // laid per step.
    if (frame.SquadPosition().Z >= frame.Shift - offset) {
        Lay(Pass::Visible, frame.Shift, true);
        frame.Shift += Constants::ChunkDistanceStep;
    }
    WarnOfDanger();
}

void SurvivalLevelGeneratorSystem::WarnOfDanger() {
    if (!needToShowDanger || triggerPosition.Y > distanceSystem->Position.Y) return;
    // Cleared before sending, so that one danger chunk gives one warning.
    needToShowDanger = false;
    game->Send(GameTriggerEvent{GameTriggerEvent::danger});
}

void SurvivalLevelGeneratorSystem::Lay(Pass pass, FP shift, bool queued) {
    const FPVector2 place(0, startStep + Constants::ChunkDistanceStep + shift);
    // Has to come first, because the choice of the chunk and the strength of its enemies depend on
    // the checkpoint and biome set here.
    OpenCheckpoint(place.Y);
    // Both counters are updated first, because ChooseChunk() uses them.
    const bool isLast = IsNearLine(place, ChunkPlace::Last);
    // The first such place thus has number 1, and a chunk with period 3 fits the third and the
    // sixth.
    if (isLast) lastChunkCount++;
    const bool isFirst = IsNearLine(place, ChunkPlace::First);
    if (isFirst) firstChunkCount++;
    const int32_t number = ChooseChunk(isFirst, isLast);
    const std::shared_ptr<ChunkInfo> chunk = chunks[number];

    // Takes the chunk out of the pool, so that it isn't used again before a refill.
    currentChunks.Remove(chunk);
    lastChunk0 = std::exchange(lastChunk1, number);
    // Updated only after the choice, which still needs to know about the previous chunk.
    dangerChunkWas = chunk->isDangerChunk;
    if (dangerChunkWas) {
        needToShowDanger = true;
        triggerPosition = place - subOffsetVector;
    }

    const Configs enemies = GainEnemies(chunk->entities, place);
    if (queued) {
        mobGenerateSystem->AddEnemiesToQueue(enemies);
    } else {
        game->CurrentFrame->enemies = enemies;
    }
    if (pass == Pass::Visible) {
        // Moves the placed chunks back by one slot, and the oldest drops out.
        lastPlacedChunk = std::exchange(middleChunk, firstChunk);
        firstChunk = {chunk, place, isLast, currentCheckpoint};
        game->Send(firstChunk);
    }
    // Comes last, because it collects the groups from the fields updated above.
    KnowGroups();
}

void SurvivalLevelGeneratorSystem::OpenCheckpoint(FP place) {
    // The comparison is exact, so startStep, addOffset and the chunk step must fit together: with
    // a step of 25 and a shift of 0, the place is 12 + 25 = 37, which is addOffset. If they didn't
    // match, no checkpoint would open.
    if (place != Constants::GetCheckpointDistanceFP(currentCheckpoint) + addOffset - startDistance) return;
    // The first checkpoint keeps the biome of the start.
    if (currentCheckpoint > 0) ChooseBiome();
    currentCheckpoint++;
}

void SurvivalLevelGeneratorSystem::ChooseBiome() {
    FastList<BiomeType> choice(6);
    // Leaves out the current biome unless it is the only one with chunks, so two biomes alternate
    // and the choice is never empty.
    for (int32_t i = 0; i < bioms.Count(); i++)
        if (flags[i] && (biomsCount < 2 || bioms[i] != currentBiom)) choice.Add(bioms[i]);
    currentBiom = choice[randomSystem->LevelRandomNext(choice.Count())];
}

bool SurvivalLevelGeneratorSystem::IsNearLine(const FPVector2& place, ChunkPlace kind) const {
    // Checks the line behind and the line ahead, as a place can be close to either.
    for (const int32_t checkpoint : {currentCheckpoint - 1, currentCheckpoint}) {
        const FPVector2 line(
            0, Constants::GetCheckpointDistanceFP(checkpoint) + Constants::ChunkDistanceStep - startDistance);
        const bool isOnSide = kind == ChunkPlace::Last ? place.Y < line.Y : place.Y > line.Y;
        // The limit is exclusive: 12 units from the line give 144, which is near, while 15 give
        // 225, which isn't.
        if (isOnSide && FPVector2::DistanceSquared(place, line) < fastRange) return true;
    }
    return false;
}

int32_t SurvivalLevelGeneratorSystem::CountOf(ChunkPlace place) const {
    // Ordinary places aren't counted, and -1 makes the filter ignore the period.
    return place == ChunkPlace::Last ? lastChunkCount : place == ChunkPlace::First ? firstChunkCount : -1;
}

Chunks SurvivalLevelGeneratorSystem::GetCandidates(ChunkPlace place) {
    Chunks& list = place == ChunkPlace::Last    ? currentLastChunks
                   : place == ChunkPlace::First ? currentFirstChunks
                                                : currentBaseChunks;
    // ChunkInfo counts checkpoints from 0, currentCheckpoint from 1 as soon as there is a chunk.
    const int32_t checkpoint = lastChunk1 < 0 && currentCheckpoint == 0 ? 0 : currentCheckpoint - 1;
    list = SurvivalExtensions::FilterChunks(currentChunks, checkpoint, currentBiom, CountOf(place), place);
    if (list.Count() > 0) return list;
    // Refills the pool only when nothing fits. The second filter can still come back empty,
    // because a period may exclude the chunks just added.
    SurvivalExtensions::FillChunks(chunks, currentChunks, checkpoint, currentBiom, place);
    list = SurvivalExtensions::FilterChunks(currentChunks, checkpoint, currentBiom, CountOf(place), place);
    return list;
}

int32_t SurvivalLevelGeneratorSystem::ChooseChunk(bool isFirst, bool isLast) {
    const Chunks last = GetCandidates(ChunkPlace::Last);
    const Chunks first = GetCandidates(ChunkPlace::First);
    const Chunks base = GetCandidates(ChunkPlace::Base);
    int32_t chosen = -1;
    // A first chunk takes precedence over a last one. If danger rules out all special candidates,
    // the choice falls through to ordinary chunks.
    if (isFirst && first.Count() > 0) chosen = GetOptimalChunk(first);
    if (chosen < 0 && isLast && last.Count() > 0) chosen = GetOptimalChunk(last);
    if (chosen < 0) chosen = GetOptimalChunk(base);
    return chosen < 0 ? ChooseInNeed() : chosen;
}

// Chooses a chunk if no unused one fits. First allows used chunks, then a second danger chunk in a row, and
// then chunks of other checkpoints.
int32_t SurvivalLevelGeneratorSystem::ChooseInNeed() {
    // GetCandidates() refills only an empty list. Here the list may still hold danger chunks that
    // can't be taken now, so the used ones are added back explicitly.
    SurvivalExtensions::FillChunks(chunks, currentChunks, currentCheckpoint - 1, currentBiom,
                                   ChunkPlace::Base);
    const Chunks refilled = GetCandidates(ChunkPlace::Base);
    for (const bool takesDanger : {false, true})
        if (const int32_t chosen = GetOptimalChunk(refilled, takesDanger); chosen >= 0) return chosen;
    Chunks any;
    for (const auto& chunk : chunks)
        if (IsOfPlace(*chunk, ChunkPlace::Base) && IsOfBiome(*chunk, currentBiom)) any.Add(chunk);
    // This finds a chunk, because ChooseBiome() only picks biomes that have ordinary ones, and
    // danger no longer excludes any.
    return GetOptimalChunk(any, true);
}

int32_t SurvivalLevelGeneratorSystem::GetOptimalChunk(const Chunks& candidates, bool takesDanger) {
    indexes.FastClear();
    for (const auto& chunk : candidates) {
        if (dangerChunkWas && chunk->isDangerChunk && !takesDanger) continue;
        // Candidates can be clones from the pool, so this relies on IndexOf() matching a clone
        // with its original.
        indexes.Add(chunks.IndexOf(chunk));
    }
    if (indexes.Count() == 0) return -1;
    // Without randomizing, the first candidate is taken and no random number is drawn.
    return indexes[game->QuestInfo->randomizeChunks ? randomSystem->LevelRandomNext(0, indexes.Count()) : 0];
}

Configs SurvivalLevelGeneratorSystem::GainEnemies(const Configs& units, const FPVector2& place) const {
    // A difficulty of 150 becomes a factor of 1.5.
    const FP startGain = FP(game->QuestInfo->difficulty) / FP::_100;
    const auto gain = game->QuestInfo->GainValues(currentCheckpoint - 1);
    Configs enemies;
    for (const auto& unit : units) {
        // Works on a clone, because the chunk can be laid again and needs its original positions
        // and strength.
        const auto enemy = unit->Clone();
        enemy->position = enemy->position + place;
        enemy->SetDPSByDistance(startGain, gain.damage);
        enemy->SetHealthAmountByDistance(startGain, gain.health);
        // Gives each laid enemy its own identity, even if the same chunk is used twice.
        enemy->NewGuid();
        enemies.Add(enemy);
    }
    return enemies;
}

// Collects the groups of all chunks that the squad may still be in, because triggers can spawn them. Only
// uses stored fields, so that a restored run has the same groups.
void SurvivalLevelGeneratorSystem::KnowGroups() {
    std::vector<const ChunkInfo*> near;
    for (const int32_t number : {lastChunk0, lastChunk1})
        if (number >= 0) near.push_back(chunks[number].get());
    for (const PlaceChunkEvent* placed : {&lastPlacedChunk, &middleChunk, &firstChunk})
        if (placed->chunkInfo) near.push_back(placed->chunkInfo.get());

    Configs known;
    std::set<std::string> ids;
    for (const ChunkInfo* chunk : near)
        for (const auto& unit : chunk->entitiesInGroups)
            if (ids.insert(unit->guid).second) known.Add(unit->Clone());
    game->QuestInfo->entitiesInGroups = known;
}

std::string_view SurvivalLevelGeneratorSystem::VisualOf(int32_t chunk) const {
    // A negative index means that no such chunk has been laid yet, and gives an empty visual.
    return chunk < 0 ? std::string_view() : chunks[chunk]->chunkVisual;
}

std::string_view SurvivalLevelGeneratorSystem::GetAnyChunkVisual() const {
    for (const Chunks* list : {&currentBaseChunks, &currentFirstChunks, &currentLastChunks, &currentChunks})
        if (list->Count() > 0) return (*list)[0]->chunkVisual;
    return {};
}

void SurvivalLevelGeneratorSystem::ShowStart(std::string_view chunk0, std::string_view chunk1) {
    game->Send(PlaceStartChunkEvent{GetAnyChunkVisual(), chunk0, chunk1});
}

// Sends the stored chunks again from oldest to newest, the order in which they were laid. Empty
// slots are skipped.
void SurvivalLevelGeneratorSystem::RestoreVisual() {
    for (const PlaceChunkEvent* placed : {&lastPlacedChunk, &middleChunk, &firstChunk})
        if (placed->chunkInfo) game->Send(*placed);
}

void SurvivalLevelGeneratorSystem::State(base::Archive& ar) {
    ar(needToShowDanger, dangerChunkWas, triggerPosition, startDistance, currentBiom, currentCheckpoint,
       lastChunk0, lastChunk1, biomsCount, lastChunkCount, firstChunkCount, bioms, flags, indexes,
       currentBaseChunks, currentLastChunks, currentFirstChunks, currentChunks, chunks);
    for (PlaceChunkEvent* placed : {&firstChunk, &lastPlacedChunk, &middleChunk}) {
        // When reading, the archive replaces this value, so a slot is read only if it was filled
        // when saved.
        bool isSet = placed->chunkInfo != nullptr;
        ar(isSet);
        if (ar.Reading()) *placed = {};
        if (isSet) ar(*placed);
    }
    if (!ar.Reading()) return;
    const int32_t count = chunks.Count();
    // Has to come before KnowGroups(), which uses these indexes on "chunks". Negative ones are
    // allowed, as they mean no chunk.
    ar.Require(bioms.Count() == flags.Count() && lastChunk0 < count && lastChunk1 < count,
               "A survival run refers to missing chunks or biomes");
    for (const Chunks* list : {&currentChunks, &chunks})
        for (const auto& chunk : *list) ar.Require(chunk != nullptr, "A survival run's chunk is missing");
    // The known groups aren't part of this state, so they are rebuilt from the fields just read.
    KnowGroups();
}

}  // namespace battle
