/*
 * Plays the effects and sounds of casting heroes as their battle events arrive. Effects that have
 * to stop later are kept in a handle and ended by a following event or on release, and the rest
 * are started and left to run. Where an effect needs a size, a parent or a direction, the handler
 * takes it from the event, a socket or the current battle frame.
 */
#include "presentation/views/heroes/CasterGameEntityViews.h"

#include "engine/scene/Transform.h"
#include "engine/types/DefineType.h"
#include "presentation/Vectors.h"

namespace presentation {

ENGINE_TYPE(FiremageEffectsGameEntityView);
ENGINE_TYPE(FrostMageGameEntityView);
ENGINE_TYPE(HealerGameEntityView);
ENGINE_TYPE(SpellAnimationHelperComponent);
ENGINE_TYPE(SteppedSpellGameEntityView);

void FiremageEffectsGameEntityView::FireballEnable() {
    // Several markers may call this before a shot, and the handle keeps them from lighting a
    // second fire. OnShoot ends the fire, so the next animation can light a new one.
    if (!fireballFx) fireballFx = PlayFx(fxFireballTemplate, fireballSocket.Get());
}

void FiremageEffectsGameEntityView::OnShoot(const battle::ShootEvent&) {
    EndFx(fireballFx);
    Send(PlaySoundEvent{attack, Mixers::ATTACK});
}

void HealerGameEntityView::OnRegister() {
    Subscribe<&HealerGameEntityView::OnSpecialHealCast>(this);
    Subscribe<&HealerGameEntityView::OnPlayHealStuff>(this);
}

void HealerGameEntityView::OnSpecialHealCast(const battle::SpecialHealCastEvent& event) {
    if (FXEntity* const circle = PlayFx(healerSpecialCast))
        circle->GetTransform().SetLocalScale(glm::vec3(2 * event.radius));
}

void HealerGameEntityView::OnPlayHealStuff(const battle::PlayHealStuffEffectEvent&) {
    const auto* sockets = GetSceneObject().FindComponent<SocketsContainer>();
    // Without a socket container or a "Bullet" socket, no effect is played.
    if (engine::Transform* const staff = sockets ? sockets->GetSocket("Bullet") : nullptr)
        PlayFx(healerStuffCast, &staff->GetSceneObject());
}

void SpellAnimationHelperComponent::OnSpell(const battle::SpecialEffectEvent& event) {
    // Runs for both start and end events, so a second start replaces the running effect. The
    // closing effect isn't kept in currentFx, so a release doesn't end it.
    EndFx(currentFx);
    if (!event.show) {
        PlayFx(fxSpellEnd);
        return;
    }
    currentFx = PlayFx(fxSpell);
    Send(PlaySoundEvent{spellClip, Mixers::SPELL_ATTACK});
}

void SteppedSpellGameEntityView::OnRegister() {
    Subscribe<&SteppedSpellGameEntityView::OnShoot>(this);
    Subscribe<&SteppedSpellGameEntityView::OnSpellShoot>(this);
}

void SteppedSpellGameEntityView::OnSpellShoot(const battle::SpellShootEvent& event) {
    const glm::vec3 place =
        ToVector(game->CurrentFrame->GetGameEntity(entityRef)->TransformComponent.position);
    const glm::vec3 direction = ToVector(event.direction);
    // A zero vector has no direction to look along, so the effect then keeps the identity
    // rotation.
    PlayFxAt(spellFX, place,
             direction == glm::vec3(0) ? glm::quat(1, 0, 0, 0) : engine::LookRotation(direction));
    Send(PlaySoundEvent{spellAttack, Mixers::SPELL_ATTACK});
}

}  // namespace presentation
