#pragma once

#include "engine/canvas/Canvas.h"
#include "engine/scene/Camera.h"

// Bodies of the world that stand in a rectangle of the interface.
namespace ui {

// The frame that a model fills, in its own plane.
class ModelBounds : public engine::Component {
public:
    struct Box {
        glm::vec2 center;
        glm::vec2 size;
    };
    // As large as the model is now, from where it stands.
    Box GetBounds() const;

private:
    glm::vec2 offset{0}, size{1};

    ENGINE_CLASS(ModelBounds, (engine::Component), (offset, size))
};

// Scales a model so that its frame fits into the rectangle, and lifts it there.
class AutoPosition3DO : public engine::RectComponent {
public:
    void SetTarget(engine::SceneObject* value);
    void SetCanvas(engine::Canvas* value);
    // Throws std::logic_error for a target without ModelBounds.
    void UpdateScale();

    void OnStart() override;
    void OnRectSizeChanged() override;

private:
    void Lift(const ModelBounds& bounds) const;

    engine::Ref<engine::SceneObject> targetObject;
    engine::Ref<engine::Camera> cam;
    engine::Ref<engine::Canvas> canvas;

    ENGINE_CLASS(AutoPosition3DO, (engine::RectComponent), (targetObject, cam))
};

// Lets a camera look at what lies behind the rectangle, wherever that is on the screen.
class AdjustCameraCenter : public engine::RectComponent {
public:
    void UpdateRect();

    void OnEnabled() override { UpdateRect(); }
    void OnParentChanged() override { UpdateRect(); }
    void OnLateUpdate() override;
    void OnDisabled() override;

private:
    engine::Ref<engine::Camera> targetCamera;
    float baseAspect = 0.5625f;

    ENGINE_CLASS(AdjustCameraCenter, (engine::RectComponent), (targetCamera, baseAspect))
};

// Lets a camera draw over the rectangle alone.
class RectToViewport : public engine::RectComponent {
public:
    void UpdateRect();

    void OnEnabled() override { UpdateRect(); }
    void OnRectSizeChanged() override { UpdateRect(); }
    void OnLateUpdate() override;

private:
    engine::Ref<engine::Camera> targetCamera;

    ENGINE_CLASS(RectToViewport, (engine::RectComponent), (targetCamera))
};

}  // namespace ui
