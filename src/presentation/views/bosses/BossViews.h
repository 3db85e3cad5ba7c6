/*
 * Declares the views that add music, warnings and effects to bosses. Battle events reach them
 * through the handlers subscribed in OnRegister, and animation markers call the public methods
 * registered in ENGINE_CLASS. Effects that may have to be cut short are held as Fetched handles,
 * and the registered Ref fields are the templates they are made from. Cleanup may run on death and
 * again on release, so it has to tolerate handles that are already empty.
 */
#pragma once

#include "engine/animation/Animator.h"
#include "engine/particles/ParticleSystem.h"
#include "engine/tweens/Tween.h"
#include "foundation/audio/ClipPreset.h"
#include "foundation/particles/FXDirectionController.h"
#include "presentation/PresentationEvents.h"
#include "presentation/bodies/PooledGameEntityView.h"
#include "presentation/bodies/SocketsContainer.h"

// Views of bosses. The methods named in ENGINE_CLASS are called by markers in animations.
namespace presentation {

// Starts the music of a boss, and warns the player when it is about to attack the gold runner.
class BossGameView : public GameEntityView, public IGameEntityViewDeath {
public:
    // Withdraws a warning that is still showing, since a dead boss can't attack the gold runner.
    void OnDeath() override { Notify(false); }

protected:
    void OnRegister() override;

private:
    void OnAppear(const battle::AppearAnimationEvent&) { PlayMusic(); }
    void OnPlaySoundPreset(const battle::PlaySoundPresetEvent& event);
    void PlayMusic();
    void OnNotification(const battle::GoldRunnerAttackNotificationEvent& event) { Notify(event.show); }
    void Notify(bool show);

    // The state last sent to the game. Notify compares with it to send only changes.
    bool goldRunnerAttackNotification = false;

    ENGINE_CLASS(BossGameView, (GameEntityView, IGameEntityViewDeath))
};

// Shows the wave of a spell, turned to the direction of the shot and stretched along z to its
// distance. The wave isn't kept in a handle, so this view doesn't end it early.
class BossOgreSpellGameEntityView : public GameEntityView {
protected:
    void OnRegister() override { Subscribe<&BossOgreSpellGameEntityView::OnSpellShoot>(this); }

private:
    void OnSpellShoot(const battle::SpellShootEvent& event);

    engine::Ref<FXEntity> fxSpell;

    ENGINE_CLASS(BossOgreSpellGameEntityView, (GameEntityView), (fxSpell))
};

// A dragon that flies in, lands, and breathes fire.
class DragonGameEntityView : public PooledGameEntityView, public IGameEntityViewDeath {
public:
    void Landing();
    void DragonFire();
    // Kept in a handle, so that death or release can cut it short. The landing effect below is not
    // tracked and runs by itself.
    void SpecialEffect() { superAttackEffect = PlayFx(fxSuperAttackDragon); }
    void LandingEffect() { PlayFx(fxLandingDragon); }
    // The effects end at once, without waiting for the body to go back to its pool.
    void OnDeath() override { OnRelease(); }
    // Prepares the flight in and hides the shadow, which Landing shows again.
    void OnLateRegister() override;

    void OnUpdate() override;

protected:
    void OnRegister() override;
    // Ends the fire, its puddle and the super attack.
    void OnRelease() override;

private:
    void OnStopDragonFire(const battle::StopDragonFireEvent&) { StopFire(); }
    // Also reached by the event that OnUpdate sends for a restored dragon, which is how that event
    // stays a single one.
    void OnAppear(const battle::AppearAnimationEvent&) { appeared = true; }
    void OnGameRestored(const battle::GameRestoredEvent&);
    void StopFire();
    void AimFire();

    engine::Ref<FXEntity> fxFireDragonBig, fxPuddleDragonBig, fxSuperAttackDragon, fxLandingDragon;
    engine::Ref<foundation::ClipPreset> landingSound;
    // Distance along z from the dragon to the puddle at which the fire is aimed.
    float range = 15;
    // The fire and the puddle are started and ended together. AimFire does nothing unless both
    // exist.
    Fetched<FXEntity> fireEffect, puddleEffect, superAttackEffect;
    // Whether the dragon existed when the battle was restored.
    bool isRestored = false;
    // Whether the appearance has been announced to this body. Cleared when it is registered.
    bool appeared = false;

