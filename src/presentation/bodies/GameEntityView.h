#pragma once

#include <memory>

#include "battle/stepping/QuestGame.h"
#include "battle/stepping/SimulationEvents.h"
#include "battle/stepping/Subscriptions.h"
#include "engine/scene/SceneObject.h"
#include "foundation/injection/IoCContainer.h"
#include "presentation/effects/FXEntity.h"

namespace presentation {

class FXSystem;
class PoolSystem;

// A part of a body that follows one unit of the battle.
class IGameEntityView {
public:
    virtual ~IGameEntityView() = default;
    virtual void Register(battle::QuestGame& game, const battle::EntityRef& entityRef) = 0;
    virtual void Deactivate() = 0;
    // Called when all views of the body are registered.
    virtual void OnLateRegister() = 0;
};

// EntitySceneObject calls these two interfaces when the battle is paused or the unit dies.
class IGameEntityViewPause {
public:
    virtual ~IGameEntityViewPause() = default;
    virtual void OnGamePause(bool paused) = 0;
};
class IGameEntityViewDeath {
public:
    virtual ~IGameEntityViewDeath() = default;
    virtual void OnDeath() = 0;
};

// The base of most views. It communicates with the battle only by events, so that the battle is the same
// without it. Without a unit it neither sends nor receives any.
class GameEntityView : public engine::Component, public IGameEntityView {
public:
    void Register(battle::QuestGame& newGame, const battle::EntityRef& newEntityRef) final;
    void Deactivate() final;
    void OnLateRegister() override {}

    template <class Event>
    void Send(const Event& event) {
        if (game) game->CurrentFrame->Send(entityRef, event);
    }
    template <class Event>
    void SendToGame(const Event& event) {
        if (game) game->Send(event);
    }

    void OnDestroyed() override { subscriptions.Clear(); }

protected:
    // Subscribe here: Subscribe<&HitGameEntityView::OnHit>(this).
    virtual void OnRegister() {}

    // Subscribes to events of the view's own unit, until the body is released.
    template <auto Handler, class View>
    void Subscribe(View* view) {
        if (!game) return;
        if (const auto data = game->CurrentFrame->GetManagedData(entityRef))
            subscriptions.AddView<Handler>(data->Mediator, view);
    }
    template <auto Handler, class View>
    void SubscribeToGame(View* view) {
        if (game) subscriptions.AddView<Handler>(game->Mediator(), view);
    }

    FXSystem& FxSystem();
    // Plays an effect that follows the body, or "owner" if it isn't null. Returns null without a template.
    FXEntity* PlayFx(const engine::Ref<FXEntity>& original, engine::SceneObject* owner = nullptr);
    // Plays an effect at a position in the world.
    FXEntity* PlayFxAt(const engine::Ref<FXEntity>& original, const glm::vec3& place,
                       const glm::quat& rotation = {1, 0, 0, 0});
    battle::Ptr<battle::EntityConfig> GetConfig() const {
        return game ? game->CurrentFrame->GetConfig(entityRef) : nullptr;
    }

    battle::EntityRef entityRef;
    battle::Ptr<battle::QuestGame> game;
    // Set by templates. Unless this is 0, ShakeCameraComponent::PlayShakeCamera() does nothing.
    uint8_t id = 0;

private:
    std::shared_ptr<FXSystem> fxSystem;
    battle::Subscriptions subscriptions;

    INJECTED(fxSystem)
    ENGINE_CLASS(GameEntityView, (engine::Component, IGameEntityView), (id))
};

// The components of type T on the object itself, in order.
template <class T>
std::vector<T*> FindOwnComponents(const engine::SceneObject& object) {
    std::vector<T*> found;
    for (const auto& component : object.GetComponents())
        if (T* const match = engine::As<T>(component.get())) found.push_back(match);
    return found;
}

}  // namespace presentation
