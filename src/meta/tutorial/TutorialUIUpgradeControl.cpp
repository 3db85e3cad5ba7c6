#include "meta/tutorial/TutorialUIUpgradeControl.h"

#include "engine/types/DefineType.h"
#include "meta/heroes/UIUpgradeControl.h"
#include "meta/tutorial/TutorialMenu.h"
#include "net/account/Account.h"
#include "net/heroes/HeroExtension.h"
#include "net/tutorial/TutorialManager.h"
#include "ui/dialogs/UIControlStack.h"

using net::Account, net::TutorialManager;

namespace meta {

ENGINE_TYPE(TutorialUIUpgradeControl);

TutorialUIUpgradeControl* TutorialUIUpgradeControl::Create(UIUpgradeControl& screen,
                                                           const battle::Hero& hero) {
    const bool isUnlock = TutorialManager::IsTutorialActive() && hero.IsLocked();
    const bool isUpgrade = !isUnlock && net::HeroExtension::HasUpgrade(hero) &&
                           !Account::Instance->IsHint(Account::Hint::Upgrade);
    if (!isUnlock && !isUpgrade) return nullptr;
    auto& overlay = Make<TutorialUIUpgradeControl>();
    overlay.card = &screen;
    overlay.Hold();
    isUnlock ? overlay.PointAtUnlock() : overlay.PointAtUpgrade();
    return &overlay;
}

// Takes over the lock from TutorialMenu, and hides its hand and messages.
void TutorialUIUpgradeControl::Hold() {
    if (TutorialMenu::Instance) TutorialMenu::Instance->HideAll();
    ui::UIControlStack& stack = *ui::UIControlStack::GetActive();
    stack.UnlockInterface();
    stack.LockInterface();
    isHolding = true;
}

void TutorialUIUpgradeControl::Release() {
    if (std::exchange(isHolding, false)) ui::UIControlStack::GetActive()->UnlockInterface();
    HideAll();
}

void TutorialUIUpgradeControl::PointAtUnlock() {
    engine::RectTransform& button = card->UnlockButton().GetRect();
    ShowHandOnTransform(button, 1);
    EnableLock(&button.GetSceneObject(), button, {this, [this] { HideAll(); }}, false);
}

void TutorialUIUpgradeControl::PointAtClose() {
    if (!isHolding) return;
    HideAll();
    engine::RectTransform& button = card->CloseButton().GetRect();
    ShowHandOnTransform(button, 2);
    PrepareBack(button, 5, true);
    EnableLock(&button.GetSceneObject(), button,
               {this,
                [this] {
                    Release();
                    TutorialManager::eventStateChanged();
                }},
               false);
}

// SetHint() is called after the button's own handler, because its request would block that of the upgrade.
void TutorialUIUpgradeControl::PointAtUpgrade() {
    engine::RectTransform& button = card->UpgradeButtonObject().GetRect();
    ShowHandOnTransform(button, 2);
    EnableLock(&button.GetSceneObject(), button,
               {this,
                [this] {
                    Account::Instance->SetHint(Account::Hint::Upgrade);
                    Release();
                }},
               true);
    ShowMessage("UpgradeHero3", 1, true);
    PrepareBack(button, 0, false);
}

void TutorialUIUpgradeControl::OnDestroyed() {
    if (isHolding && ui::UIControlStack::GetActive()) ui::UIControlStack::GetActive()->UnlockInterface();
    TutorialMenuBase::OnDestroyed();
}

}  // namespace meta
