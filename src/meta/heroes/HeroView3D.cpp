/*
 * Keeps a hero's model on a separate 3D stage and animates its fades and skin changes. Initialize
 * creates the stage once, and the model exists only while the view is active: OnDisabled destroys
 * it and OnEnabled builds it again from heroData. During a skin change there are two models,
 * leavingHelper and currentHelper, and EndSkinChange brings them back to one, whether the tween
 * has finished or is cut short. currentSkinIndex follows previews, while modelSkinIndex keeps the
 * skin of the hero's level.
 */
#include "meta/heroes/HeroView3D.h"

#include "base/text/EnumNames.h"
#include "engine/Engine.h"
#include "engine/tweens/Shortcuts.h"
#include "engine/types/DefineType.h"
#include "meta/heroes/HeroEffects.h"
#include "meta/heroes/HeroSkins.h"
#include "meta/heroes/HeroUpgrader.h"
#include "net/heroes/HeroExtension.h"
#include "presentation/bodies/VisualFactorySystem.h"
#include "ui/controls/RectTransformExtension.h"

using battle::Hero;
using presentation::VisualFactorySystem;

namespace meta {

ENGINE_TYPE(HeroView3D);

namespace {

const int KeyAlpha = engine::GetNameId("_Alpha");
const int KeyDissolve = engine::GetNameId("_Dissolve");
const int KeyInverse = engine::GetNameId("_Invert");

engine::Material& MaterialOf(const StoreSkinResourseHelper& helper) {
    return helper.GetFigure().GetOwnMaterial();
}

// Goes through the whole subtree, because a camera selects each object by its own layer.
void SetLayer(engine::SceneObject& object, uint8_t layer) {
    object.layer = layer;
    for (const auto& child : object.GetChildren()) SetLayer(*child, layer);
}

}  // namespace

// ---- The hero.

void HeroView3D::Initialize(std::shared_ptr<Hero> hero, engine::Canvas& window, bool setSkinIndex) {
    windowCanvas = &window;
    if (!content3D) content3D = &engine::Instantiate(stageTemplate);
    content3D->GetSceneObject().SetActive(IsActive());
    content3D->LookFrom(*windowCanvas, GetRect());
    // Matters for an inactive view, since BuildModel sets both indices anyway when the view is
    // active.
    if (setSkinIndex) currentSkinIndex = modelSkinIndex = VisualFactorySystem::GetSkinIndex(hero->level);
    ChangeHero(std::move(hero));
}

// An inactive view only stores the hero, and OnEnabled builds the model later. The pointer comes
// by value, so OnSkinChanged can pass heroData itself to rebuild the same hero.
void HeroView3D::ChangeHero(std::shared_ptr<Hero> hero) {
    heroData = std::move(hero);
    RemoveModel();
    if (IsActive()) BuildModel();
}

// A hero without more skins gets index 0. Otherwise a skin chosen by name comes first, and if
// there is none or its name has no template, the skin of the hero's level is used.
const engine::SceneObject* HeroView3D::FindTemplate() const {
    const std::string_view kind = base::EnumName(heroData->heroType);
    if (!heroData->HasMoreSkins()) return HeroSkins::GetShopSkinTemplate(int32_t{0}, kind);
    const auto* const chosen =
        heroData->skin.empty() ? nullptr : HeroSkins::GetShopSkinTemplate(std::string_view(heroData->skin));
    return chosen ? chosen
                  : HeroSkins::GetShopSkinTemplate(VisualFactorySystem::GetSkinIndex(heroData->level), kind);
}

// Needs the stage, and a template that carries a StoreSkinResourseHelper, because the result is
// dereferenced without a check.
StoreSkinResourseHelper& HeroView3D::Make(const engine::SceneObject* original) const {
    return *engine::Instantiate(original, content3D->modelPointTransform)
                .FindComponent<StoreSkinResourseHelper>();
}

void HeroView3D::BuildModel() {
    currentHelper = &Make(FindTemplate());
    if (shader && heroData->IsLocked() && net::HeroExtension::IsUnlockAvailable(*heroData))
        MaterialOf(*currentHelper).SetShader(*shader);
    currentHelper->ShowSpecialFXEffect(1, false);
    currentSkinIndex = modelSkinIndex = VisualFactorySystem::GetSkinIndex(heroData->level);
}

void HeroView3D::RemoveModel() {
    // Must come first, because ending a skin change still resets the material of currentHelper.
    EndSkinChange();
    if (currentHelper) engine::Destroy(&currentHelper->GetSceneObject());
    currentHelper = nullptr;
}

void HeroView3D::OnSkinChanged(Hero& hero) {
    // The event is shared by all views, so each reacts only to the very object that it shows.
    if (&hero == heroData.get()) ChangeHero(heroData);
}

engine::SceneObject* HeroView3D::ModelPoint() const {
    return content3D ? &content3D->modelPointTransform->GetSceneObject() : nullptr;
}

void HeroView3D::SetModelActive(bool active) {
    if (engine::SceneObject* const point = ModelPoint()) point->SetActive(active);
}

// ---- Scene and cameras.

void HeroView3D::OnEnabled() {
    isFirstUpdate = true;
    HeroUpgrader::SkinChanged.Add<&HeroView3D::OnSkinChanged>(this);
    // The scale of the canvas may change while this rectangle keeps its size.
    engine::Engine::Get().screenChanged.Add<&HeroView3D::OnRectSizeChanged>(this);
    if (!content3D) return;
    content3D->GetSceneObject().SetActive(true);
    // The hero may have been set while the view was inactive, and then has no model yet.
    if (heroData && !currentHelper) BuildModel();
}

void HeroView3D::OnDisabled() {
    engine::Engine::Get().screenChanged.Remove<&HeroView3D::OnRectSizeChanged>(this);
    HeroUpgrader::SkinChanged.Remove<&HeroView3D::OnSkinChanged>(this);
    RemoveModel();
    fadeTweener.Kill();
    if (content3D) content3D->GetSceneObject().SetActive(false);
}

void HeroView3D::OnDestroyed() {
    // The stage was instantiated without a parent, so it doesn't go away together with this view.
    if (content3D) engine::Destroy(&content3D->GetSceneObject());
}

void HeroView3D::SetActiveCameras(bool active) {
    // Remembered for StartSecondCamera, so that a skin change under a covering window doesn't turn
    // the second camera on. That camera is needed only while an old skin is leaving.
    isSeen = active;
    if (!content3D) return;
    content3D->modelCamera->GetSceneObject().SetActive(active);
    content3D->modelCamera2->GetSceneObject().SetActive(active && leavingHelper);
}

void HeroView3D::OnLateUpdate() {
    // The stage is tested first, so the flag stays set until there is a stage to place. Later
    // changes of the rectangle or screen set it again, and several in one frame cost a single
    // update.
    if (!content3D || !std::exchange(isFirstUpdate, false)) return;
    content3D->LookFrom(*windowCanvas, GetRect());
    PlaceFlames();
}

// Puts each flame at the world point that the camera shows at its pivot, as far from the camera as
// the model.
void HeroView3D::PlaceFlames() {
    constexpr float height = 2208;
    const engine::CameraView view = content3D->modelCamera->GetView();
    const float distance = view.WorldToScreen(content3D->modelPointTransform->GetPosition()).z;
    for (size_t i = 0; i < std::min(pivots.size(), content3D->flames.size()); i++) {
        // The positions of the pivots are for a background of this height, so scale them.
        const glm::vec2 place = pivots[i]->GetAnchoredPosition();
        // On a canvas 1104 high the factor is 1104 / 2208 = 0.5, so a pivot at (100, 300) moves to
        // (50, 150) while its screen position is read.
        if (backCanvas) pivots[i]->SetAnchoredPosition(place * backCanvas->GetSize().y / height);
        const glm::vec2 point = ui::RectTransformExtension::GetScreenPosition(*pivots[i]);
        // Restores the authored position, otherwise the scaling would add up with each call.
        pivots[i]->SetAnchoredPosition(place);
        content3D->flames[i]->SetPosition(view.ScreenToWorld({point, distance}));
    }
}

// ---- Fading.

void HeroView3D::AnimateHeroVisibility(bool isShown) {
    constexpr float seconds = 0.35f;
    // Ends a skin change too, since both tweens set the alpha of the effect.
    KillTweens();
    fadeTweener =
        engine::TweenValue(this, isShown ? 0.0f : 1.0f, isShown ? 1.0f : 0.0f, seconds, [this](float value) {
            SetVisibility(value);
        }).SetEase(engine::Ease::InOutCubic);
    // Applies the starting value at once, without waiting for the first step of the tween.
    SetVisibility(isShown ? 0 : 1);
}

void HeroView3D::SetVisibility(float value) {
    if (currentHelper) {
        MaterialOf(*currentHelper).SetFloat(KeyAlpha, value);
        if (FxHider* const hider = currentHelper->GetFxHider()) hider->SetAlpha(value);
    }
    for (const auto& platform : content3D->platforms) platform->GetOwnMaterial().SetFloat(KeyAlpha, value);
}

void HeroView3D::KillTweens() {
    EndSkinChange();
    fadeTweener.Kill();
}

// ---- Skin changes.

void HeroView3D::ShowNextSkin(bool afterCancelPreview) {
    // After the last index, (4 + 1) % 5 = 0 leads back to the first skin. Cancelling a preview
    // returns to modelSkinIndex, which previews leave alone.
    ShowSkinAtIndex(afterCancelPreview ? modelSkinIndex
                                       : (currentSkinIndex + 1) % (HeroSkins::MaxSkinIndex + 1));
}

void HeroView3D::ShowSkinAtIndex(int32_t index) {
    if (index == currentSkinIndex) return;
    ChangeSkin(index, ChangeSkinTime);
    currentSkinIndex = index;
}

// Animates both skins while the old one burns away, otherwise the hero would be seen twice.
bool HeroView3D::Upgrade() {
    for (const auto& helper : {leavingHelper, currentHelper})
        if (helper) helper->AnimateUpgrade();
    const int32_t before = modelSkinIndex;
    // The indices move on before the model does. The caller can then show the new skin with
    // ChangeSkin(effectTime), whereas ShowSkinAtIndex would return early because the index already
    // matches.
    currentSkinIndex = modelSkinIndex = VisualFactorySystem::GetSkinIndex(heroData->level);
    return modelSkinIndex != before && heroData->HasMoreSkins() && heroData->skin.empty();
}

void HeroView3D::Unlock() {
    for (const auto& helper : {leavingHelper, currentHelper})
        if (helper) helper->AnimateUnlock();
}

void HeroView3D::ChangeSkin(int32_t index, float effectTime) {
    // A skin chosen by name doesn't depend on the level, so it is never replaced here.
    if (!heroData->skin.empty() || !currentHelper) return;
    // Completes an earlier change first, so that there are never more than two skins. A fade
    // stopped halfway leaves a partial alpha, which the next line makes full again.
    KillTweens();
    SetVisibility(1);
    StoreSkinResourseHelper& next =
        Make(HeroSkins::GetShopSkinTemplate(index, base::EnumName(heroData->heroType)));
    next.PlaySyncAnimation(*currentHelper);
    burst = HeroEffects::Play(next.GetUpdateBuffFXEntity(), &next.GetSceneObject());
    // StartSecondCamera and Burn read both helpers, so the roles must be swapped before they run.
    leavingHelper = currentHelper;
    currentHelper = &next;
    StartSecondCamera();
    Burn(next, effectTime);
}

// Puts the old skin on a layer that only the second camera sees, so that it is drawn behind the new one.
void HeroView3D::StartSecondCamera() {
    content3D->modelCamera2->GetSceneObject().SetActive(isSeen);
    SetLayer(leavingHelper->GetSceneObject(), engine::Engine::Get().layers.Find("3DUI2"));
}

// If both skins have the same effect, it goes on with the new skin. Otherwise the old effect fades out.
void HeroView3D::Burn(StoreSkinResourseHelper& next, float seconds) {
    float start = 0;
    if (next.HasSameFX(*leavingHelper) && leavingHelper->GetCurrentFX()) {
        start = leavingHelper->GetFxHider() ? leavingHelper->GetFxHider()->CurrentAlpha() : 0;
        next.ReplaceSpecialFX(*leavingHelper->GetCurrentFX());
        // Without this, destroying the old skin would also destroy the effect that the new one has
        // just taken over.
        leavingHelper->ClearFXLink();
        // StartSecondCamera moved the effect to the second layer along with the old skin, so it
        // has to come back.
        SetLayer(*next.GetCurrentFX(), next.GetSceneObject().layer);
    } else {
        leavingHelper->HideSpecialFXEntity();
        next.ShowSpecialFXEffect(0, false);
    }
    // One share drives both skins, with KeyInverse set only on the new one. An effect taken over
    // at alpha 0.5 continues from there: at half time it has 0.5 + 0.5 * 0.5 = 0.75.
    const auto show = [this, start](float share) {
        for (const auto& helper : {leavingHelper, currentHelper})
            MaterialOf(*helper).SetFloat(KeyDissolve, share);
        if (FxHider* const hider = currentHelper->GetFxHider()) hider->SetAlpha(start + share * (1 - start));
    };
    MaterialOf(next).SetFloat(KeyInverse, 1);
    show(0);
    changeMaterialTween =
        engine::TweenValue(this, 0, 1, seconds, show).SetEase(engine::Ease::Linear).OnComplete(this, [this] {
            EndSkinChange();
        });
}

// Can be called at any time: without a leaving skin it only kills the tween. After an interruption
// it jumps to the final state, including the full alpha of the effect.
void HeroView3D::EndSkinChange() {
    changeMaterialTween.Kill();
    if (!leavingHelper) return;
    HeroEffects::Stop(burst);
    engine::Destroy(&std::exchange(leavingHelper, {})->GetSceneObject());
    content3D->modelCamera2->GetSceneObject().SetActive(false);
    // Both values have to change in the same frame, otherwise the hero would disappear for a moment.
    MaterialOf(*currentHelper).SetFloat(KeyDissolve, 0);
    MaterialOf(*currentHelper).SetFloat(KeyInverse, 0);
    if (FxHider* const hider = currentHelper->GetFxHider()) hider->SetAlpha(1);
}

}  // namespace meta
