#pragma once

#include "engine/canvas/CanvasUpdates.h"
#include "engine/canvas/RectComponent.h"
#include "engine/scene/Camera.h"
#include "engine/scene/CommandList.h"

namespace ui {

// Draws 3D objects over a canvas as targetCamera sees them, with the middle of its view at this rectangle.
// Objects that are added later appear after the next UpdateRect().
class UIRender3DObject : public engine::RectComponent, public engine::ICanvasElement {
public:
    void UpdateRect();

    void OnEnabled() override { UpdateRect(); }
    void OnUpdate() override;
    void OnParentChanged() override;
    void OnDisabled() override;

    engine::SceneObject& GetElementObject() const override { return GetSceneObject(); }
    void Rebuild(engine::CanvasStage) override {}
    // Updates the view after the layout, because only then are the positions final.
    void LayoutComplete() override;

private:
    void Record(engine::WorldRenderer& renderer);

    float baseAspect = 0.5625f;
    engine::Ref<engine::Camera> targetCamera;
    engine::Ref<engine::Camera> canvasCamera;
    engine::Ref<engine::RectTransform> clipRect;
    engine::Ref<engine::SceneObject> targetObjects;
    std::vector<std::string> passNames;  // the shader passes that are drawn
    engine::CommandList commandBuffer;

    ENGINE_CLASS(UIRender3DObject, (engine::RectComponent, engine::ICanvasElement),
                 (baseAspect, targetCamera, canvasCamera, clipRect, targetObjects, passNames, UpdateRect))
};

}  // namespace ui
