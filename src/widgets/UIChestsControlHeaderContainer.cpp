/*
 * Fills a row with a chest's number of cards, its ranges of gold and exp, and the picture of one
 * card quality. UpdateData() also keeps a copy of the chest, from which UIInfoClick() later fills
 * the bubble.
 */
#include "widgets/UIChestsControlHeaderContainer.h"

#include <fmt/format.h>

#include "engine/types/DefineType.h"
#include "widgets/hints/ChestHint.h"

namespace widgets {

ENGINE_TYPE(UIChestsControlHeaderContainer);

namespace {

void ShowRange(const engine::Ref<engine::Text>& text, int32_t least, int32_t most) {
    // Equal bounds give a single number: 50 and 50 show "50", but 50 and 80 show "50-80".
    if (text) text->SetText(least == most ? fmt::format("{}", least) : fmt::format("{}-{}", least, most));
}

}  // namespace

void UIChestsControlHeaderContainer::UpdateData(const net::ChestInfo& chest) {
    chestInfo = chest;
    valueItem1->SetText(fmt::format("x{}", chest.HeroesCardsCount));
    ShowRange(valueGold, chest.GoldMin, chest.GoldMax);
    ShowRange(valueExp, chest.ExpMin, chest.ExpMax);
    // The guaranteed quality is read only if the chest has one. Otherwise the gray card is shown.
    SetCardSprite(chest.IsGuaranteed() ? chest.GuaranteedQuality() : battle::AbilityQualityType::Gray);
}

void UIChestsControlHeaderContainer::SetCardSprite(battle::AbilityQualityType quality) {
    const auto* const entry = cardsSprites->GetData(quality);
    // A quality without an entry clears the picture, so that the card of an earlier chest doesn't
    // stay.
    imageItem2->SetSprite(entry ? entry->sprite.Get() : nullptr);
}

void UIChestsControlHeaderContainer::UIInfoClick() {
    // Before the first UpdateData() there is no chest to describe.
    if (!chestInfo) return;
    const ChestHint::Settings settings(ChestHint::Settings::Preset::ByEdgeAndCenterView, hintArea.Get(),
                                       infoHintRect.Get(), false);
    ChestHint::Create<ChestHint>(settings).InitializeWithChest(ChestHint::Garanteed | ChestHint::Chances,
                                                               *chestInfo);
}

}  // namespace widgets
