/*
 * Presents a chest on a tab and keeps it current: the item fills itself when it is enabled, when
 * its type changes and with each account update. The price's color follows the tab's selection in
 * every frame.
 */
#include "meta/rewards/ChestInfoItem.h"

#include "base/text/EnumNames.h"
#include "engine/scene/SceneObject.h"
#include "engine/types/DefineType.h"
#include "foundation/formatting/Terms.h"
#include "net/account/Account.h"
#include "net/account/Events.h"
#include "net/chests/ChestsManager.h"

namespace meta {

ENGINE_TYPE(ChestInfoItem);

void ChestInfoItem::SetChestType(foundation::ChestTypeEnum value) {
    chestType = value;
    UpdateData();
}

void ChestInfoItem::UpdateData() {
    const auto& account = net::Account::Instance;
    // Without an account nothing is filled in; a later account update can do it.
    if (!account) return;
    chestImage->SetSprite(chestSprites->GetSprite(chestType));
    // Items without a price label skip the lookup, so the check below covers both a missing label
    // and missing information.
    const auto* const info = priceValueText ? account->chestsManager->GetInfo(chestType) : nullptr;
    if (info) priceValueText->SetText(info->Price.ToRichString());
    const std::string term = "CHESTS/" + std::string(base::EnumName(chestType));
    titleText->SetText(foundation::Terms::Say(term));
}

void ChestInfoItem::OnEnabled() {
    // A tab assigned in advance is kept; otherwise it is looked up from the item's own object.
    if (!uiTab) uiTab = GetSceneObject().FindComponent<widgets::UITab>();
    net::Events::EventAccountUpdated.Add<&ChestInfoItem::UpdateData>(this);
    UpdateData();
}

void ChestInfoItem::OnDisabled() {
    // Must match the subscription in OnEnabled(), otherwise a disabled item would still be
    // updated.
    net::Events::EventAccountUpdated.Remove<&ChestInfoItem::UpdateData>(this);
}

void ChestInfoItem::OnUpdate() {
    constexpr engine::Color gold(241 / 255.0f, 196 / 255.0f, 15 / 255.0f, 1);
    if (uiTab && priceValueText) priceValueText->SetColor(uiTab->IsSelected() ? engine::white : gold);
}

}  // namespace meta
