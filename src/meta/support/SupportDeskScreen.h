/*
 * Declares a screen that is a UI control and also the net::ISupportDesk its callers talk to. A
 * caller runs Start, waits for GetStatus to reach Ready, and then sets the locale, the identity
 * and the ticket field. The settings and the ticket field are only stored here and can be read
 * back through the getters.
 */
#pragma once

#include <boost/describe/class.hpp>

#include "engine/text/Text.h"
#include "net/services/ISupportDesk.h"
#include "ui/controls/UIControl.h"
#include "ui/controls/UIToggleSlider.h"
#include "ui/controls/WrittenText.h"
#include "ui/lists/ObjectPool.h"

namespace meta {

// A question with its answer, or a ticket.
class SupportDeskRow : public engine::RectComponent {
public:
    // Replaces all three texts, so a reused row keeps nothing of what it showed before.
    void Init(const std::string& newTitle, const std::string& newText, const std::string& newStatus);

private:
    ui::WrittenText title, text;
    engine::Ref<engine::Text> status;

    ENGINE_CLASS(SupportDeskRow, (engine::RectComponent), (title, text, status))
};

// Locale has to equal the code given to SetHelpLocale exactly: an article for "en" isn't shown for
// "en-us".
struct HelpArticle {
    std::string Locale, Title, Text;
};
// Boost.Describe only knows the members listed here, so a new field has to be added to this list
// as well.
BOOST_DESCRIBE_STRUCT(HelpArticle, (), (Locale, Title, Text))

// A stand-in for the support desk, with a few help articles and the tickets from ticketsFile.
class SupportDeskScreen : public ui::UIControl, public net::ISupportDesk {
public:
    // An optional file: { "tickets": [{ "status": "open", "subject": "...", "text": "..." }] }
    static inline std::string ticketsFile;

    void Start(const Settings& newSettings) override;
    Status GetStatus() const override { return status; }
    void SetHelpLocale(std::string_view code) override;
    void SetIdentity(std::string_view email, std::string_view name) override;
    // Holds a single field: a second call replaces the first, even with another id.
    void SetTicketField(int64_t id, std::string_view value) override {
        ticketField = {id, std::string(value)};
    }
    void GetTickets(std::string_view statuses,
                    std::function<void(const std::vector<net::SupportTicket>&)> callback) override;
    // Page 1 is the one that ShowPage fills with tickets, so both places have to use the same
    // number.
    void ShowTickets() override { pages->SetSlider(1, false, true); }

    const Settings& GetSettings() const { return settings; }
    const std::pair<int64_t, std::string>& GetTicketField() const { return ticketField; }

    void OnStart() override;

private:
    void ShowPage(int page);

    std::vector<HelpArticle> articles;
    engine::Ref<SupportDeskRow> rowTemplate;
    engine::Ref<ui::ObjectPool> container;
    engine::Ref<ui::UIToggleSlider> pages;
    ui::WrittenText identityText;
    engine::Ref<engine::SceneObject> nothingObject;

    Settings settings;
    Status status = Status::None;
    // Empty until SetHelpLocale is called; until then only articles with an empty Locale match.
    std::string helpLocale;
    std::pair<int64_t, std::string> ticketField;

    ENGINE_CLASS(SupportDeskScreen, (ui::UIControl),
                 (articles, rowTemplate, container, pages, identityText, nothingObject))
};

}  // namespace meta
