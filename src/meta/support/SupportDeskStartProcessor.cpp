/*
 * Creates the support desk in full screen, starts it with the account's settings and leaves the
 * rest to a routine that waits for the desk. Once the desk is ready, the routine passes on the
 * help locale, the player's identity and login, and switches to the tickets if asked to. Starting
 * and closing share supportDeskInstance, so a new start first hides the previous desk. The close
 * button reaches this through widgets::INavigation and doesn't know the processor.
 */
#include "meta/support/SupportDeskStartProcessor.h"

#include <algorithm>

#include "engine/core/Log.h"
#include "engine/routines/Routines.h"
#include "engine/text/Localization.h"
#include "engine/types/DefineType.h"
#include "foundation/injection/IoCContainer.h"
#include "net/account/Account.h"
#include "net/account/Profile.h"
#include "net/link/Deployment.h"
#include "net/link/TCPConnection.h"
#include "net/shell/OpenedPush.h"
#include "ui/dialogs/UIControlStack.h"
#include "widgets/INavigation.h"

using Status = net::ISupportDesk::Status;

namespace meta {

ENGINE_TYPE(SupportDeskCloseButton);

namespace {

// No spaces after the commas, because the desk compares whole entries. Tickets with a status
// outside this list don't bring up the ticket page.
constexpr std::string_view TICKET_STATUSES = "new,open,pending,solved";

// The desk's locales by the language of the interface. All other languages get Russian.
constexpr std::pair<std::string_view, std::string_view> locales[] = {
    {"en", "English"}, {"uk", "English"}, {"pl", "Polish"}, {"es", "Spanish"},       {"it", "Italian"},
    {"tr", "Turkish"}, {"fr", "French"},  {"de", "German"}, {"pt-BR", "Portuguese"},
};

// The match is exact: "pt-BR" gives "Portuguese", while a plain "pt" isn't in the table and gives
// "Russian".
std::string FindLocale(std::string_view language) {
    const auto* const found =
        std::ranges::find(locales, language, &std::pair<std::string_view, std::string_view>::first);
    return std::string(found == std::end(locales) ? "Russian" : found->second);
}

const std::string& Language() { return engine::Engine::Get().localization.GetLanguage(); }

}  // namespace

// Needs an account, since its settings are read at once.
void SupportDeskStartProcessor::StartSupportDesk(bool goToLastTicket) {
    CloseSupportDesk();
    const net::Account& account = *net::Account::Instance;
    auto& desk = ui::UIControlStack::GetActive()->Create<SupportDeskScreen>(ui::DialogMode::Fullscreen);
    supportDeskInstance = &desk;
    desk.Start({.locale = FindLocale(Language()),
                .appId = account.SupportDeskAppID,
                .clientId = account.SupportDeskClientID,
                .address = account.SupportDeskURL});
    engine::StartRoutine(desk, Prepare(desk, goToLastTicket));
}

// The routine stops when the desk is destroyed.
engine::Routine SupportDeskStartProcessor::Prepare(SupportDeskScreen& desk, bool goToLastTicket) {
    // The wait also has to end on a failure, so Failed must stay after Ready in the enum.
    co_await engine::Until([&desk] { return desk.GetStatus() >= Status::Ready; });
    if (desk.GetStatus() == Status::Failed) {
        engine::LogWarning("The support desk doesn't start");
        co_return;
    }
    net::OpenedPush::Clean();
    desk.SetHelpLocale(Language() == "ru" ? "ru" : "en-us");
    // Frames have passed since the start, so the account is looked up again and may be gone.
    const auto& account = net::Account::Instance;
    if (!account) co_return;
    // The first argument is an address made from the account's id and the mail domain of the
    // deployment.
    desk.SetIdentity(account->id + net::GetDeployment().supportMailDomain, account->profile->name);
    desk.SetTicketField(account->SupportDeskIdField, net::TCPConnection::Instance->GetLogin());
    if (!goToLastTicket) co_return;
    // The callback checks its own reference to the desk, so it doesn't rely on the answer coming
    // while the desk still exists.
    desk.GetTickets(TICKET_STATUSES, [shown = engine::Ref(&desk)](const auto& tickets) {
        if (!tickets.empty() && shown) shown->ShowTickets();
    });
}

void SupportDeskStartProcessor::CloseSupportDesk() {
    // The field is emptied before the desk is hidden, so a second call finds nothing to close.
    if (const auto desk = std::exchange(supportDeskInstance, nullptr)) desk->Hide(false);
}

void SupportDeskCloseButton::CloseSupportDesk() {
    if (const auto navigation = foundation::ObjectExtensions::Find<widgets::INavigation>())
        navigation->CloseSupportDesk();
}

}  // namespace meta
