#pragma once

#include <optional>
#include <vector>

#include "engine/canvas/Canvas.h"
#include "engine/canvas/CanvasGroup.h"
#include "engine/scene/SceneObject.h"
#include "engine/tweens/Tween.h"

namespace ui {

// Lets its content float up the screen and fade out. FlowTooltipBase creates a layer for each content.
class FlowTooltipLayer : public engine::RectComponent {
public:
    engine::Event<FlowTooltipLayer&> Completed;

    void AttachContent(engine::RectTransform& content) { content.GetSceneObject().SetParent(this, false); }
    void StartAnimation(const glm::vec2& start, bool isScale);
    // Fades the dark background behind the content in or out.
    void SetBack(bool isShow);

    void OnDestroyed() override;

private:
    engine::Ref<engine::CanvasGroup> canvasGroup, back;
    engine::Tween sequence, backTween;
    bool isBackActive = false;

    ENGINE_CLASS(FlowTooltipLayer, (engine::RectComponent), (canvasGroup, back))
};

// Shows objects that float up the screen and fade out, several at the same time.
class FlowTooltipBase : public engine::RectComponent {
public:
    // Takes ownership of the content. Only the height of screenPoint, in pixels, matters.
    static FlowTooltipBase& ShowFlowTooltip(engine::RectTransform& content, float depth,
                                            std::optional<glm::vec2> screenPoint = {}, bool isScale = false,
                                            bool isBack = false);
    static void Clear();

    // Sets the depth of the camera that draws the tooltips.
    void SetDepth(float depth);

private:
    void Add(engine::RectTransform& content, const glm::vec2& start, bool isScale, bool isBack);
    void CompletedLayer(FlowTooltipLayer& layer);

    static inline engine::Ref<FlowTooltipBase> instance;

    engine::Ref<engine::Canvas> canvas;
    engine::Ref<FlowTooltipLayer> flowTooltipLayerTemplate;
    std::vector<engine::Ref<FlowTooltipLayer>> layers;

    ENGINE_CLASS(FlowTooltipBase, (engine::RectComponent), (canvas, flowTooltipLayerTemplate))
};

}  // namespace ui
