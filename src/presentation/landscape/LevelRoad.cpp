/*
 * Lays copies of the chunk templates in a row along z, repeating them until the road reaches past
 * the level's end, and then adds the gate.
 */
#include "presentation/landscape/LevelRoad.h"

#include <algorithm>

#include "battle/levels/QuestInfo.h"
#include "engine/scene/Transform.h"
#include "engine/types/DefineType.h"
#include "presentation/PresentationEvents.h"

namespace presentation {

ENGINE_TYPE(LevelRoad);

namespace {

constexpr float firstChunk = -13;
constexpr float roadStep = 25;
constexpr float beyondTheEnd = 65;

}  // namespace

void LevelRoad::Init(battle::QuestGame& game) {
    Lay(game.QuestInfo->levelDistance.AsFloat());
    // The gate is the last entry of laid, so it is announced like the stretches.
    for (const auto& chunk : laid) game.Send(ChunkCreatedEvent{chunk});
}

void LevelRoad::Lay(float distance) {
    // A road that was already laid stays as it is, so a second call neither doubles nor extends
    // it.
    if (!laid.empty() || chunks.empty()) return;
    const float end = std::max(distance, least);
    // z is the middle of a stretch. With an end of 60, stretches are laid at -13, 12 and so on up
    // to 137, because 137 - 12.5 is still below 125.
    for (float z = firstChunk; z - roadStep / 2 < end + beyondTheEnd; z += roadStep) {
        const auto& original = chunks[laid.size() % chunks.size()];
        laid.emplace_back(&engine::Instantiate(original, &GetSceneObject()));
        laid.back()->GetTransform().SetLocalPosition({0, 0, z});
    }
    if (gate) {
        laid.emplace_back(&engine::Instantiate(gate, &GetSceneObject()));
        laid.back()->GetTransform().SetLocalPosition({0, 0, end});
    }
}

}  // namespace presentation
