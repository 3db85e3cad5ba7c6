#pragma once

#include "engine/canvas/Image.h"
#include "engine/text/Text.h"
#include "foundation/account/PriceInfo.h"
#include "net/shell/IStoreScreens.h"
#include "net/store/StoreItem.h"
#include "ui/controls/UIControl.h"

namespace meta {

// Asks whether the player wants to pay so many gems.
class UIConfirmGemPurchase : public ui::UIControl {
public:
    // After it has begun to hide.
    engine::Event<> EventConfirm;

    void Init(int32_t gems);
    void OkClick();

private:
    engine::Ref<engine::Text> gemText;

    ENGINE_CLASS(UIConfirmGemPurchase, (ui::UIControl), (gemText, OkClick))
};

// The same for something that is seen.
class UIConfirmWithIconDialog : public ui::UIControl {
public:
    // Before it hides.
    engine::Event<> EventConfirm;

    void Init(const foundation::PriceInfo& price, const foundation::PriceInfo& goods,
              engine::Sprite* picture);
    void OkClick();

private:
    engine::Ref<foundation::ClipPreset> okClip;
    engine::Ref<engine::Text> goodsCount, gemText;
    engine::Ref<engine::Image> icon;

    ENGINE_CLASS(UIConfirmWithIconDialog, (ui::UIControl), (okClip, goodsCount, gemText, icon, OkClick))
};

// Stands in for the phone's own sheet: what is bought, for how much, and whether. A developer can have it
// fail for each reason.
class PurchaseSheet : public ui::UIControl {
public:
    void Init(const net::Product& product, bool isDeveloper, net::IStoreScreens::Decision newDecided);
    void Pay() { Decide({}); }
    void Cancel() { Decide(net::PurchaseFailureReason::UserCancelled); }
    // The next reason; the button that pays fails for it then.
    void ChooseReason();

protected:
    // However it is closed, nothing is bought then.
    void OnHide(bool animated) override;

private:
    void ShowTitle() { titleText->SetText(item->LocalizedTitle()); }
    void Decide(std::optional<net::PurchaseFailureReason> refusal);

    engine::Ref<engine::Text> titleText, priceText, reasonText;
    engine::Ref<engine::SceneObject> reasons;
    std::shared_ptr<net::StoreItem> item;
    net::IStoreScreens::Decision decided;
    std::optional<net::PurchaseFailureReason> chosen;

    ENGINE_CLASS(PurchaseSheet, (ui::UIControl),
                 (titleText, priceText, reasonText, reasons, Pay, Cancel, ChooseReason))
};

}  // namespace meta
