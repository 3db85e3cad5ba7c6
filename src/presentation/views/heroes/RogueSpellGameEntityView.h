#pragma once

#include <vector>

#include "engine/routines/Routine.h"
#include "foundation/audio/ClipPreset.h"
#include "presentation/PresentationEvents.h"
#include "presentation/bodies/PooledGameEntityView.h"

namespace presentation {

// The rogue's spell: at each enemy that it strikes a phantom shows up, and fades.
class RogueSpellGameEntityView : public PooledGameEntityView {
protected:
    void OnRegister() override;
    void OnRelease() override;

private:
    void OnSpell(const battle::SpecialEffectEvent& event);
    void SpellAttack(const battle::RogueSpellAttackEvent& event);
    engine::Routine Animation(glm::vec3 start, glm::vec3 end, glm::vec3 landing);

    engine::Ref<FXEntity> rogueFxTrail;
    engine::Ref<FXEntity> rogueFlashFx;
    engine::Ref<foundation::ClipPreset> rogueJumpClip;
    // An object with a picture, which gets those of the rogue.
    engine::Ref<engine::SceneObject> rogueBody;
    engine::Ref<FXEntity> spellCastFx;
    std::vector<engine::Routine> animationRoutines;
    std::vector<engine::Ref<engine::SceneObject>> currentRogueBodies;
    std::vector<glm::vec3> cachedLastPositions;
    Fetched<FXEntity> currentSpellCastFx;

    ENGINE_CLASS(RogueSpellGameEntityView, (PooledGameEntityView),
                 (rogueFxTrail, rogueFlashFx, rogueJumpClip, rogueBody, spellCastFx))
};

}  // namespace presentation
