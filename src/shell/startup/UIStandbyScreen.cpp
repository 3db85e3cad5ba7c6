/*
 * Ends a wait through one delayed call, which calls back and then hides the screen, unless Break()
 * cancels it.
 */
#include "shell/startup/UIStandbyScreen.h"

#include "engine/tweens/Shortcuts.h"
#include "engine/types/DefineType.h"

namespace shell {

ENGINE_TYPE(UIStandbyScreen);
ENGINE_TYPE(MaintenanceScreen);

void UIStandbyScreen::OnStart() { pauseItem->SetActive(true); }

void UIStandbyScreen::Init(std::optional<float> timeoutSeconds, engine::Event<> timeoutCallback) {
    // Calling this again restarts the time and drops the earlier callback. Without a given timeout
    // it takes 20 seconds.
    sequence.Kill();
    sequence = engine::CallLater(this, timeoutSeconds.value_or(DEFAULT_TIMEOUT),
                                 [this, timeoutCallback = std::move(timeoutCallback)] {
                                     timeoutCallback();
                                     Hide();
                                 });
}

void UIStandbyScreen::Break() {
    sequence.Kill();
    Hide();
}

}  // namespace shell
