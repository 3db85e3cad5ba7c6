/*
 * Declares views that listen to battle events and show them on the body of a unit or object. Those
 * built on PooledGameEntityView can be used again after a release, so what OnFetch or an event has
 * started must be gone by the end of OnRelease. Fetched fields hold what a view has taken for the
 * moment, and aren't named in ENGINE_CLASS, unlike the templates and clips. Where OnDeath runs
 * OnRelease early, OnRelease has to bear a second call.
 */
#pragma once

#include "foundation/audio/ClipPreset.h"
#include "presentation/PresentationEvents.h"
#include "presentation/bodies/AnimatorComponent.h"
#include "presentation/bodies/SocketsContainer.h"
#include "presentation/effects/FXEntityVariants.h"
#include "presentation/effects/SwampMonsterBarEntity.h"

// Views of single mobs, barrels and chests.
namespace presentation {

class EntitySceneObject;
class FireSphereGameView;
class PoolSystem;

// Sent when a destroyed object gives coins.
struct IncreaseGoldFromObjectEvent {
    // Empty if the coin effect wasn't an FXGoldEntity; the gold is sent all the same.
    Fetched<FXGoldEntity> fx;
    int32_t gold = 0;
    float time = 0;
};

// Learns of its end through EntityDeathEvent, not through IGameEntityViewDeath as the barrel does.
class ChestDeathComponent : public GameEntityView {
protected:
    void OnRegister() override;

private:
    void OnHit(const battle::HitEvent&);
    void OnEntityDeath(const battle::EntityDeathEvent&);

    // Gives the coins their x and z. Without it the chest gives no gold.
    engine::Ref<engine::SceneObject> socket;
    engine::Ref<FXEntity> fx;
    engine::Ref<FXEntity> hitFX;
    engine::Ref<foundation::ClipPreset> hitClip, deathClip;
    engine::Ref<engine::ParticleSystem> goldStarsFx;

    ENGINE_CLASS(ChestDeathComponent, (GameEntityView), (socket, fx, hitFX, hitClip, deathClip, goldStarsFx))
};

// An object or unit that blows itself up.
class BarrelGameView : public GameEntityView, public IGameEntityViewDeath {
public:
    void OnDeath() override;

protected:
    void OnRegister() override { Subscribe<&BarrelGameView::OnPlayAttackClip>(this); }

private:
    void OnPlayAttackClip(const battle::PlayAttackClipEvent&) {
        Send(PlaySoundEvent{attackSound, Mixers::ATTACK});
    }

    engine::Ref<foundation::ClipPreset> soundExplotion, attackSound;
    engine::Ref<FXEntity> explosionFx;

    ENGINE_CLASS(BarrelGameView, (GameEntityView, IGameEntityViewDeath),
                 (soundExplotion, attackSound, explosionFx))
};

// A goblin with something that burns in each hand.
class GoblinKamikadzeGameEntityView : public PooledGameEntityView, public IGameEntityViewDeath {
public:
    void OnDeath() override { OnRelease(); }

protected:
    void OnFetch() override;
    void OnRelease() override;

private:
    // Must match a name in the body's SocketsContainer; a hand whose name isn't found gets no
    // effect.
    static constexpr const char* rSocket = "Barrel.R";
    static constexpr const char* lSocket = "Barrel.L";

    engine::Ref<FXEntity> passiveFX;
    Fetched<FXEntity> rHandFx, lHandFx;

    ENGINE_CLASS(GoblinKamikadzeGameEntityView, (PooledGameEntityView, IGameEntityViewDeath), (passiveFX))
};

// Shows the spell in the shaman's hand until the puddle appears.
class FrogShamanGameEntityView : public PooledGameEntityView, public IGameEntityViewDeath {
public:
    // ENGINE_CLASS lists this method beside the fields, so a new name has to be entered there as
    // well.
    void PrepareCast();
    void OnDeath() override { EndFx(frogShamanSpellFX); }

protected:
    void OnRegister() override { Subscribe<&FrogShamanGameEntityView::OnPreparePuddle>(this); }
    void OnRelease() override { EndFx(frogShamanSpellFX); }

private:
    void OnPreparePuddle(const battle::PreparePuddleEvent&) { EndFx(frogShamanSpellFX); }

    engine::Ref<FXEntity> frogShamanSpell;
    engine::Ref<engine::SceneObject> socket;
    // PrepareCast starts nothing while this is set. The puddle, death and release each end it.
    Fetched<FXEntity> frogShamanSpellFX;

    ENGINE_CLASS(FrogShamanGameEntityView, (PooledGameEntityView, IGameEntityViewDeath),
                 (frogShamanSpell, socket, PrepareCast))
};

// Shows the spell in the shaman's hand, and a ray to the unit that it freezes.
class SnowShamanGameEntityView : public PooledGameEntityView, public IGameEntityViewDeath {
public:
    void PrepareCast();
    void OnDeath() override { OnRelease(); }

protected:
    void OnRegister() override;
    void OnRelease() override;

private:
    // An interrupted attack ends the ray and the spell in the hand together.
    void OnInterruptAttack(const battle::InterruptAttackEvent&) { OnRelease(); }
    void OnDestroyEvent(const battle::DestroyEvent&) { OnRelease(); }
    void OnSnowShamanAttack(const battle::SnowShamanAttackEvent& event);

