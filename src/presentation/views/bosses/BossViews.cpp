/*
 * Gives bosses their own effects, driven by battle events and animation markers. A marker or event
 * starts an effect, and those that must end early are kept in handles, which are ended on release,
 * on death or by a later event. The golem's stone changes owner on its way: CreateStone puts it in
 * the hand, OnAttachStone passes it to FXAttachToProjectile, and that component returns it to the
 * pool on arrival. The dragon has extra steps for a restored battle, because its appearance may
 * already be over by then.
 */
#include "presentation/views/bosses/BossViews.h"

#include <algorithm>
#include <glm/geometric.hpp>

#include "battle/world/Entities.h"
#include "engine/Engine.h"
#include "engine/scene/Transform.h"
#include "engine/tweens/Shortcuts.h"
#include "engine/types/DefineType.h"
#include "presentation/Vectors.h"
#include "presentation/effects/ResourcesStorageSystem.h"
#include "presentation/pools/PoolSystem.h"
#include "presentation/views/GraphicGameEntityView.h"

namespace presentation {

ENGINE_TYPE(BossGameView);
ENGINE_TYPE(BossOgreSpellGameEntityView);
ENGINE_TYPE(DragonGameEntityView);
ENGINE_TYPE(GolemGameEntityView);
ENGINE_TYPE(FXAttachToProjectile);
ENGINE_TYPE(KelgonEntityView);
ENGINE_TYPE(RavagerStartPortal);
ENGINE_TYPE(RavagerGameView);
ENGINE_TYPE(YetiGameEntityView);

namespace {

constexpr float landingTime = 2;
constexpr float fastestStone = 60;
// Seconds until the ravager's portal closes, and how long that takes.
constexpr float portalTime = 4, portalEnd = 0.5f;

}  // namespace

void BossGameView::OnRegister() {
    // Reset directly and not through Notify, so that registering a body sends no event.
    goldRunnerAttackNotification = false;
    Subscribe<&BossGameView::OnNotification>(this);
    Subscribe<&BossGameView::OnAppear>(this);
    Subscribe<&BossGameView::OnPlaySoundPreset>(this);
}

// Some bosses announce themselves by this sound, others by AppearAnimationEvent.
void BossGameView::OnPlaySoundPreset(const battle::PlaySoundPresetEvent& event) {
    if (event.id.ends_with("_Appear")) PlayMusic();
}

void BossGameView::PlayMusic() {
    // Without a config there is no name to choose the music by, and nothing is sent.
    if (const auto config = GetConfig()) Send(battle::AppearMusicEvent{config->GetName()});
}

void BossGameView::Notify(bool show) {
    // Sends only changes. Repeated warnings are dropped, and the Notify(false) on death is silent
    // unless a warning is showing.
    if (std::exchange(goldRunnerAttackNotification, show) != show)
        SendToGame(battle::DangerNotificationEvent{entityRef, show});
}

void BossOgreSpellGameEntityView::OnSpellShoot(const battle::SpellShootEvent& event) {
    const glm::vec3 direction = ToVector(event.direction);
    // A zero vector has no direction to turn the wave to.
    if (direction == glm::vec3(0)) return;
    FXEntity* const wave = PlayFxAt(fxSpell, ToVector(event.position), engine::LookRotation(direction));
    if (!wave) return;
    const glm::vec3 scale = wave->GetTransform().GetLocalScale();
    // Only z is replaced, and it is not multiplied: a wave scaled (2, 2, 1) with a distance of 8
    // becomes (2, 2, 8).
    wave->GetTransform().SetLocalScale({scale.x, scale.y, event.distance});
}

void DragonGameEntityView::OnRegister() {
    // Both flags belong to one appearance, so a body that is used again must start without them.
    appeared = isRestored = false;
    Subscribe<&DragonGameEntityView::OnStopDragonFire>(this);
    Subscribe<&DragonGameEntityView::OnAppear>(this);
    Subscribe<&DragonGameEntityView::OnGameRestored>(this);
}

void DragonGameEntityView::OnUpdate() {
    AimFire();
    // The battle sends AppearAnimationEvent only once, but the new body of a restored dragon needs it again.
    if (game && isRestored && !appeared && game->CurrentFrame->GetGameEntity(entityRef)->IsAttackable())
        Send(battle::AppearAnimationEvent{});
}

void DragonGameEntityView::OnLateRegister() {
    Send(battle::PrepareAppearAnimationEvent{});
    auto* const graphic = GetSceneObject().FindComponent<GraphicGameEntityView>();
    // The shadow fades out while the dragon is in the air. Landing brings it back over the same
    // time.
    if (ShadowEntity* shadow = graphic ? graphic->CurrentShadow() : nullptr) shadow->Hide(false, landingTime);
}

void DragonGameEntityView::OnGameRestored(const battle::GameRestoredEvent&) {
    // Must be set before OnUpdate, which tests it. That call sends the appearance at once if the
    // dragon is already attackable. If it isn't, appeared stays false, this method returns, and a
    // later OnUpdate sends the event.
    isRestored = true;
    OnUpdate();
    if (!appeared) return;
    Send(battle::InterruptAttackEvent{});
    // The dragon landed before the battle was restored. Skip the animation.
    if (auto* const animator = GetSceneObject().FindComponent<engine::Animator>())
        animator->Advance(landingTime);
}

void DragonGameEntityView::Landing() {
    Send(PlaySoundEvent{landingSound, Mixers::OTHER});
    auto* const graphic = GetSceneObject().FindComponent<GraphicGameEntityView>();
    if (ShadowEntity* shadow = graphic ? graphic->CurrentShadow() : nullptr) shadow->Show(true, landingTime);
}

void DragonGameEntityView::DragonFire() {
    // Ends an earlier pair of effects first, because the assignments below overwrite their
    // handles.
    StopFire();
    const glm::vec3 place = GetTransform().GetPosition();
    // The puddle lies towards negative z, whichever way the dragon faces. With a range of 15, a
    // dragon at z = 20 gets its puddle at z = 5.
    puddleEffect = PlayFxAt(fxPuddleDragonBig, place - glm::vec3(0, 0, range));
    fireEffect = PlayFxAt(fxFireDragonBig, place);
    // Aims in the same frame. Afterwards OnUpdate repeats this, so the fire follows the moving
    // socket.
    AimFire();
}

void DragonGameEntityView::AimFire() {
    // Both effects are needed: one is aimed, and the other marks where it ends.
    if (!fireEffect || !puddleEffect) return;
    auto* const fire = fireEffect->GetSceneObject().FindComponent<foundation::FXDirectionController>();
    const auto* sockets = GetSceneObject().FindComponent<SocketsContainer>();
    if (fire && sockets)
        fire->SetTargets(sockets->GetBulletSocket().GetPosition(),
                         puddleEffect->GetTransform().GetPosition());
}

void DragonGameEntityView::StopFire() {
    EndFx(fireEffect);
    EndFx(puddleEffect);
}

void DragonGameEntityView::OnRelease() {
    // Also runs on death, so the fire doesn't outlast the dragon while its body is still in the
    // scene.
    StopFire();
    EndFx(superAttackEffect);
}

void GolemGameEntityView::OnRegister() {
    Subscribe<&GolemGameEntityView::OnAttachStone>(this);
    Subscribe<&GolemGameEntityView::OnApplyImpulse>(this);
    Subscribe<&GolemGameEntityView::OnDestroyStone>(this);
}

void GolemGameEntityView::CreateStone(engine::AnimationEvent* marker) {
    PoolSystem* const pools = poolEntity ? poolEntity->GetPools() : nullptr;
    const auto* sockets = GetSceneObject().FindComponent<SocketsContainer>();
    if (!pools || !sockets || !marker || marker->text.empty()) return;
    // Puts away a stone that is still in the hand, with its smoke, before the handles are
    // overwritten.
    OnRelease();
    // The text of the marker is the name of the pool to take the stone from.
    stone = pools->Fetch(marker->text);
    if (!stone) return;
    engine::SceneObject& object = stone->GetSceneObject();
    object.SetParent(&sockets->GetBulletSocket());
    // Set after the parent, so that zero means the position of the socket.
    object.GetTransform().SetLocalPosition({});
    fxEntity = PlayFx(golemSmokeTrailFx, &object);
}

void GolemGameEntityView::OnAttachStone(const battle::AttachStoneEvent& event) {
    auto* const flight = stone ? stone->GetSceneObject().FindComponent<FXAttachToProjectile>() : nullptr;
    // A stone without the flight component can't be thrown and stays in the hand.
    if (!flight) return;
    flight->Initialize(*game, event.projectileRef, fxEntity);
    // The flight component owns the stone and its smoke from here on. The handles are emptied
    // without a release, or the next OnRelease would take the stone out of the air.
    stone = {};
    fxEntity = {};
}

void GolemGameEntityView::OnRelease() {
    // The smoke is attached to the stone, so it ends before the stone goes back to its pool.
    EndFx(fxEntity);
    if (stone) stone->GetPools()->Release(stone.Get());
    stone = {};
}

void GolemGameEntityView::OnApplyImpulse(const battle::ApplyImpulseEvent& event) {
    if (event.impulse == battle::AnimImpulse::SpecialAttack)
        quake = PlayFxAt(golemAttackFx, GetTransform().GetPosition());
}

void FXAttachToProjectile::Initialize(battle::QuestGame& newGame, const battle::EntityRef& projectile,
                                      Fetched<FXEntity> smoke) {
    // The game and the reference must be set before Aim, which looks up the projectile through
    // them.
    game = &newGame;
    entityRef = projectile;
    trail = smoke;
    // Detached from the hand, so the golem's movements no longer carry the stone along.
    GetSceneObject().SetParent(nullptr);
    Aim();
}

void FXAttachToProjectile::Aim() {
    auto& shots = game->CurrentFrame->PoolOf<battle::HomingProjectile>();
    const battle::HomingProjectile& shot = shots(entityRef.index);
    // Shots at near targets hit at once. The stone still flies all the way.
    if (!shot.entity.Active || shot.entity.entityRef != entityRef) return;
    target = ToVector(shot.targetPosition);
    target.y = shot.targetHeight.AsFloat();
    // The shot starts far in front of the golem, so the stone flies faster and hits the target with it.
    const float left = std::max(glm::distance(ToVector(shot.position), target), 0.1f);
    const float pace = shot.Speed.AsFloat();
    // If a shot with speed 20 has 10 left and the stone has 25, the stone flies at 20 * 25 / 10 =
    // 50. With 40 left it would need 80 and is held to 60. It is never slower than the shot.
    speed = std::clamp(pace * glm::distance(GetTransform().GetPosition(), target) / left, pace, fastestStone);
}

void FXAttachToProjectile::OnUpdate() {
    // The reference is tested first, because game is unset until Initialize has run.
    if (!entityRef.IsValid() || game->IsPaused()) return;
    Aim();
    const glm::vec3 place = GetTransform().GetPosition();
    const glm::vec3 way = target - place;
    const float reach = engine::Engine::Get().time.frame * speed;
    const float distance = glm::length(way);
    // With a distance of 5 and a reach of 2, the stone moves by 0.4 of the way. A distance of zero
    // never gets to this division, because it can't exceed the reach.
    if (distance > reach) return GetTransform().SetPosition(place + way * (reach / distance));
    // The trail ends before the stone is released, so it doesn't stay on a pooled object.
    EndFx(trail);
    auto* const pooled = GetSceneObject().FindComponent<PoolEntity>();
    pooled->GetPools()->Release(pooled);
}

void KelgonEntityView::OnRegister() { Subscribe<&KelgonEntityView::OnGameRestored>(this); }

void KelgonEntityView::LightArms() {
    // Flames that already burn are left alone, so fetching and restoring can both call this
    // without doubling them.
    if (!flamesLeftFx && leftArm) flamesLeftFx = PlayFx(flamesLFx, leftArm.Get());
    if (!flamesRightFx && rightArm) flamesRightFx = PlayFx(flamesRFx, rightArm.Get());
}

void KelgonEntityView::Earthshake() {
    PlayFxAt(earthshakeFx, GetTransform().GetPosition(), GetTransform().GetRotation());
    for (const auto& hand : {leftArm, rightArm})
        if (hand) PlayFx(earthshakeGlowFx, hand.Get());
}

void KelgonEntityView::OnRelease() {
    EndFx(flamesLeftFx);
    EndFx(flamesRightFx);
}

void RavagerStartPortal::OnCreated() {
    // The portal stays for 4 seconds, shrinks for 0.5 and is destroyed after 4.5 in all. A pause
    // stops this sequence, so paused time doesn't count.
    closing = engine::MakeSequence()
                  .AppendInterval(portalTime)
                  .Append(engine::TweenScale(&GetTransform(), 0, portalEnd))
                  .AppendCallback(this, [this] { engine::Destroy(&GetSceneObject()); });
}

void RavagerStartPortal::OnGamePause(bool paused) {
    paused ? closing.Pause() : closing.Play();
    if (animator) animator->SetEnabled(!paused);
    if (!system) return;
    // The particle system is touched only if its state differs from the wanted one.
    if (paused && !system->IsPaused()) system->Pause();
    if (!paused && !system->IsPlaying()) system->Play();
}

void RavagerGameView::OnGamePause(bool paused) {
    // The portal is instantiated without a parent, so the ravager passes the pause on to it.
    auto* const portal = portalInstance ? portalInstance->FindComponent<RavagerStartPortal>() : nullptr;
    if (portal) portal->OnGamePause(paused);
}

void RavagerGameView::OnRegister() {
    Subscribe<&RavagerGameView::OnAppear>(this);
    Subscribe<&RavagerGameView::OnRavagerAbility1>(this);
    Subscribe<&RavagerGameView::OnApplyImpulse>(this);
}

void RavagerGameView::OnAppear(const battle::AppearAnimationEvent&) {
    // A repeated appearance event doesn't open a second portal while one is held.
    if (!portalTemplate || portalInstance) return;
    portalInstance = &engine::Instantiate(portalTemplate);
    portalInstance->GetTransform().SetPosition(GetTransform().GetPosition());
}

void RavagerGameView::OnRavagerAbility1(const battle::RavagerAbility1Event& event) {
    // Ends the old puddle in both cases: when the ability is over, and when a new one is about to
    // replace the handle.
    EndFx(ability1PuddleFXInstance);
    if (!event.show) return;
    PlayFx(ability1FXTemplate);
    // The puddle lies at the mean position given by the storage system, not at the ravager.
    // Without that system only the first effect is shown.
    if (const auto storage = game->GetSystem<ResourcesStorageSystem>())
        ability1PuddleFXInstance = PlayFxAt(ability1PuddleFXTemplate, storage->GetMeanPosition());
}

void RavagerGameView::OnApplyImpulse(const battle::ApplyImpulseEvent& event) {
    // Special attacks with another index show nothing here.
    if (event.impulse == battle::AnimImpulse::SpecialAttack && event.index == 1) PlayFx(ability4FXTemplate);
    if (event.impulse == battle::AnimImpulse::Summon) PlayFx(ability2FXTemplate);
}

void RavagerGameView::OnRelease() {
    // Called on death and on release, so the puddle doesn't stay after the ravager.
    EndFx(ability1PuddleFXInstance);
    engine::Destroy(portalInstance);
    portalInstance = nullptr;
}

void YetiGameEntityView::OnLateRegister() {
    Send(battle::PrepareAppearAnimationEvent{});
    if (!fxEyesCurrent && head) fxEyesCurrent = PlayFx(fxEyes, head.Get());
}

void YetiGameEntityView::OnSplash(const battle::YetiSplashFxEvent& event) {
    // Indexes 0 and 1 share fxSplash0, index 2 uses fxSplash1, and higher ones show nothing.
    if (event.index > 2) return;
    PlayFxAt(event.index == 2 ? fxSplash1 : fxSplash0, GetTransform().GetPosition(),
             GetTransform().GetRotation());
}

}  // namespace presentation
