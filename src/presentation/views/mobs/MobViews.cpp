/*
 * Turns battle events about mobs, barrels and chests into effects, sounds and bodies taken from
 * pools. OnRegister subscribes the handlers, OnFetch attaches what a unit carries from the start,
 * and OnRelease, which several views also run on death, takes it away again. The genie and the
 * troll also hold a pooled sphere or snowball, which they configure and send to the game with
 * PrepareGameView. They then drop their handle, because a later release would otherwise return a
 * body that belongs to another unit.
 */
#include "presentation/views/mobs/MobViews.h"

#include "engine/scene/Transform.h"
#include "engine/types/DefineType.h"
#include "presentation/Vectors.h"
#include "presentation/bodies/EntitySceneObject.h"
#include "presentation/bodies/VisualFactorySystem.h"
#include "presentation/pools/PoolSystem.h"
#include "presentation/views/spells/SpellEntityViews.h"

namespace presentation {

ENGINE_TYPE(ChestDeathComponent);
ENGINE_TYPE(BarrelGameView);
ENGINE_TYPE(GoblinKamikadzeGameEntityView);
ENGINE_TYPE(FrogShamanGameEntityView);
ENGINE_TYPE(SnowShamanGameEntityView);
ENGINE_TYPE(SwampMonsterGameEntityView);
ENGINE_TYPE(SwampSpiderGameEntityView);
ENGINE_TYPE(GenieGameEntityView);
ENGINE_TYPE(SnowballGameView);
ENGINE_TYPE(SnowTrollGameView);

void ChestDeathComponent::OnRegister() {
    Subscribe<&ChestDeathComponent::OnHit>(this);
    Subscribe<&ChestDeathComponent::OnEntityDeath>(this);
}

void ChestDeathComponent::OnHit(const battle::HitEvent&) {
    PlayFx(hitFX);
    Send(PlaySoundEvent{hitClip, Mixers::HIT});
}

// Without a coin effect or a socket the whole handler is skipped: no gold is reported, no death
// sound is played, and the stars are left running.
void ChestDeathComponent::OnEntityDeath(const battle::EntityDeathEvent&) {
    if (!fx || !socket) return;
    glm::vec3 place = socket->GetTransform().GetPosition();
    place.y = 0.01f;
    auto* const coins = engine::As<FXGoldEntity>(PlayFxAt(fx, place));
    const auto config = GetConfig();
    // Rounds up, so 12.25 gold is reported as 13. A chest without a config reports 0, and the
    // event is still sent.
    const int32_t gold = config ? battle::FPMath::CeilToInt(config->GetGoldAmountFP()) : 0;
    SendToGame(IncreaseGoldFromObjectEvent{coins, gold, 0});
    Send(PlaySoundEvent{deathClip, Mixers::DEATH});
    if (goldStarsFx) goldStarsFx->StopEmitting();
}

void BarrelGameView::OnDeath() {
    PlayFx(explosionFx);
    // The body is deactivated now, which would end its own sounds. External sounds go on.
    Send(PlaySoundEvent{soundExplotion, Mixers::DEATH, true});
}

void GoblinKamikadzeGameEntityView::OnFetch() {
    const auto* sockets = GetSceneObject().FindComponent<SocketsContainer>();
    const auto light = [&](const char* name) {
        engine::Transform* const hand = sockets ? sockets->GetSocket(name) : nullptr;
        return hand ? PlayFx(passiveFX, &hand->GetSceneObject()) : nullptr;
    };
    lHandFx = light(lSocket);
    rHandFx = light(rSocket);
}

// Also runs from OnDeath, so a unit that dies and is then released passes here twice. A hand
// without a socket brings an empty handle.
void GoblinKamikadzeGameEntityView::OnRelease() {
    EndFx(rHandFx);
    EndFx(lHandFx);
}

void FrogShamanGameEntityView::PrepareCast() {
    // The game is tested first because the last test reads its current frame. An effect that is
    // already showing isn't doubled, and a dead shaman starts none, since OnDeath may already have
    // done its cleanup.
    if (!game || frogShamanSpellFX || game->CurrentFrame->GetGameEntity(entityRef)->HealthComponent.IsDead())
        return;
    frogShamanSpellFX = PlayFx(frogShamanSpell, socket.Get());
}

void SnowShamanGameEntityView::OnRegister() {
    Subscribe<&SnowShamanGameEntityView::OnInterruptAttack>(this);
    Subscribe<&SnowShamanGameEntityView::OnDestroyEvent>(this);
    Subscribe<&SnowShamanGameEntityView::OnSnowShamanAttack>(this);
}

// The common end of a cast: death, release, an interrupted attack and DestroyEvent come through
// here, so neither effect outlives the cast.
void SnowShamanGameEntityView::OnRelease() {
    EndFx(snowShamanSpellFX);
    EndFx(snowShamanSpellRayFX);
}

void SnowShamanGameEntityView::PrepareCast() {
    if (!snowShamanSpellFX) snowShamanSpellFX = PlayFx(snowShamanSpellTemplateFX, socket.Get());
}

void SnowShamanGameEntityView::OnSnowShamanAttack(const battle::SnowShamanAttackEvent& event) {
    const auto target = game->GetSystem<VisualFactorySystem>()->GetVisual(event.targetRef);
    const auto* sockets = target && target->GetVisualBody()
                              ? target->GetVisualBody()->FindComponent<SocketsContainer>()
                              : nullptr;
    // A ray that exists is kept, so a second attack event doesn't overwrite the handle that
    // OnRelease needs to end it.
    if (snowShamanSpellRayFX || !sockets || !socket) return;
    auto* const ray = engine::As<FXEntityWithLineRenderer>(PlayFx(snowShamanSpellRayTemplateFX));
    snowShamanSpellRayFX = ray;
    if (ray) ray->Show(socket->GetTransform(), sockets->GetHitSocket());
}

void SwampMonsterGameEntityView::OnRegister() {
    Subscribe<&SwampMonsterGameEntityView::OnShowBar>(this);
    Subscribe<&SwampMonsterGameEntityView::OnChangeBar>(this);
    Subscribe<&SwampMonsterGameEntityView::OnHideBar>(this);
}

void SwampMonsterGameEntityView::OnShowBar(const battle::ShowSwampMonsterBarEvent&) {
    // A second show event would otherwise overwrite the handle of the bar in use, and nothing here
    // could hide that one any more.
    Hide();
    PoolSystem* const pools = poolEntity && templateEntity ? poolEntity->GetPools() : nullptr;
    auto* const bar = pools ? pools->Fetch<SwampMonsterBarEntity>(templateEntity->GetPoolName()) : nullptr;
    swampMonsterBarEntity = bar;
    if (!bar) return;
    bar->SetBarValue(1);
    bar->GetTransform().SetPosition(GetTransform().GetPosition());
    bar->Show();
}

void SwampMonsterGameEntityView::OnChangeBar(const battle::ChangeSwampMonsterBarEvent& event) {
    if (swampMonsterBarEntity) swampMonsterBarEntity->SetBarValue(event.value);
}

void SwampMonsterGameEntityView::Hide() {
    if (swampMonsterBarEntity) swampMonsterBarEntity->Hide();
    swampMonsterBarEntity = {};
}

void SwampSpiderGameEntityView::OnShoot(const battle::SwampSpiderShootEvent& event) {
    const glm::vec3 direction = ToVector(event.direction);
    // A zero vector has no direction to look along, so it gives no rotation.
    if (direction == glm::vec3(0)) return;
    web = PlayFxAt(shotFX, GetTransform().GetPosition(), engine::LookRotation(-direction));
    if (!web) return;
    const glm::vec3 scale = web->GetTransform().GetLocalScale();
    // Stretches the effect along its z axis: for a distance of 6, a scale of (1, 1, 1) becomes (1,
    // 1, 6). z is replaced, not multiplied, so a reused effect doesn't grow with each shot.
    web->GetTransform().SetLocalScale({scale.x, scale.y, event.distance});
}

void SwampSpiderGameEntityView::OnDeath() {
    // The web of a dead spider hurts nobody, so its net doesn't fall.
    EndFx(web);
    PlayFxAt(explosionFX, GetTransform().GetPosition());
}

void GenieGameEntityView::OnRegister() {
    Subscribe<&GenieGameEntityView::OnCreateFireball>(this);
    Subscribe<&GenieGameEntityView::OnResetFireball>(this);
    Subscribe<&GenieGameEntityView::OnDeAttachView>(this);
}

void GenieGameEntityView::OnFetch() {
    const auto* sockets = GetSceneObject().FindComponent<SocketsContainer>();
    if (sockets) fxPassiveEffectInstance = PlayFx(passiveTemplate, &sockets->GetHitSocket().GetSceneObject());
}

void GenieGameEntityView::OnRelease() {
    EndFx(fxPassiveEffectInstance);
    Burst();
}

engine::Transform& GenieGameEntityView::Hand() const {
    const auto* sockets = GetSceneObject().FindComponent<SocketsContainer>();
    return sockets ? sockets->GetBulletSocket() : GetTransform();
}

// Stores the fetched object in fireSphere and returns its view. The result is also null if that
// object lacks a FireSphereGameView, although fireSphere is then set, so OnDeAttachView tests the
// member and not the result.
FireSphereGameView* GenieGameEntityView::FetchSphere() {
    PoolSystem* const pools = poolEntity && fireSphereTemplate ? poolEntity->GetPools() : nullptr;
    if (!pools) return nullptr;
    fireSphere = pools->Fetch(fireSphereTemplate->GetPoolName());
    if (!fireSphere) return nullptr;
    fireSphere->GetTransform().SetPosition(Hand().GetPosition());
    return fireSphere->GetSceneObject().FindComponent<FireSphereGameView>();
}

void GenieGameEntityView::OnCreateFireball(const battle::CreateFireballEvent&) {
    Burst();
    if (FireSphereGameView* const sphere = FetchSphere()) sphere->SetParent(&Hand());
}

// OnDeath comes before the release, so that the explosion is played while the sphere is still at
// its place. Clearing the handle makes a second call do nothing, for example OnRelease after
// OnDeath.
void GenieGameEntityView::Burst() {
    if (!fireSphere) return;
    if (auto* const sphere = fireSphere->GetSceneObject().FindComponent<FireSphereGameView>())
        sphere->OnDeath();
    fireSphere->GetPools()->Release(fireSphere.Get());
    fireSphere = {};
}

void GenieGameEntityView::OnDeAttachView(const battle::DeAttachViewEvent& event) {
    if (!fireSphere) FetchSphere();
    auto* const body = fireSphere ? fireSphere->GetSceneObject().FindComponent<EntitySceneObject>() : nullptr;
    if (!body) return;
    body->SetEntityConfig(event.config);
    // The sphere leaves the hand at the hand's height.
    body->GetTransform().SetPosition(Hand().GetPosition());
    // While it has a parent, the sphere copies the parent's position on each update, so it would
    // stay at the hand.
    if (auto* const sphere = body->GetSceneObject().FindComponent<FireSphereGameView>())
        sphere->SetParent(nullptr);
    // From here on the sphere belongs to the new unit, and Burst would release it if the handle
    // stayed.
    fireSphere = {};
    SendToGame(PrepareGameView{body, std::string(event.guid)});
}

void SnowballGameView::OnRegister() {
    Subscribe<&SnowballGameView::OnEntityDeath>(this);
    Subscribe<&SnowballGameView::OnRoll>(this);
}

void SnowballGameView::OnRelease() {
    EndFx(rollFx);
    // The next user of this pooled ball must not find it following the old troll.
    parentTransform = nullptr;
}

void SnowballGameView::OnUpdate() {
    if (parentTransform) GetTransform().SetPosition(parentTransform->GetPosition());
}

void SnowballGameView::Roll() {
    // Cleared first, as OnUpdate would otherwise pull the rolling ball back to the hand.
    parentTransform = nullptr;
    Send(battle::PlayStateEvent{battle::AnimState::GetRunState()});
}

void SnowballGameView::OnRoll(const battle::RollEvent&) {
    if (!rollFx) rollFx = PlayFx(rollFxTemplate);
}

void SnowballGameView::OnEntityDeath(const battle::EntityDeathEvent&) {
    PlayFxAt(explosionFx, GetTransform().GetPosition());
    EndFx(rollFx);
}

void SnowTrollGameView::OnRegister() {
    Subscribe<&SnowTrollGameView::OnDeAttachView>(this);
    Subscribe<&SnowTrollGameView::OnStartRoll>(this);
    Subscribe<&SnowTrollGameView::OnDestroyEvent>(this);
}

void SnowTrollGameView::OnFetch() {
    PoolSystem* const pools = poolEntity && snowBallTemplate ? poolEntity->GetPools() : nullptr;
    const auto* sockets = GetSceneObject().FindComponent<SocketsContainer>();
    if (!pools || !sockets || snowBall) return;
    snowBall = pools->Fetch(snowBallTemplate->GetPoolName());
    auto* const ball = snowBall ? snowBall->GetSceneObject().FindComponent<SnowballGameView>() : nullptr;
    if (ball) ball->AttachSnowball(sockets->GetBulletSocket());
}

// Returns the ball only while the troll still holds it. After OnStartRoll the handle is empty, so
// the troll's death leaves the rolling ball alone.
void SnowTrollGameView::OnRelease() {
    if (snowBall) snowBall->GetPools()->Release(snowBall.Get());
    snowBall = {};
}

// First half of the throw: the ball gets the config of its own unit and is announced to the game.
// The handle stays, because OnStartRoll still has to find the ball through it.
void SnowTrollGameView::OnDeAttachView(const battle::DeAttachViewEvent& event) {
    auto* const body = snowBall ? snowBall->GetSceneObject().FindComponent<EntitySceneObject>() : nullptr;
    if (!body) return;
    body->SetEntityConfig(event.config);
    SendToGame(PrepareGameView{body, std::string(event.guid)});
    if (auto* const animator = GetSceneObject().FindComponent<AnimatorComponent>())
        animator->SetHasSnowball(false);
}

void SnowTrollGameView::OnStartRoll(const battle::StartRollEvent&) {
    auto* const ball = snowBall ? snowBall->GetSceneObject().FindComponent<SnowballGameView>() : nullptr;
    if (ball) ball->Roll();
    // The snowball is now the body of another unit, so this one must not release it.
    snowBall = {};
}

}  // namespace presentation
