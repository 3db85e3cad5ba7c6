/*
 * Repeats the loading screen endlessly: it is shown, its progress climbs from 0 to 1, and it is
 * hidden for a moment.
 */
#include "Loading.h"

#include "engine/routines/Routines.h"
#include "engine/types/DefineType.h"
#include "ui/dialogs/ScreenLoad.h"

ENGINE_TYPE(Loading);

void Loading::OnStart() {
    engine::StartRoutine(*this, []() -> engine::Routine {
        for (bool isStart = true;; isStart = false) {
            // The argument is false in the first round and true in all later ones.
            ui::ScreenLoad::ShowNow(!isStart);
            ui::ScreenLoad::GetInstance()->ShowConnectionText();
            // Seven steps of 0.5 seconds keep the screen up for about 3.5 seconds.
            for (const float progress : {0.0f, 0.1f, 0.35f, 0.4f, 0.7f, 0.85f, 1.0f}) {
                ui::ScreenLoad::SetProgress(progress);
                co_await engine::Seconds(0.5f);
            }
            ui::ScreenLoad::HideNow();
            co_await engine::Seconds(0.6f);
        }
    });
}
