#include "meta/map/UIBaloonScreen.h"

#include "engine/text/Localization.h"
#include "engine/types/DefineType.h"
#include "meta/map/MapBattles.h"
#include "net/account/Account.h"
#include "net/requests/ChestRequests.h"

using net::Account;

namespace meta {

ENGINE_TYPE(UIBaloonScreen);

namespace {

std::string Translate(const char* term) {
    return engine::Engine::Get().localization.Translate(term).value_or("");
}

}  // namespace

void UIBaloonScreen::Init(const net::BonusesManager::Bonus* bonus) {
    if (!bonus) return;
    bonus->level ? ShowLevel(bonus->level->quest) : ShowChest();
}

void UIBaloonScreen::ShowLevel(const net::Quest& level) {
    titleText->SetText(Translate("BALOON/TITLE_CAVE"));
    buttonText->SetText(Translate("BUTTON/START"));
    chestObject->SetActive(false);
    dungeonObject->SetActive(true);
    const std::string title = Translate("BONUS_TITLE") + " " + level.name;
    questText->SetText(title);
    okEvent.Set(nullptr, [id = level.id, name = "Bonus_" + level.name, title] {
        MapBattles::Start(battle::GameType::bonus, id, name, title);
    });
}

void UIBaloonScreen::ShowChest() {
    titleText->SetText(Translate("BALOON/TITLE_CHEST"));
    buttonText->SetText(Translate("BUTTON/OPEN"));
    chestObject->SetActive(true);
    dungeonObject->SetActive(false);
    questText->GetSceneObject().SetActive(false);
    okEvent.Set(this, [this] {
        Hide(false);
        net::ServerRequest::BonusOpenChest();
    });
}

void UIBaloonScreen::OnStart() {
    for (const auto& tween : {baloonTween, closeButtonTween, okButtonTween}) tween->Show(true);
    if (dungeonObject->IsActive()) dungeonTween->Show(true);
    if (chestObject->IsActive()) chestTween->Show(true);
    if (!Account::Instance->IsHint(Account::Hint::BaloonButton))
        Account::Instance->SetHint(Account::Hint::BaloonButton);
}

void UIBaloonScreen::UIOkClick() {
    Hide();
    okEvent();
}

}  // namespace meta
