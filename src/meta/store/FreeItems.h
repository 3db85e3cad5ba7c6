#pragma once

#include "engine/canvas/Image.h"
#include "engine/text/Text.h"
#include "foundation/tables/SpriteTables.h"
#include "net/ads/AdsBonuses.h"
#include "ui/controls/UIButton.h"

namespace meta {

// Something that the player gets for free a few times a day, mostly for watching an advertisement.
class FreeItem : public engine::RectComponent {
public:
    void OnEnabled() override;
    void OnDisabled() override;
    void OnAppPaused(bool isPaused) override;

protected:
    virtual net::AdsBonuses::FreeBase* GetData() const = 0;
    virtual void Refresh();
    void SetBusy(bool value);
    static void ShowThatNoneIsLeft();

    engine::Ref<engine::SceneObject> disableObject, buttonObject, buttonDisabledObject;
    engine::Ref<ui::UIButton> button;
    // True if the player can't get another one today, or if no advertisement is available.
    bool isAdButtonDisabled = false;

private:
    void Follow() { Refresh(); }

    ENGINE_CLASS(FreeItem, (engine::RectComponent),
                 (disableObject, buttonObject, buttonDisabledObject, button))
};

// Gold or experience for an advertisement.
class FreeCurrencyItem : public FreeItem {
public:
    void Click();

protected:
    net::AdsBonuses::FreeCurrency* GetData() const override;
    void Refresh() override;

private:
    engine::Ref<engine::Text> rewardText;
    foundation::PriceInfo::CurrencyType currencyType{};

    ENGINE_CLASS(FreeCurrencyItem, (FreeItem), (rewardText, currencyType, Click))
};

// A free chest, which may require an advertisement.
class FreeChestItem : public FreeItem {
public:
    void Click();

protected:
    net::AdsBonuses::FreeBase* GetData() const override { return &net::AdsBonuses::Chest; }
    void Refresh() override;

private:
    void TakeChest();

    engine::Ref<engine::Text> countText;
    engine::Ref<engine::SceneObject> buttonAdObject;
    engine::Ref<engine::Image> chestImage;
    engine::Ref<foundation::ChestsSprites> chestsSprites;

    ENGINE_CLASS(FreeChestItem, (FreeItem), (countText, buttonAdObject, chestImage, chestsSprites, Click))
};

}  // namespace meta
