#pragma once

#include <vector>

#include "engine/animation/Animator.h"
#include "engine/routines/Routine.h"
#include "engine/scene/SpriteRenderer.h"
#include "engine/tweens/Tween.h"
#include "foundation/audio/ClipPreset.h"
#include "presentation/PresentationEvents.h"
#include "presentation/bodies/PooledGameEntityView.h"

namespace presentation {

// A phantom of the rogue, which its spell shows for a moment. The phantom's attack shows a single arc.
class RogueGraphicComponent : public PoolEntity {
public:
    // Makes the phantom invisible, and pauses it together with the rogue.
    void Init(battle::QuestGame& game, const battle::EntityRef& rogue);
    void Show(float time) { FadeTo(1, time); }
    void Hide(float time) { FadeTo(0, time); }
    void PlayGlobalSlash(engine::AnimationEvent* marker);

    void OnCreated() override;
    void OnPoolRelease() override;

private:
    void OnGamePause(const battle::GamePauseEvent& event);
    void FadeTo(float alpha, float time);

    engine::Ref<FXEntity> slash;
    engine::Ref<engine::Transform> socket;
    bool attack = true;
    engine::Ref<engine::SpriteRenderer> picture;
    engine::Ref<engine::Animator> animator;
    engine::Tween fade;
    battle::Subscriptions subscriptions;

    ENGINE_CLASS(RogueGraphicComponent, (PoolEntity), (slash, socket, PlayGlobalSlash))
};

// Shows the rogue's spell: at each enemy that it strikes, a phantom appears and fades.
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
    engine::Ref<RogueGraphicComponent> rogueBody;
    engine::Ref<FXEntity> spellCastFx;
    std::vector<engine::Routine> animationRoutines;
    std::vector<Fetched<RogueGraphicComponent>> currentRogueBodies;
    std::vector<glm::vec3> cachedLastPositions;
    Fetched<FXEntity> currentSpellCastFx;

    ENGINE_CLASS(RogueSpellGameEntityView, (PooledGameEntityView),
                 (rogueFxTrail, rogueFlashFx, rogueJumpClip, rogueBody, spellCastFx))
};

}  // namespace presentation
