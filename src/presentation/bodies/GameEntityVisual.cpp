/*
 * Connects a body to its unit: the views on the body are registered in two passes, then the state
 * of movement is prepared from the unit's config.
 */
#include "presentation/bodies/GameEntityVisual.h"

#include "battle/stepping/SimulationEvents.h"
#include "engine/scene/Transform.h"
#include "presentation/bodies/GameEntityView.h"

namespace presentation {

using battle::Parameter;

void GameEntityVisual::Registration(battle::QuestGame& game, const battle::EntityRef& entityRef,
                                    battle::EntityConfig& config) {
    if (!visualBody) return;
    const auto views = FindOwnComponents<IGameEntityView>(*visualBody);
    for (IGameEntityView* view : views) view->Register(game, entityRef);
    // Runs after the loop above, so that each view can rely on the others having their unit.
    for (IGameEntityView* view : views) view->OnLateRegister();
    game.CurrentFrame->Send(entityRef, battle::BodyParametersEvent{});

    engine::Transform& transform = visualBody->GetTransform();
    const bool isSpawned = game.CurrentFrame->GetGameEntity(entityRef)->SpawnComponent.IsSpawned;
    // A body at height 2 stores 2 in the config and keeps its height. If the unit hasn't spawned
    // and the config already has 2, heightOffset becomes 2 instead.
    if (isSpawned || !config.HasFloatValue(Parameter::height_offset)) {
        // Store the height, because restored battles create new bodies.
        config.SetCustomValue(Parameter::height_offset, battle::FP(transform.GetPosition().y));
        visual.heightOffset = 0;
    } else {
        visual.heightOffset = config.GetFixedFloatValue(Parameter::height_offset, 0).AsFloat();
    }
    visual.IsFirstInit = true;
    visual.trigger = config.GetBoolValue(Parameter::trigger, false);
    if (visual.trigger) transform.SetPosition({10000, 0, 10000});
}

void GameEntityVisual::Deactivate() {
    if (!visualBody) return;
    for (IGameEntityView* view : FindOwnComponents<IGameEntityView>(*visualBody)) view->Deactivate();
}

}  // namespace presentation
