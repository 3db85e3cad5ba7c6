/*
 * Fills one card of the chest summary from a ChestCard. Init() picks a variant by the card's type:
 * avatars have a face of their own, while heroes and abilities share the other face and switch its
 * marks and texts on or off. Those two variants set the shared parts explicitly, so neither
 * depends on how the template left them.
 */
#include "meta/rewards/FinalCardItem.h"

#include <fmt/format.h>

#include "battle/characters/Hero.h"
#include "engine/types/DefineType.h"
#include "foundation/formatting/Terms.h"
#include "net/account/Account.h"
#include "net/heroes/HeroExtension.h"
#include "net/heroes/HeroManager.h"
#include "ui/controls/FlowTooltip.h"

namespace meta {

ENGINE_TYPE(FinalCardItem);

// buttonDisable is switched on only for a locked hero, so the hint can't appear on other cards.
void FinalCardItem::OnStart() {
    buttonDisable->eventClick.Add(
        this, [](ui::UIButton&) { ui::FlowTooltip::ShowHint(ui::FlowTooltip::HERO_LOCK); });
}

// withoutBonusWord matters only for an ability that comes with gold. Types other than Hero and
// Ability are shown as avatars.
void FinalCardItem::Init(const ChestCard& card, bool withoutBonusWord) {
    switch (card.type) {
        case ChestCard::CardType::Hero:
            return InitForHero(card);
        case ChestCard::CardType::Ability:
            return InitForAbility(card, withoutBonusWord);
        default:
            return InitForAvatar(card);
    }
}

// Requires card.hero and a present account, as both are dereferenced without a check.
void FinalCardItem::InitForHero(const ChestCard& card) {
    ShowFace(false);
    const net::HeroManager& heroes = *net::Account::Instance->heroManager;
    const battle::Hero& hero = *card.hero;
    const bool isLocked = hero.IsLocked();
    const bool isNew = hero.level < 0;
    // Counts the cards of this chest on top of hero.exp. For a hero with 8 and a card of +5, the
    // manager is asked about 13.
    const bool isReady = !isLocked && heroes.HeroHasExpForUpgrade(hero.level, hero.exp + card.count);
    levelUpObject->SetActive(isReady && !net::HeroExtension::IsMaxLevel(hero));
    newHeroObject->SetActive(isReady && isNew);
    // A hero of negative level stays greyed out until there are enough cards for it. Only a locked
    // hero also gets the button with the hint, so the two conditions differ.
    disableObject->SetActive(isLocked || (isNew && !isReady));
    buttonDisable->GetSceneObject().SetActive(isLocked);

    extraGoldText->GetSceneObject().SetActive(false);
    powerObject->SetActive(false);
    abilityPowerPanel->SetActive(false);
    icon->SetSprite(unitItemSprites->GetUnitIcon(card.name));
    SetFrame(card.abilityPower);
    countText->SetText(fmt::format("+{}", card.count));
    countObject->SetActive(true);
}

void FinalCardItem::InitForAbility(const ChestCard& card, bool withoutBonusWord) {
    ShowFace(false);
    for (const auto& mark : {levelUpObject, newHeroObject, disableObject}) mark->SetActive(false);
    buttonDisable->GetSceneObject().SetActive(false);
    abilityPowerPanel->SetActive(true);
    icon->SetSprite(unitItemSprites->GetUnitAbilityIcon(card.name));
    abilityPowerText->SetText(fmt::format("{}%", card.abilityPower));
    SetFrame(card.abilityPower);
    countObject->SetActive(false);

    // Gold takes the place of the power gain. If there is neither gold nor a positive gain, both
    // are hidden, and the "+0" written to powerText isn't seen.
    const bool isGold = card.gold > 0;
    extraGoldText->GetSceneObject().SetActive(isGold);
    powerObject->SetActive(!isGold && card.heroDeltaPower > 0);
    if (isGold)
        ShowGold(card.gold, withoutBonusWord);
    else
        powerText->SetText(fmt::format("+{}", card.heroDeltaPower));
}

void FinalCardItem::ShowGold(int32_t gold, bool withoutBonusWord) {
    constexpr auto sprite = "<sprite name=\"Gold\">";
    // The short form, such as "+50" after the icon, may adapt its font size. The long form puts
    // the bonus word before the icon and has no plus sign.
    extraGoldText->SetAutoSize(withoutBonusWord);
    if (withoutBonusWord) return extraGoldText->SetText(fmt::format("{}+{}", sprite, gold));
    const std::string bonus = foundation::Terms::Say("OPEN_CHESTS/BONUS");
    extraGoldText->SetText(fmt::format("{}{}{}", bonus, sprite, gold));
}

void FinalCardItem::InitForAvatar(const ChestCard& card) {
    ShowFace(true);
    avatarImage->SetAvatar(card.name);
}

void FinalCardItem::ShowFace(bool isAvatar) {
    avatarRect->GetSceneObject().SetActive(isAvatar);
    cardRect->GetSceneObject().SetActive(!isAvatar);
}

void FinalCardItem::SetFrame(int32_t abilityPower) {
    const auto frame = unitItemSprites->GetFrameData(abilityPower);
    border->SetSprite(frame.border);
    // cornerStuff is optional, so a template may do without it.
    if (cornerStuff) cornerStuff->SetSprite(frame.corner);
}

}  // namespace meta
