/*
 * Shows the states of a body by swapping or stacking materials on its renderers and tweening their
 * properties. OnCreated records the renderers and their shared materials in two parallel lists,
 * and each set of materials built later keeps the same order, so one index fits them all. Fades
 * and death replace a renderer's material, while frost and darkness are added on top of it. Battle
 * events start the sequences, and pausing the game holds them. Fetching and releasing put the
 * shared materials back, so a pooled body doesn't carry over its last look.
 */
#include "presentation/views/GraphicGameEntityView.h"

#include <algorithm>

#include "engine/core/Names.h"
#include "engine/scene/Transform.h"
#include "engine/tweens/Shortcuts.h"
#include "engine/types/DefineType.h"
#include "foundation/CommonConstants.h"
#include "presentation/bodies/SteadyGameEntityView.h"
#include "presentation/effects/FXSystem.h"
#include "presentation/pools/PoolSystem.h"

namespace presentation {

ENGINE_TYPE(GraphicGameEntityView);

using engine::Ease;
using engine::Material;
using engine::TweenFloat;
using namespace foundation::CommonConstants;

namespace {

// The names are turned into ids once, so that the tweens and setters below don't look them up by
// string.
const int colorKey = engine::GetNameId("_Color"), flashKey = engine::GetNameId("_Flash"),
          levelKey = engine::GetNameId("_Level"), alphaKey = engine::GetNameId("_Alpha");

constexpr char FxEffectKey[] = "FX_SN_Shaman_Ice";
constexpr float coverTime = 0.35f;
constexpr float shadowTime = 1;
constexpr float appearTime = 0.35f;

}  // namespace

void GraphicGameEntityView::OnCreated() {
    PooledGameEntityView::OnCreated();
    // Inactive children are included, because the lists are filled just once and a renderer that
    // is switched on later must be in them.
    for (auto* renderer :
         GetSceneObject().FindComponentsBelow<engine::SpriteRenderer>(engine::Look::InactiveToo)) {
        renderers.emplace_back(renderer);
        sharedMaterials.emplace_back(renderer->GetMaterial());
    }
    frost.original = frostTemplateMaterial;
    darkness.original = shadowTemplateMaterial;
}

void GraphicGameEntityView::OnFetch() {
    ResetRenderers();
    EnableMeshRenderer(isBodyVisible);
    // This also stores the kind of shadow in fastShadow, so it runs even if the shadow is switched
    // off on the next line. A later SetActivateShadow(true) then brings back the right kind.
    SetShadowType(isFastShadow);
    if (!isShadowEnabled) SetActivateShadow(false);
}

void GraphicGameEntityView::OnRelease() {
    // The sequences stop before the materials are reset, so that no tween or callback changes the
    // body after it has gone back to the pool.
    ClearAnimations();
    ResetRenderers();
    InstantRemove(frost);
    InstantRemove(darkness);
    // A leftover count would make the next freeze look like a second one, and OnFreezing wouldn't
    // add the frost.
    count = 0;
    for (auto& [name, effect] : dynamicFx) EndFx(effect);
    dynamicFx.clear();
}

void GraphicGameEntityView::OnRegister() {
    Subscribe<&GraphicGameEntityView::OnFreezing>(this);
    Subscribe<&GraphicGameEntityView::OnShadow>(this);
    Subscribe<&GraphicGameEntityView::OnTransparent>(this);
    Subscribe<&GraphicGameEntityView::OnAppear>(this);
    Subscribe<&GraphicGameEntityView::OnGameRestored>(this);
    Subscribe<&GraphicGameEntityView::OnRevive>(this);
    Subscribe<&GraphicGameEntityView::OnPlayFXLooped>(this);
    Subscribe<&GraphicGameEntityView::OnPlayFXInstant>(this);
    SubscribeToGame<&GraphicGameEntityView::OnGamePause>(this);
    Subscribe<&GraphicGameEntityView::OnGameComplete>(this);
    Subscribe<&GraphicGameEntityView::OnDeathShader>(this);
}

void GraphicGameEntityView::OnLateRegister() {
    if (flashes && game->GamePlaying) Send(battle::AppearVisualEffectEvent{appearTime});
}

void GraphicGameEntityView::ClearAnimations() {
    // Killed without true, the sequences don't jump to their end, so callbacks such as InstantShow
    // don't run here.
    for (const engine::Sequence* sequence : {&animationTransparentSequence, &animationFlashSequence,
                                             &frost.sequence, &darkness.sequence, &deathSequence})
        sequence->Kill();
    EndFx(fxIce);
    if (PoolSystem* pools = currentShadow ? currentShadow->GetPools() : nullptr)
        pools->Release(currentShadow.Get());
    currentShadow = {};
}

void GraphicGameEntityView::ResetRenderers() {
    for (size_t i = 0; i < renderers.size(); i++)
        if (renderers[i]) renderers[i]->SetMaterial(sharedMaterials[i].Get());
}

void GraphicGameEntityView::EnableMeshRenderer(bool value) {
    for (const auto& renderer : renderers)
        if (renderer) renderer->SetEnabled(value);
}

// Makes one copy of the template for each renderer, tinted with the color of that renderer's
// shared material if it has one. Returns false if there is no template or no renderer, and callers
// then leave the body as it is. After true, the set is as long as renderers, which lets callers
// use the same index for both.
bool GraphicGameEntityView::TryInitializeMaterials(const engine::Ref<Material>& original,
                                                   Materials& materials) const {
    if (!original || renderers.empty()) return false;
    // The set is built once and reused, so it still holds the values of its last use. Callers
    // therefore set the alpha or level they start from.
    if (!materials.empty()) return true;
    for (const auto& base : sharedMaterials) {
        materials.push_back(std::make_unique<Material>(*original));
        if (base && base->HasProperty(colorKey))
            materials.back()->SetColor(colorKey, base->GetColor(colorKey));
    }
    return true;
}

void GraphicGameEntityView::OnAppear(const battle::AppearVisualEffectEvent& event) {
    // A new flash replaces a running one, which is dropped without its callback.
    animationFlashSequence.Kill();
    animationFlashSequence = engine::MakeSequence();
    for (size_t i = 0; i < renderers.size(); i++) {
        Material& own = renderers[i]->GetOwnMaterial();
        own.SetFloat(flashKey, 1);
        // Restore the shared material, because bodies that share one are drawn together.
        const auto takeBack = [renderer = renderers[i], flashing = &own, base = sharedMaterials[i]] {
            // A fade or a death may have replaced the flashing material in the meantime. The
            // comparison leaves that newer material in place.
            if (renderer && renderer->GetMaterial() == flashing) renderer->SetMaterial(base.Get());
        };
        animationFlashSequence.Join(
            TweenFloat(&own, flashKey, 0, event.time).SetEase(Ease::InOutCubic).OnComplete(this, takeBack));
    }
}

void GraphicGameEntityView::MakeTransparent(float alpha) {
    // Without a template, transparentMaterials stays empty, and the loops in Hide and Show have
    // nothing to tween.
    if (!TryInitializeMaterials(transparentTemplateMaterial, transparentMaterials)) return;
    for (size_t i = 0; i < renderers.size(); i++) {
        transparentMaterials[i]->SetFloat(alphaKey, alpha);
        renderers[i]->SetMaterial(transparentMaterials[i].get());
    }
}

void GraphicGameEntityView::Hide(float seconds) {
    // Completing a running Show calls InstantShow, which puts the shared materials back. This has
    // to happen before MakeTransparent, or it would undo the swap. After the fade the transparent
    // materials stay on the body with alpha 0, until Show or a reset.
    animationTransparentSequence.Kill(true);
    MakeTransparent(1);
    animationTransparentSequence = engine::MakeSequence();
    for (const auto& material : transparentMaterials)
        animationTransparentSequence.Join(
            TweenFloat(material.get(), alphaKey, 0, seconds).SetEase(Ease::InOutCubic));
}

void GraphicGameEntityView::Show(float seconds) {
    animationTransparentSequence.Kill(true);
    MakeTransparent(0);
    animationTransparentSequence = engine::MakeSequence();
    for (const auto& material : transparentMaterials)
        animationTransparentSequence.Join(
            TweenFloat(material.get(), alphaKey, 1, seconds).SetEase(Ease::InOutCubic));
    // At full alpha the transparent materials are no longer needed, so the body returns to its
    // shared ones.
    animationTransparentSequence.OnComplete(this, [this] { InstantShow(); });
}

// Takes back only the transparent materials. A renderer that shows something else by now, such as
// the death material, keeps it.
void GraphicGameEntityView::InstantShow() {
    animationTransparentSequence.Kill(true);
    for (size_t i = 0; i < transparentMaterials.size(); i++)
        if (renderers[i] && renderers[i]->GetMaterial() == transparentMaterials[i].get())
            renderers[i]->SetMaterial(sharedMaterials[i].Get());
}

void GraphicGameEntityView::OnTransparent(const battle::TransparentVisualEffectEvent& event) {
    event.enable ? Hide(event.time) : Show(event.time);
}

void GraphicGameEntityView::AddCover(Cover& cover) {
    // Completing a running removal takes the old materials off the renderers. If it were just
    // dropped, they would still be there and would be added a second time.
    cover.sequence.Kill(true);
    if (!TryInitializeMaterials(cover.original, cover.materials)) return;
    cover.sequence = engine::MakeSequence();
    for (size_t i = 0; i < renderers.size(); i++) {
        Material* const material = cover.materials[i].get();
        renderers[i]->AddMaterial(material);
        material->SetFloat(alphaKey, 0);
        cover.sequence.Join(TweenFloat(material, alphaKey, 1, coverTime));
    }
}

void GraphicGameEntityView::RemoveCover(Cover& cover) {
    cover.sequence.Kill(true);
    cover.sequence = engine::MakeSequence();
    for (const auto& material : cover.materials)
        cover.sequence.Join(TweenFloat(material.get(), alphaKey, 0, coverTime));
    // The callback keeps a reference to the cover, so RemoveCover may only be given a cover that
    // lives as long as the view, as the members frost and darkness do.
    cover.sequence.OnComplete(this, [this, &cover] { InstantRemove(cover); });
}

// Detaches the materials but keeps them in the cover, so that the next AddCover can reuse them.
// Dropping the sequence first stops a fade that would still change their alpha.
void GraphicGameEntityView::InstantRemove(Cover& cover) {
    cover.sequence.Kill();
    for (size_t i = 0; i < cover.materials.size(); i++)
        if (renderers[i]) renderers[i]->RemoveMaterial(cover.materials[i].get());
}

void GraphicGameEntityView::OnFreezing(const battle::FreezingVisualEffectEvent& event) {
    if (event.enable) {
        // Only the first of several overlapping freezes adds the frost. After two starts and one
        // end, count is 1 and the body stays frozen; the second end removes the frost.
        if (count++ == 0) AddCover(frost);
        if (!fxIce) fxIce = FxSystem().Play(FxEffectKey, {}, &GetSceneObject(), Placement::Local);
        return;
    }
    // An end without a start leaves 0. At -1 the next start wouldn't see 0, and the frost wouldn't
    // appear.
    count = std::max(count - 1, 0);
    if (count > 0) return;
    // The last freezing effect is over.
    FxSystem().StopImmediately(fxIce.Get());
    // The empty reference lets the next freeze play a new effect.
    fxIce = {};
    RemoveCover(frost);
}

void GraphicGameEntityView::OnShadow(const battle::ShadowVisualEffectEvent& event) {
    event.enable ? AddCover(darkness) : RemoveCover(darkness);
}

void GraphicGameEntityView::OnDeath(float startDelay) {
    // The shadow goes before the checks below, so it also disappears for bodies that don't burn
    // away.
    if (currentShadow) currentShadow->Hide(true, shadowTime);
    if (deathDisabled || renderers.empty()) return;
    InstantRemove(frost);
    InstantRemove(darkness);
    animationTransparentSequence.Kill(true);
    if (!TryInitializeMaterials(deathTemplateMaterial, deathMaterials)) return;
    deathSequence.Kill();
    deathSequence = engine::MakeSequence();
    for (size_t i = 0; i < renderers.size(); i++) {
        Material* const material = deathMaterials[i].get();
        const Material* const present = renderers[i]->GetMaterial();
        // A body that dies while flashing, say at 0.4, starts to burn at 0.4 instead of losing its
        // brightness at once. The flash's own callback then finds another material and changes
        // nothing.
        material->SetFloat(flashKey, present ? present->GetFloat(flashKey) : 0);
        material->SetFloat(levelKey, 0);
        renderers[i]->SetMaterial(material);
        // With the default delay of 1 and time of 2, a startDelay of 0.5 makes the body burn from
        // 1.5 to 3.5 seconds after this call.
        deathSequence.Join(TweenFloat(material, levelKey, 1, time).SetDelay(startDelay + delay));
    }
    // A shadow cast by the light lasts until the body has burned away.
    deathSequence.OnComplete(this, [this] { CastShadows(false); });
}

// A restored battle is paused, so fades are completed immediately: no body flashes, and frost is visible.
void GraphicGameEntityView::OnGameRestored(const battle::GameRestoredEvent&) {
    // The death sequence isn't in this list, so a burning body isn't pushed to its end.
    for (const engine::Sequence* sequence :
         {&animationFlashSequence, &animationTransparentSequence, &frost.sequence, &darkness.sequence})
        sequence->Kill(true);
}

void GraphicGameEntityView::OnRevive(const battle::ReviveEvent&) {
    // Dropped without completing, the sequence can't switch off the shadows that are restored
    // below.
    deathSequence.Kill();
    ResetRenderers();
    SetActivateShadow(isShadowEnabled);
}

// Holds at most one looped effect for each name. A repeated start is ignored while the effect is
// held, and so is an end without a start.
void GraphicGameEntityView::OnPlayFXLooped(const battle::PlayFXLoopedEvent& event) {
    if (event.name.empty()) return;
    const auto held = dynamicFx.find(event.name);
    if (!event.enable) {
        if (held == dynamicFx.end()) return;
        EndFx(held->second);
        dynamicFx.erase(held);
    } else if (held == dynamicFx.end()) {
        // Only an effect that was really played is stored, so after a failure the next start event
        // tries again.
        if (FXEntity* effect = FxSystem().Play(event.name, {}, &GetSceneObject(), Placement::Local))
            dynamicFx.emplace(event.name, effect);
    }
}

// The effect isn't kept in dynamicFx, so neither a later event nor OnRelease ends it.
void GraphicGameEntityView::OnPlayFXInstant(const battle::PlayFXInstantEvent& event) {
    FxSystem().Play(event.name, {}, &GetSceneObject(), Placement::Local);
}

void GraphicGameEntityView::OnGamePause(const battle::GamePauseEvent& event) {
    for (const engine::Sequence* sequence : {&animationTransparentSequence, &animationFlashSequence,
                                             &frost.sequence, &darkness.sequence, &deathSequence})
        event.paused ? sequence->Pause() : sequence->Play();
}

void GraphicGameEntityView::OnGameComplete(const battle::GameCompleteEvent&) {
    InstantRemove(frost);
    InstantRemove(darkness);
    // The frost is gone whatever the count was, so the count has to start over with it.
    count = 0;
    InstantShow();
}

void GraphicGameEntityView::SetShadowType(bool isFast) {
    fastShadow = isFast;
    isFast ? EnableFastShadow() : EnableRuntimeShadow();
}

// Switches off both kinds of shadow. The pooled one is hidden but still held, so switching on
// again shows the same entity.
void GraphicGameEntityView::SetActivateShadow(bool active) {
    if (active) return SetShadowType(fastShadow);
    if (currentShadow) currentShadow->Hide(false, shadowTime);
    CastShadows(false);
}

void GraphicGameEntityView::EnableFastShadow() {
    PoolSystem* const pools = poolEntity ? poolEntity->GetPools() : nullptr;
    // Fetched once and then reused until ClearAnimations releases it.
    if (!currentShadow && shadowTemplate && pools)
        currentShadow = pools->Fetch<ShadowEntity>(shadowTemplate->GetPoolName());
    if (currentShadow) {
        currentShadow->AttachShadow(SteadyGameEntityView::GetGround(GetSceneObject()), shadowBlopScale);
        currentShadow->Show(false, shadowTime);
    }
    // Runs even if no pooled shadow could be fetched, in which case the body has no shadow at all.
    CastShadows(false);
}

void GraphicGameEntityView::EnableRuntimeShadow() {
    if (currentShadow) currentShadow->Hide(false, shadowTime);
    CastShadows(true);
}

void GraphicGameEntityView::CastShadows(bool value) {
    for (const auto& renderer : renderers)
        if (renderer) renderer->castsShadow = value;
}

}  // namespace presentation
