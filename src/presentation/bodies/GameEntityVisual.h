#pragma once

#include "battle/stepping/QuestGame.h"
#include "engine/scene/SceneObject.h"

namespace presentation {

class IGameEntityView;

// The state of a body's movement, updated every frame.
struct EntityVisual {
    battle::FPQuaternion rotation;
    battle::FPVector3 position;
    // The height at which the body is kept. If it is 0, the body keeps its current height.
    float heightOffset = 0;
    // Whether the unit is a trigger, whose body is never seen.
    bool trigger = false;
    // The next four are the state of the unit in the last frame.
    bool UpdateVisualMoving = false;
    bool IsMoving = false;
    bool IsDead = false;
    bool IsActiveInGame = false;
    // True until the first movement, which places the body without smoothing.
    bool IsFirstInit = false;
};

// The body of one unit.
class GameEntityVisual {
public:
    explicit GameEntityVisual(engine::SceneObject& body) : visualBody(&body) {}

    // Null if the body has been destroyed.
    engine::SceneObject* GetVisualBody() const { return visualBody.Get(); }
    void Registration(battle::QuestGame& game, const battle::EntityRef& entityRef,
                      battle::EntityConfig& config);
    void Deactivate();

    EntityVisual visual;

private:
    engine::Ref<engine::SceneObject> visualBody;
};

}  // namespace presentation
