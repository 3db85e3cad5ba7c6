/*
 * Fills the balloon's screen for a bonus level or a chest and runs the matching action when the
 * player confirms. Init chooses the variant, which sets the texts, activates one of two objects
 * and stores the action in okEvent. OnStart then picks the tween by the active object, and
 * UIOkClick runs the stored action, so Init has to come first.
 */
#include "meta/map/UIBaloonScreen.h"

#include "engine/types/DefineType.h"
#include "foundation/formatting/Terms.h"
#include "meta/map/MapBattles.h"
#include "net/account/Account.h"
#include "net/requests/ChestRequests.h"

using net::Account;

namespace meta {

ENGINE_TYPE(UIBaloonScreen);

void UIBaloonScreen::Init(const net::BonusesManager::Bonus* bonus) {
    // An empty balloon keeps the texts and objects as they are and gets no action.
    if (!bonus) return;
    bonus->level ? ShowLevel(bonus->level->quest) : ShowChest();
}

void UIBaloonScreen::ShowLevel(const net::Quest& level) {
    titleText->SetText(foundation::Terms::Say("BALOON/TITLE_CAVE"));
    buttonText->SetText(foundation::Terms::Say("BUTTON/START"));
    chestObject->SetActive(false);
    dungeonObject->SetActive(true);
    const std::string title = foundation::Terms::Say("BONUS_TITLE") + " " + level.name;
    questText->SetText(title);
    // The action runs only at the click, so it holds copies instead of a reference to the level.
    okEvent.Set(nullptr, [id = level.id, name = "Bonus_" + level.name, title] {
        MapBattles::Start(battle::GameType::bonus, id, name, title);
    });
}

void UIBaloonScreen::ShowChest() {
    titleText->SetText(foundation::Terms::Say("BALOON/TITLE_CHEST"));
    buttonText->SetText(foundation::Terms::Say("BUTTON/OPEN"));
    chestObject->SetActive(true);
    dungeonObject->SetActive(false);
    questText->GetSceneObject().SetActive(false);
    okEvent.Set(nullptr, [] { net::ServerRequest::BonusOpenChest(); });
}

void UIBaloonScreen::OnStart() {
    for (const auto& tween : {baloonTween, closeButtonTween, okButtonTween}) tween->Show(true);
    if (dungeonObject->IsActive()) dungeonTween->Show(true);
    if (chestObject->IsActive()) chestTween->Show(true);
    if (!Account::Instance->IsHint(Account::Hint::BaloonButton))
        Account::Instance->SetHint(Account::Hint::BaloonButton);
}

void UIBaloonScreen::UIOkClick() {
    // The chest opens before this screen hides, otherwise the map would be visible for a moment.
    okEvent();
    Hide();
}

}  // namespace meta
