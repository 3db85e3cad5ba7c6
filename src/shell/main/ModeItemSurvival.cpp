/*
 * Fills the card from the account's SurvivalManager, after the base refresh has let ToggleModes
 * choose the open or the locked objects. GetTitle is static and is also the source of the heading
 * in ModeWindow.
 */
#include "shell/main/ModeItemSurvival.h"

#include <fmt/format.h>

#include "engine/text/Localization.h"
#include "engine/types/DefineType.h"
#include "net/account/Account.h"
#include "net/account/Activities.h"
#include "net/survival/SurvivalManager.h"
#include "ui/controls/NameValidators.h"
#include "widgets/LevelLock.h"

using net::Activities;

namespace shell {

ENGINE_TYPE(ModeItemSurvival);

std::optional<std::string> ModeItemSurvival::GetTitle() {
    const auto account = net::Account::Instance;
    // Write then leaves the title as it is.
    if (!account) return {};
    const auto title = engine::Engine::Get().localization.Translate(
        account->survivalManager->IsSimpleMode() ? "ADVENTURE" : "SURVIVOR/SURVIVAL");
    return title ? std::optional(ui::ToUpperCase(*title)) : std::nullopt;
}

void ModeItemSurvival::OnUpdateData(bool animated) {
    ModeItemBase::OnUpdateData(animated);
    const net::SurvivalManager& survival = *net::Account::Instance->survivalManager;
    Write(*title, GetTitle());
    // With 2 tickets out of 5 this reads "2/5".
    tickets->SetText(fmt::format("{}/{}", survival.tickets, survival.maxTickets));
    resetTimer->GetSceneObject().SetActive(survival.IsLifeAwaited());
    // The target is set even while no life is awaited and the timer is hidden.
    resetTimer->SetTargetTime(survival.ticketTime, animated);
    Write(*level, widgets::LevelLock::Describe(Activities::SurvivalLockValue));
}

void ModeItemSurvival::ToggleModes() {
    const bool isLocked = Activities::IsSurvivalLocked();
    logoObject->SetActive(!isLocked);
    tickets->GetSceneObject().GetParent()->SetActive(!isLocked);
    diableObject->SetActive(isLocked);
}

}  // namespace shell