    ENGINE_CLASS(DragonGameEntityView, (PooledGameEntityView, IGameEntityViewDeath),
                 (fxFireDragonBig, fxPuddleDragonBig, fxSuperAttackDragon, fxLandingDragon, landingSound,
                  range, Landing, DragonFire, SpecialEffect, LandingEffect))
};

// Shows the stone in the golem's hand. A thrown stone follows the projectile of the battle.
class GolemGameEntityView : public PooledGameEntityView, public IGameEntityViewDeath {
public:
    // Called while the golem picks up a stone. The marker's text names the pool, and an empty text
    // creates nothing.
    void CreateStone(engine::AnimationEvent* marker);
    // A golem that falls before it strikes doesn't shake the ground.
    void OnDeath() override { EndFx(quake); }

protected:
    void OnRegister() override;
    // Empties the hand. CreateStone and OnDestroyStone use it, too, so it must not contain
    // anything that is meant only for the end of the body's use.
    void OnRelease() override;

private:
    void OnAttachStone(const battle::AttachStoneEvent& event);
    void OnDestroyStone(const battle::DestroyStoneEvent&) { OnRelease(); }
    void OnApplyImpulse(const battle::ApplyImpulseEvent& event);

    engine::Ref<FXEntity> golemAttackFx, golemSmokeTrailFx;
    // Set only while the stone is in the hand. A thrown stone belongs to its FXAttachToProjectile.
    Fetched<PoolEntity> stone;
    // fxEntity is the smoke of the stone in the hand and is passed on with it. The quake stays
    // with the golem.
    Fetched<FXEntity> fxEntity, quake;

    ENGINE_CLASS(GolemGameEntityView, (PooledGameEntityView, IGameEntityViewDeath),
                 (golemAttackFx, golemSmokeTrailFx, CreateStone))
};

// Flies to the target of a projectile of the battle, and returns to its pool there.
class FXAttachToProjectile : public engine::Component {
public:
    // Takes over the smoke. The caller must give up its own handles to the stone and the smoke
    // afterwards.
    void Initialize(battle::QuestGame& newGame, const battle::EntityRef& projectile, Fetched<FXEntity> smoke);

    void OnUpdate() override;
    // Called when the object returns to its pool.
    void OnDisabled() override { entityRef = {}; }

private:
    // Updates the target and the speed until the shot has hit.
    void Aim();

    battle::Ptr<battle::QuestGame> game;
    // Valid only during a flight. OnUpdate does nothing without it, so a stone in the hand or in
    // the pool stays where it is.
    battle::EntityRef entityRef;
    Fetched<FXEntity> trail;
    // Both keep their last values once the shot is gone, so that the stone can still arrive.
    glm::vec3 target{0};
    float speed = 0;

    ENGINE_CLASS(FXAttachToProjectile, (engine::Component))
};

// Keeps flames burning on both arms while the body is in use, and plays the effects of single
// blows when markers call for them. Only the flames are held in handles, because only they have to
// be ended on release.
class KelgonEntityView : public PooledGameEntityView {
public:
    void Earthshake();
    void Charge() { PlayFxAt(chargeFx, GetTransform().GetPosition(), GetTransform().GetRotation()); }
    void Slash01() { PlayFx(slash01Fx); }
    void Slash02() { PlayFx(slash02Fx); }

protected:
    void OnRegister() override;
    void OnFetch() override { LightArms(); }
    void OnRelease() override;

private:
    // Lights only an arm whose flames are missing.
    void OnGameRestored(const battle::GameRestoredEvent&) { LightArms(); }
    void LightArms();

    engine::Ref<FXEntity> earthshakeFx, earthshakeGlowFx, chargeFx, flamesRFx, flamesLFx, slash01Fx,
        slash02Fx;
    // An arm that isn't set gets neither flames nor a glow.
    engine::Ref<engine::SceneObject> leftArm, rightArm;
    Fetched<FXEntity> flamesLeftFx, flamesRightFx;

