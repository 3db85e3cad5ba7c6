/*
 * Shows floating messages that may overlap, each on a layer of its own. ShowFlowTooltip() creates
 * the shared instance when needed, and Add() makes a layer from the template, attaches the content
 * and starts it. When its flow ends, the layer raises Completed, and CompletedLayer() removes and
 * destroys it.
 */
#include "ui/controls/FlowTooltipBase.h"

#include "engine/Engine.h"
#include "engine/resources/Resources.h"
#include "engine/scene/Camera.h"
#include "engine/tweens/Shortcuts.h"
#include "engine/types/DefineType.h"
#include "ui/controls/FlowAnimation.h"

namespace ui {

ENGINE_TYPE(FlowTooltipLayer);
ENGINE_TYPE(FlowTooltipBase);

void FlowTooltipLayer::StartAnimation(const glm::vec2& start, bool isScale) {
    GetRect().SetLocalPosition({start, 0});
    GetRect().SetLocalScale(glm::vec3(1));
    const engine::Sequence flow = MakeFlow(*canvasGroup, GetRect());
    // Inserted at 0, so that the pulse plays during the rise and doesn't make the flow longer.
    if (isScale) flow.Insert(0, MakeFlowPulse(GetRect()));
    sequence = flow.OnComplete(this, [this] { Completed(*this); });
}

void FlowTooltipLayer::SetBack(bool isShow) {
    // The new state is stored even if the layer has no back; an unchanged state starts no fade.
    if (std::exchange(isBackActive, isShow) == isShow || !back) return;
    backTween.Kill(true);
    backTween = engine::TweenAlpha(back, isShow ? 1 : 0, 0.25f).SetEase(engine::Ease::Linear);
}

void FlowTooltipLayer::OnDestroyed() {
    backTween.Kill();
    // Stopped without completing, so a layer destroyed early doesn't raise Completed.
    sequence.Kill();
}

FlowTooltipBase& FlowTooltipBase::ShowFlowTooltip(engine::RectTransform& content, float depth,
                                                  std::optional<glm::vec2> screenPoint, bool isScale,
                                                  bool isBack) {
    if (!instance)
        instance = &engine::Instantiate(
            engine::Engine::Get().resources.Load<FlowTooltipBase>("UIControls/FlowTooltipBase"));
    // The camera is shared, so this also changes the depth of messages that are still visible.
    instance->SetDepth(depth);
    const float height = screenPoint ? FindFlowHeight(instance->canvas->GetRect(), *screenPoint) : 0;
    instance->Add(content, {0, height}, isScale, isBack);
    return *instance;
}

void FlowTooltipBase::Add(engine::RectTransform& content, const glm::vec2& start, bool isScale, bool isBack) {
    auto& layer = engine::Instantiate(flowTooltipLayerTemplate, canvas);
    layer.Completed.Add<&FlowTooltipBase::CompletedLayer>(this);
    layer.AttachContent(content);
    if (isBack) {
        // Only the newest layer with a back shows it. The new layer isn't in the list yet, so this
        // loop doesn't touch it.
        for (const auto& older : layers) older->SetBack(false);
        layer.SetBack(true);
    }
    layers.emplace_back(&layer);
    layer.StartAnimation(start, isScale);
}

void FlowTooltipBase::CompletedLayer(FlowTooltipLayer& layer) {
    std::erase(layers, &layer);
    engine::Destroy(&layer.GetSceneObject());
}

void FlowTooltipBase::SetDepth(float depth) {
    if (engine::Camera* camera = canvas->GetWorldCamera()) camera->depth = depth;
}

void FlowTooltipBase::Clear() {
    if (!instance) return;
    // Completed isn't raised for these layers, so the list has to be emptied here. The instance
    // itself stays for later messages.
    for (const auto& layer : instance->layers) engine::Destroy(&layer->GetSceneObject());
    instance->layers.clear();
}

}  // namespace ui
