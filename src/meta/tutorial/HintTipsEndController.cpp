/*
 * Builds the hint in one pass over the result screen: the message, the touch that hides
 * everything, and a hand and a lock that both refer to the screen's tips button.
 */
#include "meta/tutorial/HintTipsEndController.h"

#include "engine/types/DefineType.h"
#include "meta/rewards/GameResultScreen.h"

namespace meta {

ENGINE_TYPE(HintTipsEndController);

HintTipsEndController& HintTipsEndController::Create(GameResultScreen& screen) {
    auto& overlay = Make<HintTipsEndController>();
    overlay.Initialize(screen);
    return overlay;
}

void HintTipsEndController::Initialize(GameResultScreen& screen) {
    ui::UIButton& button = screen.TipsButton();
    ShowMessage(0, 0, true);
    HookTouch({this, [this] { HideAll(); }});
    ShowHandOnTransform(button.GetRect(), 1);
    EnableLock(&button.GetSceneObject(), button.GetRect(), {}, true);
}

}  // namespace meta
