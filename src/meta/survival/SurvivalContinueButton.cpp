/*
 * Writes the label of the start button from the account's lives and the price of a run.
 */
#include "meta/survival/SurvivalContinueButton.h"

#include <fmt/format.h>

#include "engine/types/DefineType.h"
#include "foundation/formatting/Terms.h"
#include "net/account/Account.h"
#include "net/survival/SurvivalManager.h"

namespace meta {

ENGINE_TYPE(SurvivalContinueButton);

void SurvivalContinueButton::UpdateData() {
    const auto& account = net::Account::Instance;
    // Without an account the label keeps its last text.
    if (!account) return;
    const net::SurvivalManager& runs = *account->survivalManager;
    const std::string start = foundation::Terms::Say("BUTTON/START");
    // With 2 of 5 lives, the label ends in the life icon and "2/5"; with 0 lives, it ends in the
    // price.
    buttonText->SetText(
        runs.tickets < 1
            ? fmt::format("{} {}", start, runs.ticketPrice.ToRichStringWithSpace())
            : fmt::format("{} <sprite name=\"Life\"/> {}/{}", start, runs.tickets, runs.maxTickets));
}

}  // namespace meta
