#pragma once

#include "engine/canvas/Image.h"
#include "engine/text/Text.h"
#include "foundation/tables/SpriteTables.h"
#include "net/ads/AdsBonuses.h"
#include "ui/controls/UIButton.h"

namespace meta {

// What the player gets so many times a day. While advertisements are needed and there is none, it waits.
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
    // None is left, or no advertisement is there.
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

// A chest, which may cost an advertisement, too.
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
