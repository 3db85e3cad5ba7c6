/*
 * Turns events of the survival simulation into pooled stretches, separator lines and a finish
 * flag. Inject must come before Initialize, which subscribes the handlers and preloads the pools.
 * The start event lays two stretches, and later events append one stretch at a time while the
 * oldest is released. environment and pooledLines are queues with the oldest entry in front, so
 * the order of insertion decides what goes back to the pool. CompleteGame places the flag through
 * the same handler as the event.
 */
#include "presentation/landscape/SurvivalEnvironmentSystem.h"

#include <numbers>

#include "battle/levels/QuestInfo.h"
#include "battle/modes/Constants.h"
#include "battle/modes/survival/SurvivalDistanceSystem.h"
#include "engine/scene/Transform.h"
#include "foundation/components/TextRender.h"
#include "presentation/PresentationEvents.h"
#include "presentation/landscape/LevelBlock.h"
#include "presentation/pools/PoolSystem.h"

namespace presentation {

using battle::FPVector2;

namespace {

constexpr float halfStep = 12.5f;    // from the middle of a stretch to its end
constexpr float lineHeight = 0.02f;  // just above the ground
constexpr size_t mostLines = 2;
constexpr float secondsToFlag = 2;

}  // namespace

void SurvivalEnvironmentSystem::Inject(battle::Injector& inject) { inject(game, poolSystem, distanceSystem); }

void SurvivalEnvironmentSystem::Initialize() {
    battle::GameMediator& bus = game->Mediator();
    subscriptions.AddView<&SurvivalEnvironmentSystem::OnPlaceEvent>(bus, this);
    subscriptions.AddView<&SurvivalEnvironmentSystem::OnPlaceStartChunkEvent>(bus, this);
    subscriptions.AddView<&SurvivalEnvironmentSystem::OnPlaceFinishFlag>(bus, this);
    for (const char* name : {"LevelSeparator", "RollbackLevelSeparator"})
        poolSystem->Preload(name, mostLines + 1);
    poolSystem->Preload("FinishFlag", 1);
    for (const auto& chunk : game->QuestInfo->chunks) poolSystem->Preload(chunk->chunkVisual, 1);
}

void SurvivalEnvironmentSystem::Deactivate() {
    // Unsubscribing first keeps events from placing anything while the queues are emptied.
    subscriptions.Clear();
    while (!environment.empty()) ReleaseOldest(environment);
    while (!pooledLines.empty()) ReleaseOldest(pooledLines);
    poolSystem->Release(finishFlag.Get());
    finishFlag = {};
}

void SurvivalEnvironmentSystem::OnPlaceStartChunkEvent(const battle::PlaceStartChunkEvent& event) {
    const battle::BiomeType biome = LevelBlock::GetBiomeByChunkName(event.visual);
    // Names given by the event take precedence over the defaults of the biome.
    Place(environment, event.chunk0.empty() ? LevelBlock::GetStart0Name(biome) : event.chunk0,
          {0, 0, LevelBlock::startPosition1});
    PoolEntity* const second =
        Place(environment, event.chunk1.empty() ? LevelBlock::GetStart1Name(biome) : event.chunk1,
              {0, 0, LevelBlock::startPosition2});
    // The line lies at the end of the second stretch, at 12 + 12.5 = 24.5.
    PlaceSeparator("LevelSeparator", LevelBlock::startPosition2);
    // Only the second stretch is announced, and only if the pool had it.
    if (second) game->Send(ChunkCreatedEvent{&second->GetSceneObject()});
}

void SurvivalEnvironmentSystem::OnPlaceEvent(const battle::PlaceChunkEvent& event) {
    if (!event.chunkInfo) return;
    // The Y axis of the simulation is the z axis of the scene.
    const float z = event.position.Y.AsFloat();
    Place(environment, event.chunkInfo->chunkVisual, {0, 0, z});
    if (event.isLastChunk) {
        // Making room first keeps at most two lines after this event. The older line goes back to
        // the pool.
        if (pooledLines.size() >= mostLines) ReleaseOldest(pooledLines);
        PlaceSeparator(
            distanceSystem->IsRollback(event.checkpoint) ? "RollbackLevelSeparator" : "LevelSeparator", z);
    }
    // The first event releases nothing, so after the two starting stretches the track grows to
    // three. From then on, each event adds one and releases one, and the length stays at three.
    if (!std::exchange(firstPlace, false)) ReleaseOldest(environment);
}

// Returns null for an unknown name, so callers must check the result before using it.
PoolEntity* SurvivalEnvironmentSystem::Place(Line& line, std::string_view name, const glm::vec3& position) {
    PoolEntity* const placed = poolSystem->Fetch(name);
    // Add an entry even if there is no such stretch, otherwise the others would be released too early.
    line.emplace_back(placed);
    if (placed) placed->GetTransform().SetPosition(position);
    return placed;
}

void SurvivalEnvironmentSystem::PlaceSeparator(std::string_view name, float chunk) {
    // chunk is the middle of a stretch, and the line goes to its far end, raised so that it
    // doesn't coincide with the ground.
    Place(pooledLines, name, {0, lineHeight, chunk + halfStep});
}

void SurvivalEnvironmentSystem::ReleaseOldest(Line& line) {
    if (line.empty()) return;
    // The entry may be an empty placeholder from Place. It is removed all the same, so that the
    // count stays in step with the events.
    poolSystem->Release(line.front().Get());
    line.erase(line.begin());
}

void SurvivalEnvironmentSystem::OnPlaceFinishFlag(const battle::PlaceFinishFlagEvent& event) {
    foundation::DistanceRender::Instance().SetText(std::to_string(event.distance));
    // The previous flag goes back before another is fetched, so there is at most one, and a pool
    // of one is enough.
    poolSystem->Release(finishFlag.Get());
    finishFlag = poolSystem->Fetch<SurvivalFinishFlag>("FinishFlag");
    if (!finishFlag) return;
    engine::Transform& place = finishFlag->GetTransform();
    place.SetPosition({event.position.X.AsFloat(), 0, event.position.Y.AsFloat() + 1});
    // Half a turn around the vertical axis.
    place.SetRotation(glm::angleAxis(std::numbers::pi_v<float>, glm::vec3(0, 1, 0)));
    finishFlag->Start();
    // The event carries a pointer to the flag's transform, so this must follow the fetch and the
    // null check.
    game->Send(ChangeCameraTargetEvent{&place, secondsToFlag});
}

void SurvivalEnvironmentSystem::CompleteGame() {
    battle::GameFrame& frame = *game->CurrentFrame;
    for (const battle::EntityRef& hero : frame.Heroes)
        frame.Send(hero, battle::HeroSpellEffectEvent{.show = false, .fast = true, .index = 0});
    // Called directly instead of sending an event, so the flag is placed before this method
    // returns.
    OnPlaceFinishFlag({GetFlagPosition(), distanceSystem->CurrentDistanceInt()});
}

FPVector2 SurvivalEnvironmentSystem::GetFlagPosition() const {
    battle::GameFrame& frame = *game->CurrentFrame;
    const battle::EntityRef hero = battle::Constants::GetNearestToFinishHero(frame);
    // Without a valid hero, the position comes from the distance covered since the start, in the
    // middle of the track and shifted by ChunkOffset.
    if (!hero.IsValid())
        return FPVector2(0, distanceSystem->CurrentDistanceFP() - distanceSystem->StartDistance) +
               battle::Constants::ChunkOffset;
    // The flag isn't placed behind LastPosition: with a hero at 40 and a last position of 55, it
    // goes to 55.
    return {0, std::max(frame.GetGameEntity(hero)->GetPosition().Y, distanceSystem->LastPosition.Y)};
}

}  // namespace presentation
