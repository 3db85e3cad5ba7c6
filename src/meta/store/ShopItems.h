/*
 * Declares the components that show a pack's contents: hero cards, abilities and currencies. Each
 * is filled by a single call that takes drop data and writes it to the linked texts and images,
 * and it keeps no copy of that data, so a change needs another call.
 */
#pragma once

#include <vector>

#include "engine/canvas/Image.h"
#include "engine/text/Text.h"
#include "foundation/tables/NamedTables.h"
#include "foundation/tables/UnitItemSprites.h"
#include "net/store/DropInfoModel.h"

namespace meta {

using Drops = std::vector<net::DropItemModel>;

// A hero's cards in a pack. The frame shows the quality of the ability that comes with them.
class ShopHeroItem : public engine::RectComponent {
public:
    // The hero's value is the number of cards. The abilities are searched for one with the same
    // heroType, so the whole list of the pack can be passed.
    void UpdateData(const net::DropItemModel& hero, const Drops& abilities);

private:
    engine::Ref<engine::Text> cardsText;
    engine::Ref<engine::Image> heroImage, borderImage;
    engine::Ref<foundation::UnitItemSprites> unitItemSprites;
    engine::Ref<engine::SceneObject> newHeroBadge;

    ENGINE_CLASS(ShopHeroItem, (engine::RectComponent),
                 (cardsText, heroImage, borderImage, unitItemSprites, newHeroBadge))
};

// An ability in a pack, drawn with its hero's icon. Its value serves both as the percentage shown
// and as the power that selects the frame.
class ShopAbilityItem : public engine::RectComponent {
public:
    void UpdateData(const net::DropItemModel& ability);

private:
    engine::Ref<engine::Text> powerText;
    engine::Ref<engine::Image> abilityImage, borderImage;
    engine::Ref<foundation::UnitItemSprites> unitItemSprites;

    ENGINE_CLASS(ShopAbilityItem, (engine::RectComponent),
                 (powerText, abilityImage, borderImage, unitItemSprites))
};

// An amount of a currency in a pack.
class CurrencyUIItem : public engine::RectComponent {
public:
    void SetCurrencyData(int32_t value, net::DropItemType kind);

private:
    // May be left unset; the currency then appears only as the sprite inside the text.
    engine::Ref<engine::Image> currencyImage;
    engine::Ref<foundation::NamedSprites> currencySprites;
    engine::Ref<engine::Text> currencyValue;

    ENGINE_CLASS(CurrencyUIItem, (engine::RectComponent), (currencyImage, currencySprites, currencyValue))
};

}  // namespace meta
