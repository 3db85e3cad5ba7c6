#pragma once

#include "meta/store/ShopItems.h"
#include "meta/store/UIStoreItem.h"
#include "widgets/UIChestsControlHeaderContainer.h"
#include "widgets/hints/ChestHint.h"

// The cards in this file show the contents of their packs, as far as the template has a place for them.
namespace meta {

// Several chests of one type. A tap shows what they may contain.
class ChestsPackView : public UIStoreItem {
public:
    void ClickItem();

protected:
    void OnUpdateData() override;

private:
    engine::Ref<engine::Text> chestsCountText, chestQualityText;
    engine::Ref<engine::Image> chestImage;
    engine::Ref<foundation::ChestsSprites> chestsSprites;
    engine::Ref<engine::RectTransform> anchorTop;
    int32_t chestTypeInt = 0;

    ENGINE_CLASS(ChestsPackView, (UIStoreItem),
                 (chestsCountText, chestQualityText, chestImage, chestsSprites, anchorTop, ClickItem))
};

class CurrencyView : public UIStoreItem {
protected:
    void OnUpdateData() override;

private:
    std::vector<engine::Ref<CurrencyUIItem>> currency;

    ENGINE_CLASS(CurrencyView, (UIStoreItem), (currency))
};

// A single chest, of the type that the template names.
class SingleChestView : public UIStoreItem {
protected:
    void OnUpdateData() override;

private:
    engine::Ref<widgets::UIChestsControlHeaderContainer> header;
    foundation::ChestTypeEnum chestType{};
    engine::Ref<engine::SceneObject> infoContainer, abilityContainer;
    engine::Ref<engine::Image> abilityBack;
    engine::Ref<engine::Text> abilityText;

    ENGINE_CLASS(SingleChestView, (UIStoreItem),
                 (header, chestType, infoContainer, abilityContainer, abilityBack, abilityText))
};

class StarterPackView : public UIStoreItem {
protected:
    void OnUpdateData() override;

private:
    engine::Ref<CurrencyUIItem> currencyItem;
    std::vector<engine::Ref<ShopHeroItem>> heroesItems;

    ENGINE_CLASS(StarterPackView, (UIStoreItem), (currencyItem, heroesItems))
};

class UpgradeHeroView : public UIStoreItem {
protected:
    void OnUpdateData() override;

private:
    engine::Ref<CurrencyUIItem> goldCurrency;
    engine::Ref<engine::Text> ribbonText;
    std::vector<engine::Ref<ShopHeroItem>> heroesItems;
    std::vector<engine::Ref<ShopAbilityItem>> abilityItems;

    ENGINE_CLASS(UpgradeHeroView, (UIStoreItem), (goldCurrency, ribbonText, heroesItems, abilityItems))
};

}  // namespace meta
