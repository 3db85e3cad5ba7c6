/*
 * Shows one message at a time on a shared instance, which is reused until a call asks for a
 * different template. ShowHintLocal() restarts the animation on it, and at the end the object is
 * deactivated but kept for the next message.
 */
#include "ui/controls/FlowTooltip.h"

#include "engine/Engine.h"
#include "engine/input/ScreenPoints.h"
#include "engine/resources/Resources.h"
#include "engine/text/Localization.h"
#include "engine/tweens/Shortcuts.h"
#include "engine/types/DefineType.h"
#include "ui/controls/FlowAnimation.h"
#include "ui/controls/RectTransformExtension.h"

namespace ui {

ENGINE_TYPE(FlowTooltip);

FlowTooltip& FlowTooltip::ShowHint(const std::string& message, std::optional<glm::vec2> position,
                                   bool translate, bool isYellow, const std::string& pathCustom) {
    const std::string path = pathCustom.empty() ? defaultPathCustom : pathCustom;
    // The old instance was made from another template, so it can't be reused.
    if (path != cursorPathCustom && instance) {
        Clear();
        engine::Destroy(&instance->GetSceneObject());
        instance = nullptr;
    }
    cursorPathCustom = path;
    if (!instance) instance = &engine::Instantiate(engine::Engine::Get().resources.Load<FlowTooltip>(path));
    instance->ShowHintLocal(message, position, translate, isYellow);
    return *instance;
}

void FlowTooltip::ShowHintLocal(std::string message, std::optional<glm::vec2> screenPoint, bool translate,
                                bool isYellow) {
    GetSceneObject().SetActive(true);
    // A message without a translation is shown as it is.
    if (translate) message = engine::Engine::Get().localization.Translate(message).value_or(message);
    messageText->SetText(std::move(message));
    messageText->SetColor(isYellow ? yellowColor : whiteColor);
    // Stopped without completing, because the callback would deactivate the object that was just
    // activated.
    tween.Kill();
    const float height = screenPoint ? FindFlowHeight(*mainRect, *screenPoint) : 0;
    // MakeFlow() rises from the current position, so without this reset each message would start
    // where the last one stopped.
    targetRect->SetLocalPosition({0, height, 0});
    tween = MakeFlow(*canvasGroup, *targetRect).OnComplete(this, [this] {
        tween = {};
        GetSceneObject().SetActive(false);
    });
    if (!containter) return;
    // Completing the old pulse returns the scale to 1; stopping it halfway would leave the box
    // enlarged at the start of the next.
    flyPowerSequence.Kill(true);
    flyPowerSequence = MakeFlowPulse(*containter);
}

void FlowTooltip::Clear() {
    if (instance) instance->Hide();
}

void FlowTooltip::Hide() {
    tween.Kill();
    canvasGroup->SetAlpha(0);
    GetSceneObject().SetActive(false);
}

void FlowTooltip::OnDestroyed() {
    tween.Kill();
    flyPowerSequence.Kill(true);
}

}  // namespace ui
