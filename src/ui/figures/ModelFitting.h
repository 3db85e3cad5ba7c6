#pragma once

#include "engine/canvas/Canvas.h"
#include "engine/scene/Camera.h"

// Components that fit 3D models into rectangles of the interface.
namespace ui {

// The rectangle that a model fills, in the model's own plane.
class ModelBounds : public engine::Component {
public:
    struct Box {
        glm::vec2 center;
        glm::vec2 size;
    };
    // Returns the rectangle at the model's current scale, relative to its position.
    Box GetBounds() const;

private:
    glm::vec2 offset{0}, size{1};

    ENGINE_CLASS(ModelBounds, (engine::Component), (offset, size))
};

// Scales a model to fit into this rectangle, and moves it to the rectangle's height on the screen.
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

// Shifts the view of a camera so that its middle is at this rectangle.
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

// Limits the viewport of a camera to this rectangle.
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
