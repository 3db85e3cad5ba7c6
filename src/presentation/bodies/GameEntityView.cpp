/*
 * Ties a view to one unit of a battle and releases it again, and plays effects for that view
 * through an effect system that is injected on first need.
 */
#include "presentation/bodies/GameEntityView.h"

#include "engine/types/DefineType.h"
#include "presentation/effects/FXSystem.h"

namespace presentation {

ENGINE_TYPE(GameEntityView);

void GameEntityView::Register(battle::QuestGame& newGame, const battle::EntityRef& newEntityRef) {
    // If the view is still registered, the handlers of its last unit go first. Game and unit must
    // be set before OnRegister(), because Subscribe() does nothing without a game.
    subscriptions.Clear();
    game = &newGame;
    entityRef = newEntityRef;
    foundation::ObjectExtensions::Inject(*this);
    OnRegister();
}

void GameEntityView::Deactivate() {
    subscriptions.Clear();
    game = {};
    entityRef = {};
}

FXSystem& GameEntityView::FxSystem() {
    if (!fxSystem) foundation::ObjectExtensions::Inject(*this);
    return *battle::Ptr(fxSystem.get());
}

FXEntity* GameEntityView::PlayFx(const engine::Ref<FXEntity>& original, engine::SceneObject* owner) {
    return FxSystem().Play(original.Get(), {}, owner ? owner : &GetSceneObject(), Placement::Local);
}

FXEntity* GameEntityView::PlayFxAt(const engine::Ref<FXEntity>& original, const glm::vec3& place,
                                   const glm::quat& rotation) {
    return FxSystem().Play(original.Get(), place, rotation, nullptr, Placement::Global);
}

}  // namespace presentation
