#include "meta/duels/PvpGameScreen.h"

#include "engine/text/Localization.h"
#include "engine/types/DefineType.h"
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
    tween->GetSceneObject().SetActive(false);
    UIControl::OnDisabled();
}

void PvpGameScreen::ClickMedal() {
    engine::Instantiate(medalHintPrefab)
        .Initialize(net::Account::Instance->duelsMedalRewards,
                    ui::RectTransformExtension::GetScreenPosition(*medalHintTransform), net::MedalType::Arena,
                    false);
}

void PvpGameScreen::ClickResetTimer() {
    const auto text = engine::Engine::Get().localization.Translate("HINTS/TIMER_RESET_ARENA");
    engine::Instantiate(hintPrefab)
        .Initialize(text.value_or(""),
                    ui::RectTransformExtension::GetScreenPosition(*resetTimerHintTransform), false);
}

}  // namespace meta
