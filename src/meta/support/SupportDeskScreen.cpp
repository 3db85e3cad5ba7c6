/*
 * Shows help articles or tickets in one pooled list and answers the net::ISupportDesk calls from
 * local data. ShowPage turns both kinds of content into net::SupportTicket values, so one row type
 * can display them. The list is rebuilt when the page or the help locale changes, and the tickets
 * are read from the file each time. Start reaches Ready only after a frame, so callers have to
 * poll GetStatus.
 */
#include "meta/support/SupportDeskScreen.h"

#include <fmt/format.h>

#include <algorithm>
#include <filesystem>

#include "base/diagnostics/Log.h"
#include "base/files/Files.h"
#include "base/json/JsonDocument.h"
#include "base/json/JsonExtensions.h"
#include "base/text/Words.h"
#include "engine/routines/Routines.h"
#include "engine/types/DefineType.h"

namespace meta {

ENGINE_TYPE(SupportDeskRow);
ENGINE_TYPE(SupportDeskScreen);

namespace {

// Compares whole entries: "open" is found in "new,open,pending", but "pen" is not. An empty list
// matches nothing.
bool IsAmong(std::string_view status, std::string_view statuses) {
    while (!statuses.empty())
        if (base::Cut(statuses, ',') == status) return true;
    return false;
}

// A missing file gives an empty list, without a warning. The vector lives outside the lambda, so
// tickets added before a failure are still returned.
std::vector<net::SupportTicket> ReadTickets(const std::string& file) {
    std::vector<net::SupportTicket> tickets;
    const auto read = [&] {
        const base::JsonDocument document(base::ReadFile(file), base::JsonSyntax::Relaxed);
        GetArray(document.Root(), "tickets", [&](base::JsonValue data) {
            // The entry is added first and filled in place. The reference must not be kept for the
            // next entry, since emplace_back may move the elements.
            net::SupportTicket& ticket = tickets.emplace_back();
            GetString(data, "status", ticket.status);
            GetString(data, "subject", ticket.subject);
            GetString(data, "text", ticket.text);
        });
    };
    if (std::filesystem::exists(file)) base::Guard(read, &base::LogWarning);
    return tickets;
}

}  // namespace

void SupportDeskRow::Init(const std::string& newTitle, const std::string& newText,
                          const std::string& newStatus) {
    title->SetText(newTitle);
    text->SetText(newText);
    status->SetText(newStatus);
}

void SupportDeskScreen::OnStart() {
    pages->OnValueChanged.Add<&SupportDeskScreen::ShowPage>(this);
    // The event only tells about later changes, so the first page is filled here.
    ShowPage(pages->GetSelectedIndex());
}

void SupportDeskScreen::Start(const Settings& newSettings) {
    settings = newSettings;
    status = Status::Starting;
    engine::StartRoutine(*this, [this]() -> engine::Routine {
        co_await engine::NextFrame();
        status = Status::Ready;
    });
}

void SupportDeskScreen::SetHelpLocale(std::string_view code) {
    helpLocale = code;
    ShowPage(pages->GetSelectedIndex());
}

void SupportDeskScreen::SetIdentity(std::string_view email, std::string_view name) {
    identityText->SetText(fmt::format("{}, {}", name, email));
}

void SupportDeskScreen::GetTickets(std::string_view statuses,
                                   std::function<void(const std::vector<net::SupportTicket>&)> callback) {
    std::vector<net::SupportTicket> tickets = ReadTickets(ticketsFile);
    std::erase_if(tickets,
                  [statuses](const net::SupportTicket& one) { return !IsAmong(one.status, statuses); });
    // Runs before GetTickets returns, even if no ticket is left. The view in statuses therefore
    // only has to last for this call.
    callback(tickets);
}

void SupportDeskScreen::ShowPage(int page) {
    std::vector<net::SupportTicket> rows;
    if (page == 1) {
        rows = ReadTickets(ticketsFile);
    } else {
        // An article has no status, so that field stays empty. Its title goes where a ticket has
        // its subject.
        for (const HelpArticle& article : articles)
            if (article.Locale == helpLocale) rows.push_back({"", article.Title, article.Text});
    }
    // Only an empty list of tickets brings up this object; a locale without articles leaves the
    // page blank.
    nothingObject->SetActive(page == 1 && rows.empty());
    container->Sync(*rowTemplate, rows, [](SupportDeskRow& row, const net::SupportTicket& shown) {
        row.Init(shown.subject, shown.text, shown.status);
    });
}

}  // namespace meta