    ENGINE_CLASS(KelgonEntityView, (PooledGameEntityView),
                 (earthshakeFx, earthshakeGlowFx, chargeFx, flamesRFx, flamesLFx, slash01Fx, slash02Fx,
                  leftArm, rightArm, Earthshake, Charge, Slash01, Slash02))
};

// The portal out of which the ravager steps. It closes behind him, and destroys itself.
class RavagerStartPortal : public engine::Component, public IGameEntityViewPause {
public:
    void OnCreated() override;
    // The sequence has a callback that uses this component, so it must not outlive it.
    void OnDestroyed() override { closing.Kill(); }
    void OnGamePause(bool paused) override;

private:
    // Waits, shrinks the portal and destroys it. Pausing this tween also delays the destruction.
    engine::Tween closing;
    engine::Ref<engine::ParticleSystem> system;
    engine::Ref<engine::Animator> animator;

    ENGINE_CLASS(RavagerStartPortal, (engine::Component, IGameEntityViewPause), (system, animator))
};

// Opens the portal when the ravager appears and shows the effects of his abilities. The view owns
// the portal instance and the puddle, and removes both on death or release, even if the portal has
// not closed yet.
class RavagerGameView : public PooledGameEntityView,
                        public IGameEntityViewDeath,
                        public IGameEntityViewPause {
public:
    void OnDeath() override { OnRelease(); }
    void OnGamePause(bool paused) override;
    void OnLateRegister() override { Send(battle::PrepareAppearAnimationEvent{}); }

protected:
    void OnRegister() override;
    void OnRelease() override;

private:
    void OnAppear(const battle::AppearAnimationEvent&);
    void OnRavagerAbility1(const battle::RavagerAbility1Event& event);
    void OnApplyImpulse(const battle::ApplyImpulseEvent& event);

    engine::Ref<engine::SceneObject> portalTemplate;
    engine::Ref<FXEntity> ability1FXTemplate, ability1PuddleFXTemplate, ability2FXTemplate,
        ability4FXTemplate;
    // The portal opened for this appearance. While it is set, OnAppear opens no other.
    engine::Ref<engine::SceneObject> portalInstance;
    Fetched<FXEntity> ability1PuddleFXInstance;

    ENGINE_CLASS(RavagerGameView, (PooledGameEntityView, IGameEntityViewDeath, IGameEntityViewPause),
                 (portalTemplate, ability1FXTemplate, ability1PuddleFXTemplate, ability2FXTemplate,
                  ability4FXTemplate))
};

// Shows the yeti's slashes and splashes, and keeps an effect on its head from late registration
// until death or release.
class YetiGameEntityView : public PooledGameEntityView, public IGameEntityViewDeath {
public:
    void ShowAppearFx() { PlayFxAt(fxSNYetiStart, GetTransform().GetPosition()); }
    void Slash01() { PlayFx(fxSlash0); }
    void Slash02() { PlayFx(fxSlash1); }
    // The eyes go out at death, before the body is released. OnRelease covers a yeti that is
    // removed alive.
    void OnDeath() override { EndFx(fxEyesCurrent); }
    void OnLateRegister() override;

protected:
    void OnRegister() override { Subscribe<&YetiGameEntityView::OnSplash>(this); }
    void OnRelease() override { EndFx(fxEyesCurrent); }

private:
    void OnSplash(const battle::YetiSplashFxEvent& event);

    engine::Ref<FXEntity> fxSNYetiStart, fxEyes, fxSplash0, fxSplash1, fxSlash0, fxSlash1;
    engine::Ref<engine::SceneObject> head;
    // Tested in OnLateRegister, so that the effect isn't started twice.
    Fetched<FXEntity> fxEyesCurrent;

    ENGINE_CLASS(YetiGameEntityView, (PooledGameEntityView, IGameEntityViewDeath),
                 (fxSNYetiStart, fxEyes, fxSplash0, fxSplash1, fxSlash0, fxSlash1, head, ShowAppearFx,
                  Slash01, Slash02))
};

}  // namespace presentation
