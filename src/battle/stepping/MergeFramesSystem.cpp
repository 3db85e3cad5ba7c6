/*
 * Commits a step once the systems have simulated it. Living and dead units merge first, then the
 * damage events go out, and only then do the queues of created and destroyed units change the list
 * of current units. The clean-up and the new frame count come last.
 */
#include "battle/stepping/MergeFramesSystem.h"

#include "battle/ai/BehaviourSystem.h"
#include "battle/combat/DamageSystem.h"
#include "battle/stepping/QuestGame.h"
#include "battle/stepping/SimulationEvents.h"

namespace battle {

void MergeFramesSystem::Inject(Injector& inject) { inject(game, behaviourSystem, damageSystem); }

void MergeFramesSystem::Merge(int32_t frameCount, GameFrame& frame) {
    for (int32_t i = 0; i < frame.CurrentEntities.Count(); i++) {
        const EntityRef ref = frame.CurrentEntities[i];
        const auto unit = frame.GetGameEntity(ref);
        unit->MergeFrame(frameCount);
        // A dead unit is reported in each merge for as long as it stays attackable and in the
        // list.
        if (unit->HealthComponent.IsDead() && unit->IsAttackable() && behaviourSystem)
            behaviourSystem->OnDeath(ref);
    }
    if (damageSystem) damageSystem->SendDamageEventToUI();
    MergeEntities(frameCount, frame);
    frame.CleanUp(frameCount);
    frame.FrameCount = frameCount;
}

void MergeFramesSystem::MergeEntities(int32_t frameCount, GameFrame& frame) {
    // Adding comes first, so that a unit created and destroyed in the same step is in the list
    // when the loop below removes it.
    frame.CurrentEntities.AddRange(frame.EntityToCreate);
    for (int32_t i = 0; i < frame.EntityToDestroy.Count(); i++) {
        const EntityRef& ref = frame.EntityToDestroy[i];
        frame.CurrentEntities.Remove(ref);
        // CleanUp() frees a slot some time after the last merge. A unit created in this step had none yet.
        const auto unit = frame.GetGameEntity(ref);
        if (unit->entity.entityRef == ref && unit->currentFrame == -1) unit->currentFrame = frameCount;
    }
    frame.Clear();
}

void MergeFramesSystem::RestoreVisual() {
    GameFrame& frame = *game->CurrentFrame;
    for (int32_t i = 0; i < frame.CurrentEntities.Count(); i++)
        frame.Send(frame.CurrentEntities[i], GameRestoredEvent{});
}

}  // namespace battle
