/*
 * Lays out a track along the z axis from the stored chunk numbers. GenerateBonusLevel puts down
 * two start pieces, the numbered chunks and an ending, all through Place, which finds a template
 * by name and makes a copy of it. Finally it announces the second start piece with
 * ChunkCreatedEvent.
 */
#include "presentation/landscape/CustomGameEnvironmentSystem.h"

#include <fmt/format.h>

#include "base/text/EnumNames.h"
#include "battle/levels/QuestInfo.h"
#include "engine/Engine.h"
#include "engine/core/Log.h"
#include "engine/resources/Resources.h"
#include "engine/scene/Transform.h"
#include "presentation/PresentationEvents.h"
#include "presentation/landscape/LevelBlock.h"

namespace presentation {
namespace {

constexpr float step = 25;

}  // namespace

void CustomGameEnvironmentSystem::GenerateBonusLevel() {
    const auto& chunks = game->QuestInfo->chunks;
    // A container with children means that the track is already built, so a second call adds
    // nothing.
    if (chunks.Count() == 0 || !parent || !parent->GetChildren().empty()) return;
    const battle::BiomeType biome = LevelBlock::GetBiomeByChunkName(chunks);
    Place(LevelBlock::GetStart0Name(biome), LevelBlock::startPosition1);
    engine::SceneObject* const start = Place(LevelBlock::GetStart1Name(biome), LevelBlock::startPosition2);
    float z = LevelBlock::startPosition2;
    for (const int32_t number : storage->Customlevel.generatedChunksNums) {
        // Advances even for a number out of range, which leaves a gap. If only -1 is invalid in 4,
        // -1, 2, the chunks stand 25 and 75 beyond the start, and the ending at 100.
        z += step;
        if (number >= 0 && number < chunks.Count()) Place(chunks[number]->chunkVisual, z);
    }
    // The road that is visible behind the last stretch is placed as a child of that stretch.
    if (engine::SceneObject* const last = Place(LevelBlock::GetLast0Name(biome), z + step))
        Place(fmt::format("{}Road2", base::EnumName(biome)), z + 2 * step, last);
    // The pointer is null if that template is missing, and CommonEnvironmentSystem ignores such an
    // event.
    game->Send(ChunkCreatedEvent{start});
}

engine::SceneObject* CustomGameEnvironmentSystem::Place(std::string_view name, float z,
                                                        engine::SceneObject* under) {
    engine::Resources& resources = engine::Engine::Get().resources;
    const std::string path = fmt::format("Environment/{}", name);
    // A missing template costs only its own piece, as the caller goes on with the rest.
    const auto* original = resources.Has(path) ? resources.Load<engine::SceneObject>(path) : nullptr;
    if (!original) {
        engine::LogWarning(fmt::format("There is no template {}", path));
        return nullptr;
    }
    engine::SceneObject& placed = engine::Instantiate(original, under ? under : parent.Get());
    placed.GetTransform().SetPosition({0, 0, z});
    return &placed;
}

void CustomGameEnvironmentSystem::Deactivate() { engine::Destroy(parent); }

}  // namespace presentation
