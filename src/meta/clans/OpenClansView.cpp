/*
 * Lists clans that the player can look at or join, for the game's language or a region picked in a
 * dialog. UpdateItems clears the list and sends the request, and UpdateData fills it from the
 * answer. The label, selectedRegion and lastRequestTime together decide whether showing the view
 * again needs a new request. Opening, joining and changing region do nothing while another request
 * is running.
 */
#include "meta/clans/OpenClansView.h"

#include <fmt/format.h>

#include "engine/canvas/CanvasGroup.h"
#include "engine/text/Localization.h"
#include "engine/types/DefineType.h"
#include "meta/clans/ClanInfoLiteDialog.h"
#include "meta/clans/ClanTexts.h"
#include "meta/clans/ClanWindow.h"
#include "net/analytics/AnalyticsManager.h"
#include "net/clans/Clan.h"
#include "net/link/TCPConnection.h"
#include "net/requests/ClanRequests.h"
#include "ui/controls/NameValidators.h"
#include "ui/dialogs/UIControlStack.h"
#include "widgets/ChangeLanguageDialog.h"

using net::Clan;
using ClanLink = std::shared_ptr<Clan>;

namespace meta {

ENGINE_TYPE(OpenClanItem);
ENGINE_TYPE(OpenClansView);

namespace {

bool IsLinkBusy() { return net::TCPConnection::Instance->HasAnyRequests(); }

}  // namespace

void OpenClan(const ClanLink& clan, engine::Component& row) {
    if (!clan || IsLinkBusy()) return;
    clan->LoadFullInfo({&row, [clan, &row] {
                            // The answer may arrive after the row has been hidden, and then no
                            // dialog should appear.
                            if (!row.IsActive()) return;
                            ui::UIControlStack::GetActive()->Show<ClanInfoLiteDialog>(
                                ui::DialogMode::Popup,
                                [&](ClanInfoLiteDialog& dialog) { dialog.Initialize(clan); });
                        }});
}

void OpenClanItem::UpdateData(const ClanLink& shown) {
    clan = shown;
    ClanTexts::WriteName(nameText, *clan);
    membersText->SetText(fmt::format("{}/{}", clan->membersCount, clan->maxMembers));
    levelText->SetText(ClanTexts::Level(*clan));
    emblemControl->SetEmblem(clan->emblem);
    // Gray marks a full clan. The null matters too, as it removes the gray from a row that showed
    // a full clan before.
    buttonImage->SetMaterial(clan->membersCount == clan->maxMembers ? grayMaterial.Get() : nullptr);
}

void OpenClanItem::UIClick() { OpenClan(clan, *this); }

void OpenClanItem::JoinClick() {
    if (IsLinkBusy()) return;
    // Joining waits until the full information has loaded.
    clan->LoadFullInfo({this, [this] { ClanWindow::JoinClan(clan->id, false); }});
}

void OpenClansView::OnShow(bool animated) {
    constexpr double freshSeconds = 60;
    UIControl::OnShow(animated);
    // Reload the list if it shows a region that the player had selected, or if the language has changed.
    const std::string language = engine::Engine::Get().localization.GetLanguage();
    // The exchange runs first and forgets the region in any case, so a picked region lasts only
    // until the next showing. The label is compared in upper case because ShowLocale writes it so,
    // and this must happen before ShowLocale replaces it: "DE" against "EN" forces a reload.
    if (std::exchange(selectedRegion, std::nullopt) || localeText->GetText() != ui::ToUpperCase(language))
        lastRequestTime.reset();
    ShowLocale(language);
    // A list requested 60 seconds ago or less is kept.
    if (!lastRequestTime || engine::Engine::Get().time.realSeconds - *lastRequestTime > freshSeconds)
        UpdateItems();
    // At each log-in InitManager enables the window for a moment, invisibly. That isn't a visit.
    const auto* const group = ClanWindow::Instance->GetSceneObject().FindComponent<engine::CanvasGroup>();
    if (!group || group->GetAlpha() > 0) REPORT(UIShowView, "ClansView");
}

void OpenClansView::ShowLocale(const std::string& code) { localeText->SetText(ui::ToUpperCase(code)); }

void OpenClansView::UpdateItems() {
    spinner->StartRotate();
    refreshButton->SetInteractable(false);
    emptyMessage->SetActive(false);
    container->DismissAll();
    // Counts from the request, not from the answer.
    lastRequestTime = engine::Engine::Get().time.realSeconds;
    // An empty selectedRegion is passed on when the player hasn't picked one.
    net::ServerRequest::ClanGetOpen({this, [this](const auto& clans) { UpdateData(clans); }}, selectedRegion);
}

void OpenClansView::UpdateData(const std::vector<ClanLink>& list) {
    if (list.empty()) REPORT(ClanFindEmpty);
    // Undoes the waiting state that UpdateItems set up.
    spinner->StopRotate();
    refreshButton->SetInteractable(true);
    emptyMessage->SetActive(list.empty());
    container->Sync(*itemTemplate, list,
                    [](OpenClanItem& row, const ClanLink& clan) { row.UpdateData(clan); });
}

void OpenClansView::UIChangeLocale() {
    const auto fill = [this](widgets::ChangeLanguageDialog& dialog) {
        // The dialog starts from the region in use, or from the game's language if none was
        // picked.
        dialog.Locale = selectedRegion.value_or(engine::Engine::Get().localization.GetLanguage());
        dialog.onOkButtonClickedEvent.Add<&OpenClansView::SetSettingLocalClans>(this);
    };
    ui::UIControlStack::GetActive()->Show<widgets::ChangeLanguageDialog>(ui::DialogMode::Popup, fill);
}

void OpenClansView::SetSettingLocalClans(const std::string& code) {
    // A choice made while a request is running is ignored, and the label and list stay unchanged.
    if (IsLinkBusy()) return;
    // Must be stored before UpdateItems, which sends it with the request.
    selectedRegion = code;
    ShowLocale(code);
    UpdateItems();
}

}  // namespace meta
