/*
 * Shows a received hero on a stage of its own. Init builds the stage and the skin and must run
 * before the show animation completes, because OnShowComplete uses both unchecked. OnStart then
 * aligns the cameras with the window, and ClickOk records the player's confirmation before hiding
 * the screen.
 */
#include "meta/heroes/NewHeroScreen.h"

#include "base/text/EnumNames.h"
#include "engine/types/DefineType.h"
#include "meta/heroes/HeroEffects.h"
#include "meta/heroes/HeroSkins.h"
#include "presentation/bodies/VisualFactorySystem.h"

namespace meta {

ENGINE_TYPE(NewHeroScreen);

void NewHeroScreen::Init(const battle::Hero& hero) {
    const std::string_view kind = base::EnumName(hero.heroType);
    const int32_t index = presentation::VisualFactorySystem::GetSkinIndex(hero.level);
    scene3D = &engine::Instantiate(stageTemplate);
    storeSkinResourse =
        engine::Instantiate(HeroSkins::GetShopSkinTemplate(index, kind), scene3D->modelPointTransform)
            .FindComponent<StoreSkinResourseHelper>();
    storeSkinResourse->ShowSpecialFXEffect(1, false);
    // The figure gets only a raw pointer, so the screen owns the material and keeps it as a
    // member.
    material = StoreSkinResourseHelper::GetMaterial(kind, index, true, false);
    storeSkinResourse->GetFigure().SetMaterial(material.get());
}

void NewHeroScreen::OnStart() {
    if (scene3D) scene3D->LookFrom(*GetSceneObject().FindComponentAbove<engine::Canvas>(), *place);
}

void NewHeroScreen::OnShowComplete() {
    UIControl::OnShowComplete();
    effectPlayer->Play(unlockClip.Get());
    storeSkinResourse->AnimateUpgrade();
    HeroEffects::Play(clickUpgrade, &scene3D->modelPointTransform->GetSceneObject());
}

void NewHeroScreen::ClickOk() {
    ResultSuccess = true;
    Hide();
}

void NewHeroScreen::SetActiveCameras(bool active) {
    // The second camera is left out, since no skin burns away here.
    if (scene3D) scene3D->modelCamera->GetSceneObject().SetActive(active);
}

void NewHeroScreen::OnDestroyed() {
    // The stage has no parent, so it must be destroyed explicitly.
    if (scene3D) engine::Destroy(&scene3D->GetSceneObject());
    UIControl::OnDestroyed();
}

}  // namespace meta
