#include "battle/ai/attacks/Spawning.h"

#include "battle/characters/CharactersSettings.h"
#include "battle/world/GameFrame.h"

namespace battle {

std::shared_ptr<EntityConfig> MakeChild(GameFrame& frame, const EntityRef& maker, std::string_view name,
                                        const FPVector2& direction, FP distance) {
    auto child = std::make_shared<EntityConfig>(name, frame.GetConfig(maker)->level, std::string_view());
    child->NewGuid();
    const GameEntity& unit = *frame.GetGameEntity(maker);
    child->position = unit.GetPosition() + direction * distance;
    // A configuration holds a facing with its two components swapped.
    const FPVector2 forward = unit.GetForward();
    child->rotation = {forward.Y, forward.X};
    return child;
}

EntityRef SpawnChild(GameFrame& frame, const EntityRef& maker, const std::shared_ptr<EntityConfig>& child) {
    const std::string& name = child->GetName();
    if (!CharactersSettings::GetCharacterSettings(name) &&
        !CharactersSettings::GetLocalCharacterSettings(name))
        return {};
    const auto unit = frame.CreateEntity(child, frame.GetGameEntity(maker)->AgentController, {});
    return unit ? unit->entity.entityRef : EntityRef{};
}

}  // namespace battle
