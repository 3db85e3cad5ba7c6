/*
 * Plays special deaths on pooled figures that copy the look of the dying unit. Two kinds dissolve
 * their material with a tween sequence, and the third sinks by its own clock in OnUpdate(). They
 * report through Complete(), which the end of the battle triggers too. The pool brackets each use:
 * fetching subscribes to the pause and completion events, and releasing drops the subscriptions,
 * the sequence and the callback.
 */
#include "presentation/effects/DeathStateEntities.h"

#include <algorithm>
#include <cmath>

#include "battle/stepping/QuestGame.h"
#include "engine/Engine.h"
#include "engine/core/Names.h"
#include "engine/scene/Billboard.h"
#include "engine/scene/Transform.h"
#include "engine/tweens/Shortcuts.h"
#include "engine/types/DefineType.h"
#include "presentation/effects/FXSystem.h"
#include "presentation/pools/PoolSystem.h"

namespace presentation {

ENGINE_TYPE(DeathStateEntity);
ENGINE_TYPE(ExplosionDeathStateEntity);
ENGINE_TYPE(GenieDeathStateEntity);
ENGINE_TYPE(MoveUndergroundDeathStateEntity);

namespace {

const int iScale = engine::GetNameId("Scale"), Level = engine::GetNameId("_Level"),
          Flash = engine::GetNameId("_Flash"), Color = engine::GetNameId("_Color");

}  // namespace

void DeathStateEntity::OnPoolFetch() {
    if (const auto game = poolSystem->GetGame()) {
        subscriptions.AddView<&DeathStateEntity::OnGamePauseEvent>(game->Mediator(), this);
        subscriptions.AddView<&DeathStateEntity::OnGameComplete>(game->Mediator(), this);
    }
    paused = false;
    PoolEntity::OnPoolFetch();
}

// A figure that is released early never reports its death, because the callback is dropped here.
// Killing the sequence keeps it from changing a figure that lies in the pool.
void DeathStateEntity::OnPoolRelease() {
    subscriptions.Clear();
    allSequences.Kill();
    deathComplete = nullptr;
    PoolEntity::OnPoolRelease();
}

void DeathStateEntity::SyncAnimator(const engine::Animator* characterAnimator, const std::string& pictures) {
    if (!animator || !characterAnimator) return;
    animator->SetPictures(pictures);
    // Both sides are asked, because the two animators may have different parameters.
    if (animator->Has(iScale) && characterAnimator->Has(iScale))
        animator->Set(iScale, characterAnimator->Get(iScale));
}

void DeathStateEntity::SyncSkinnedMeshRenderer(const engine::SpriteRenderer* renderer) {
    if (!meshRenderer || !renderer) return;
    meshRenderer->castsShadow = renderer->castsShadow;
    meshRenderer->receivesShadow = renderer->receivesShadow;
    meshRenderer->SetSprite(renderer->GetSprite());
    meshRenderer->SetColor(renderer->GetColor());
    // Flying units die in the air, so copy the height of the picture. Also copy the side that it faces.
    meshRenderer->GetTransform().SetLocalPosition(renderer->GetTransform().GetLocalPosition());
    auto* const own = meshRenderer->GetSceneObject().FindComponent<engine::Billboard>();
    const auto* const dying = renderer->GetSceneObject().FindComponent<engine::Billboard>();
    if (own && dying) own->SetMirrored(dying->IsMirrored());
}

void DeathStateEntity::Dissolve(engine::Material& material, float delay, float time) {
    allSequences.Kill();
    allSequences =
        engine::MakeSequence().AppendInterval(delay).Append(engine::TweenFloat(&material, Level, 1, time));
    allSequences.OnComplete(this, [this] { Complete(); });
}

// Empties the member before the call, so a second trigger, such as the battle ending after the
// dissolve, finds nothing to call. The local function also stays alive if the callback releases
// this figure, which clears deathComplete.
void DeathStateEntity::Complete() {
    if (const auto complete = std::exchange(deathComplete, nullptr)) complete();
}

void DeathStateEntity::OnGamePauseEvent(const battle::GamePauseEvent& event) {
    // The flag serves deaths that run on their own clock, which pausing the sequence doesn't stop.
    paused = event.paused;
    if (animator) animator->SetEnabled(!paused);
    paused ? allSequences.Pause() : allSequences.Play();
}

void ExplosionDeathStateEntity::PlayDeath(std::function<void()> complete) {
    DeathStateEntity::PlayDeath(std::move(complete));
    if (fxSystem) fxSystem->Play(fx.Get(), {}, &GetSceneObject(), Placement::Local);
    if (!meshRenderer) return;
    engine::Material& material = meshRenderer->GetOwnMaterial();
    material.SetFloat(Level, 0);
    Dissolve(material, delay, time);
}

void GenieDeathStateEntity::PlayDeath(std::function<void()> complete) {
    DeathStateEntity::PlayDeath(std::move(complete));
    if (!meshRenderer || !deathTemplateMaterial) return;
    // Copied once and kept for later uses of this figure. Without the copy, the dissolve would
    // change the template itself.
    if (!deathMaterial) deathMaterial = std::make_unique<engine::Material>(*deathTemplateMaterial);
    if (const engine::Material* present = meshRenderer->GetMaterial()) {
        if (present->HasProperty(Color)) deathMaterial->SetColor(Color, present->GetColor(Color));
        deathMaterial->SetFloat(Flash, present->GetFloat(Flash));
    }
    meshRenderer->SetMaterial(deathMaterial.get());
    if (!deathMaterial->HasProperty(Level)) return;
    deathMaterial->SetFloat(Level, 0);
    Dissolve(*deathMaterial, delay, time);
}

void MoveUndergroundDeathStateEntity::PlayDeath(std::function<void()> complete) {
    DeathStateEntity::PlayDeath(std::move(complete));
    // A reused figure still holds the time of its last death.
    time = 0;
    if (meshRenderer) meshRenderer->GetOwnMaterial().SetFloat(Level, 0);
    if (fxSystem) fxSystem->Play(deathEffect.Get(), {}, &GetSceneObject(), Placement::Local);
}

void MoveUndergroundDeathStateEntity::OnUpdate() {
    if (paused) return;
    time += engine::Engine::Get().time.frame;
    if (time < timeToWait) return;
    const float share = std::clamp(curve.Evaluate((time - timeToWait) / timeToHide), 0.0f, 1.0f);
    // Reached again in every frame until the figure is released, but Complete() has nothing left
    // to call after the first time.
    if (share >= 1) return Complete();
    glm::vec3 place = GetTransform().GetPosition();
    // The height is absolute: with a landTarget of -4, a share of 0.5 puts the figure at y = -2,
    // whatever its height was before.
    place.y = landTarget * share;
    GetTransform().SetPosition(place);
    // Hide the part that is below the ground.
    if (meshRenderer) meshRenderer->GetOwnMaterial().SetFloat(Level, share);
}

}  // namespace presentation
