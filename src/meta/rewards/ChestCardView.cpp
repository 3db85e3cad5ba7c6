/*
 * Fills the view from a ChestCard and names the animator state that reveals it; playing that state
 * is left to the caller. Show() has a variant for each kind of card, while ShowFast() uses fewer
 * and shorter states. Both go through FillHero() for heroes and spells, and the more special
 * variants then overwrite parts of what it has set. The effects of a quality are shared by new
 * heroes, better spells and avatars.
 */
#include "meta/rewards/ChestCardView.h"

#include <fmt/format.h>

#include <algorithm>

#include "battle/modes/Constants.h"
#include "engine/Engine.h"
#include "engine/resources/Resources.h"
#include "engine/text/Localization.h"
#include "engine/types/DefineType.h"
#include "foundation/formatting/Terms.h"
#include "meta/rewards/ChestProcessingMediator.h"
#include "ui/controls/NameValidators.h"

using battle::Constants::GetAbilityIndex;

namespace meta {

ENGINE_TYPE(ChestCardView);

std::string_view ChestCardView::Show(const ChestCard& card) {
    // Only some of the variants set this text, so that of the previous card must not remain.
    newAbilityQualityText->SetText("");
    switch (card.type) {
        case ChestCard::CardType::Hero:
            return card.shouldBeUnlocked ? ShowNewHero(card) : ShowHero(card);
        case ChestCard::CardType::Ability:
            return ShowAbility(card);
        case ChestCard::CardType::Avatar:
            return ShowAvatar(card);
        case ChestCard::CardType::Gems:
            break;
    }
    // For gems there is nothing to fill in here.
    return "PushGoods";
}

std::string_view ChestCardView::ShowFast(const ChestCard& card) {
    newAbilityQualityText->SetText("");
    switch (card.type) {
        case ChestCard::CardType::Hero:
            FillHero(card);
            return "NewHero";
        case ChestCard::CardType::Ability:
            FillHero(card);
            ShowNewQualityAbility(card);
            return "PushAbilityNewQualityShort";
        default:
            // The mediator puts avatars into its short sequence, but no gems.
            return ShowAvatar(card);
    }
}

// ---- Heroes.

void ChestCardView::FillHero(const ChestCard& card) {
    rightCardCaption->SetText(ui::ToUpperCase(foundation::Terms::Say("CHARACTER/" + card.name)));
    rightItem->UpdateData(card.hero);
    FillAbilities(card);
    cardsCountText->SetText(fmt::format("+{}", card.count));
}

std::string_view ChestCardView::ShowHero(const ChestCard& card) {
    FillHero(card);
    // A hero announced earlier counts as unlocked, so his cards appear in color.
    if (ChestProcessingMediator::IsUnlocked(card.hero->heroType)) rightItem->SetGrayState(false);
    return "Push";
}

std::string_view ChestCardView::ShowNewHero(const ChestCard& card) {
    constexpr int32_t celebrated = 148;
    FillHero(card);
    // Show the initial power of the spell.
    const auto fresh = std::make_shared<battle::Hero>(*card.hero);
    fresh->abilityPower = 100;
    rightItem->UpdateData(fresh);
    rightItem->SetGrayState(false);
    // Needs the caption that FillHero() has set, because the portrait's name is copied from it.
    ShowPortrait(card.name);
    newAbilityQualityText->SetText(ui::ToUpperCase(foundation::Terms::Say("OPEN_CHESTS/NEW_HERO")));
    SetActiveEffectNewQuality(GetAbilityIndex(celebrated) - 1);
    return "PushNewHero";
}

void ChestCardView::ShowPortrait(const std::string& hero) {
    engine::Resources& resources = engine::Engine::Get().resources;
    const std::string whole = "Portrait" + hero + ".png";
    // Heroes without a full-screen picture get the sprite of their card instead. Exactly one of
    // the two objects is active afterwards.
    const bool isWhole = resources.Has(whole);
    if (isWhole) portrait->SetTexture(resources.Load<engine::Texture>(whole));
    portraitName->SetText(rightCardCaption->GetText());
    portraitCard->SetSprite(resources.Load<engine::Sprite>("halves/" + hero + "_0"));
    portrait->GetSceneObject().SetActive(isWhole);
    portraitCard->GetSceneObject().SetActive(!isWhole);
}

void ChestCardView::AnimateProgress(const ChestCard& card, int32_t count) {
    // With 10 points of experience, the third card shows 13. The hero himself isn't changed here.
    rightItem->SetHeroExpForChestAnimation(card.hero->exp + count);
}

void ChestCardView::MakeRightCardNormal(const ChestCard& card) {
    rightItem->SetFakeFirstLevel(card.hero->exp + card.count);
}

// ---- Spells.

void ChestCardView::FillAbilities(const ChestCard& card) {
    // For a hero's cards the power on the left is 0, because only spells set it.
    leftAbility->UpdateData(card.name, card.abilityPower);
    rightAbility->UpdateData(card.name, card.hero->abilityPower);
}

std::string_view ChestCardView::ShowAbility(const ChestCard& card) {
    FillHero(card);
    // A higher quality has its own presentation. The rest of the method deals with spells of the
    // same or a lower quality.
    if (GetAbilityIndex(card.abilityPower) > GetAbilityIndex(card.hero->abilityPower)) {
        ShowNewQualityAbility(card);
        return "PushAbilityNewQuality";
    }
    // Within one quality, a spell of 120 against the hero's 110 with a gain of 30 shows +30 and
    // returns PushAbility. A spell of 105 with 50 gold hides the gain and returns
    // PushAbilityToGold.
    const bool isGain = card.hero->abilityPower < card.abilityPower && card.heroDeltaPower > 0;
    ShowPowerGain(isGain ? card.heroDeltaPower : 0);
    goldCountText->SetText(std::to_string(card.gold));
    return !isGain && card.gold > 0 ? "PushAbilityToGold" : "PushAbility";
}

void ChestCardView::ShowNewQualityAbility(const ChestCard& card) {
    constexpr int32_t good = 2;  // better qualities are announced by name
    const int32_t quality = GetAbilityIndex(card.abilityPower);
    // Quality 3 is announced with the term ABILITY_3, quality 2 with the general one.
    newAbilityQualityText->SetText(
        quality > good ? ui::ToUpperCase(foundation::Terms::Say(fmt::format("ABILITY_{}", quality)))
                       : foundation::Terms::Say("OPEN_CHESTS/NEW_QUALITY"));
    ShowPowerGain(card.heroDeltaPower);
    // The lists begin with quality 1, so quality 3 has index 2.
    SetActiveEffectNewQuality(quality - 1);
}

void ChestCardView::ShowPowerGain(int32_t gain) {
    // A gain of zero or less hides the label together with its root.
    abilityCountTextRoot->SetActive(gain > 0);
    abilityCountText->SetText(fmt::format("+{}", gain));
}

void ChestCardView::SetActiveEffectNewQuality(int32_t index) {
    // Each list is walked by its own length. The comparison is signed, so that -1 matches no
    // element.
    for (const auto* const effects : {&newQualityEffect, &newQualityBack, &lightEffect})
        for (size_t i = 0; i < effects->size(); ++i)
            (*effects)[i]->SetActive(static_cast<int32_t>(i) == index);
}

// ---- Avatars.

std::string_view ChestCardView::ShowAvatar(const ChestCard& card) {
    SetActiveEffectNewQuality(1);
    avatarImage->SetAvatar(card.name);
    // An avatar without a translated message gets an empty text, and the message's object is
    // hidden.
    const std::string message =
        engine::Engine::Get().localization.Translate("CUPS/MSG_" + card.name).value_or("");
    avatarMessageObject->SetActive(!message.empty());
    avatarMessageText->SetText(message);
    return "PushAvatar";
}

}  // namespace meta
