/*
 * Collects the name, title and emblem of a new clan and asks the server to create it.
 * ClickCreate() first requires the clan rules and an idle connection, then a name, then enough
 * money, and ends in Found(), a hint or a store. The server's reply is used here for analytics
 * alone; this page does not switch to the new clan itself.
 */
#include "meta/clans/CreateView.h"

#include "base/text/EnumNames.h"
#include "engine/tweens/Shortcuts.h"
#include "engine/types/DefineType.h"
#include "foundation/formatting/Terms.h"
#include "foundation/injection/IoCContainer.h"
#include "meta/clans/SelectClanEmblemDialog.h"
#include "net/account/Account.h"
#include "net/analytics/AnalyticsManager.h"
#include "net/clans/ClanInfo.h"
#include "net/link/TCPConnection.h"
#include "net/requests/ClanRequests.h"
#include "ui/controls/FlowTooltip.h"
#include "ui/controls/NameValidators.h"
#include "ui/dialogs/UIControlStack.h"
#include "widgets/INavigation.h"

using foundation::PriceInfo;
using net::Account;
using ui::FlowTooltip;

namespace meta {

ENGINE_TYPE(CreateView);

namespace {

void LeadToStore(PriceInfo::CurrencyType currency) {
    const auto navigation = foundation::ObjectExtensions::Find<widgets::INavigation>();
    if (!navigation) return;
    // A price in any other currency opens no store and shows no hint.
    if (currency == PriceInfo::CurrencyType::Gold) {
        navigation->GoToGoldStore();
        FlowTooltip::ShowHint(FlowTooltip::NOT_ENOUGH_GOLD);
    } else if (currency == PriceInfo::CurrencyType::Gems) {
        navigation->GoToGemsStore();
        FlowTooltip::ShowHint(FlowTooltip::NOT_ENOUGH_REAL);
    }
}

}  // namespace

void CreateView::OnStart() {
    BaseView::OnStart();
    nameInput->changed.Add(this, [this](const std::string&) { CheckName(); });
    const auto& account = Account::Instance;
    if (account && account->UseNameValidation) nameInput->SetValidator(ui::NameValidator);
    titleInput->SetValidator(ui::MessageValidator);
    // Sets the button's look for the text present at the start, before the player has changed
    // anything.
    CheckName();
}

void CreateView::OnUpdateData(bool animated) {
    BaseView::OnUpdateData(animated);
    // The label stays as it is until the clan rules are there, since the price comes from them.
    if (const auto& rules = Account::Instance->clanInfo)
        priceText->SetText(foundation::Terms::Say("CLAN/BUTTON_CREATE") + " " +
                           rules->createPrice.ToRichString());
}

// The grey look is only a sign. The button still takes taps, and ClickCreate() answers a blank
// name with a hint. A null material takes the grey away.
void CreateView::CheckName() {
    createButtonImage->SetMaterial(ui::IsBlankName(nameInput->GetText()) ? grayMaterial.Get() : nullptr);
}

void CreateView::ClickCreate() {
    const auto& account = Account::Instance;
    // The rules must be present, because the price check and Found() read them without asking
    // again. A tap during a pending request is dropped, which keeps a double tap from founding
    // twice.
    if (!account || !account->clanInfo || net::TCPConnection::Instance->HasAnyRequests()) return;
    if (ui::IsBlankName(nameInput->GetText())) {
        FlowTooltip::ShowHint("CLAN/ENTER_NAME_CLAN");
    } else if (account->CheckPrice(account->clanInfo->createPrice)) {
        Found();
    } else {
        LeadToStore(account->clanInfo->createPrice.Currency());
    }
}

void CreateView::Found() {
    constexpr const char* readTime = "readenClanNoticeTime";
    Account& account = *Account::Instance;
    if (!account.GetCachedString(readTime, "").empty()) account.SetCached(readTime, "");
    // The price is copied now, because the rules may have changed by the time the reply arrives.
    const auto report = [price = account.clanInfo->createPrice](bool isFounded) {
        if (isFounded) REPORT(InAppPurchase, "ClanCreate", net::InAppPurchaseType::ClanCreate, 1, price);
    };
    net::ServerRequest::ClanCreate(nameInput->GetText(), "RU", base::EnumName(emblemControl->GetEmblem()),
                                   titleInput->GetText(), {nullptr, report});
}

// Lets the player choose an emblem, which then bounces into place.
void CreateView::OnClickChangeEmblem() {
    auto& dialog = ui::UIControlStack::GetActive()->Create<SelectClanEmblemDialog>(ui::DialogMode::Popup);
    // The choice is kept only in the emblem control until Found() reads it from there.
    dialog.eventSucces.Add(this, [this](foundation::ClanEmblemEnum emblem) {
        emblemControl->SetEmblem(emblem);
        engine::PunchScale(&emblemControl->GetSceneObject().GetTransform(), {0.3f, 0.3f, 0}, 0.35f);
    });
}

}  // namespace meta