    engine::Ref<FXEntity> snowShamanSpellTemplateFX;
    engine::Ref<FXEntity> snowShamanSpellRayTemplateFX;
    engine::Ref<engine::SceneObject> socket;
    Fetched<FXEntity> snowShamanSpellFX, snowShamanSpellRayFX;

    ENGINE_CLASS(SnowShamanGameEntityView, (PooledGameEntityView, IGameEntityViewDeath),
                 (snowShamanSpellTemplateFX, snowShamanSpellRayTemplateFX, socket, PrepareCast))
};

// Shows a bar above the monster while it has its shield.
class SwampMonsterGameEntityView : public PooledGameEntityView {
protected:
    void OnRegister() override;
    void OnRelease() override { Hide(); }

private:
    void OnShowBar(const battle::ShowSwampMonsterBarEvent&);
    void OnChangeBar(const battle::ChangeSwampMonsterBarEvent& event);
    void OnHideBar(const battle::HideSwampMonsterBarEvent&) { Hide(); }
    void Hide();

    // Only its pool name is read; the bar that is shown comes from that pool.
    engine::Ref<SwampMonsterBarEntity> templateEntity;
    // Set between OnShowBar and Hide. Change events outside that time are ignored.
    Fetched<SwampMonsterBarEntity> swampMonsterBarEntity;

    ENGINE_CLASS(SwampMonsterGameEntityView, (PooledGameEntityView), (templateEntity))
};

// Isn't pooled, so there is no OnRelease here: OnDeath is where the web is ended.
class SwampSpiderGameEntityView : public GameEntityView, public IGameEntityViewDeath {
public:
    void OnDeath() override;

protected:
    void OnRegister() override { Subscribe<&SwampSpiderGameEntityView::OnShoot>(this); }

private:
    void OnShoot(const battle::SwampSpiderShootEvent& event);

    engine::Ref<FXEntity> shotFX;
    engine::Ref<FXEntity> explosionFX;
    // The effect of the last shot, stretched to the distance of that shot.
    Fetched<FXEntity> web;

    ENGINE_CLASS(SwampSpiderGameEntityView, (GameEntityView, IGameEntityViewDeath), (shotFX, explosionFX))
};

// Shows a sphere in the genie's hand. When it is thrown, it becomes the body of a unit of its own.
class GenieGameEntityView : public PooledGameEntityView, public IGameEntityViewDeath {
public:
    void OnDeath() override { OnRelease(); }

protected:
    void OnRegister() override;
    void OnFetch() override;
    void OnRelease() override;

private:
    void OnCreateFireball(const battle::CreateFireballEvent&);
    // The sphere bursts in the hand instead of being thrown.
    void OnResetFireball(const battle::ResetFireballEvent&) { Burst(); }
    void OnDeAttachView(const battle::DeAttachViewEvent& event);
    FireSphereGameView* FetchSphere();
    void Burst();
    engine::Transform& Hand() const;

    engine::Ref<PoolEntity> fireSphereTemplate;
    engine::Ref<FXEntity> passiveTemplate;
    // Held from FetchSphere until Burst releases it or OnDeAttachView passes it on. Empty means
    // that the genie owns no sphere.
    Fetched<PoolEntity> fireSphere;
    Fetched<FXEntity> fxPassiveEffectInstance;

    ENGINE_CLASS(GenieGameEntityView, (PooledGameEntityView, IGameEntityViewDeath),
                 (fireSphereTemplate, passiveTemplate))
};

// The snowball that a troll carries. When it is thrown, it rolls as a unit of its own.
class SnowballGameView : public PooledGameEntityView {
public:
    // Doesn't move the ball in the scene tree: OnUpdate copies the parent's position, but not its
    // rotation, until Roll or OnRelease clears the pointer.
    void AttachSnowball(engine::Transform& parent) { parentTransform = &parent; }
    void Roll();

    void OnUpdate() override;

protected:
    void OnRegister() override;
    void OnRelease() override;

private:
    void OnEntityDeath(const battle::EntityDeathEvent&);
    void OnRoll(const battle::RollEvent&);

    engine::Ref<FXEntity> explosionFx;
    engine::Ref<FXEntity> rollFxTemplate;
    engine::Ref<engine::Transform> parentTransform;
    Fetched<FXEntity> rollFx;

    ENGINE_CLASS(SnowballGameView, (PooledGameEntityView), (explosionFx, rollFxTemplate))
};

// Carries a snowball from OnFetch on. The throw needs DeAttachViewEvent first and StartRollEvent
// second, since the latter empties the handle that the former reads.
class SnowTrollGameView : public PooledGameEntityView, public IGameEntityViewDeath {
public:
    // A troll that dies before its throw returns the ball to the pool at once.
    void OnDeath() override { OnRelease(); }

protected:
    void OnRegister() override;
    void OnFetch() override;
    void OnRelease() override;

private:
    void OnDeAttachView(const battle::DeAttachViewEvent& event);
    void OnStartRoll(const battle::StartRollEvent&);
    void OnDestroyEvent(const battle::DestroyEvent&) { OnRelease(); }

    engine::Ref<PoolEntity> snowBallTemplate;
    // Empty before the fetch and after the throw, so it also tells whether the troll still has to
    // release the ball.
    Fetched<PoolEntity> snowBall;

    ENGINE_CLASS(SnowTrollGameView, (PooledGameEntityView, IGameEntityViewDeath), (snowBallTemplate))
};

}  // namespace presentation
