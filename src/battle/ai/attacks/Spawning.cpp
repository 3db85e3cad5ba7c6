/*
 * Creates units on behalf of another unit in two stages. MakeChild() prepares a configuration from
 * the maker's level, place and facing, and SpawnChild() turns it into an entity, so changes by the
 * caller belong between the two.
 */
#include "battle/ai/attacks/Spawning.h"

#include "battle/characters/CharactersSettings.h"
#include "battle/world/GameFrame.h"

namespace battle {

std::shared_ptr<EntityConfig> MakeChild(GameFrame& frame, const EntityRef& maker, std::string_view name,
                                        const FPVector2& direction, FP distance) {
    auto child = std::make_shared<EntityConfig>(name, frame.GetConfig(maker)->level, std::string_view());
    child->NewGuid();
    const GameEntity& unit = *frame.GetGameEntity(maker);
    // The distance is exact only for a direction of length 1. From (2, 3), direction (0, 1) and
    // distance 4 lead to (2, 7).
    child->position = unit.GetPosition() + direction * distance;
    // EntityConfig::rotation contains the facing with X and Y swapped.
    const FPVector2 forward = unit.GetForward();
    child->rotation = {forward.Y, forward.X};
    return child;
}

int32_t GetSpawnLevel(const EntityConfig& maker) {
    const int32_t level = maker.GetIntValue(Parameter::spawn_entity_level, -1);
    // Any negative level means the maker's own, while 0 counts as a configured level.
    return level < 0 ? maker.level : level;
}

bool IsCharacter(std::string_view name) {
    return CharactersSettings::GetCharacterSettings(name) ||
           CharactersSettings::GetLocalCharacterSettings(name);
}

EntityRef SpawnChild(GameFrame& frame, const EntityRef& maker, const std::shared_ptr<EntityConfig>& child) {
    if (!IsCharacter(child->GetName())) return {};
    const auto unit = frame.CreateEntity(child, frame.GetGameEntity(maker)->AgentController, {});
    return unit ? unit->entity.entityRef : EntityRef{};
}

}  // namespace battle
