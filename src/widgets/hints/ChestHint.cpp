/*
 * Fills a bubble with what a chest holds. ShowContent() finds the data for a type of chest and
 * creates the bubble, and InitializeWithChest() turns its parts on or off by the bits of viewMode,
 * fills those asked for, and shows the result. For the chances, each ability of the chest gets a
 * ChestHintElement of its own, made from a template.
 */
#include "widgets/hints/ChestHint.h"

#include <fmt/format.h>

#include "engine/types/DefineType.h"
#include "foundation/formatting/Terms.h"
#include "net/account/Account.h"
#include "net/chests/ChestsManager.h"
#include "ui/controls/NameValidators.h"
#include "widgets/BrakkaConstants.h"

using battle::AbilityQualityType;
using net::ChestInfo;

namespace widgets {

ENGINE_TYPE(ChestHintElement);
ENGINE_TYPE(ChestHint);

namespace {

std::string Translate(const char* prefix, AbilityQualityType quality) {
    // The term ends in the number of the quality: "ABILITY_" and a quality of value 2 give
    // "ABILITY_2".
    const std::string term = prefix + std::to_string(static_cast<int>(quality));
    return foundation::Terms::Say(term);
}

engine::Color GetColor(AbilityQualityType quality) {
    return BrakkaConstants::GetAbilityQuality(static_cast<int>(quality));
}

}  // namespace

void ChestHintElement::UpdateData(const ChestInfo::AbilityInfo& card) {
    const auto* const entry = cardsSprites->GetData(card.Quality);
    icon->SetSprite(entry ? entry->sprite.Get() : nullptr);
    quality->SetColor(GetColor(card.Quality));
    quality->SetText(Translate("CHESTS/ABILITY_", card.Quality));
    percent->SetText(fmt::format("{}%", card.Chance));
}

void ChestHint::InitializeWithChest(int viewMode, const ChestInfo& chestInfo) {
    // Each part has its own bit. Garanteed | Chances is 6, which lacks the bit of Base, so the
    // header row is hidden and not filled.
    baseContainer->SetActive(viewMode & Base);
    // This part also needs a chest that guarantees something, whatever the mode asks for.
    guaranteedContainer->SetActive((viewMode & Garanteed) && chestInfo.IsGuaranteed());
    chancesContainer->SetActive(viewMode & Chances);
    if (viewMode & Base) headerContainer->UpdateData(chestInfo);
    if (viewMode & Garanteed) ShowGuaranteed(chestInfo);
    if (viewMode & Chances) ShowChances(chestInfo);
    // Size and position come after the texts and rows, so that they can take the filled content
    // into account.
    SetSize();
    SetBubble();
    Show();
}

void ChestHint::ShowContent(foundation::ChestTypeEnum type, engine::RectTransform& target, Edge side) {
    Settings settings;
    settings.target = &target;
    settings.preferEdgeAttach = side;
    settings.isTryAligmentBubbleByCenterView = true;
    ShowContent(type, settings);
}

void ChestHint::ShowContent(foundation::ChestTypeEnum type, const Settings& settings) {
    const ChestInfo* const info = net::Account::Instance->chestsManager->GetInfo(type);
    // A type without data creates no bubble at all.
    if (info) Create<ChestHint>(settings).InitializeWithChest(Base | Garanteed, *info);
}

void ChestHint::ShowGuaranteed(const ChestInfo& chestInfo) {
    // The guaranteed quality is read only if there is one. Otherwise gray goes into a part that
    // stays hidden.
    const auto quality = chestInfo.IsGuaranteed() ? chestInfo.GuaranteedQuality() : AbilityQualityType::Gray;
    abilityQualityBack->SetColor(GetColor(quality));
    abilityQualityText->SetText(ui::ToUpperCase(Translate("ABILITY_", quality)));
}

void ChestHint::ShowChances(const ChestInfo& chestInfo) {
    // Rows are added and none are removed, so a bubble is meant to be filled once.
    for (const ChestInfo::AbilityInfo& card : chestInfo.abilities)
        engine::Instantiate(elementTemplate, abilitiesContainer).UpdateData(card);
}

}  // namespace widgets
