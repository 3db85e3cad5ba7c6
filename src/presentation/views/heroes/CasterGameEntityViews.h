/*
 * Declares one view for each hero or style of spell, each of which subscribes to its battle events
 * in OnRegister. Views that keep an effect running derive from PooledGameEntityView, hold the
 * effect in a Fetched handle and end it in OnRelease. The others derive from GameEntityView and
 * keep no handle to what they play.
 */
#pragma once

#include "foundation/audio/ClipPreset.h"
#include "presentation/PresentationEvents.h"
#include "presentation/bodies/PooledGameEntityView.h"
#include "presentation/bodies/SocketsContainer.h"

// Views of the spells of single heroes.
namespace presentation {

// Keeps a fire burning between an animation marker and the shot: FireballEnable starts it, and
// OnShoot ends it and plays the attack sound.
class FiremageEffectsGameEntityView : public PooledGameEntityView {
public:
    // Lights the fire in the mage's hand. Called by markers in its animations.
    void FireballEnable();

protected:
    void OnRegister() override { Subscribe<&FiremageEffectsGameEntityView::OnShoot>(this); }
    // The mage can be released before it shoots, and the fire must not stay behind.
    void OnRelease() override { EndFx(fireballFx); }

private:
    void OnShoot(const battle::ShootEvent&);

    engine::Ref<FXEntity> fxFireballTemplate;
    engine::Ref<foundation::ClipPreset> attack;
    engine::Ref<engine::SceneObject> fireballSocket;
    // Also serves as the flag that a fire is already lit.
    Fetched<FXEntity> fireballFx;

    // FireballEnable is listed beside the configured references because animation markers call it.
    // fireballFx is run-time state and is left out.
    ENGINE_CLASS(FiremageEffectsGameEntityView, (PooledGameEntityView),
                 (fxFireballTemplate, attack, fireballSocket, FireballEnable))
};

// Plays one effect for each SpecialEffectEvent, without reading the event or keeping a handle to
// the effect.
class FrostMageGameEntityView : public GameEntityView {
protected:
    void OnRegister() override { Subscribe<&FrostMageGameEntityView::OnSpecialEffect>(this); }

private:
    void OnSpecialEffect(const battle::SpecialEffectEvent&) { PlayFx(fxSpellFrostMage); }

    engine::Ref<FXEntity> fxSpellFrostMage;

    ENGINE_CLASS(FrostMageGameEntityView, (GameEntityView), (fxSpellFrostMage))
};

// Handles two separate events: one plays an effect sized to the heal's radius, the other an effect
// attached to the staff's socket.
class HealerGameEntityView : public GameEntityView {
protected:
    void OnRegister() override;

private:
    void OnSpecialHealCast(const battle::SpecialHealCastEvent& event);
    void OnPlayHealStuff(const battle::PlayHealStuffEffectEvent&);

    engine::Ref<FXEntity> healerSpecialCast;
    engine::Ref<FXEntity> healerStuffCast;

    ENGINE_CLASS(HealerGameEntityView, (GameEntityView), (healerSpecialCast, healerStuffCast))
};

// A special attack that lasts for a while, such as the knight's.
class SpellAnimationHelperComponent : public PooledGameEntityView {
protected:
    void OnRegister() override { Subscribe<&SpellAnimationHelperComponent::OnSpell>(this); }
    // Covers a release in the middle of the spell, when no end event has stopped the lasting
    // effect.
    void OnRelease() override { EndFx(currentFx); }

private:
    void OnSpell(const battle::SpecialEffectEvent& event);

    engine::Ref<FXEntity> fxSpell;
    engine::Ref<FXEntity> fxSpellEnd;
    engine::Ref<foundation::ClipPreset> spellClip;
    // Holds the lasting effect between the start and end events. It is the one effect here that
    // has to be stopped from outside.
    Fetched<FXEntity> currentFx;

    ENGINE_CLASS(SpellAnimationHelperComponent, (PooledGameEntityView), (fxSpell, fxSpellEnd, spellClip))
};

// A spell that is cast in a direction, such as the archer's, the axeman's and thrown spears.
class SteppedSpellGameEntityView : public GameEntityView {
protected:
    void OnRegister() override;

private:
    // The normal shot has a sound but no effect here; OnSpellShoot handles the spell with its own
    // clip and effect.
    void OnShoot(const battle::ShootEvent&) { Send(PlaySoundEvent{attack, Mixers::ATTACK}); }
    void OnSpellShoot(const battle::SpellShootEvent& event);

    engine::Ref<FXEntity> spellFX;
    engine::Ref<foundation::ClipPreset> spellAttack;
    engine::Ref<foundation::ClipPreset> attack;

    ENGINE_CLASS(SteppedSpellGameEntityView, (GameEntityView), (spellFX, spellAttack, attack))
};

}  // namespace presentation
