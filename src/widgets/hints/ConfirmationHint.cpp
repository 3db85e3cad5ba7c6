/*
 * Asks the player to confirm an action in a bubble beside an anchor. Ask() makes a new hint from a
 * resource, hands it the callback and calls Initialize(), which places it, shows the background
 * and the bubble, and connects both buttons. Either button ends in Answer().
 */
#include "widgets/hints/ConfirmationHint.h"

#include "engine/resources/Resources.h"
#include "engine/types/DefineType.h"
#include "foundation/SceneHelpers.h"
#include "ui/controls/RectTransformExtension.h"
#include "ui/controls/UIControlFaders.h"

namespace widgets {

ENGINE_TYPE(ConfirmationHint);

void ConfirmationHint::Ask(const engine::RectTransform& anchor, engine::Event<> confirmed) {
    const auto* const original =
        engine::Engine::Get().resources.Load<ConfirmationHint>("UIBubble/ConfirmationHint");
    auto& hint = engine::Instantiate(original);
    // Ask() sets a handler for Confirmed only, so its caller isn't told of a refusal.
    hint.Confirmed = std::move(confirmed);
    hint.Initialize(ui::RectTransformExtension::GetScreenRectWithPadding(anchor), false);
}

void ConfirmationHint::Initialize(const engine::Rect& anchor, bool isAnyTouchSkipEnabled) {
    Place(anchor, isAnyTouchSkipEnabled);
    Fit(anchorRect.GetCenter().x);
    if (auto* const fader = uiControlBlackBack->GetSceneObject().FindComponent<ui::ControlFaderBase>())
        fader->showDelay = 0;
    uiControlBlackBack->Show();
    // The fader has to be on the object before Show() to take part in it.
    foundation::GetOrAddComponent<ui::UIControlFaderScale>(uiControl->GetSceneObject());
    uiControl->Show();
    cancelButton->eventClick.Add(this, [this](ui::UIButton&) { Answer(Canceled); });
    confirmButton->eventClick.Add(this, [this](ui::UIButton&) { Answer(Confirmed); });
}

void ConfirmationHint::Answer(const engine::Event<>& answer) {
    // Closing comes first, so a handler that opens something else does so after this hint was told
    // to close.
    CloseHint();
    answer();
}

}  // namespace widgets
