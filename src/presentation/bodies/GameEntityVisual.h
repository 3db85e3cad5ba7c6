#pragma once

#include "battle/stepping/QuestGame.h"
#include "engine/scene/SceneObject.h"

namespace presentation {

class IGameEntityView;

// How a body moves, from frame to frame.
struct EntityVisual {
    battle::FPQuaternion rotation;
    battle::FPVector3 position;
    // Where the body is held, if it is above 0. Else it keeps its own height.
    float heightOffset = 0;
    // A trigger's body is never seen.
    bool trigger = false;
    // What the views were told last.
    bool UpdateVisualMoving = false;
    bool IsMoving = false;
    bool IsDead = false;
    bool IsActiveInGame = false;
    // The next movement puts the body there at once.
    bool IsFirstInit = false;
};

// The body of one unit.
class GameEntityVisual {
public:
    explicit GameEntityVisual(engine::SceneObject& body) : visualBody(&body) {}

    // None once the scene has lost it.
    engine::SceneObject* GetVisualBody() const { return visualBody.Get(); }
    void Registration(battle::QuestGame& game, const battle::EntityRef& entityRef,
                      battle::EntityConfig& config);
    void Deactivate();

    EntityVisual visual;

private:
    engine::Ref<engine::SceneObject> visualBody;
};

}  // namespace presentation
