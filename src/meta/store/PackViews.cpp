/*
 * Fills the cards of the shop's packs. Each view overrides OnUpdateData, lets UIStoreItem do its
 * part first, and then adds the contents. Those come from the pack's metadata, from its DropInfo,
 * or from the account's chest information for the type set in the template. If the source is
 * missing, the view returns early and leaves its own fields as they were. ShowEach pairs drops
 * with views by index for the views that hold lists.
 */
#include "meta/store/PackViews.h"

#include <fmt/format.h>

#include "base/json/JsonExtensions.h"
#include "engine/tweens/Shortcuts.h"
#include "engine/types/DefineType.h"
#include "foundation/formatting/Terms.h"
#include "net/account/Account.h"
#include "net/chests/ChestsManager.h"
#include "ui/controls/RectTransformExtension.h"
#include "widgets/BrakkaConstants.h"

using foundation::Terms;
using net::DropItemType;

namespace meta {

ENGINE_TYPE(ChestsPackView);
ENGINE_TYPE(CurrencyView);
ENGINE_TYPE(SingleChestView);
ENGINE_TYPE(StarterPackView);
ENGINE_TYPE(UpgradeHeroView);

namespace {

const net::ChestInfo* FindChest(foundation::ChestTypeEnum type) {
    const auto& account = net::Account::Instance;
    // Null without an account, so callers have to check the result.
    return account ? account->chestsManager->GetInfo(type) : nullptr;
}

// Shows each drop on a view, and hides unused views.
template <class View, class Update>
void ShowEach(const std::vector<engine::Ref<View>>& views, const Drops& drops, const Update& update) {
    for (size_t i = 0; i < views.size(); i++) {
        // With three views and two drops, the third view is hidden. With two views and three
        // drops, the third drop isn't shown.
        views[i]->GetSceneObject().SetActive(i < drops.size());
        if (i < drops.size()) update(*views[i], drops[i]);
    }
}

void ShowHeroes(const std::vector<engine::Ref<ShopHeroItem>>& views, const net::DropInfoModel& content) {
    ShowEach(views, content.heroes, [&](ShopHeroItem& view, const net::DropItemModel& hero) {
        // Each hero's view gets all the abilities of the pack, not just its own.
        view.UpdateData(hero, content.abilities);
    });
}

}  // namespace

void ChestsPackView::OnUpdateData() {
    UIStoreItem::OnUpdateData();
    const auto chests = Data()->Metadata().Find("chests", base::JsonType::Array);
    if (!chests || chests->Count() == 0) return;
    int32_t total = 0;
    // Reads the first entry only; further entries in the array aren't shown.
    GetInt((*chests)[0], "total", total);
    GetInt((*chests)[0], "type", chestTypeInt);
    chestsCountText->SetText(
        Terms::Translate("SPECIAL_OFFER/CHESTS_COUNT", "{count}", std::to_string(total)).value_or(""));
    // The number is part of the key, so type 2 looks up SPECIAL_OFFER/CHESTS_2. The member also
    // keeps the type for ClickItem.
    chestQualityText->SetText(Terms::Say(fmt::format("SPECIAL_OFFER/CHESTS_{}", chestTypeInt)));
    chestImage->SetSprite(chestsSprites->GetSprite(static_cast<foundation::ChestTypeEnum>(chestTypeInt)));
}

void ChestsPackView::ClickItem() {
    const auto* const chest = FindChest(static_cast<foundation::ChestTypeEnum>(chestTypeInt));
    if (!chest) return;
    using widgets::ChestHint;
    const ChestHint::Settings settings(ChestHint::Settings::Preset::ByEdgeAndCenterView, viewPort.Get(),
                                       anchorTop.Get(), true);
    auto& hint = ChestHint::Create<ChestHint>(settings);
    hint.InitializeWithChest(ChestHint::Base | ChestHint::Garanteed, *chest);
    // The hint has to be gone before the carousel of daily offers scrolls on.
    constexpr float seconds = 4.5f;
    // Half a second less than the five seconds that DailyOffersController waits after a touch.
    // Change the two together.
    engine::CallLater(&hint, seconds, [&hint] { hint.CloseHint(); });
}

void CurrencyView::OnUpdateData() {
    UIStoreItem::OnUpdateData();
    if (!Data()->DropInfo) return;
    ShowEach(currency, Data()->DropInfo->currency, [](CurrencyUIItem& view, const net::DropItemModel& drop) {
        view.SetCurrencyData(drop.value, drop.type);
    });
}

void SingleChestView::OnUpdateData() {
    UIStoreItem::OnUpdateData();
    const auto* const chest = FindChest(chestType);
    infoContainer->SetActive(chest);
    if (!chest) return;
    header->UpdateData(*chest);
    abilityContainer->SetActive(chest->IsGuaranteed());
    // Without a guarantee the power is 0. The colour and the text are still set, but their
    // container is hidden.
    const int power = chest->IsGuaranteed() ? static_cast<int>(chest->GuaranteedQuality()) : 0;
    abilityBack->SetColor(widgets::BrakkaConstants::GetAbilityQuality(power));
    abilityText->SetText(Terms::Say(fmt::format("ABILITY_{}", power)));
}

// If a pack contains both gold and gems, only the gems are shown.
void StarterPackView::OnUpdateData() {
    UIStoreItem::OnUpdateData();
    const auto& content = Data()->DropInfo;
    if (!content) return;
    // Both kinds go to the same currencyItem, so the later one in this list wins. Swapping them
    // would let gold replace the gems.
    for (const DropItemType kind : {DropItemType::Gold, DropItemType::Gems})
        if (const auto* const drop = content->Find(kind)) currencyItem->SetCurrencyData(drop->value, kind);
    ShowHeroes(heroesItems, *content);
}

void UpgradeHeroView::OnUpdateData() {
    UIStoreItem::OnUpdateData();
    const auto& content = Data()->DropInfo;
    const auto* const gold = content ? content->Find(DropItemType::Gold) : nullptr;
    // A pack without gold stops here, so its heroes and abilities aren't filled in either.
    if (!gold) return;
    goldCurrency->SetCurrencyData(gold->value, DropItemType::Gold);
    ShowHeroes(heroesItems, *content);
    // Needed before front() below, which must not be called on an empty list.
    if (content->abilities.empty()) return;
    ShowEach(abilityItems, content->abilities,
             [](ShopAbilityItem& view, const net::DropItemModel& ability) { view.UpdateData(ability); });
    // Counts the places in the template, not the abilities in the pack. A template with one place
    // uses the first term even if the pack holds two.
    const bool isOne = abilityItems.size() == 1;
    // The ribbon names one power, taken from the first ability.
    const std::string power = std::to_string(content->abilities.front().value);
    if (ribbonText)
        ribbonText->SetText(
            Terms::Translate(isOne ? "CHESTS/ArenaLegend195" : "CHESTS/ArenaLegends210", "{0}", power)
                .value_or(""));
}

}  // namespace meta
