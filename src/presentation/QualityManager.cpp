/*
 * Carries the global quality switches over to the objects in the scenes. A change of the ultra
 * setting resets the switches before applying them, while a battle that starts, or a raised
 * eventQualityChanged, applies them as they are. Each pass searches the scenes anew and reaches
 * only the objects that exist at that moment. The environment is the exception: it is remembered
 * between passes.
 */
#include "presentation/QualityManager.h"

#include "battle/levels/QuestInfo.h"
#include "battle/stepping/QuestGame.h"
#include "engine/Engine.h"
#include "engine/animation/Animator.h"
#include "engine/scene/Light.h"
#include "engine/scene/Scene.h"
#include "foundation/CommonConstants.h"
#include "foundation/SceneHelpers.h"
#include "presentation/bodies/AnimatorComponent.h"
#include "presentation/effects/EnvironmentEntity.h"
#include "presentation/effects/FXSystem.h"
#include "presentation/views/GraphicGameEntityView.h"

namespace presentation {

using namespace foundation::CommonConstants;
using engine::Look;
using engine::SceneObject;

namespace {

// Visits the root objects of the open scenes, and with InactiveToo also those of loaded templates.
template <class Call>
void ForEachRoot(Look look, const Call& call) {
    engine::Scenes& scenes = engine::Engine::Get().scenes;
    const auto callAll = [&](const engine::Scene& scene) {
        for (const auto& root : scene.GetRoots()) call(*root);
    };
    // Inactive roots are visited in either case, since "look" only decides about the templates
    // here. A caller that wants active objects has to check for itself, as FindActive() does.
    for (const auto& scene : scenes.GetAll()) callAll(*scene);
    if (look == Look::InactiveToo) callAll(scenes.GetTemplates());
}

template <class T, class Call>
void ForEach(Look look, const Call& call) {
    ForEachRoot(look, [&](const SceneObject& root) {
        for (T* found : root.FindComponentsBelow<T>(look)) call(*found);
    });
}

// Goes on below a match and through inactive objects, so nested objects of the same name are
// switched too, and one that was switched off is found again.
void SwitchNamed(SceneObject& object, std::string_view name, bool value) {
    if (object.name == name) foundation::SetActiveIfNot(&object, value);
    for (const auto& child : object.GetChildren()) SwitchNamed(*child, name, value);
}

// Searches depth first and returns the first match. An inactive object ends the search of its
// branch, because nothing below it can be active in the hierarchy.
SceneObject* FindActive(SceneObject& object, std::string_view name) {
    if (!object.IsActiveInHierarchy()) return nullptr;
    if (object.name == name) return &object;
    for (const auto& child : object.GetChildren())
        if (SceneObject* found = FindActive(*child, name)) return found;
    return nullptr;
}

}  // namespace

QualityManager::QualityManager() {
    // Has to come first, because it sets the injected members that the subscriptions below use.
    foundation::ObjectExtensions::Inject(*this);
    eventQualityChanged.Add<&QualityManager::UpdateQuality>(this);
    settingsBroker->IsUltraQuality().EventValueChanged.Add<&QualityManager::UpdateAndResetQuality>(this);
    // Subscribe to both events, because restored battles and replays don't raise gamePrepare.
    globalEvents->gameEnter.Add<&QualityManager::UpdateQuality>(this);
    globalEvents->gamePrepare.Add<&QualityManager::UpdateQuality>(this);
    // In a restored battle, parts of the landscape are placed only after gameEnter.
    globalEvents->GameRestored.Add<&QualityManager::SwitchEnvironmentEffects>(this);
    // Applies the setting as it is now, without waiting for the player to change it.
    UpdateAndResetQuality(settingsBroker->IsUltraQuality().Value());
}

// Removes each subscription that the constructor made. A new one there needs its counterpart here.
void QualityManager::Destroy() {
    eventQualityChanged.Remove<&QualityManager::UpdateQuality>(this);
    settingsBroker->IsUltraQuality().EventValueChanged.Remove<&QualityManager::UpdateAndResetQuality>(this);
    globalEvents->gameEnter.Remove<&QualityManager::UpdateQuality>(this);
    globalEvents->gamePrepare.Remove<&QualityManager::UpdateQuality>(this);
    globalEvents->GameRestored.Remove<&QualityManager::SwitchEnvironmentEffects>(this);
}

// Overwrites switches that were changed one by one before. Fast and real shadows exclude each
// other: without isUltra, isFastShadow is true and SwitchShadows() turns the lights off.
void QualityManager::UpdateAndResetQuality(bool isUltra) {
    isFastShadow = !isUltra;
    isEnvironmentFXEnable = isUltra;
    isEnvironmentEnable = isShadowEnabled = isFXEnabled = isAnimatorEnabled = isBodyVisible = true;
    UpdateQuality();
}

void QualityManager::UpdateQuality() {
    battle::QuestGame* const game = gamePlayer->GetGame();
    // Stops the effects that are already running. This needs a battle that has an FXSystem, so
    // both are checked.
    if (const auto effects = game && !isFXEnabled ? game->GetSystem<FXSystem>() : nullptr)
        effects->ForceStopAll();
    SwitchEnvironmentEffects();
    SwitchEnvironment();
    ForEach<GraphicGameEntityView>(Look::ActiveOnly,
                                   [](auto& view) { view.EnableMeshRenderer(isBodyVisible); });
    SwitchShadows();
    SwitchAnimators();
}

void QualityManager::SwitchEnvironmentEffects() const {
    // Templates are switched along with the open scenes.
    ForEachRoot(Look::InactiveToo, [](SceneObject& root) { SwitchNamed(root, "FX", isEnvironmentFXEnable); });
    ForEach<EnvironmentEntity>(Look::ActiveOnly,
                               [](auto& entity) { entity.SetActiveFx(isEnvironmentFXEnable); });
}

void QualityManager::SwitchEnvironment() {
    SceneObject* const environment = FindEnvironment();
    if (!environment) return;
    lastEnvironment = environment;
    foundation::SetActiveIfNot(environment, isEnvironmentEnable);
}

SceneObject* QualityManager::FindEnvironment() const {
    const battle::QuestGame* const game = gamePlayer->GetGame();
    if (!game) return nullptr;
    const battle::QuestInfo& quest = *game->QuestInfo;
    // A quest that is neither a campaign nor a PvP quest is looked up as "Survival".
    const std::string_view name = quest.IsCampaignQuest() ? "Level"
                                  : quest.IsPvpQuest()    ? "Generator"
                                                          : "Survival";
    SceneObject* found = nullptr;
    ForEachRoot(Look::ActiveOnly, [&](SceneObject& root) {
        // The visit of the roots can't be stopped early, so this check keeps the first match and
        // spares the search of the other roots.
        if (!found) found = FindActive(root, name);
    });
    // If one pass has hidden the environment, the search in the next pass finds nothing, and this
    // fallback lets SwitchEnvironment() show it again.
    return found ? found : lastEnvironment.Get();
}

// The lights are needed for real shadows only. With isShadowEnabled and isFastShadow both set,
// they go off, but the views still get a shadow, of the fast type.
void QualityManager::SwitchShadows() const {
    const bool areCast = isShadowEnabled && !isFastShadow;
    ForEach<engine::Light>(Look::ActiveOnly, [&](auto& light) { light.SetEnabled(areCast); });
    ForEach<GraphicGameEntityView>(Look::ActiveOnly, [](auto& view) {
        view.SetShadowType(isFastShadow);
        view.SetActivateShadow(isShadowEnabled);
    });
}

void QualityManager::SwitchAnimators() const {
    // Nothing here runs when a body becomes active later, so inactive bodies and templates are set
    // now as well.
    ForEach<AnimatorComponent>(Look::InactiveToo, [](AnimatorComponent& component) {
        if (auto* animator = component.GetSceneObject().FindComponent<engine::Animator>())
            animator->SetEnabled(isAnimatorEnabled);
    });
}

}  // namespace presentation
