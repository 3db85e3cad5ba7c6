#pragma once

#include <memory>

#include "engine/routines/Routine.h"
#include "engine/text/Text.h"
#include "meta/store/Banks.h"
#include "net/store/StoreItem.h"
#include "ui/controls/UIButton.h"
#include "ui/controls/UIControl.h"
#include "ui/controls/UITween.h"
#include "ui/lists/UISliderMenuControl.h"

namespace meta {

// A sheet that slides in from the lower edge, and can be dragged out again.
class SlidingSheet : public ui::UIControl {
public:
    void OnClickHide(bool animated);

protected:
    // Keeps the sheet out of sight until SlideIn().
    void PrepareToSlide();
    void SlideIn() { positionTween->Show(true); }

private:
    void Close() { OnClickHide(true); }

    engine::Ref<ui::UITween> positionTween;
    engine::Ref<ui::UISliderMenuControl> sliderControl;

    ENGINE_CLASS(SlidingSheet, (ui::UIControl), (positionTween, sliderControl, Close))
};

// Lets the player choose how to pay on the web: by card, in a bank's app, or by a fast payment through one of
// several banks. Hiding the dialog doesn't stop a payment: the server delivers what was paid.
class PaymentDialog : public SlidingSheet {
public:
    void Init(std::shared_ptr<net::StoreItem> item);
    void OnClickCreditCard() { OnClickPay(net::UKassaMode::none); }
    void OnClickSber() { OnClickPay(net::UKassaMode::sberbank); }
    void OnClickSbp();

    // Whether the name of an installed package contains this name.
    static bool IsAppInstalled(std::string_view name);

protected:
    void OnHide(bool animated) override;

private:
    void ShowTitle() { titleText->SetText(storeItem->LocalizedTitle()); }
    engine::Routine AwaitLinks();
    void OnClickPay(net::UKassaMode mode);
    // The banks whose apps are installed, the most used first.
    std::vector<BankInfo> GetSBPBanks() const;

    engine::Ref<engine::Text> priceText, titleText;
    engine::Ref<ui::UIButton> sberButton, sbpButton;
    engine::Ref<engine::SceneObject> waitObject;
    std::vector<BankInfo> banks;
    std::shared_ptr<net::StoreItem> storeItem;

    ENGINE_CLASS(PaymentDialog, (SlidingSheet),
                 (priceText, titleText, sberButton, sbpButton, waitObject, banks, OnClickCreditCard,
                  OnClickSber, OnClickSbp))
};

}  // namespace meta
