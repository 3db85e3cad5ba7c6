/*
 * Runs an offer's window from its display to its end. Init stores the offer and the view type
 * before calling Fill, because Fill and the methods it uses read both. Fill passes a pack to
 * ShowPack, which makes it the current data, subscribes to its events and sets the countdown. When
 * the countdown ends, the label changes to the last chance, and OnClickedBack then asks before
 * GiveUp runs. The window for two packs replaces Fill and calls ShowPack again when the player
 * chooses a page.
 */
#include "meta/offers/UICampaignHeroOffer.h"

#include <fmt/format.h>

#include <algorithm>

#include "base/text/EnumNames.h"
#include "engine/text/Localization.h"
#include "engine/tweens/Shortcuts.h"
#include "engine/types/DefineType.h"
#include "foundation/formatting/Terms.h"
#include "foundation/time/Clock.h"
#include "meta/offers/OfferUpgradeHeroButton.h"
#include "net/account/Account.h"
#include "net/analytics/AnalyticsManager.h"
#include "ui/dialogs/UIControlStack.h"

using net::StoreItem;

namespace meta {

ENGINE_TYPE(UICampaignHeroOffer);
ENGINE_TYPE(UICampaignHeroOfferDouble);
ENGINE_TYPE(UICampaignHeroOfferStarterPack);
ENGINE_TYPE(UIConfirmCancelOffer);

namespace {

std::string TranslateTerm(std::string_view term) {
    return engine::Engine::Get().localization.Translate(term).value_or("");
}

}  // namespace

void UICampaignHeroOffer::OnCreated() {
    storeItem->GetTimer()->Updated.Add<&UICampaignHeroOffer::HandleSeconds>(this);
    storeItem->GetTimer()->Completed.Add<&UICampaignHeroOffer::HandleTimeOut>(this);
}

void UICampaignHeroOffer::Init(Offer offer, ViewType type) {
    item = std::move(offer);
    viewType = type;
    Fill();
}

void UICampaignHeroOffer::Fill() {
    ShowPack(item->GetFirstStoreItemOrDefault());
    SetGround(viewType == ViewType::CampaignHero || viewType == ViewType::StoreLegendary ? backLegendary
                                                                                         : backLegend);
    Report(ShortId(*data));
}

// Also serves to replace the current pack. The handlers leave the old pack first, so its purchase
// no longer closes the window, and showing the same pack twice still leaves one subscription of
// each handler.
void UICampaignHeroOffer::ShowPack(std::shared_ptr<StoreItem> pack) {
    if (data) {
        data->EventPurchaseComplete.Remove<&UICampaignHeroOffer::HandlePurchaseComplete>(this);
        data->EventUpdated.Remove<&UICampaignHeroOffer::Update>(this);
    }
    data = std::move(pack);
    data->ValidTime = item->timer;
    data->EventPurchaseComplete.Add<&UICampaignHeroOffer::HandlePurchaseComplete>(this);
    data->EventUpdated.Add<&UICampaignHeroOffer::Update>(this);
    storeItem->Initialize(data);
    storeItem->GetTimer()->SetTargetTime(item->timer, false);
    // The last second counts as the end of the offer, because the timer counts whole seconds.
    if (item->timer - foundation::Now() < std::chrono::seconds(1)) ShowLastChance();
    if (ribbonText) ribbonText->SetText(DescribeRibbon());
    Update();
}

// Only StoreLegend_195 leaves the switch and builds its text from the pack's abilities. One
// ability of 195 selects the singular term and puts 195 in place of {0}; with two or more, the
// plural term still gets only the first value. Without abilities the ribbon is empty.
std::string UICampaignHeroOffer::DescribeRibbon() const {
    switch (viewType) {
        case ViewType::CampaignHero:
            return TranslateTerm("STARTER_PACK_TITLE3");
        case ViewType::StoreLegendary:
            return TranslateTerm("LEGENDARY_HERO");
        case ViewType::StoreStarterPack:
            return TranslateTerm("STARTER_PACK_TITLE2");
        case ViewType::StoreLegend_195:
            break;
    }
    if (!data->DropInfo || data->DropInfo->abilities.empty()) return {};
    const auto& abilities = data->DropInfo->abilities;
    const char* const term = abilities.size() == 1 ? "CHESTS/ArenaLegend195" : "CHESTS/ArenaLegends210";
    return foundation::Terms::Translate(term, "{0}", std::to_string(abilities.front().value)).value_or("");
}

// The picture shows the hero with the skin of the highest levels.
void UICampaignHeroOffer::Update() {
    // An image that already has a sprite keeps it, so later updates of the pack don't load the
    // picture again.
    if (rootHeroFigure && !rootHeroFigure->GetSprite())
        rootHeroFigure->SetSprite(engine::Engine::Get().resources.Load<engine::Sprite>(
            fmt::format("halves/{}_4", base::EnumName(item->id))));
    const bool isAvailable = data->State == net::StoreItemState::Available;
    button->SetInteractable(isAvailable);
    buttonImage->SetMaterial(isAvailable ? nullptr : grayMaterial.Get());
}

void UICampaignHeroOffer::SetGround(const engine::Ref<engine::SceneObject>& ground) {
    for (const auto& each : {backLegendary, backLegend, backBlue})
        if (each) each->SetActive(each == ground);
}

// Returns the part after the last dot: "a.b.pack" gives "pack". Without a dot rfind returns npos,
// and npos + 1 wraps to 0, so the whole Id is returned. The view points into pack.Id and must not
// outlive it.
std::string_view UICampaignHeroOffer::ShortId(const StoreItem& pack) {
    return std::string_view(pack.Id).substr(pack.Id.rfind('.') + 1);
}

void UICampaignHeroOffer::Report(std::string_view packs) const {
    REPORT(ShowOffer, packs, item->IsTimeOut());
}

// ---- Countdown.

void UICampaignHeroOffer::HandleSeconds(int64_t left) {
    constexpr float seconds = 0.35f;
    ui::UITimer& timer = *storeItem->GetTimer();
    ColorCountdown(timer, left);
    if (left <= 0) engine::PunchScale(&timer.GetLabel().GetTransform(), glm::vec3(0.1f), seconds);
}

// Ignores a call without an offer: the timer completes once before the window has one.
void UICampaignHeroOffer::HandleTimeOut() {
    if (item)
        engine::CallLater(
            this, 1, [this] { ShowLastChance(); }, true);
}

void UICampaignHeroOffer::ShowLastChance() {
    ui::UITimer& timer = *storeItem->GetTimer();
    timer.GetLabel().SetText(foundation::Terms::Say("SPECIAL_OFFER/LAST_CHANCE"));
    timer.SetColor(engine::white);
}

void UICampaignHeroOffer::OnClickedBack() {
    if (IsHidden()) return;
    if (!item->IsTimeOut()) return Hide();
    ui::DialogSettings settings(ui::DialogMode::Popup);
    settings.BackAlpha = 0.8f;
    auto& question = ui::UIControlStack::GetActive()->Create<UIConfirmCancelOffer>(settings);
    question.okClicked.Add(this, [this] { GiveUp(); });
    // A payment may be confirmed while the question is open. The offer is gone then.
    data->EventPurchaseComplete.Add(&question, [&question] { question.Hide(); });
}

void UICampaignHeroOffer::GiveUp() {
    // Only an offer on the map is passed to the manager to be broken off; for the shop's views
    // just the dialogs close.
    if (viewType == ViewType::CampaignHero) net::Account::Instance->offerManager->Break(*item);
    ui::UIControlStack::GetActive()->HideAll(true);
}

// ---- Offers of two packs.

void UICampaignHeroOfferDouble::Fill() {
    dataList = Item()->StoreItems();
    const engine::Ref<engine::Text> prices[] = {button1Text, button2Text};
    for (size_t i = 0; i < std::min(dataList.size(), std::size(prices)); i++)
        prices[i]->SetText(dataList[i]->LocalizedPriceString());
    uIGroupTextSize->UpdateSizeText();
    // max_element returns the first of equal maxima, so two packs at the same price select page 0.
    // OnClickPage also sets the current data, so Fill must run while IsHidden() is false.
    const auto dearest = std::ranges::max_element(dataList, {}, &StoreItem::LocalizedPrice);
    OnClickPage(static_cast<int>(dearest - dataList.begin()));
    std::string packs = "HeroOfferDouble ";
    for (const auto& pack : dataList) packs += fmt::format(" {}", ShortId(*pack));
    Report(packs);
}

void UICampaignHeroOfferDouble::OnClickPage(int page) {
    if (IsHidden()) return;
    // Clamping turns page 5 of two packs into 1, and needs at least one pack in dataList.
    page = std::clamp(page, 0, static_cast<int>(dataList.size()) - 1);
    const StoreItem& pack = *dataList[static_cast<size_t>(page)];
    ShowPack(dataList[static_cast<size_t>(page)]);
    button1ActiveMark->SetActive(page == 0);
    button2ActiveMark->SetActive(page == 1);
    if (!pack.DropInfo || pack.DropInfo->abilities.empty()) return SetGround(backLegendary);
    const int32_t power = pack.DropInfo->abilities.front().value;
    constexpr int32_t legendary = 150, legend = 190;
    // The first ability decides: 149 gives backBlue, 150 to 189 backLegendary, 190 and above
    // backLegend.
    SetGround(power < legendary ? backBlue : power < legend ? backLegendary : backLegend);
}

}  // namespace meta
