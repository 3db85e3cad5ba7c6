#pragma once

#include "engine/canvas/Image.h"
#include "engine/text/Text.h"
#include "foundation/account/PriceInfo.h"
#include "net/shell/IStoreScreens.h"
#include "net/store/StoreItem.h"
#include "ui/controls/UIControl.h"

namespace meta {

// Asks the player to confirm a price in gems.
class UIConfirmGemPurchase : public ui::UIControl {
public:
    // Raised when the player has confirmed and the dialog has begun to hide.
    engine::Event<> EventConfirm;

    void Init(int32_t gems);
    void OkClick();

private:
    engine::Ref<engine::Text> gemText;

    ENGINE_CLASS(UIConfirmGemPurchase, (ui::UIControl), (gemText, OkClick))
};

// Asks whether the player wants to pay gems for the goods in the picture.
class UIConfirmWithIconDialog : public ui::UIControl {
public:
    // Raised when the player has confirmed, before the dialog hides.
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

// Asks whether to buy a product, in place of the phone's own sheet. Developers can make the purchase fail.
class PurchaseSheet : public ui::UIControl {
public:
    void Init(const net::Product& product, bool isDeveloper, net::IStoreScreens::Decision newDecided);
    void Pay() { Decide({}); }
    void Cancel() { Decide(net::PurchaseFailureReason::UserCancelled); }
    // Lets Pay() fail for the next reason in the list. After the last reason, Pay() succeeds again.
    void ChooseReason();

protected:
    // Cancels the purchase if the player hasn't decided.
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
