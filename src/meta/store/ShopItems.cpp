/*
 * Fills the parts of a pack's display from drop models. Heroes and abilities take their icon by
 * the hero's enumerator name and their frame by a power in percent, while currencies use the name
 * of their own enumerator. These names are therefore also keys into the sprite tables.
 */
#include "meta/store/ShopItems.h"

#include <fmt/format.h>

#include <algorithm>

#include "base/text/EnumNames.h"
#include "battle/characters/Hero.h"
#include "engine/types/DefineType.h"
#include "net/account/Account.h"
#include "net/heroes/HeroManager.h"

namespace meta {

ENGINE_TYPE(ShopHeroItem);
ENGINE_TYPE(ShopAbilityItem);
ENGINE_TYPE(CurrencyUIItem);

namespace {

// The power, in percent, that determines the frame of a hero without an ability in the pack.
constexpr int32_t usualPower = 145;

// Without an account, and for a hero that is missing or still locked, the hero counts as new.
bool IsNew(battle::HeroEnum type) {
    const auto& account = net::Account::Instance;
    const auto hero = account ? account->heroManager->GetHeroByType(type) : nullptr;
    return !hero || hero->IsLocked();
}

}  // namespace

void ShopHeroItem::UpdateData(const net::DropItemModel& hero, const Drops& abilities) {
    const std::string_view name = base::EnumName(hero.heroType);
    // Takes the first ability of the same hero. One with the value 160 gives the frame for 160,
    // and a hero without any gets the one for usualPower.
    const auto ability = std::ranges::find(abilities, hero.heroType, &net::DropItemModel::heroType);
    const int32_t power = ability == abilities.end() ? usualPower : ability->value;
    cardsText->SetText(std::to_string(hero.value));
    heroImage->SetSprite(unitItemSprites->GetUnitIcon(name));
    borderImage->SetSprite(unitItemSprites->GetFrameData(power).border);
    newHeroBadge->SetActive(IsNew(hero.heroType));
}

void ShopAbilityItem::UpdateData(const net::DropItemModel& ability) {
    powerText->SetText(fmt::format("{}%", ability.value));
    abilityImage->SetSprite(unitItemSprites->GetUnitIcon(base::EnumName(ability.heroType)));
    borderImage->SetSprite(unitItemSprites->GetFrameData(ability.value).border);
}

void CurrencyUIItem::SetCurrencyData(int32_t value, net::DropItemType kind) {
    const std::string_view name = base::EnumName(kind);
    if (currencyImage) currencyImage->SetSprite(currencySprites->GetSprite(name));
    // The name also selects the inline sprite: a kind named X with the value 50 becomes "<sprite
    // name=X>50".
    currencyValue->SetText(fmt::format("<sprite name={}>{}", name, value));
}

}  // namespace meta
