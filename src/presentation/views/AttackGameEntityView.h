#pragma once

#include "engine/animation/Animator.h"
#include "foundation/audio/ClipPreset.h"
#include "presentation/PresentationEvents.h"
#include "presentation/bodies/GameEntityView.h"

namespace presentation {

// The sounds of attacks. Markers in animations call Attack() and SpecialAttack() with their presets.
class AttackGameEntityView : public GameEntityView {
public:
    void Attack(engine::AnimationEvent* marker) { Play(marker, attackClip, Mixers::ATTACK); }
    void SpecialAttack(engine::AnimationEvent* marker) { Play(marker, spellClip, Mixers::SPELL_ATTACK); }

protected:
    void OnRegister() override { Subscribe<&AttackGameEntityView::OnDamageSound>(this); }

private:
    void OnDamageSound(const battle::DamageSoundEvent&) { Send(PlaySoundEvent{damageClip, Mixers::DAMAGE}); }
    // If the marker has no preset, the body's own one is played.
    void Play(engine::AnimationEvent* marker, const engine::Ref<foundation::ClipPreset>& own, Mixers mixer);

    engine::Ref<foundation::ClipPreset> damageClip;
    engine::Ref<foundation::ClipPreset> attackClip;
    engine::Ref<foundation::ClipPreset> spellClip;

    ENGINE_CLASS(AttackGameEntityView, (GameEntityView),
                 (damageClip, attackClip, spellClip, Attack, SpecialAttack))
};

}  // namespace presentation
