/*
 * Shows a hint when the button's tween has finished showing it. The handler is connected only
 * while the component is enabled, and Explain() decides at each completion whether the hint is
 * due.
 */
#include "meta/rewards/TipsButtonHint.h"

#include "engine/types/DefineType.h"
#include "foundation/formatting/Terms.h"
#include "net/account/Account.h"
#include "net/tutorial/TutorialManager.h"
#include "ui/controls/RectTransformExtension.h"

using net::Account;

namespace meta {

ENGINE_TYPE(TipsButtonHint);

void TipsButtonHint::OnEnabled() { buttonTween->EventShowComplete.Set<&TipsButtonHint::Explain>(this); }
void TipsButtonHint::OnDisabled() { buttonTween->EventShowComplete.Clear(); }

void TipsButtonHint::Explain() {
    const auto& account = Account::Instance;
    const auto* const screen = GetSceneObject().FindComponentAbove<ui::UIControl>();
    // No hint during the tutorial, or if the player has already opened a dialog over the screen.
    if (net::TutorialManager::IsTutorialActive() || !account || account->IsHint(Account::Hint::Tips) ||
        !screen->IsFocus())
        return;
    // Set only when the hint is really shown. If a dialog or the tutorial held it back, a later
    // completion can still show it.
    account->SetHint(Account::Hint::Tips);
    engine::Instantiate(hintTemplate)
        .Initialize(foundation::Terms::Say("TIPS/TIPS_HINT"),
                    ui::RectTransformExtension::GetScreenRectWithPadding(*hintContainer), true);
}

}  // namespace meta
