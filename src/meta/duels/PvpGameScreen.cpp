/*
 * Swaps the page's title for a tweened header while the control is enabled, and opens hints beside
 * the header's medal and timer. Enabling and disabling mirror each other, so the title comes back
 * when the header goes.
 */
#include "meta/duels/PvpGameScreen.h"

#include "engine/types/DefineType.h"
#include "foundation/formatting/Terms.h"
#include "net/account/Account.h"
#include "ui/controls/RectTransformExtension.h"

namespace meta {

ENGINE_TYPE(PvpGameScreen);

void PvpGameScreen::OnEnabled() {
    constexpr float untilPageRests = 1;
    UIControl::OnEnabled();
    if (TabTitle) TabTitle->SetActive(false);
    tween->showDelay = untilPageRests;
    tween->Show(true);
}

void PvpGameScreen::OnDisabled() {
    if (TabTitle) TabTitle->SetActive(true);
    // The header is switched off at once, without a closing animation, because the control is
    // being disabled too.
    tween->GetSceneObject().SetActive(false);
    UIControl::OnDisabled();
}

void PvpGameScreen::ClickMedal() {
    engine::Instantiate(medalHintPrefab)
        .Initialize(net::Account::Instance->duelsMedalRewards,
                    ui::RectTransformExtension::GetScreenRectWithPadding(*medalHintTransform),
                    net::MedalType::Arena, false);
}

void PvpGameScreen::ClickResetTimer() {
    engine::Instantiate(hintPrefab)
        .Initialize(foundation::Terms::Say("HINTS/TIMER_RESET_ARENA"),
                    ui::RectTransformExtension::GetScreenRectWithPadding(*resetTimerHintTransform), false);
}

}  // namespace meta
